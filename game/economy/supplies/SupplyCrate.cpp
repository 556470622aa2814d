/*
 * Plays the landing and bursting of a crate as one routine, timed from its start.
 */
#include "game/economy/supplies/SupplyCrate.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(SupplyCrate);

Routine SupplyCrate::Open() {
    constexpr float secondsOfLid = 0.18f;  // until the lid has come off
    crate->Play("Idle");
    co_await RealSeconds{secondsToLand};
    dust->Restart();
    KV_AudioHelper::Play(lands);
    crate->SetTrigger("Feedback");
    // 0.6 - 0.2 - 0.18 leaves 0.22 seconds, so that the burst comes at 0.6, with the lid off.
    co_await RealSeconds{secondsToBurst - secondsToLand - secondsOfLid};
    crate->SetTrigger("Open");
    co_await RealSeconds{secondsOfLid};
    burst->Restart();
    KV_AudioHelper::Play(opens);
}
