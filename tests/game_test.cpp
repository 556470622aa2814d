// The whole game, played headless by its scripted player.
#include "app/console/AllCommands.h"
#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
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
#include "tests/Finger.h"
#include "tests/RestartableGame.h"
#include "tests/WriteContent.h"
#include <map>
#include <regex>

TEST(Game, APlayerGetsOnAndFindsHisProgressAgain) {
    auto data = std::filesystem::temp_directory_path() / ("ashwalk-game-" + std::to_string(getpid()));
    std::filesystem::remove_all(data);
    auto play = [&](double seconds) {
        Application game({.data = data, .seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
        game.LoadScene("05_Main");
        Autoplay::Begin();
        game.Run(seconds);
        return TheRun().currentLevel->GetValue();
    };
    int reached = play(300);
    EXPECT_GT(reached, 3);
    EXPECT_GE(play(3), reached);
    std::filesystem::remove_all(data);
}

class Restarts : public RestartableGame {
protected:
    using Everything = std::map<std::string, std::string>;

    void Enter() {
        Begin({.seed = 5, .simulated = DateTime::Parse("2026-01-08T09:00:00")});  // the fair is there
        EnterBattle(*game);
    }
    static void ClaimMissions() {
        Find<KV_Currency>("Coupon").Earn(20);
        for (auto* set : Statics<Content>().All<KV_MissionsManagerSO>()) {
            for (auto& record : set->MissionProgresses()) {
                record->AddProgress(record->GetMission()->GetCounter());
                if (record->MissionID != "All") set->CollectMissionReward(record.get(), {});  // that one takes a video
            }
            for (auto& step : set->missionAccumulations) set->CollectMissionAcumulation(step.Counter, {});
        }
    }
    /// The first gift opens the season pass.
    static void ClaimGiftsAndPass() {
        auto& gifts = Find<ResilienceRewardsManagerSO>("ResilienceRewards");
        Statics<GameClock>().Pass(600);
        gifts.CheckEndClaim();
        gifts.ClaimRewardStep({}, gifts.StepLevel());
        auto& pass = Find<SurvivorPassManager>("SurvivorPass");
        AllCommands::Run("climb_pass 1");  // its missions are done, too
        for (auto& record : pass.DailyMissions()) pass.CollectMissionPoints(pass.missions->GetMissionByMissionSave(*record));
        for (int level = 1; level <= pass.Level(); ++level) pass.CollectReward(SP_MissionType::Free, level, {});
    }
    static void PlaySideGames() {
        auto& wheel = *TheSidegames().wheel;
        wheel.onPurchaseSpins->Raise();
        wheel.Roll();
        wheel.RewardRoll();
        wheel.Claim({});
        auto& slots = *TheSidegames().slotMachine;
        slots.ReceiveTokenByRV(true);
        slots.TrySpin();
        slots.Collect({});
    }
    /// Takes whatever there is for him now: if a restart forgot that, he would get it again.
    static void TakeAll() {
        for (auto& [_, rarity] : EnumNames<AllyRarity>()) TheRoster().collection->CollectRarityReward(AllyRarity(rarity));
        TheAllies().bench->bought2Rows->Raise();
        TheAllies().bench->OnWatchRV();
        for (auto* boost : Statics<Content>().All<BoostSO>()) for (int uses = 0; uses < 4; ++uses) boost->StartBoost();
        for (auto* supply : Statics<Content>().All<TimedSupply>()) supply->Collect();
        SupplyManager::ReceiveSupplyRewards(1);
        SupplyManager::UseSupplyRewards();
        for (auto& slot : ThePerks().perkSlots) slot->IsOccupied() ? slot->Unequip() : slot->Equip(ThePerks().perks[slot->index]);
        auto& ladder = Find<PerseveranceManager>("PerseveranceManager");
        ladder.ReceiveRewardStep(ladder.CurrentStep());
        ClaimMissions();
        ClaimGiftsAndPass();
        PlaySideGames();
    }
    void Do(std::initializer_list<const char*> commands) {
        Random::Seed(9);
        for (auto* command : commands) AllCommands::Run(command);
        game->Run(2);  // all that the level opens is there
        Random::Seed(9);
        TakeAll();
        game->Run(3);
        ThePerks().UpgradeAll(ThePerks().GetAutoSelectedPerks());  // the last that is stored of each
        EquipmentsManager::AddCards(WeaponSet::Knife, 50);
        WeaponManager::UpgradeWeapon(WeaponSet::Knife);
        TheRoster().MergeAllies();
        for (auto& kind : TheRoster().allies) TheRoster().collection->CollectAllyReward(TheRoster().GetIndexAlly(kind));
        game->Run(1);
    }
    static std::string DescribeDay() {
        auto &daily = Find<KV_MissionsManagerSO>("DailyMissions"), &weekly = Find<KV_MissionsManagerSO>("WeeklyMissions");
        auto& pass = Find<SurvivorPassManager>("SurvivorPass");
        return fmt::format("{} spins, {} tokens, {} and {} points, {} and {} missions", TheSidegames().wheel->SpinsLeft(),
            TheSidegames().slotMachine->TokensLeftToday(), pass.Points(), pass.TotalPoints(), daily.MissionAccumulation(), weekly.MissionAccumulation());
    }
    /// All saved values, except times, all shared variables and all wallets.
    static Everything LookAround() {
        static const std::regex time(R"(\(\d{4}-[^)]*\)|\d{18})");
        Everything seen;
        for (auto* group : Statics<Content>().All<KV_SaveGroup>())
            for (auto key : group->Data().GetKeys())
                seen[fmt::format("{}/{}", group->GroupName, key)] = std::regex_replace(group->Data().GetJson(key), time, "");
        for (auto* variable : Statics<Content>().All<SharedInt>()) seen[variable->name] = std::to_string(variable->GetValue());
        for (auto* variable : Statics<Content>().All<SharedLargeValue>()) seen[variable->name] = fmt::format("{:.4g}", double(variable->GetValue()));
        for (auto* wallet : Statics<Content>().All<KV_Currency>()) seen[wallet->name] = fmt::format("{:.6g}", wallet->Value());
        seen["what may be missing in both saves"] = DescribeDay();
        seen.erase("AverageDPS");  // of the level's whole course
        return seen;
    }
};

TEST_F(Restarts, ChangeNothingOfWhatComesAfterThem) {
    Everything seen[2];
    for (bool isInterrupted : {false, true}) {
        game = nullptr;
        std::filesystem::remove_all(data);
        Enter();
        Do({"load_level 140", "raise_stats 60", "take_hero Croupier", "take_hero Smokejumper", "take_hero Ranger", "recruit 9", "give_perks 3",
            "fill_formation 3", "add_food 100000", "add_material 5000", "train_skills 20", "take_weapon MachinePistol", "grow_camp 3", "finish_quests 20"});
        if (isInterrupted) Enter();
        // Begins the fight anew in both runs: else the one without an interruption may have lost it by now.
        Do({"load_level 140", "raise_stats 3", "recruit 9", "give_perks 1", "add_ingots 7", "train_skills 1", "take_weapon Bow", "finish_quests 1"});
        seen[isInterrupted] = LookAround();
    }
    for (auto& [what, value] : seen[false]) EXPECT_EQ(seen[true][what], value) << what;
}

/// What comes later would take along to the disk what the game forgot to store.
TEST_F(Restarts, KeepTheLastThingHeDid) {
    auto start = [this] {
        Begin();
        Find<Template>("AssetsBox").Instantiate();
        TheAllies().bench->Initialize();
        TheRoster().Initialize();
        ThePerks().Initialize();
    };
    auto recruit = [] { TheRoster().Recruit(AlliesManager::Kinds(2, TheRoster().allies[0]), true); };
    auto countWaiting = [] { return int(TheRoster().AlliesStorage().size()); };
    struct { const char* what; std::function<void()> does; std::function<int()> has; } deeds[] = {
        {"cards of a perk", [] { ThePerks().perks[0]->AddCards(3); }, [] { return ThePerks().perks[0]->AmountCards(); }},
        {"two allies", recruit, countWaiting},
        {"who merge", [] { TheRoster().MergeAllies(); }, countWaiting},
        {"and fight", [] { TheRoster().PutAllyInSlot(TheRoster().AlliesStorage()[0], 0); }, countWaiting},
        {"two others", recruit, countWaiting},
        {"of whom one is sent away", [] { TheRoster().DiscardAlly(TheRoster().AlliesStorage()[0]); TheRoster().ConfirmDiscard(); }, countWaiting},
        {"a bench without end", [] { TheAllies().bench->boughtInfiniteRows->Raise(); }, [] { return int(TheAllies().bench->IsInfiniteRows()); }}};
    start();
    for (auto& [what, does, has] : deeds) {
        int before = has();
        does();
        int after = has();
        EXPECT_NE(after, before) << what;
        game->Run(0.1);
        start();
        EXPECT_EQ(has(), after) << what;
    }
}

TEST(Game, APlayerWhoIsStuckSaysWhere) {
    Application game({.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    WriteContent(R"({"Template": {"Trap": {"Canvas": {"order": 99}, "layers": [{"layers": [], "on": "veil"},
        {"name": "Claim", "use": "Button", "size": [600, 184], "at": [0.5, 1], "shift": [0, 400]}]}}})");
    EnterBattle(game);
    Statics<Content>().Find<Template>("Trap")->Instantiate();
    Autoplay::Begin();
    LogCapture log;
    game.Run(DeadEnd::patience + 20);
    EXPECT_TRUE(game.HasQuit());
    EXPECT_TRUE(log.Has("stuck in Trap: nothing here can be touched; Claim lies outside the window"));
}
