#include "game/level/environment/DeathPostProcessing.h"
#include "engine/data/Registry.h"
#include "engine/view/surroundings/Surroundings.h"

REGISTER(DeathPostProcessing);

void DeathPostProcessing::OnFirstFrame() {
    onHeroDie->Register(this, &DeathPostProcessing::OnHeroDie);
    onLevelUnload->Register(this, &DeathPostProcessing::OnLevelUnload);
}

void DeathPostProcessing::UpdateSaturation(float to) { Surroundings::Get().saturation = to; }

void DeathPostProcessing::OnHeroDie() {
    animationSatiration = Tween::Count(this, 0.f, -100.f, timeAnimation, Clock::Real, [this](float shown) { UpdateSaturation(shown); });
    animationSatiration.SetEase(Ease::Linear);
}
void DeathPostProcessing::OnLevelUnload() {
    animationSatiration.Kill();
    UpdateSaturation(0);
}
