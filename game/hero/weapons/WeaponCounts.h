// Saves the cards and the levels of the hero's weapons: a number for each weapon.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/hero/types.h"
#include "game/save/KV_SaveGroup.h"

/// Also keeps what was saved of weapons that only a later version knows, so that it is still there when the player returns to that one.
inline void SaveCounts(KV_SaveGroup& save, std::string_view key, const KV_Dictionary<WeaponSet, int>& counts) {
    auto all = save.Get<KV_Dictionary<std::string, int>>(key);
    for (auto& [weapon, count] : counts.entries) all[std::string(EnumName(weapon))] = count;
    save.Set(key, all);
}
