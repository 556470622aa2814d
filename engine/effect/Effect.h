// A visual effect, such as fire, smoke, sparks or a flash, as designers write it: soft round spots and streaks that fly, grow and
// fade, arcs for blades and rings, and a light. A ParticleEffect plays it.
//
//   "Effect": { "Muzzle": { "seconds": 0.1, "light": { "strength": 1.3, "seconds": 0.08 }, "sprites": [
//     { "color": "#fff0b0", "bright": 2, "radius": 0.2, "stretch": 0.7, "life": 0.06 }] } }
#pragma once
#include "engine/data/Span.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

/// The particles of one kind. A Span of two numbers is the least and the most; each particle gets a random value between them.
struct EffectSprites {
    Color color;
    Color end{1, 1, 1, -1};       // the colour at the end of its life; by default `color`
    float bright = 1;
    float solid = 0;              // 0 only adds light, 1 covers what is behind it
    float count = 1;              // how many appear at the start
    float rate = 0;               // how many more appear each second while the effect lasts
    Span delay{0};                // seconds after the start
    Span life{0.5f};
    Span radius{0.1f};
    float grows = 1;              // the factor of its radius at the end of its life
    Vector3 at{0};                // where it appears, from the effect's object
    Vector3 strew{0};             // the largest random distance from `at`
    Vector3 way{0, 0, 1};         // where it flies: z is ahead of the object
    float spread = 0;             // 0: all fly straight along `way`, 1: in any direction
    Span speed{0};
    float drag = 0;               // how fast its speed decays, per second
    float falls = 0;              // its acceleration downwards, in metres a second each second
    float stretch = 0;            // length in metres of a streak along its way; 0: a round spot
    float turn = 0;               // if not 0, the angle of the streak on the screen, in degrees, whatever its way
    bool stays = true;            // doesn't move along with the effect's object
    static constexpr Limit limits[] = {{"speed", {}}, {"solid", {0, 1}}};  // speed may be negative
    FIELDS(EffectSprites, NoBase, color, end, bright, solid, count, rate, delay, life, radius, grows, at, strew, way, spread,
           speed, drag, falls, stretch, turn, stays)
};

/// A band of light along a part of a circle: the swing of a blade, or a ring that spreads over the road. It lies flat unless it
/// is turned.
struct EffectArc {
    Color color;
    Color end{1, 1, 1, -1};       // the colour it changes to; by default ParticleEffect::arcColor
    float bright = 1;
    float solid = 0.8f;           // 0 only adds light, 1 covers what is behind it
    Vector2 degrees{-70, 70};     // its beginning and end: 0 is ahead, 90 on the right; 360 apart is a ring
    Vector2 radius{1};            // at the beginning and at the end of its life
    float thick = 0.3f;           // metres in its middle; an arc tapers towards its ends, a ring doesn't
    float delay = 0;
    float sweepSeconds = 0;       // how long it takes to run from one end to the other
    float life = 0.15f;           // how long each part of it is seen
    Vector3 at{0}, turn{0};       // its centre, from the effect's object, and the turn of its plane in degrees
    bool facesEye = false;        // it always faces the camera
    bool stays = true;            // doesn't move along with the effect's object
    static constexpr Limit limits[] = {{"solid", {0, 1}}, {"life", {0.01, 60}}};
    FIELDS(EffectArc, NoBase, color, end, bright, solid, degrees, radius, thick, delay, sweepSeconds, life, at, turn, facesEye, stays)
};

struct EffectLight {
    Color color{1, 0.55f, 0.2f};
    float strength = 0;
    float seconds = 0.1f;  // how long it fades; 0: shines as long as the effect plays
    Vector3 at{0};
    FIELDS(EffectLight, NoBase, color, strength, seconds, at)
};

class Effect : public ConfigAsset {
public:
    float seconds = 1;
    bool loops = false;
    float atLeast = 0;  // seconds that it plays at least, even if it is stopped before
    std::vector<EffectSprites> sprites;
    std::vector<EffectArc> arcs;
    EffectLight light;

    float GetLongestLife() const;  // the longest time that anything of it is seen, delays included
    FIELDS(Effect, ConfigAsset, seconds, loops, atLeast, sprites, arcs, light)
};
