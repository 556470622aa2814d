#include "game/audio_fx/props/PulsingObject.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include <numbers>

REGISTER(PulsingObject);

void PulsingObject::OnFrame() {
    time += Time::UnscaledDelta();
    GetObject().SetLocalScale(Vector3(1 + pulseIntensity * std::sin(2 * std::numbers::pi_v<float> * pulseFrequency * time)));
}
void PulsingObject::Stop() {
    SetEnabled(false);
    GetObject().SetLocalScale(Vector3(1));
    time = 0;
}
void PulsingObject::DoPulsations(float count) {
    if (pulseFrequency <= 0) return;
    Play();
    After(this, count / pulseFrequency, Clock::Scaled, [this] { Stop(); });
}
