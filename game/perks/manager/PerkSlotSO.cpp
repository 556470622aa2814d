#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/Gate.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(PerkSlotSO);

Gate PerkSlotSO::GetGate() const { return {.level = levelUnlock}; }
bool PerkSlotSO::IsLocked() const { return !GetGate().IsOpen(); }

std::string PerkSlotSO::SavedPerk() const { return save->Get(SaveKey(), ""); }
void PerkSlotSO::Forget() { save->Set(SaveKey(), ""); }

void PerkSlotSO::Initialize() {
    GetGate().Await({this, &PerkSlotSO::CheckLocked});
    equippedPerk = ThePerks().GetPerkByID(SavedPerk());
    LoadStreamedAssets();
    initialized = true;
    OnInitialize.Raise();
}

void PerkSlotSO::CheckLocked() {
    if (GetGate().Await({this, &PerkSlotSO::CheckLocked})) OnUnlock.Raise();
}

void PerkSlotSO::Equip(Ref<PerkSO> perk) {
    if (!perk || perk == equippedPerk) return;
    for (auto& slot : ThePerks().perkSlots)
        if (slot && slot->equippedPerk == perk) slot->Unequip();
    Ref<PerkSO> previous = std::exchange(equippedPerk, perk);
    perk->SetEquipped(true);
    save->Set(SaveKey(), perk->Id);
    OnEquip.Raise(perk);
    LoadStreamedAssets();
    if (!previous) return;
    previous->SetEquipped(false);
    OnUnequip.Raise(previous);
}

void PerkSlotSO::Unequip() {
    if (!equippedPerk) return;
    UnloadStreamedAssets();
    Ref<PerkSO> removed = std::exchange(equippedPerk, nullptr);
    Forget();
    removed->SetEquipped(false);
    OnUnequip.Raise(removed);
}

void PerkSlotSO::LoadStreamedAssets() {
    if (equippedPerk) equippedPerk->LoadAllStreamedAssetsAsync();
}

void PerkSlotSO::UnloadStreamedAssets() {
    for (auto& asset : equippedPerk ? equippedPerk->assets : std::vector<Ref<LoadAssetTemplate>>())
        if (asset) asset->Unload();
}
