#include "game/level/display/DamageNumberEffect.h"
#include "engine/data/Registry.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/hero/battle/DamageController.h"
#include "game/level/display/DamagePopupManager.h"
#include "game/level/display/UIDamagePopup.h"

REGISTER(DamageNumberEffect);

void DamageNumberEffect::OnEnable() {
    if (auto* hits = Get<DamageController>()) hits->Register(this, &DamageNumberEffect::Show);
}
void DamageNumberEffect::OnDisable() {
    if (auto* hits = Get<DamageController>()) hits->Unregister(this, &DamageNumberEffect::Show);
}

void DamageNumberEffect::Show(const DamageInfo& hit) {
    if (!DamagePopupManager::AreWanted()) return;
    if (latest && latest->Add(hit.Damage(), hit.CriticalHit(), this)) return;
    SceneObject* number = damageFX->Get(GetObject().GetPosition() + offsetEffect);
    latest = number ? number->Get<UIDamagePopup>() : nullptr;
    if (latest) latest->Setup(hit.Damage(), hit.CriticalHit(), this);
}
