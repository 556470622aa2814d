#include "game/perks/manager/PerkSlotSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(PerkSlotSO);

bool PerkSlotSO::IsLocked() const { return AssetsBox::Level() < levelUnlock; }

std::string PerkSlotSO::SavedPerk() const { return save->Get(SaveKey(), ""); }
void PerkSlotSO::Forget() { save->Set(SaveKey(), ""); }

void PerkSlotSO::Initialize() {
    if (IsLocked()) AssetsBox::LevelVariable()->onChange.Register(this, &PerkSlotSO::CheckLocked);
    equipedPerk = ThePerks().GetPerkByID(SavedPerk());
    LoadStreamedAssets();
    initialized = true;
    OnInitialize.Raise();
}

void PerkSlotSO::CheckLocked() {
    if (IsLocked()) return;
    AssetsBox::LevelVariable()->onChange.Unregister(this, &PerkSlotSO::CheckLocked);
    OnUnlock.Raise();
}

void PerkSlotSO::Equip(Ref<PerkSO> perk) {
    if (!perk || perk == equipedPerk) return;
    for (auto& slot : ThePerks().perkSlots)
        if (slot && slot->equipedPerk == perk) slot->Unequip();
    Unequip();
    equipedPerk = perk;
    perk->SetEqquiped(true);
    save->Set(SaveKey(), perk->Id);
    OnEquip.Raise(perk);
    LoadStreamedAssets();
}

void PerkSlotSO::Unequip() {
    if (!equipedPerk) return;
    UnloadStreamedAssets();
    Ref<PerkSO> removed = std::exchange(equipedPerk, nullptr);
    Forget();
    removed->SetEqquiped(false);
    OnUnequip.Raise(removed);
}

void PerkSlotSO::LoadStreamedAssets() {
    if (equipedPerk) equipedPerk->LoadAllStreamedAssetsAsync();
}

void PerkSlotSO::UnloadStreamedAssets() {
    for (auto& asset : equipedPerk ? equipedPerk->assets : std::vector<Ref<LoadAssetTemplate>>())
        if (asset) asset->Unload();
}
