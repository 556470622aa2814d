#include "game/level/enemies/abilities/EnemyCheer.h"
#include "engine/object/Contains.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/FieldView.h"

void EnemyCheer::Advance(EnemyController& waiting, float seconds) {
    waited += seconds;
    if (waited < 1) return;
    waited = 0;
    int change = waiting.fieldView->CountChanges();
    if (std::exchange(lastChange, change) == change) return;
    float bonus = waiting.enemyStats->AttackMultiplier;
    auto& seen = waiting.fieldView->VisibleTargets();
    std::erase_if(cheered, [&](const Ref<EnemyController>& enemy) {
        if (enemy && Contains(seen, Ref<SceneObject>(&enemy->GetObject()))) return false;
        if (enemy) enemy->RemoveAttackMultiplier(bonus);
        return true;
    });
    cheered.reserve(seen.capacity());
    for (auto& object : seen) {
        auto* other = object ? object->Get<EnemyController>() : nullptr;
        if (!other || other == &waiting || Contains(cheered, Ref<EnemyController>(other))) continue;
        other->AddAttackMultiplier(bonus);
        cheered.emplace_back(other);
    }
}

void EnemyCheer::Stop(const EnemyController& waiting) {
    waited = 0;
    lastChange = -1;
    for (auto& enemy : cheered)
        if (enemy) enemy->RemoveAttackMultiplier(waiting.enemyStats->AttackMultiplier);
    cheered.clear();
}
