#include "game/level/camera/VirtualCameraShaker.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/view/camera/VirtualCamera.h"

REGISTER(VirtualCameraShaker);

void VirtualCameraShaker::OnEnable() {
    if (auto* camera = Get<VirtualCamera>()) camera->noise.amplitude = 0;
    else SetEnabled(false);
}

void VirtualCameraShaker::ShakeBy(float amplitude, float seconds) {
    auto* camera = Get<VirtualCamera>();
    if (!camera) return;
    auto swell = [=, this](float to) {
        return Tween::To(this, [camera] { return camera->noise.amplitude; }, [camera](float now) { camera->noise.amplitude = now; }, to,
                         seconds, Clock::Scaled);
    };
    TweenSequence(this, Clock::Scaled).Append(swell(amplitude)).Append(swell(0)).Run();
}
