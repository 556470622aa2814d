#include "game/perks/runtime/BearTrapRuntime.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"

REGISTER(BearTrapRuntime);

void BearTrapRuntime::OnSetup() {
    if (onEndSlot) onEndSlot->Register(this, [this] { clearSeconds = 0; });
}

void BearTrapRuntime::OnWork(float battleSeconds) {
    sinceScan += battleSeconds;
    if (sinceScan < scanInterval) return;
    sinceScan = 0;
    if (auto* enemy = FindNearest()) Catch(*enemy);
}

EnemyTarget* BearTrapRuntime::FindNearest() const {
    EnemyTarget* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (auto& enemy : Cast().EnemiesAround(GetObject().GetPosition())) {
        if (enemy->Died()) continue;
        Vector3 way = enemy->GetObject().GetPosition() - GetObject().GetPosition();
        if (float squared = glm::dot(way, way); squared < least) {
            least = squared;
            nearest = enemy.Get();
        }
    }
    return nearest;
}

void BearTrapRuntime::Catch(EnemyTarget& enemy) {
    const PerkSO& perk = *Cast().data;
    onSnap.Invoke();
    GetObject().SetParent(&enemy.GetObject());
    GetObject().SetLocalPosition({});
    clearSeconds = slowUntilDeath ? 9999 : std::max(slowDurationSeconds, 0.01f);
    if (auto* walker = dynamic_cast<EnemyController*>(&enemy)) walker->ailments->ApplyMovementSlowPercent(perk.Value() / 100, clearSeconds);
    if (auto* body = enemy.Get<DamageController>(); body && perkValues)
        body->HitDamage({DamageOrigin::Protagonist, perkValues->GetDamageOtherValue(perk, perk.otherValueTypeA, perk.otherValueA), false});
    End();
}
