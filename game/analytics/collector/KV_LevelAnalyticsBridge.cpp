/*
 * Follows one level at a time from its start to its end and sends an event at each step. A
 * non-empty activeMode means that a level runs: OnLevelStart sets it, FinishLevel and
 * OnChallengeMode clear it, and the handlers test it to drop signals that come twice or out of
 * turn. The counts of tries and losses lie in Preferences through LevelStats, and each report
 * reads them from there again. So the stats have to be updated before a report is built, and
 * activeMode cleared after it.
 */
#include "game/analytics/collector/KV_LevelAnalyticsBridge.h"
#include "engine/data/Json.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/analytics/collector/LevelStats.h"
#include "game/hero/HeroData.h"
#include "game/level/run/LevelInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/run/LevelManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"

REGISTER(KV_LevelAnalyticsBridge);

// Holds the stored end of the running level. OnLevelStart and OnLevelExit write it; an end, a
// change to a challenge, or the replay deletes it.
static constexpr const char* pendingKey = "Collector.PendingLevelEnd";

void KV_LevelAnalyticsBridge::OnCreate() {
    TheRun().onLevelStart->Register(this, &KV_LevelAnalyticsBridge::OnLevelStart);
    TheBattle().levelExit->Register(this, &KV_LevelAnalyticsBridge::OnLevelExit);
    TheBattle().levelReopen->Register(this, &KV_LevelAnalyticsBridge::OnLevelReopen);
    for (auto& event : {TheRun().onLevelWin, TheBattle().challengeWin}) event->Register(this, [this] { FinishLevel("win"); });
    for (auto& event : {TheRun().onLevelLose, TheBattle().challengeLose}) event->Register(this, [this] { FinishLevel("lose"); });
    // onLevelEnd may follow a win or a loss: activeMode is empty by then, so "quit" is reported
    // only if no other result came first.
    TheRun().onLevelEnd->Register(this, [this] { FinishLevel("quit"); });
    TheBattle().challengeMode->onChange.Register(this, &KV_LevelAnalyticsBridge::OnChallengeMode);
}

// The replay has to come before the first level starts, because OnLevelStart writes its own report
// under the same key.
void KV_LevelAnalyticsBridge::OnFirstFrame() { ReplayPendingLevelEnd(); }

// ---- the beginning and the end of a level

void KV_LevelAnalyticsBridge::OnLevelStart() {
    // A second start while a level runs is ignored, so that the first keeps its start time and
    // isn't counted as another try.
    if (!activeMode.empty() || !LevelManager::HasInstance()) return;
    activeMode = LevelManager::Instance()->Game_Mode();
    // The two road modes take their level number from the run. In every other mode the difficulty
    // of the current challenge serves as the level.
    bool isOnRoad = activeMode == "normal" || activeMode == "train_detour";
    activeLevel = isOnRoad ? TheRun().Level() : TheBattle().currentChallenge->GetValue()->ChallengeDifficulty();
    LevelStats stats(activeMode);
    // Asked before BeginLevel, after which IsOf would be true for every level. Another try at the
    // same level goes on with the old count of exits.
    if (!stats.IsOf(activeLevel)) exitCounter = 0;
    stats.BeginLevel(activeLevel);
    levelStartTime = Time::Scaled();
    backgrounded = false;
    // Reset before the progress is read below, or the stored report would begin with the figures
    // of the previous level.
    levelRun->ResetValues();
    KV_AnalyticsManager::UpdateUserProperties();
    KV_AnalyticsManager::RecordEvent("level_start", CreateLevelProperties());
    // Stored right at the start, so that a game killed without a levelExit signal still leaves a
    // report, if one with hardly any progress.
    SavePendingLevelEnd(CreateProgressProperties());
}

// Each result adds to one streak and ends the other: win, win, lose gives win streaks of 1, 2, 0
// and lose streaks of 0, 0, 1.
void KV_LevelAnalyticsBridge::CountStreak(bool isWon) {
    auto& stored = Preferences::Plain();
    stored.SetInt("win_streak_n", isWon ? stored.GetInt("win_streak_n") + 1 : 0);
    stored.SetInt("lose_streak_n", isWon ? 0 : stored.GetInt("lose_streak_n") + 1);
}

/// Reports the end of the running level. Only the first result counts.
void KV_LevelAnalyticsBridge::FinishLevel(const std::string& result) {
    if (activeMode.empty()) return;
    // Quitting changes neither streak, and neither do challenges or "train_detour".
    if (result != "quit" && activeMode == "normal") CountStreak(result == "win");
    // Counted before the report is built, so that lose_index includes this loss: the first loss at
    // a level is reported as 1.
    if (result == "lose") LevelStats(activeMode).UpdateIndexLose();
    ReportValues values = CreateProgressProperties();
    values["result"] = result;
    if (result == "lose") values["lose_by"] = levelRun->DefeatedBy();
    // Cleared only now, since the report takes its mode and its LevelStats record from activeMode.
    activeMode.clear();
    KV_AnalyticsManager::UpdateUserProperties();
    KV_AnalyticsManager::RecordEvent("level_end", values);
    // The end has been reported, so the next start of the game must not send another.
    Preferences::Plain().Delete(pendingKey);
}

/// To leave the road for a challenge is no end of the road's level.
void KV_LevelAnalyticsBridge::OnChallengeMode(bool isOn) {
    // Only "normal" is dropped here. With activeMode empty, the next onLevelStart is accepted, and
    // a late onLevelEnd of the road sends nothing.
    if (!isOn || activeMode != "normal") return;
    activeMode.clear();
    Preferences::Plain().Delete(pendingKey);
}

void KV_LevelAnalyticsBridge::OnLevelExit() {
    // A repeated exit without a reopen in between is dropped. Without a running level the flag
    // isn't touched, because the first test already returns.
    if (activeMode.empty() || std::exchange(backgrounded, true)) return;
    ReportValues values = CreateProgressProperties();
    // Stored before the renaming below, since a level_end report calls this value
    // survivor_hp_remain.
    SavePendingLevelEnd(values);
    // The value is copied before the new entry is added, as adding may move the entries that Find
    // points into.
    values["survivor_hp_remain_percentage"] = ReportValue(*values.Find("survivor_hp_remain"));
    values.Remove("survivor_hp_remain");
    values["exit_index"] = ++exitCounter;
    KV_AnalyticsManager::RecordEvent("level_exit", values);
}

void KV_LevelAnalyticsBridge::OnLevelReopen() {
    // The flag is cleared even if no level runs any more, but the event needs both: an exit before
    // it and a level that still runs.
    if (std::exchange(backgrounded, false) && !activeMode.empty()) KV_AnalyticsManager::RecordEvent("level_reopen", CreateLevelProperties());
}

// ---- the report that is sent if the game was killed

void KV_LevelAnalyticsBridge::SavePendingLevelEnd(ReportValues values) {
    // The values are this method's own copy, so the level_exit event that OnLevelExit sends from
    // its values has no result.
    values["result"] = "exit";
    Preferences::Plain().SetText(pendingKey, Reports::ToText(values));
}

void KV_LevelAnalyticsBridge::ReplayPendingLevelEnd() {
    auto& stored = Preferences::Plain();
    if (!stored.Has(pendingKey)) return;
    try {
        ReportValues values = Reports::FromText(stored.GetText(pendingKey));
        if (!values.entries.empty()) KV_AnalyticsManager::RecordEvent("level_end", values);
    } catch (const JsonError& why) {
        Log::Warning("The report of the last level can't be read: {}", why.what());
    }
    // Reached after a JsonError too, so that an unreadable report is dropped and not tried again
    // at every start.
    stored.Delete(pendingKey);
}

// ---- the values of a report

static std::string Lower(std::string_view text) {
    std::string lower(text);
    // Changes only A to Z, whatever the locale; all other bytes stay as they are.
    for (char& letter : lower) if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    return lower;
}

// An empty slot still fills its three keys, so reports keep the same set of them: without a second
// weapon, weapon_2_id is "null" and weapon_2_level is 0.
static void AddWeapon(ReportValues& values, const std::string& number, std::optional<WeaponSet> weapon) {
    values["weapon_" + number + "_id"] = weapon ? Lower(EnumName(*weapon)) : "null";
    values["weapon_" + number + "_level"] = weapon ? WeaponManager::GetWeaponLevel(*weapon) : 0;
    values["weapon_" + number + "_rarity"] = weapon ? Lower(EnumName(WeaponManager::GetRarityWeapon(*weapon))) : "null";
}

static void AddPerk(ReportValues& values, const std::string& number, const Ref<PerkSO>& perk) {
    values["perks_" + number + "_id"] = perk ? Utility::ToSnakeCase(perk->name) : "null";
    values["perks_" + number + "_level"] = perk ? perk->Level() : 0;
    values["perks_" + number + "_rarity"] = perk ? std::string(EnumName(perk->rarity)) : "null";
}

/// Lists the allies in the formation, each with its name, its tier, and how many of its kind there are.
std::string KV_LevelAnalyticsBridge::GetAlliesInfos() const {
    // Counted in a first pass, as each entry needs the total of its kind. Allies A of tiers 1 and
    // 2 and one B of tier 1 give "A:1:2,A:2:2,B:1:1".
    OrderedMap<int, int> amounts;
    for (auto& ally : TheAllies().roster->AlliesSlot()) ++amounts[ally->IndexAlly];
    std::string list;
    for (auto& ally : TheAllies().roster->AlliesSlot())
        list += fmt::format("{}{}:{}:{}", list.empty() ? "" : ",", TheAllies().roster->GetAllyData(*ally)->Name, ally->Tier, amounts[ally->IndexAlly]);
    return list;
}

ReportValues KV_LevelAnalyticsBridge::CreateLevelProperties() const {
    // Reads the stored record of activeMode, so at a start BeginLevel must have saved the new try
    // before this runs.
    LevelStats stats(activeMode);
    Ref<HeroData> hero = TheHero().equippedHero->GetValue();
    // Without an equipped hero, both the id and the rank are empty texts.
    ReportValues values{{{"level", activeLevel}, {"play_index", stats.PlayIndex()}, {"lose_index", stats.LoseIndex()},
                         {"survivor_id", hero ? Lower(hero->NameTrack) : ""},
                         {"survivor_rank", !hero ? "" : hero->Rank == HeroRank::SP ? "S_plus" : std::string(EnumName(hero->Rank))},
                         {"allies_num", int(TheAllies().roster->AlliesSlot().size())}, {"allies_info", GetAlliesInfos()}}};
    AddWeapon(values, "1", WeaponManager::Primary());
    AddWeapon(values, "2", WeaponManager::SecondaryEquipped() ? std::optional(WeaponManager::Secondary()) : std::nullopt);
    for (auto stat : {UpgradeType::Attack, UpgradeType::Health, UpgradeType::Income})
        values["power_level_" + Lower(EnumName(stat))] = UpgradeManager::GetLevel(stat);
    values["power_level_dps"] = double(TheBattle().currentDPS->GetValue());
    // Slots are numbered from 1: perkSlots[0] fills perks_1_id.
    for (std::size_t i = 0; i < perkSlots.size(); ++i) AddPerk(values, std::to_string(i + 1), perkSlots[i]->EquippedPerk());
    values["mode"] = activeMode;
    return values;
}

ReportValues KV_LevelAnalyticsBridge::CreateProgressProperties() const {
    ReportValues values = CreateLevelProperties();
    // The duration is in milliseconds of scaled time and never negative: a start at 12.5 and an
    // end at 15 give 2500.
    ReportValues progress{{{"play_duration", std::max(0., Time::Scaled() - levelStartTime) * 1000},
                           {"wave_cleared", levelRun->WavesCleared()}, {"wave_total", levelRun->WavesTotal()},
                           {"zombies_cleared", levelRun->ZombiesCleared()}, {"zombies_total", levelRun->ZombiesTotal()},
                           {"money_earned", levelRun->MoneyEarned()}, {"money_spent", levelRun->MoneySpent()},
                           {"ingots_earned", levelRun->IngotsEarned()}, {"ingots_spent", levelRun->IngotsSpent()},
                           {"boss_hp_remain_percentage", levelRun->GetHPBossPercentage()},
                           {"survivor_hp_remain", levelRun->SurvivorHPRemainPercentage()}, {"level_pause_time", levelRun->PausesAmount()}}};
    // Appended without a search for equal keys, so the names above must differ from those of
    // CreateLevelProperties.
    std::ranges::move(progress.entries, std::back_inserter(values.entries));
    return values;
}
