#include "game/allies/formation/SlotLock.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(SlotLock);

std::string SlotLock::GetSaveKey() const { return fmt::format("Slot_{}", id.empty() ? name : id); }

void SlotLock::Initialize() {
    slotSave = alliesSave->Get<std::shared_ptr<SlotSave>>(GetSaveKey());
    if (!slotSave) slotSave = std::make_shared<SlotSave>();
}

Gate SlotLock::GetGate() const { return unlockType == UnlockType::Quest ? Gate{.quest = quest} : Gate{.level = level + 1}; }

void SlotLock::Unlock() {
    if (!slotSave) Initialize();
    slotSave->Unlocked = true;
    alliesSave->Set(GetSaveKey(), slotSave);
}

bool SlotLock::Pay() {
    if (price.Price != Purchase::PriceType::Currency) {
        OnWatchADS();
        if (ADSCount() < price.Value) return false;
    }
    Unlock();
    return true;
}

void SlotLock::OnWatchADS() {
    if (!slotSave) Initialize();
    ++slotSave->ADSCount;
    alliesSave->Set(GetSaveKey(), slotSave);
}
