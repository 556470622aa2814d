#include "engine/object/Contains.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/state/RestartLater.h"
#include "game/save/KV_SaveGroup.h"

bool AlliesManager::IsFree(int slot) const { return slot >= 0 && std::ranges::find(alliesSlot, slot, &AllySave::SlotIndex) == alliesSlot.end(); }

void AlliesManager::PutAllyInSlot(SavedAlly ally, int slot) {
    if (!Contains(alliesStorage, ally) || !IsFree(slot)) return;
    std::erase(alliesStorage, ally);
    ally->IsNews = false;
    ally->SlotIndex = slot;
    alliesSlot.push_back(ally);
    SaveAllies();
    OnPutAllyInSlot.Raise(ally);
    KV_AudioHelper::Play(SFX_AddAlly);
    RestartLevelLater();
}

void AlliesManager::MoveStorage(SavedAlly ally) {
    if (!std::erase(alliesSlot, ally)) return;
    alliesStorage.push_back(ally);
    ally->SlotIndex = -1;
    SaveAllies();
    OnReturnToStorage.Raise(ally);
    KV_AudioHelper::Play(SFX_AddAlly);
    RestartLevelLater();
}

void AlliesManager::MoveSlot(const SavedAlly& ally, int slot) {
    if (!Contains(alliesSlot, ally) || !IsFree(slot)) return;
    ally->SlotIndex = slot;
    SaveFormation();
}

void AlliesManager::ChangeSlots(const SavedAlly& one, const SavedAlly& other) {
    if (!Contains(alliesSlot, one) || !Contains(alliesSlot, other)) return;
    std::swap(one->SlotIndex, other->SlotIndex);
    SaveFormation();
}

void AlliesManager::ChangeBenchSlot(SavedAlly fromBench, SavedAlly fromSlot) {
    auto place = std::ranges::find(alliesStorage, fromBench), slot = std::ranges::find(alliesSlot, fromSlot);
    if (place == alliesStorage.end() || slot == alliesSlot.end()) return;
    fromBench->IsNews = false;
    std::swap(*place, *slot);
    fromBench->SlotIndex = std::exchange(fromSlot->SlotIndex, -1);
    SaveAllies();
    OnChangeInStorageSlot.Raise(fromBench, fromSlot);
    KV_AudioHelper::Play(SFX_SwapAlly);
    RestartLevelLater();
}

void AlliesManager::Change(SavedAlly one, SavedAlly other) {
    auto first = std::ranges::find(alliesStorage, one), second = std::ranges::find(alliesStorage, other);
    if (first == alliesStorage.end() || second == alliesStorage.end()) return;
    one->IsNews = other->IsNews = false;
    std::swap(*first, *second);
    SaveBench();
    OnChangeInStorage.Raise(one, other);
    KV_AudioHelper::Play(SFX_SwapAlly);
}
