#include "game/level/enemies/crowd/EnemyQueue.h"
#include "game/level/enemies/EnemyTarget.h"
#include "game/level/enemies/FieldView.h"

void EnemyQueue::Look(const EnemyTarget& who, const FieldView& view) {
    if (std::exchange(lastChange, view.CountChanges()) == view.CountChanges()) return;
    before.clear();
    before.reserve(view.VisibleTargets().capacity());
    for (const Ref<SceneObject>& object : view.VisibleTargets())
        if (auto* other = object ? object->Get<EnemyTarget>() : nullptr; other && other != &who) before.emplace_back(other);
}

bool EnemyQueue::HoldsUp(const EnemyTarget& who, FieldView& view, const Ref<SceneObject>& target, float reach) {
    view.UpdateCheck();
    Look(who, view);
    if (before.empty()) return false;
    float distance = SquaredDistance(target, who.GetObject());
    if (distance <= reach * reach) return false;
    return std::ranges::any_of(before, [&](const Ref<EnemyTarget>& other) {
        bool standsStill = other && (other->CurrentState() == EnemyState::Attacking || other->CurrentState() == EnemyState::Blocked);
        return standsStill && (!target || SquaredDistance(target, other->GetObject()) < distance);
    });
}
