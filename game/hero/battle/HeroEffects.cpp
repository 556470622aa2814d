#include "game/hero/battle/HeroEffects.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"

REGISTER(HeroEffects);

void HeroEffects::OnCreate() {
    auto showUpgrade = [this] { fxUpgrade->Restart(); };
    player->health->onNewTotal.Register(this, showUpgrade);
    onUpgradeAttack->Register(this, showUpgrade);
    onUpgradeIncome->Register(this, showUpgrade);
    player->onChangeState.Register(this, &HeroEffects::OnState);
    TheBattle().inputMode->onChange.Register(this, &HeroEffects::UpdateFXWind);
    TheBattle().onBattleTap->Register(this, &HeroEffects::OnTap);
}

void HeroEffects::OnState(PlayerState state) {
    footstepsPlaying.Stop();
    if (state == PlayerState::Running) footstepsPlaying = KV_AudioHelper::PlayLooped(SFX_Footsteps, true);
    effectsToDisableOnDeath->SetActive(state != PlayerState::Dead);
    UpdateFXWind();
    for (auto* part : {&slowDown, &slowMotion}) part->Kill();
    if (state == PlayerState::Dead) SlowDownTime();
}

void HeroEffects::UpdateFXWind() {
    if (player->CurrentState() == PlayerState::Running && TheBattle().inputMode->GetValue() == InputMode::Fast) fxWind->Play();
    else fxWind->Stop();
}

void HeroEffects::OnTap() {
    auto& effect = speed2XBoost->BoostOn() ? fxInputBoostFast : fxInputFast;
    if (!effect || player->CurrentState() != PlayerState::Running || Time::SinceStart() < nextTimeCanUsedFxInput) return;
    effect->Restart();
    nextTimeCanUsedFxInput = Time::SinceStart() + effect->GetDuration();
}

/// Slow motion when the hero has died: for a moment everything nearly stands still, then time speeds up again.
void HeroEffects::SlowDownTime() {
    Ref<Object> moment = this;  // who asks for this time scale; a pause asks for one of its own
    slowDown = After(this, 0.1f, Clock::Real, [moment] { Time::SetScale(moment, 0.05f); });
    slowMotion = Tween::Count(this, 0.05f, 1.f, 2.5f, Clock::Real, [moment](float scale) { Time::SetScale(moment, scale); })
        .SetDelay(0.6f).SetEase(Ease::Linear).OnEnd(this, [moment] { Time::SetScale(moment, 1); });
}
