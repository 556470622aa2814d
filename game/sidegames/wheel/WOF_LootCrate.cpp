/*
 * Runs the chest's animation as one timed routine on real time. Its steps up to the burst have to
 * add up to secondsToLoot, because the claim window times its loot by that constant.
 */
#include "game/sidegames/wheel/WOF_LootCrate.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"

REGISTER(WOF_LootCrate);

Routine WOF_LootCrate::Open() {
    constexpr float secondsOfLid = 0.18f;  // until the lid comes loose
    // Read before the first wait, since claiming the prize clears it. Without a prize the supply
    // timing applies.
    auto* slice = TheSidegames().wheel->RewardedSlice();
    bool isCurrency = slice && slice->Reward.RewardType == RewardType::Currency;
    auto* animator = crate->Get<Animator>();
    // The previous run shrank the crate to zero.
    crate->SetLocalScale(Vector3(1));
    animator->Play("Idle");
    co_await RealSeconds{0.5f};
    animator->SetTrigger("Feedback");
    // The waits sum to 0.5 + 1.5 + 0.32 + 0.18 = 2.5 seconds, which is secondsToLoot.
    co_await RealSeconds{secondsToLoot - 1};
    FX_Aura->Play();
    animator->SetTrigger("Feedback");
    co_await RealSeconds{0.5f - secondsOfLid};
    animator->SetTrigger("Open");
    co_await RealSeconds{secondsOfLid};
    FX_Loot->Restart();
    KV_AudioHelper::Play(SFX_OpenLoot);
    co_await RealSeconds{3.2f};
    FX_Aura->Stop();
    animator->SetTrigger("Close");
    co_await RealSeconds{isCurrency ? timeToHideLootCurrencies : timeToHideLootSupply};
    Tween::Scale(*crate, 0, 0.1f, Clock::Real).SetEase(Ease::Linear);
    // Longer than the shrinking, so the crate is gone before the event.
    co_await RealSeconds{0.22f};
    TheSidegames().endLootCrate->Raise();
}
