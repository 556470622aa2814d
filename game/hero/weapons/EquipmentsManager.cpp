#include "game/hero/weapons/EquipmentsManager.h"
#include "game/core/numbers/Count.h"
#include "game/hero/weapons/WeaponCounts.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(EquipmentsManager);

struct EquipmentsManager::Events {
    KV_ObserverEvent<WeaponSet> add;
    KV_ObserverEvent<WeaponSet, int> remove;
};
KV_ObserverEvent<WeaponSet>& EquipmentsManager::OnAddCards() { return Statics<Events>().add; }
KV_ObserverEvent<WeaponSet, int>& EquipmentsManager::OnRemoveCards() { return Statics<Events>().remove; }

void EquipmentsManager::OnCreate() {
    weaponCards = weaponsSave->Get("Cards", weaponCards);
    KV_AlertManager::OnAsk().Register(this, [](const Mark& mark) {
        mark("Hero/Weapon", int(std::ranges::count_if(WeaponManager::ProtagonistWeapons(), WeaponManager::CanUpgradeWeapon)));
    });
    if (!weaponsSave->Get("FirstLoad", true)) return;
    if (!weaponCards.Contains(WeaponSet::Knife)) weaponCards[WeaponSet::Knife] = 1;
    weaponsSave->Set("FirstLoad", false, false);
    Save();
}

void EquipmentsManager::Save() { SaveCounts(*weaponsSave, "Cards", weaponCards); }

int EquipmentsManager::GetAmountCards(WeaponSet weapon) { return Instance()->weaponCards.Get(weapon); }

std::string EquipmentsManager::GetCardsText(WeaponSet weapon) { return fmt::format("{}/{}", GetAmountCards(weapon), WeaponManager::GetUpgradeCost(weapon)); }

float EquipmentsManager::GetCardsShare(WeaponSet weapon) {
    return std::min(1.f, float(GetAmountCards(weapon)) / float(WeaponManager::GetUpgradeCost(weapon)));
}

bool EquipmentsManager::HaveWeapon(WeaponSet weapon) {
    const int* cards = Instance()->weaponCards.Find(weapon);
    return cards && (*cards > 0 || WeaponManager::GetWeaponLevel(weapon) > 1);
}

/// Saves all cards before it tells any listener.
void EquipmentsManager::Take(const std::vector<WeaponSet>& weapons, int amountOfEach) {
    std::vector<WeaponSet> found;
    for (WeaponSet weapon : weapons) {
        int& cards = weaponCards[weapon];
        if (cards == 0) found.push_back(weapon);
        cards = Count(cards) + amountOfEach;
    }
    Save();
    for (WeaponSet weapon : found)
        if (!KV_AlertManager::HasAlert("Hero/Weapon/New")) KV_AlertManager::AddAlert(fmt::format("Hero/Weapon/{}", EnumName(weapon)));
    for (WeaponSet weapon : weapons) OnAddCards().Raise(weapon);
}

void EquipmentsManager::AddCards(WeaponSet weapon, int amount) { Instance()->Take({weapon}, amount); }

Rarity EquipmentsManager::AddCards(const std::vector<WeaponSet>& weapons) {
    Instance()->Take(weapons, 1);
    Rarity highest = Rarity::Common;
    for (WeaponSet weapon : weapons) highest = std::max(highest, WeaponManager::GetRarityWeapon(weapon));
    return highest;
}

void EquipmentsManager::RemoveCards(WeaponSet weapon, int amount) {
    auto self = Instance();
    int* cards = self->weaponCards.Find(weapon);
    if (!cards || *cards < amount) return;
    *cards -= amount;
    self->Save();
    OnRemoveCards().Raise(weapon, amount);
}

std::vector<WeaponSet> EquipmentsManager::GetRandomRarityCards(Rarity rarity, int amount) {
    std::vector<WeaponSet> drawn;
    for (int i = 0; i < amount; ++i) drawn.push_back(WeaponManager::GetRandomWeaponByRarity(rarity));
    return drawn;
}
