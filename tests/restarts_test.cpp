// A restart changes nothing: neither what the player has, nor what he gets afterwards.
#include "app/console/AllCommands.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Random.h"
#include "engine/time/GameClock.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/progression/ladder/PerseveranceManager.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/progression/missions/KV_MissionSO.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"
#include "game/store/supplies/TimedSupply.h"
#include "tests/EnterBattle.h"
#include "tests/RestartableGame.h"
#include <functional>
#include <map>
#include <regex>
#include <fmt/ranges.h>

// Checks that a restart takes nothing from the player and lets him claim nothing twice. The deeds
// act on the running game through its global objects; GetGains measures what a deed changes in the
// wallets, and LookAround writes the state down as text for Compare. The first test plays the same
// seeded course twice, once with a restart in the middle, and compares first the gains and then
// the state. The second one restarts right after each of a few single deeds. In both, the game has
// to be started before a deed can run.
static void ClaimMissions() {
    Find<KV_Currency>("Coupon").Earn(20);
    for (auto* set : Statics<Content>().All<KV_MissionsManagerSO>()) {
        for (auto& record : set->MissionProgresses()) {
            // Adds the mission's whole counter, whatever progress was there before, so that the
            // reward can be claimed at once.
            record->AddProgress(record->GetMission()->GetCounter());
            if (record->MissionID != "All") set->CollectMissionReward(record.get(), {});  // that one takes a video
        }
        for (auto& step : set->missionAccumulations) set->CollectMissionAcumulation(step.Counter, {});
    }
}

static void ClaimGift() {
    auto& gifts = Find<ResilienceRewardsManagerSO>("ResilienceRewards");
    Statics<GameClock>().Pass(600);
    gifts.CheckEndClaim();
    gifts.ClaimRewardStep({}, gifts.StepLevel());
}

static void ClaimPass() {
    auto& pass = Find<SurvivorPassManager>("SurvivorPass");
    AllCommands::Run("climb_pass 1");  // its missions are done, too
    for (auto& record : pass.DailyMissions()) pass.CollectMissionPoints(pass.missions->GetMissionByMissionSave(*record));
    // Begins at level 1 in every call. Play runs twice in a course, so the second call asks again
    // for levels that the first one went through, and a forgotten claim would show as a larger
    // gain.
    for (int level = 1; level <= pass.Level(); ++level) pass.CollectReward(SP_MissionType::Free, level, {});
}

// Spins that are left over don't show in the gains, which cover only wallets. LookAround reads
// them from the wheel, as it reads the slot machine's tokens.
static void TurnWheel() {
    auto& wheel = *TheSidegames().wheel;
    wheel.onPurchaseSpins->Raise();
    wheel.Roll();
    wheel.RewardRoll();
    wheel.Claim({});
}

static void PlaySlotMachine() {
    auto& slots = *TheSidegames().slotMachine;
    slots.ReceiveTokenByRV(true);
    slots.TrySpin();
    slots.Collect({});
}

static void ClaimLadder() {
    auto& ladder = Find<PerseveranceManager>("PerseveranceManager");
    ladder.ReceiveRewardStep(ladder.CurrentStep());
}

/// All that the player can claim or do. What a restart forgot he could claim again, or couldn't do any more. A new reward joins here.
static const struct { const char* what; std::function<void()> does; } deeds[] = {
    {"claims the collection's rewards", [] {
        for (auto& [_, rarity] : EnumNames<AllyRarity>()) TheRoster().collection->CollectRarityReward(AllyRarity(rarity));
    }},
    {"gets rows for the bench", [] { TheAllies().bench->bought2Rows->Raise(); TheAllies().bench->OnWatchRV(); }},
    {"uses each boost four times", [] { for (auto* boost : Statics<Content>().All<BoostSO>()) for (int uses = 0; uses < 4; ++uses) boost->StartBoost(); }},
    {"collects the free supplies", [] { for (auto* supply : Statics<Content>().All<TimedSupply>()) supply->Collect(); }},
    {"opens a supply", [] { SupplyManager::ReceiveSupplyRewards(1); SupplyManager::UseSupplyRewards(); }},
    {"takes other perks along", [] {
        // Toggles the slots: an empty slot with index 2 gets perks[2], an occupied one is emptied.
        // The second Play therefore does something else if a restart has forgotten which slots
        // were occupied.
        for (auto& slot : ThePerks().perkSlots) slot->IsOccupied() ? slot->Unequip() : slot->Equip(ThePerks().perks[slot->index]);
    }},
    {"claims a step of the ladder", ClaimLadder},
    {"claims the missions' rewards", ClaimMissions},
    {"claims a gift", ClaimGift},
    {"claims the season pass", ClaimPass},
    {"turns the wheel", TurnWheel},
    {"plays the slot machine", PlaySlotMachine},
    {"upgrades his perks", [] { ThePerks().UpgradeAll(ThePerks().GetAutoSelectedPerks()); }},
    {"upgrades a weapon", [] { EquipmentsManager::AddCards(WeaponSet::Knife, 50); WeaponManager::UpgradeWeapon(WeaponSet::Knife); }},
    {"merges his allies", [] { TheRoster().MergeAllies(); }},
    {"claims the rewards for each ally", [] {
        for (auto& kind : TheRoster().allies) TheRoster().collection->CollectAllyReward(TheRoster().GetIndexAlly(kind));
    }}};

/// What a deed brings, such as "Food +50, Coupon -1".
static std::string GetGains(const std::function<void()>& does) {
    std::map<KV_Currency*, double> before;
    for (auto* wallet : Statics<Content>().All<KV_Currency>()) before[wallet] = wallet->Value();
    does();
    std::vector<std::string> gains;
    // Wallets that didn't change are left out, so a deed that brings nothing gives an empty text.
    // A wallet going from 100 to 150 gives "+50" behind its name.
    for (auto& [wallet, had] : before)
        if (wallet->Value() != had) gains.push_back(fmt::format("{} {:+.6g}", wallet->name, wallet->Value() - had));
    // The map is ordered by the wallets' addresses, which may differ after a restart. Sorting the
    // texts makes equal gains compare as equal.
    std::ranges::sort(gains);
    return fmt::format("{}", fmt::join(gains, ", "));
}

using Everything = std::map<std::string, std::string>;

/// All saved values, except times, all shared variables and all wallets.
static Everything LookAround() {
    // Matches a bracket that begins with four digits and a hyphen, such as "(2026-01-08 09:00)",
    // up to its closing bracket, and any run of 18 digits. The two runs may well store different
    // times, which would hide real differences.
    static const std::regex time(R"(\(\d{4}-[^)]*\)|\d{18})");
    Everything seen;
    for (auto* group : Statics<Content>().All<KV_SaveGroup>())
        for (auto key : group->Data().GetKeys())
            seen[fmt::format("{}/{}", group->GroupName, key)] = std::regex_replace(group->Data().GetJson(key), time, "");
    // Variables and wallets are entered under their bare names, saved values under group and key.
    // If two have the same name, the one read later stays.
    for (auto* variable : Statics<Content>().All<SharedInt>()) seen[variable->name] = std::to_string(variable->GetValue());
    // Four digits are enough here: 12345.6 and 12345.9 both become 1.235e+04, so tiny differences
    // in calculation don't count.
    for (auto* variable : Statics<Content>().All<SharedLargeValue>()) seen[variable->name] = fmt::format("{:.4g}", double(variable->GetValue()));
    for (auto* wallet : Statics<Content>().All<KV_Currency>()) seen[wallet->name] = fmt::format("{:.6g}", wallet->Value());
    seen.erase("AverageDPS");  // of the level's whole course
    // These may be missing in both saves.
    auto& pass = Find<SurvivorPassManager>("SurvivorPass");
    seen["the wheel's spins"] = std::to_string(TheSidegames().wheel->SpinsLeft());
    seen["the slot machine's tokens"] = std::to_string(TheSidegames().slotMachine->TokensLeftToday());
    seen["the pass's points"] = fmt::format("{} of {}", pass.Points(), pass.TotalPoints());
    for (auto* set : Statics<Content>().All<KV_MissionsManagerSO>()) seen[set->name + "'s claims"] = std::to_string(set->MissionAccumulation());
    return seen;
}

/// What a restart has changed, a line each. Of long values only the part where they begin to differ.
static std::string Compare(const Everything& usual, Everything restarted) {
    std::string differences;
    for (auto& [what, value] : usual) {
        // A value that is missing after the restart is added here as an empty text and so reported
        // as a difference. This is why the map is passed as a copy.
        const std::string& other = restarted[what];
        if (value == other) continue;
        // Goes back up to 40 characters from the first difference, to show what it belongs to. If
        // the texts differ from position 100 on, 60 characters from position 60 are shown; if they
        // differ at 10, the text is shown from its start.
        std::size_t at = std::size_t(std::ranges::mismatch(value, other).in1 - value.begin()), from = at > 40 ? at - 40 : 0;
        differences += fmt::format("\n  {}: {} in place of {}", what, other.substr(std::min(from, other.size()), 60), value.substr(from, 60));
    }
    return differences;
}

class Restarts : public RestartableGame {
protected:
    // Serves as the first start and as the restart. Seed and date are the same in both cases; what
    // differs is whether the data folder already holds a save.
    void Enter() {
        Begin({.seed = 5, .simulated = DateTime::Parse("2026-01-08T09:00:00")});  // the fair is there
        EnterBattle(*game);
    }
    /// Gives the player what he needs, and lets him do all deeds. Returns what each of them has brought.
    std::vector<std::string> Play(std::initializer_list<const char*> commands) {
        Random::Seed(9);
        for (auto* command : commands) AllCommands::Run(command);
        game->Run(2);  // all that the level opens is there
        // The commands and the time that passed may have used up a different number of random
        // numbers in the two runs. Seeding again gives the deeds the same luck in both.
        Random::Seed(9);
        std::vector<std::string> gains;
        for (auto& deed : deeds) {
            gains.push_back(GetGains(deed.does));
            // Lets the game go on between two deeds. What it earns meanwhile isn't counted for any
            // deed, as GetGains looks only right before and after.
            game->Run(0.3);
        }
        return gains;
    }
};

TEST_F(Restarts, ChangeNothingOfWhatComesAfterThem) {
    std::vector<std::string> gains[2];
    Everything after[2];
    for (bool isInterrupted : {false, true}) {
        // The old game has to end before its folder is deleted, so that it no longer uses the
        // files there.
        game = nullptr;
        std::filesystem::remove_all(data);
        Enter();
        // The gains of this first round are dropped. It only gives the player a past that a
        // restart could forget.
        Play({"load_level 140", "raise_stats 60", "take_hero Croupier", "take_hero Smokejumper", "take_hero Ranger", "recruit 9", "give_perks 3",
              "fill_formation 3", "add_food 100000", "add_material 5000", "train_skills 20", "take_weapon MachinePistol", "grow_camp 3", "finish_quests 20"});
        // This is the only step in which the two runs differ, so any difference found below comes
        // from here.
        if (isInterrupted) Enter();
        // Begins the fight anew in both runs: else the one without an interruption may have lost it by now.
        gains[isInterrupted] = Play({"load_level 140", "raise_stats 3", "recruit 9", "give_perks 1", "add_ingots 7", "train_skills 1", "take_weapon Bow",
                                     "finish_quests 1"});
        game->Run(1);
        after[isInterrupted] = LookAround();
    }
    // Stops at the first deed that differs, as the later ones build on the same wallets and the
    // state would differ, too.
    for (std::size_t i = 0; i < std::size(deeds); ++i)
        ASSERT_EQ(gains[true][i], gains[false][i]) << "after a restart, the player gets the first of these when he " << deeds[i].what;
    std::string changes = Compare(after[false], after[true]);
    if (!changes.empty()) ADD_FAILURE() << "a restart has changed" << changes;
}

/// The test above wouldn't notice these: what is stored later takes along to the disk what should have been stored before.
TEST_F(Restarts, KeepTheLastThingHeDid) {
    // Serves as the first start and as the restart. No battle is entered, so there is less around
    // that could store something later and hide a forgotten save.
    auto start = [this] {
        Begin();
        Find<Template>("AssetsBox").Instantiate();
        TheAllies().bench->Initialize();
        TheRoster().Initialize();
        ThePerks().Initialize();
    };
    // Both are of the same kind, so that the next deed finds two that can merge.
    auto recruit = [] { TheRoster().Recruit(AlliesManager::Kinds(2, TheRoster().allies[0]), true); };
    auto countWaiting = [] { return int(TheRoster().AlliesStorage().size()); };
    // The order matters, as the deeds build on each other: merging needs the two that came, and
    // sending or discarding one needs an ally at index 0 of the storage. `has` fetches its object
    // anew in each call, so it also works after a restart.
    struct { const char* what; std::function<void()> does; std::function<int()> has; } deeds[] = {
        {"cards of a perk were found", [] { ThePerks().perks[0]->AddCards(3); }, [] { return ThePerks().perks[0]->AmountCards(); }},
        {"two allies came", recruit, countWaiting},
        {"they merged", [] { TheRoster().MergeAllies(); }, countWaiting},
        {"one was sent to fight", [] { TheRoster().PutAllyInSlot(TheRoster().AlliesStorage()[0], 0); }, countWaiting},
        {"two others came", recruit, countWaiting},
        {"one was discarded", [] { TheRoster().DiscardAlly(TheRoster().AlliesStorage()[0]); TheRoster().ConfirmDiscard(); }, countWaiting},
        {"an endless bench was bought", [] { TheAllies().bench->boughtInfiniteRows->Raise(); }, [] { return int(TheAllies().bench->IsInfiniteRows()); }}};
    start();
    for (auto& [what, does, has] : deeds) {
        int before = has();
        does();
        int after = has();
        // If the deed didn't change the number, the comparison after the restart would succeed
        // even when everything was forgotten.
        EXPECT_NE(after, before) << "nothing shows that " << what;
        // Restarts at once, without running the game in between, so the deed itself must have been
        // stored by now.
        start();
        EXPECT_EQ(has(), after) << "a restart has forgotten that " << what;
    }
}
