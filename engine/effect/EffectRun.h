// One showing of an effect. Where each of its spots is follows from its age alone: nothing has to be moved from frame to
// frame, and when nobody looks an effect is only a clock.
#pragma once
#include "engine/effect/Effect.h"
#include "engine/effect/SoftSpot.h"
#include <optional>

/// Where an effect's object was lately: what is born on the way stays there.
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
    float start = 0, stop = 1e9f;   // of the owner's clock; nothing is born after the stop
    std::optional<Matrix> place;    // where it began, if somebody looked
    std::uint32_t seed = 0;
    float share = 1;                // of its size and its time: less where many come at once

    bool IsOver(const Effect& effect, float time) const { return time > stop && time > stop + effect.GetLongestLife(); }
    /// `here` is where the object is now, `track` where it was; without a track all is born where the run began.
    void Paint(const Effect&, float time, const Matrix& here, const EffectTrack* track, float size, const Color& tone, const Color& arcEnd, SpriteView&) const;
};

std::uint32_t DrawEffectSeed();
std::uint32_t CountEffects();  // how many have begun: each drew one
/// What each gets where so many alike begin at once: they light up a fight, and hide nobody in it.
float ShareOfEffect(const Effect&, Vector3 at);
