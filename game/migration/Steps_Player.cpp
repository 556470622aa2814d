#include "engine/data/Content.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroData.h"
#include "game/hero/training/HeroNodeTraining.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/types.h"
#include "game/level/types.h"
#include "game/migration/KeyMove.h"
#include "game/migration/Steps.h"
#include <algorithm>

KV_SaveGroup& Migration::GetGroup(std::string_view name) { return *Statics<Content>().Find<KV_SaveGroup>(name); }

void Migration::MigrateDailyRewardsSave() {
    KV_SaveGroup& old = GetGroup("DailyRewardsSave");
    if (old.HasKey("LastDailyReward")) GetGroup("PlayerConfigs").Set("DailyTime", old.Get("LastDailyReward", ""));
}

void Migration::MigrateUpgradeSaves() {
    KeyMove move(GetGroup("StatUpgradesSave"));
    for (auto* key : {"STAT_INCOME_LEVEL", "STAT_ATTACK_LEVEL", "STAT_HEALTH_LEVEL"}) move.Take<int>(Preferences::Hidden(), key, key);
    move.Finish();
}

// ---- settings and other values of the player

static void TakeShownEnemies(KeyMove& move) {
    std::vector<EnemyClass> shown;
    for (auto& [name, kind] : EnumNames<EnemyClass>())
        if (move.Drop(Preferences::Hidden(), fmt::format("ENEMY_{}_BUTTON_SHOWED", Utility::ToUpper(name)))) shown.push_back(EnemyClass(kind));
    if (!shown.empty()) move.Give("ShowedEnemiesButton", shown);
}

namespace {
struct BoostActive {
    BoostType Boost{};
    float PastTime = 0;
    FIELDS(BoostActive, NoBase, Boost, PastTime)
};
}  // namespace

/// A boost that was running goes on for the rest of its time.
static void MigrateBoosts() {
    KeyMove move(Migration::GetGroup("BoostsSave"));
    auto all = Statics<Content>().All<BoostSO>();
    for (auto& old : PrefsSave::LoadList<BoostActive>("ATIVE_BOOSTS_SAVE")) {
        auto boost = std::ranges::find(all, old.Boost, &BoostSO::Type);
        if (boost != all.end()) move.Give(EnumName(old.Boost), BoostSO::Save{true, (*boost)->Duration.GetValue(), old.PastTime, 1, 1});
    }
    move.Drop(Preferences::Hidden(), "ATIVE_BOOSTS_SAVE");
    move.Finish();
}

void Migration::MigratePlayerConfigsSaves() {
    MigrateBoosts();
    KeyMove move(GetGroup("PlayerConfigs"));
    move.Take<int>(Preferences::Hidden(), "CURRENT_HERO", "Hero");
    move.Take<int>(Preferences::Hidden(), "QUALITY_GAME", "QualityLevel");
    move.Take<bool>(Preferences::Hidden(), "QUALITY_CHANGED", "QualityChanged");
    move.TakeSwitch(Preferences::Plain(), "audioON", "SoundsEffects");
    move.TakeSwitch(Preferences::Plain(), "audioBGON", "SoundBackground");
    move.Take<int>(Preferences::Hidden(), "LAST_SPAWNED_CRATE", "LastCrate");
    move.Take<std::string>(Preferences::Hidden(), "KV_GAME_VERSIONS", "Versions");
    move.Take<std::string>(Preferences::Hidden(), "SHOWED_PATCH_NOTES", "ShowedPatchNote");
    move.TakeTime(Preferences::Plain(), "LAST_TIME_ON_OFFLINE_INCOME", "LastOfflineIncome");
    move.Take<int>(Preferences::Hidden(), "SAVE_LOCALE_ID", "Language");
    move.Take<int>(Preferences::Hidden(), "AMOUNT_TOTAL_ZOMBIES_KILLED", "AmountKilled");
    TakeShownEnemies(move);
    move.TakeTime(Preferences::Plain(), "KEY_LAST_DAILY_REWARD_TIME", "DailyTime");
    for (auto* key : {"KEY_DAY_DAILY_REWARD", "KEY_COLLECTED_DAILY_REWARD", "KEY_INDEX_DAILY_REWARD", "KEY_STAR_DAILY_REWARD_TIME", "KV_GAME_ALERTS_SAVE"})
        move.Drop(Preferences::Plain(), key);
    move.Drop(Preferences::Hidden(), "IS_DAILY_REWARD_END");
    move.Finish();
}

// ---- heroes and weapons

void Migration::MigrateHeroes() {
    for (auto* hero : Statics<Content>().All<HeroData>()) {
        if (!hero->heroSave || !hero->TrainingTree) continue;
        std::string tree = Utility::ToUpper(hero->TrainingTree->name);
        std::ranges::replace(tree, ' ', '_');
        KeyMove move(*hero->heroSave);
        move.Take<bool>(Preferences::Hidden(), fmt::format("HERO_{}_LOCKED", hero->name), "Locked");
        move.TakeRecord<KV_Dictionary<std::string, HeroNodeTraining>>(tree + "_TRAINING_TREE", "Tree");
        move.Take<std::string>(Preferences::Hidden(), tree + "_LAST_NODE_TRAINED", "LastNodeTrained");
        move.Finish();
    }
}

void Migration::MigrateWeaponsSaves() {
    KeyMove move(GetGroup("WeaponsSave"));
    KV_Dictionary<WeaponSet, int> cards, levels;
    for (auto& [name, weapon] : EnumNames<WeaponSet>()) {
        std::string card = fmt::format("KV_{}_Card_Amount", name), level = fmt::format("KV_Weapon_Level_{}", name);
        if (move.Drop(Preferences::Plain(), card)) cards[WeaponSet(weapon)] = Preferences::Plain().GetInt(card);
        if (move.Drop(Preferences::Plain(), level)) levels[WeaponSet(weapon)] = Preferences::Plain().GetInt(level, 1);
    }
    if (!cards.entries.empty()) move.Give("Cards", cards);
    if (!levels.entries.empty()) move.Give("Levels", levels);
    auto equip = [&](const char* old, const char* place) {
        if (move.Drop(Preferences::Hidden(), old)) move.Give(place, WeaponSet(Preferences::Hidden().GetInt(old)));
    };
    equip("KV_Weapon_Equipped", "Primary");
    equip("KV_Weapon_Secondary_Equipped", "Secondary");
    move.TakeSwitch(Preferences::Plain(), "FIRST_LOAD_CARDS", "FirstLoad");
    move.Finish();
}
