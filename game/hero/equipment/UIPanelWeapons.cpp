#include "game/hero/equipment/UIPanelWeapons.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIPanelWeapons);

void UIPanelWeapons::Setup(UIWeaponEquipment::OnClick onClick) {
    title->SetText(GameBoxHelper::GetName(rarity));
    for (WeaponSet weapon : WeaponManager::GetWeaponByRarity(rarity)) {
        auto* made = card->Instantiate(grid.Get()).Get<UIWeaponEquipment>();
        made->Setup(weapon, onClick);
        weaponEquipments.push_back(made);
    }
    CheckLocked();
}

bool UIPanelWeapons::HasAny() const { return std::ranges::any_of(WeaponManager::GetWeaponByRarity(rarity), EquipmentsManager::HaveWeapon); }

void UIPanelWeapons::CheckLocked() {
    int unlockRank = weaponSupply->GetRankUnlockRarity(rarity);
    bool isLocked = weaponSupply->Rank() < unlockRank - 1 && !HasAny();
    description->SetLocalized(unloackAtLocalized, unlockRank);
    lockedContent->SetActive(isLocked);
    grid->SetActive(!isLocked);
}

void UIPanelWeapons::Refresh() {
    CheckLocked();
    for (auto& one : weaponEquipments) {
        one->SetInfo();
        one->SetEquipped();
    }
}

UIWeaponEquipment* UIPanelWeapons::GetWeaponEquipment(WeaponSet weapon) const {
    for (auto& one : weaponEquipments) if (one->Weapon() == weapon) return one.Get();
    return nullptr;
}
