// The lock of a slot in the allies' formation: what opens it (a price, a level or a quest), and how far it is paid for.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/allies/types.h"
#include "game/economy/Purchase.h"
#include "game/progression/Gate.h"

class KV_SaveGroup;

class SlotLock : public ConfigAsset {
public:
    enum class UnlockType { Purchase, Level, Quest };

    std::string id;  // part of the save key; the asset's name, if there is none
    UnlockType unlockType = UnlockType::Level;
    int level = 0;   // it opens after this level
    int quest = 0;   // it opens with this quest
    ::Purchase price;
    Usual<KV_SaveGroup> alliesSave;

    void Initialize();
    bool Locked() const { return slotSave && !slotSave->Unlocked; }
    int ADSCount() const { return slotSave ? slotSave->ADSCount : 0; }
    Gate GetGate() const;  // what opens it, if it isn't for sale
    void Unlock();
    void OnWatchADS();  // one more video, or a coupon in its place
    bool Pay();         // the price, or one of its videos, has been paid: true if that opens it

    FIELDS(SlotLock, ConfigAsset, id, unlockType, level, quest, price, alliesSave)
    OPERATIONS(SlotLock, Unlock)

private:
    std::string GetSaveKey() const;
    std::shared_ptr<SlotSave> slotSave;
};
NAMES(SlotLock::UnlockType, Purchase, Level, Quest)
