// Fire, smoke, sparks and light as data: soft round spots and streaks that fly, grow and fade, and the arcs of blades and rings.
//
//   "Effect": { "Muzzle": { "seconds": 0.1, "light": { "strength": 1.3, "seconds": 0.08 }, "sprites": [
//     { "color": "#fff0b0", "bright": 2, "radius": 0.2, "stretch": 0.7, "life": 0.06 }] } }
#pragma once
#include "engine/data/Span.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

/// Spots of one kind. Two numbers are the least and the most; each spot draws its own between them.
struct EffectSprites {
    Color color;
    Color end{1, 1, 1, -1};       // what it turns into; as it was, if not given
    float bright = 1;
    float solid = 0;              // 0 only adds light, 1 covers what is behind it
    float count = 1;              // at the start
    float rate = 0;               // and so many a second while the effect lasts
    Span delay{0};                // seconds after the start
    Span life{0.5f};
    Span radius{0.1f};
    float grows = 1;              // times its radius at the end of its life
    Vector3 at{0};                // beside the effect's object
    Vector3 strew{0};             // by so much at most
    Vector3 way{0, 0, 1};         // where it flies: z is ahead of the object
    float spread = 0;             // 0 straight, 1 anywhere
    Span speed{0};
    float drag = 0;               // share of its speed lost in a second
    float falls = 0;              // metres a second, each second
    float stretch = 0;            // metres that a streak is long, along its way
    float turn = 0;               // degrees: a streak across the picture, whatever its way
    bool stays = true;            // where it was born, though the object moves on
    static constexpr Limit limits[] = {{"speed", {}}, {"solid", {0, 1}}};  // below 0 it flies back
    FIELDS(EffectSprites, NoBase, color, end, bright, solid, count, rate, delay, life, radius, grows, at, strew, way, spread,
           speed, drag, falls, stretch, turn, stays)
};

/// A band of light along a part of a circle: the way of a blade, or a ring that runs over the road. It lies level until it is turned.
struct EffectArc {
    Color color;
    Color end{1, 1, 1, -1};       // what it turns into; if not given, the arc's colour of whoever plays it
    float bright = 1;
    float solid = 0.8f;           // 0 only adds light, 1 covers what is behind it
    Vector2 degrees{-70, 70};     // from where to where: 0 is ahead, 90 on the right; a whole turn is a ring
    Vector2 radius{1};            // at the beginning and at the end of its life
    float thick = 0.3f;           // metres in its middle; it tapers towards its ends, and a ring is as thick all round
    float delay = 0;
    float sweepSeconds = 0;       // that it takes from one end to the other
    float life = 0.15f;           // of each part of it
    Vector3 at{0}, turn{0};       // its middle beside the effect's object, and how its plane lies
    bool facesEye = false;        // it stands upright before whoever looks
    bool stays = true;            // where it was born, though the object moves on
    static constexpr Limit limits[] = {{"solid", {0, 1}}, {"life", {0.01, 60}}};
    FIELDS(EffectArc, NoBase, color, end, bright, solid, degrees, radius, thick, delay, sweepSeconds, life, at, turn, facesEye, stays)
};

struct EffectLight {
    Color color{1, 0.55f, 0.2f};
    float strength = 0;
    float seconds = 0.1f;  // 0: as long as the effect plays
    Vector3 at{0};
    FIELDS(EffectLight, NoBase, color, strength, seconds, at)
};

class Effect : public ConfigAsset {
public:
    float seconds = 1;
    bool loops = false;
    float atLeast = 0;  // seconds that it plays, however soon it is stopped
    std::vector<EffectSprites> sprites;
    std::vector<EffectArc> arcs;
    EffectLight light;

    float GetLongestLife() const;  // of a spot, with its delay
    FIELDS(Effect, ConfigAsset, seconds, loops, atLeast, sprites, arcs, light)
};
