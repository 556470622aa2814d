/*
 * Scans the weapon cards in the world for the best spare one, publishes it under spareWeaponCard
 * and scrolls its list there.
 */
#include "game/tutorial/actions/ActionFindSpareWeapon.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/ScrollView.h"
#include "game/hero/equipment/UIWeaponEquipment.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(ActionFindSpareWeapon);

static bool IsSpare(WeaponSet weapon) {
    // The secondary weapon counts as carried only while SecondaryEquipped() holds.
    bool isCarried = weapon == WeaponManager::Primary() || (WeaponManager::SecondaryEquipped() && weapon == WeaponManager::Secondary());
    return EquipmentsManager::HaveWeapon(weapon) && !isCarried;
}

void ActionFindSpareWeapon::DoAction(int, const std::string&) {
    UIWeaponEquipment* best = nullptr;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (IsSpare(card->Weapon()) && (!best || WeaponManager::Compare(card->Weapon(), best->Weapon()) > 1)) best = card;
    // With nothing spare, null is published, so a single-object reference doesn't keep the card of
    // an earlier run.
    spareWeaponCard->SetObject(best ? &best->GetObject() : nullptr);
    if (auto* list = best ? best->GetInParents<ScrollView>() : nullptr) list->ScrollTo(*best->Get<Element>(), 0.4f);  // it may lie further down
}
