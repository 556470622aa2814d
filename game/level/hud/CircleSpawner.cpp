#include "game/level/hud/CircleSpawner.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/core/pools/PoolManager.h"

REGISTER(CircleSpawner);
REGISTER(CircleInput);

void CircleSpawner::OnCreate() {
    if (!PoolManager::Warmed(circleTemplate)) PoolManager::WarmPool(circleTemplate, 5, &GetObject());
}

void CircleSpawner::OnFrame() {
    auto& touches = Input::GetTouches();
    if (touches.empty() || touches[0].phase != TouchPhase::Began) return;
    SceneObject* ring = PoolManager::SpawnObject(circleTemplate, Vector3(touches[0].position, 0));
    if (auto* circle = ring ? ring->Get<CircleInput>() : nullptr) circle->Setup(lifeTime);
}

void CircleInput::Go(float scale, float alpha, float seconds) {
    for (auto& tween : running) tween.Kill();
    running[0] = Tween::Scale(GetObject(), scale, seconds, Clock::Real);
    running[1] = ElementTween::Fade(*Get<Element>(), alpha, seconds, Clock::Real);
}

/// For most of its life it spreads, then it closes again.
void CircleInput::Setup(float seconds) {
    Go(1, 0.3f, seconds * 0.8f);
    running[2] = After(this, seconds * 0.8f, Clock::Real, [this, seconds] {
        Go(0, 0, seconds * 0.2f);
        running[1].OnComplete(this, [this] { PoolManager::ReleaseObject(&GetObject()); });
    });
}

void CircleInput::OnDisable() {
    for (auto& tween : running) tween.Kill();
    GetObject().SetLocalScale(Vector3(0));
}
