// One playback of an Effect. The place of each particle is computed from its age alone: nothing is stored or moved from frame to
// frame, and in a headless game an effect is only a clock.
#pragma once
#include "engine/effect/Effect.h"
#include "engine/effect/SoftSpot.h"
#include <optional>

/// Where an effect's object was lately: particles that appeared on its way stay there.
struct EffectTrack {
    struct Stop {
        float time;
        Matrix place;
    };
    std::vector<Stop> stops;  // the latest last
    void Add(float time, const Matrix& place, float keepSeconds);
    Matrix At(float time) const;
};

struct EffectRun {
    float start = 0, stop = 1e9f;   // in the owner's time; no particles appear after `stop`
    std::optional<Matrix> place;    // where the object was at the start; only set if there is a View
    std::uint32_t seed = 0;
    float share = 1;                // scales its size and duration: less than 1 where many start at once

    bool IsOver(const Effect& effect, float time) const { return time > stop && time > stop + effect.GetLongestLife(); }
    /// `here` is where the object is now, `track` where it was; without a track all particles appear where the run began.
    void Paint(const Effect&, float time, const Matrix& here, const EffectTrack* track, float size, const Color& tone, const Color& arcEnd, SpriteView&) const;
};

std::uint32_t DrawEffectSeed();
std::uint32_t CountEffects();  // how many effects have started, as each draws a seed
/// The EffectRun::share of a new effect: smaller if the same one has just started nearby, so that they don't hide the fighters.
float ShareOfEffect(const Effect&, Vector3 at);
