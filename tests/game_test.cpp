// The whole game, played headless by its scripted player.
#include "app/console/AllCommands.h"
#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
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
        Begin({.seed = 5});
        EnterBattle(*game);
    }
    void Do(std::initializer_list<const char*> commands) {
        Random::Seed(9);
        for (auto* command : commands) AllCommands::Run(command);
        game->Run(3);
        ThePerks().UpgradeAll(ThePerks().GetAutoSelectedPerks());  // the last that is stored of each
        EquipmentsManager::AddCards(WeaponSet::Knife, 50);
        WeaponManager::UpgradeWeapon(WeaponSet::Knife);
        TheRoster().MergeAllies();
        game->Run(1);
    }
    /// All saved values, except times, and all shared variables.
    static Everything LookAround() {
        static const std::regex time(R"(\(\d{4}-[^)]*\)|\d{18})");
        Everything seen;
        for (auto* group : Statics<Content>().All<KV_SaveGroup>())
            for (auto key : group->Data().GetKeys())
                seen[fmt::format("{}/{}", group->GroupName, key)] = std::regex_replace(group->Data().GetJson(key), time, "");
        for (auto* variable : Statics<Content>().All<SharedInt>()) seen[variable->name] = std::to_string(variable->GetValue());
        for (auto* variable : Statics<Content>().All<SharedLargeValue>()) seen[variable->name] = fmt::format("{:.4g}", double(variable->GetValue()));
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
        Do({"load_level 40", "raise_stats 60", "take_hero Croupier", "take_hero Smokejumper", "take_hero Ranger", "recruit 9", "give_perks 3",
            "fill_formation 3", "add_food 100000", "add_material 5000", "train_skills 20", "take_weapon MachinePistol", "grow_camp 3", "finish_quests 20"});
        if (isInterrupted) Enter();
        // Begins the fight anew in both runs: else the one without an interruption may have lost it by now.
        Do({"load_level 40", "raise_stats 3", "recruit 9", "give_perks 1", "add_ingots 7", "train_skills 1", "take_weapon Bow", "finish_quests 1"});
        seen[isInterrupted] = LookAround();
    }
    for (auto& [what, value] : seen[false]) EXPECT_EQ(seen[true][what], value) << what;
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
