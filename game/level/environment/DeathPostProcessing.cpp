#include "game/level/environment/DeathPostProcessing.h"
#include "engine/data/Registry.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"

REGISTER(DeathPostProcessing);

void DeathPostProcessing::OnFirstFrame() {
    TheBattle().onPlayerDie->Register(this, &DeathPostProcessing::OnHeroDie);
    TheRun().beforeUnloadingLevel->Register(this, &DeathPostProcessing::OnLevelUnload);
}

void DeathPostProcessing::UpdateSaturation(float to) { Surroundings::Get().saturation = to; }

void DeathPostProcessing::OnHeroDie() {
    animationSaturation = Tween::Count(this, 0.f, -100.f, timeAnimation, Clock::Real, [this](float shown) { UpdateSaturation(shown); });
    animationSaturation.SetEase(Ease::Linear);
}
void DeathPostProcessing::OnLevelUnload() {
    animationSaturation.Kill();
    UpdateSaturation(0);
}
