#include "game/audio_fx/props/Floating.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "game/core/library/KV_Utility.h"
#include <numbers>

REGISTER(FloatingObject);
REGISTER(FloatingEffect);
REGISTER(FloatingMove);
REGISTER(PingPongMover);

void FloatingObject::OnCreate() {
    startY = GetObject().GetLocalPosition().y;
    SetEnabled(false);
}
void FloatingObject::OnFrame() {
    Vector3 place = GetObject().GetLocalPosition();
    place.y = startY + amplitude * float(std::sin(2 * std::numbers::pi * frequency * Time::Scaled()));
    GetObject().SetLocalPosition(place);
}

void FloatingEffect::OnFirstFrame() {
    if (!rectTransform) rectTransform = Get<Element>();
    if (rectTransform) originalPosition = rectTransform->GetAnchoredPosition();
}
void FloatingEffect::OnFrame() {
    if (rectTransform) rectTransform->SetAnchoredPosition(originalPosition + Vector2(0, floatAmplitude * std::sin(Time::Scaled() * floatSpeed)));
}

void FloatingMove::OnCreate() {
    if (!rectTransform) rectTransform = Get<Element>();
    if (!rectTransform) return;
    originalPosition = rectTransform->GetAnchoredPosition();
    Wander();
}
void FloatingMove::Wander() {
    const Vector2 to = originalPosition + KV_Utility::RandomOnUnitCircle() * std::sqrt(Random::Range(0.f, 1.f)) * radius;
    Tween::To(this, [this] { return rectTransform->GetAnchoredPosition(); }, [this](Vector2 at) { rectTransform->SetAnchoredPosition(at); }, to, 1,
              Clock::Real).SetSpeed(speedMove).SetEase(ease).OnComplete(this, &FloatingMove::Wander);
}

void PingPongMover::OnCreate() {
    startPosition = GetObject().GetPosition();
    if (randomReverse) isReverse = Random::Range(0.f, 1.f) > 0.5f;
}
void PingPongMover::OnFrame() {
    const float there = 1 - std::abs(float(std::fmod(Time::Scaled() * speed, 2)) - 1);  // 0 to 1 and back
    GetObject().SetPosition(startPosition + Vector3(0, easeCurve.At(there) * (isReverse ? -magnitude : magnitude), 0));
}
