// A place on the road as designers write it: its sky, light, fog, dust, ground, and what stands beside the road.
//
//   "Landscape": { "Woods": { "weather": { "sky": ["#a9cdb4", "#5f9a9c"], "sun": {...}, "fog": {...} }, "ground": [...], "scenery": [...] } }
//
// Lengths are metres. A piece is a stretch of road, of which the renderer makes several variants (RoadArt).
#pragma once
#include "engine/data/Rising.h"
#include "engine/data/Span.h"
#include "engine/figure/FigureName.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

struct SunLook {
    float from = -40, height = 35;  // degrees: its direction from straight ahead, and its height above the horizon
    Color color;
    float strength = 1.5f;
    bool operator==(const SunLook&) const = default;
    FIELDS(SunLook, NoBase, from, height, color, strength)
};
struct SkyDisc {  // the sun or the moon itself
    Vector2 at{0};  // from the point where the road meets the sky, in halves of the picture's width and height
    float size = 0;  // its radius, in halves of the picture's width; 0: there is none
    Color color;
    bool operator==(const SkyDisc&) const = default;
    FIELDS(SkyDisc, NoBase, at, size, color)
};
struct AmbientLight {
    Color sky{0.5f, 0.55f, 0.75f}, ground{0.5f, 0.4f, 0.4f}, fill{0.5f, 0.6f, 0.7f};  // from above, from below, and from the camera
    bool operator==(const AmbientLight&) const = default;
    FIELDS(AmbientLight, NoBase, sky, ground, fill)
};
struct FogLook {
    Color color{0.9f, 0.8f, 0.7f};  // also the colour of the horizon
    float start = 20, end = 120;    // how far from the camera it begins, and hides everything
    float height = 12;              // metres above the ground over which it gets thinner, by a fifth at most
    bool isOn = true;
    bool operator==(const FogLook&) const = default;
    FIELDS(FogLook, NoBase, color, start, end, height, isOn)
    void FindMistakes(Mistakes& mistakes) const { if (start >= end) mistakes.Add("start", "it ends before it begins"); }
};
struct GradeLook {
    float bright = 1, saturation = 1.1f, vignette = 0.3f;
    bool operator==(const GradeLook&) const = default;
    FIELDS(GradeLook, NoBase, bright, saturation, vignette)
};

/// The part of a landscape that blends when one place changes into another.
struct Weather {
    std::vector<Color> sky{Color{0.7f, 0.8f, 0.9f}, Color{0.4f, 0.5f, 0.8f}};  // just above the horizon, and at the top of the picture
    SunLook sun;
    SkyDisc disc;
    AmbientLight light;
    Color rim{1, 0.7f, 0.45f};            // light on the edges of figures, from behind
    Color shadow{0.35f, 0.27f, 0.4f};
    Color dust{0.9f, 0.85f, 0.8f};        // what lies on props: dust, sand or snow
    Color lamp{1, 0.69f, 0.31f};          // the light of lamps beside the road
    float dustAmount = 0.3f;              // 0 to 1
    FogLook fog;
    GradeLook grade;
    bool operator==(const Weather&) const = default;
    FIELDS(Weather, NoBase, sky, sun, disc, light, rim, shadow, dust, lamp, dustAmount, fog, grade)
};

struct GroundBand {  // a strip of ground on both sides of the road, from the end of the one before it
    float to = 4;         // where it ends, from the middle of the road
    Color color;
    float rough = 0.03f;  // how much the brightness of its cells differs at random, as a share
    float height = 0;     // above the road
    float cell = 1.4f;    // the width of its cells
    FIELDS(GroundBand, NoBase, to, color, rough, height, cell)
};
struct GroundPatches {  // spots at random places, such as puddles
    Color color;
    float every = 1;       // one for so many metres of road
    Span size{0.3f, 1};    // their radius
    Span x{-4, 4};         // how far from the middle of the road; negative on the left
    float stretch = 1.5f;  // how many times longer than wide they are
    FIELDS(GroundPatches, NoBase, color, every, size, x, stretch)
};
struct GroundMarks {  // lines along the road at equal distances, such as its middle line
    Color color;
    float x = 0, width = 0.15f, length = 1.6f, every = 4;
    FIELDS(GroundMarks, NoBase, color, x, width, length, every)
};
struct GroundTrail {  // a trodden path from point to point
    Color color;
    float width = 1;
    std::vector<Vector2> points;  // x, and metres from the beginning of a piece of road
    FIELDS(GroundTrail, NoBase, color, width, points)
};
struct SceneryGroup {  // props of one kind beside the road
    FigureName prop;
    Span x{5};               // metres from the middle of the road
    float every = 10;        // metres between two; rounded so that pieces of road join
    std::vector<int> sides{-1, 1};  // -1 is the left side, 1 the right one
    float jitter = 0;          // how far each stands from its regular place at most, along the road
    float chance = 1;          // 0 to 1: the share of the places where one really stands
    float turn = 0, spin = 0;  // degrees: a fixed turn, and the limit of a random one
    Span size{1};              // a factor
    int look = -1;             // which of the figure's looks; below 0 a random one
    bool isFar = false;        // stands on the horizon and never comes nearer
    float start = 0;           // metres from the beginning of a piece
    FIELDS(SceneryGroup, NoBase, prop, x, every, sides, jitter, chance, turn, spin, size, look, isFar, start)
};

class Effect;

class Landscape : public ConfigAsset {
public:
    Ref<Landscape> extends;  // takes over all that this one doesn't say itself: for the same place at night, or in the rain
    Weather weather;
    std::vector<GroundBand> ground;
    std::vector<GroundPatches> patches;
    std::vector<GroundMarks> marks;
    std::vector<GroundTrail> trails;
    std::vector<SceneryGroup> scenery;
    Ref<Effect> air;  // what floats in the air around the camera: ash, snow, seeds

    void FindMistakes(Mistakes& mistakes) const { ExpectRising(mistakes, "ground", ground, &GroundBand::to); }
    FIELDS(Landscape, ConfigAsset, extends, weather, ground, patches, marks, trails, scenery, air)
};
