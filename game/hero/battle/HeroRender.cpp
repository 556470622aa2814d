#include "game/hero/battle/HeroRender.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "game/hero/weapons/WeaponController.h"

REGISTER(HeroRender);

void HeroRender::OnCreate() {
    characterAnimator = GetInChildren<Animator>(true);
    if (characterAnimator) characterAnimator->SetUnscaled(true);
    Ref<FigureModel> figure = GetInChildren<FigureModel>(true);
    for (WeaponController* weapon : GetObject().GetAllInChildren<WeaponController>(true)) {
        weapon->SetCarrier(characterAnimator, figure, true);
        weapons.emplace_back(weapon);
    }
}

Ref<WeaponController> HeroRender::Find(WeaponSet kind) const {
    auto found = std::ranges::find(weapons, kind, [](auto& weapon) { return weapon->Weapon(); });
    return found == weapons.end() ? nullptr : *found;
}

/// Shows him with this weapon, and hides every other one that he still holds from an earlier preview.
void HeroRender::RenderWeapon(WeaponSet kind) {
    auto now = Find(kind);
    for (auto& weapon : weapons) if (weapon != now && weapon->GetObject().IsActiveSelf()) weapon->Hide();
    if (!now) return;
    now->Show();
    if (characterAnimator) characterAnimator->SetBool("Running", true);
}
