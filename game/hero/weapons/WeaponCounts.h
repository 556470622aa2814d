// How the cards and the levels of the hero's weapons are saved: a number for each.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/hero/types.h"
#include "game/save/KV_SaveGroup.h"

/// Weapons of a later version stay as they are saved, and wait for it.
inline void SaveCounts(KV_SaveGroup& save, std::string_view key, const KV_Dictionary<WeaponSet, int>& counts) {
    auto all = save.Get<KV_Dictionary<std::string, int>>(key);
    for (auto& [weapon, count] : counts.entries) all[std::string(EnumName(weapon))] = count;
    save.Set(key, all);
}
