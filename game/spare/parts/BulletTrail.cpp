/*
 * Adds battle time to the trail's life in each frame, steps towards the destination, and ends on
 * arrival with the effect. A trail that runs out of life first ends without one.
 */
#include "game/spare/parts/BulletTrail.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "game/level/GameSpeed.h"

REGISTER(BulletTrail);

void BulletTrail::Init(const Ref<SceneObject>& newTarget, const Ref<GameSpeed>& newSpeed) {
    target = newTarget;
    gameSpeed = newSpeed;
    if (!target) targetPosition = GetObject().GetPosition();
}
void BulletTrail::SetTargetPosition(Vector3 position) {
    targetPosition = position;
    target = nullptr;
}

void BulletTrail::OnFrame() {
    const float delta = BattleDelta(gameSpeed);
    if ((life += delta) >= maxLifetime) return CleanupAndDie();
    const Vector3 destination = (target ? target->GetPosition() : targetPosition) + targetOffset;
    MoveTowards(destination, delta * speed);
    if (glm::distance(GetObject().GetPosition(), destination) > arriveThreshold) return;
    if (onArriveVfx) onArriveVfx->Instantiate(destination);
    CleanupAndDie();
}

void BulletTrail::MoveTowards(Vector3 destination, float distance) {
    const Vector3 from = GetObject().GetPosition(), way = destination - from;
    const float length = glm::length(way);
    // The step can't overshoot: at a distance of 10, a step of 2 covers a fifth of the way, and
    // one of 12 all of it.
    const Vector3 move = length <= distance ? way : way * (distance / length);
    GetObject().SetPosition(from + move);
    // Moves shorter than about 0.003 units keep the old rotation, as a nearly zero vector gives no
    // reliable direction.
    if (glm::dot(move, move) > 1e-5f) GetObject().SetTurn(TurnTowards(move));
}
