// One of the slots in which the hero carries perks into battle. It opens at a level, and saves which perk it holds.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

struct Gate;
class KV_SaveGroup;
class PerkSO;
class UIPerkInfo;

class PerkSlotSO : public ConfigAsset {
public:
    int index = 1;        // its number, on screens and in saved data
    int levelUnlock = 0;  // the level at which it opens
    Usual<KV_SaveGroup> save{"PerksSave"};

    Event<> OnInitialize, OnUnlock;
    Event<Ref<PerkSO>> OnEquip, OnUnequip;
    Event<Ref<PerkSlotSO>, Ref<UIPerkInfo>> OnClickInfo;

    void Initialize();
    bool Initialized() const { return initialized; }
    bool IsLocked() const;
    bool IsOccupied() const { return bool(equippedPerk); }
    Ref<PerkSO> EquippedPerk() const { return equippedPerk; }
    /// Also removes the perk from the slot that holds it now.
    void Equip(Ref<PerkSO>);
    void Unequip();
    std::string SavedPerk() const;  // the perk's Id, or nothing
    void Forget();                  // clears the saved perk
    void LoadStreamedAssets();
    void UnloadStreamedAssets();

    FIELDS(PerkSlotSO, ConfigAsset, index, levelUnlock, save)

private:
    std::string SaveKey() const { return "Slot" + std::to_string(index); }
    Gate GetGate() const;
    void CheckLocked();

    Ref<PerkSO> equippedPerk;
    bool initialized = false;
};
