// A place for a perk in battle. It opens at a level, and remembers its perk.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

struct Gate;
class KV_SaveGroup;
class PerkSO;
class UIPerkInfo;

class PerkSlotSO : public ConfigAsset {
public:
    int index = 1;        // what players and saves call it
    int levelUnlock = 0;  // the level's index
    Usual<KV_SaveGroup> save{"PerksSave"};

    Event<> OnInitialize, OnUnlock;
    Event<Ref<PerkSO>> OnEquip, OnUnequip;
    Event<Ref<PerkSlotSO>, Ref<UIPerkInfo>> OnClickInfo;

    void Initialize();
    bool Initialized() const { return initialized; }
    bool IsLocked() const;
    bool IsOccupied() const { return bool(equippedPerk); }
    Ref<PerkSO> EquippedPerk() const { return equippedPerk; }
    /// A perk stands in one slot only: it leaves the other one.
    void Equip(Ref<PerkSO>);
    void Unequip();
    std::string SavedPerk() const;  // its id
    void Forget();                  // what was saved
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
