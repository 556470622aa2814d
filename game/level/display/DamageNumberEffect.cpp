#include "game/level/display/DamageNumberEffect.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/level/DamageController.h"
#include "game/level/display/DamagePopupManager.h"
#include "game/level/display/UIDamagePopup.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(DamageNumberEffect);

void DamageNumberEffect::OnEnable() {
    if (auto* hits = Get<DamageController>()) hits->Register(this, &DamageNumberEffect::Show);
}
void DamageNumberEffect::OnDisable() {
    if (auto* hits = Get<DamageController>()) hits->Unregister(this, &DamageNumberEffect::Show);
}

/// After a level's end nothing is shown over its words, such as the damage of a fire that burns on. Only a giant's last hit still counts.
void DamageNumberEffect::Show(const DamageInfo& hit) {
    auto* enemy = Get<EnemyController>();
    if (enemy && enemy->IsPresenting()) return;  // nobody can hurt him yet
    if (!DamagePopupManager::IsFightInView() || (TheRun().HasLevelEnded() && (!enemy || !enemy->IsGreat()))) return;
    if (enemy && enemy->IsGreat()) return CountUp(hit);
    Vector3 place = GetObject().GetPosition() + offsetEffect;
    Vector3 goal = UIDamagePopup::GoalOf(place, hit.CriticalHit());
    if (hit.Origin() == DamageOrigin::Ally && !hit.CriticalHit() && DamagePopupManager::HasInstance())
        return DamagePopupManager::Instance()->AddOfAllies(hit.Damage(), place, damageFX.Get());
    if (auto* near = DamagePopupManager::FindAt(goal)) {
        if (!near->IsGiants()) near->Add(hit.Damage(), hit.CriticalHit());
        return;
    }
    if (!DamagePopupManager::HasRoom(goal)) return;
    if (SceneObject* number = damageFX->Get(place)) number->Get<UIDamagePopup>()->Setup(hit.Damage(), hit.CriticalHit());
}

void DamageNumberEffect::CountUp(const DamageInfo& hit) {
    if (giants && giants->StaysWith(GetObject())) return giants->Add(hit.Damage(), hit.CriticalHit());
    SceneObject* number = damageFX->Get(GetObject().GetPosition() + offsetEffect);
    if (!number) return;
    giants = number->Get<UIDamagePopup>();
    giants->Setup(hit.Damage(), hit.CriticalHit());
    giants->StayWith(GetObject(), offsetEffect);
}
