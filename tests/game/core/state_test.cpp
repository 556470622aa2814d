// The phases of a run: which request does what in which of them, and which level an index means.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/core/state/KV_GameManager.h"
#include "game/core/state/KV_LevelManager.h"

namespace {

using State = KV_GameState;
using Request = void (*)(KV_GameManager&);

// One run made from content, with its game manager and level manager on the same object. Tests
// call Start themselves, since some must first set what is stored or choose other packs.
class StateTest : public testing::Test {
protected:
    Application game{{.simulated = DateTime()}};
    Content& content = Statics<Content>();
    KV_GameManager* manager = nullptr;
    KV_LevelManager* levels = nullptr;

    void Start(std::string_view packs = R"(["@All"])", int loopFrom = 1) {
        // The text goes through fmt, so braces meant for JSON are doubled. The two single pairs
        // take the packs, as a ready JSON list, and the level to loop from. L0 is the tutorial and
        // stands outside the packs.
        content.Add("test.json", fmt::format(R"({{
            "KV_LevelPack": {{"All": {{"levels": ["@L1", "@L2"]}}, "More": {{"levels": ["@L3"]}}}},
            "KV_LevelsSettings": {{"Few": {{"tutorialLevel": "@L0", "levelPacks": {}, "loopFromLevel": {}}}}},
            "Template": {{"L0": {{}}, "L1": {{}}, "L2": {{}}, "L3": {{}},
                "Made": {{"KV_GameManager": {{"levelManager": "."}}, "KV_LevelManager": {{"settings": "@Few", "fadeDuration": 0.2}}}}}}}})", packs, loopFrom));
        content.Bind();
        content.EnableAll();
        SceneObject& run = content.Find<Template>("Made")->Instantiate();
        manager = run.Get<KV_GameManager>();
        levels = run.Get<KV_LevelManager>();
        // One second is enough for the first level to fade in, so tests begin in Idle.
        game.Run(1);
    }
    int Stored() const { return Preferences::Hidden().GetInt("kv_current_level"); }
};

TEST_F(StateTest, RequestsThatDontFitAreIgnored) {
    Start();
    // The lambdas capture nothing and so convert to plain function pointers, which lets the table
    // below hold them.
    Request play = [](auto& m) { m.StartGameplay(); }, pause = [](auto& m) { m.Pause(true); }, resume = [](auto& m) { m.Pause(false); };
    Request win = [](auto& m) { m.LevelWin(); }, lose = [](auto& m) { m.LevelLose(); }, goOn = [](auto& m) { m.LevelContinue(); };
    Request next = [](auto& m) { m.NextLevel(); }, restart = [](auto& m) { m.RestartLevel(); };
    Request start = [](auto& m) { m.StartGame(); }, stop = [](auto& m) { m.StopGame(); };
    // The rows depend on each other: each starts in the state the row before it left. A request
    // that doesn't fit leaves that state as it is, so "lose" after "win" stays in GameOver, while
    // "continue" leads back to Playing. Once "restart" has begun to load, neither "next" nor
    // "stop" gets through. A new row changes the start of those after it.
    struct { const char* what; Request request; State after; } steps[] = {
        {"pause", pause, State::Idle}, {"continue", goOn, State::Idle}, {"start", start, State::Idle}, {"play", play, State::Playing},
        {"play", play, State::Playing}, {"resume", resume, State::Playing}, {"pause", pause, State::Paused}, {"win", win, State::GameOver},
        {"lose", lose, State::GameOver}, {"pause", pause, State::GameOver}, {"continue", goOn, State::Playing}, {"lose", lose, State::GameOver},
        {"restart", restart, State::Loading}, {"next", next, State::Loading}, {"stop", stop, State::Loading}};
    for (auto& [what, request, after] : steps) {
        request(*manager);
        EXPECT_EQ(manager->GameState(), after) << what;
    }
    game.Run(1);
    EXPECT_EQ(manager->GameState(), State::Idle);
    EXPECT_EQ(Time::GetScale(), 1) << "whatever was paused runs again";
    // In Idle, unlike in Loading, StopGame does work. From Unloaded a restart is ignored as well.
    manager->StopGame();
    restart(*manager);
    EXPECT_EQ(manager->GameState(), State::Unloaded);
}

TEST_F(StateTest, AWonLevelIsKeptBeforeTheNextOneLoads) {
    // Zero is stored before Start, as it would be for a player without progress; Start then has to
    // turn it into 1.
    Preferences::Hidden().SetInt("kv_current_level", 0);
    Start();
    EXPECT_EQ(Stored(), 1) << "before the first one there is only an empty level";
    // Winning stores 2 at once, so the progress survives if the game ends here. The index of the
    // loaded level stays 1 until the next one has been loaded.
    manager->LevelWin();
    EXPECT_EQ(Stored(), 2);
    EXPECT_EQ(levels->LevelIndexSecured(), 1);
    manager->NextLevel();
    // A load is already under way, so the request for level 7 must change neither the stored index
    // nor the level that arrives.
    levels->LoadLevel(7);
    EXPECT_EQ(Stored(), 2) << "one at a time";
    // Fading takes 0.2 seconds out and 0.2 in, 0.4 together, so at 0.3 the load can't be finished.
    game.Run(0.3);
    EXPECT_EQ(manager->GameState(), State::Loading) << "it fades out and in";
    game.Run(1);
    EXPECT_EQ(levels->LevelIndexSecured(), 2);
    EXPECT_NE(TheWorld().FindObject("L2"), nullptr);
    EXPECT_EQ(TheWorld().FindObject("L1"), nullptr);
}

// A throwing listener sits on the events around the end of a level and on the change of the level
// index. Whoever raises them must catch and log what is thrown, or the run would be stuck between
// two levels.
TEST_F(StateTest, AListenerThatFailsKeepsNobodyFromTheNextLevel) {
    Start();
    auto fail = [] { throw std::runtime_error("as asked"); };
    auto& run = TheRun();
    for (auto& event : {run.onGameplayEnd, run.onLoadNextLevel, run.onLevelEnd, run.beforeUnloadingLevel, run.beforeLoadingLevel, run.afterLoadingLevel})
        event->Register(manager, fail);
    run.currentLevel->onChange.Register(manager, fail);
    LogCapture log;
    manager->StartGameplay();
    manager->NextLevel();
    game.Run(1);
    EXPECT_EQ(manager->GameState(), State::Idle);
    EXPECT_NE(TheWorld().FindObject("L2"), nullptr);
    EXPECT_TRUE(log.Has("as asked"));
}

TEST_F(StateTest, LevelsRepeatFromWhereDesignersSay) {
    // The packs follow one another: L1 and L2 are levels 1 and 2, L3 is level 3. Looping starts at
    // 2, so from 4 on L2 and L3 take turns.
    Start(R"(["@All", "@More"])", 2);
    auto& settings = *levels->settings;
    for (auto [index, name] : {std::pair(0, "L0"), {1, "L1"}, {3, "L3"}, {4, "L2"}, {5, "L3"}, {6, "L2"}})
        EXPECT_EQ(settings.GetLevel(index)->name, name) << index;
    EXPECT_FALSE(settings.GetLevel(-1));
    // Level 5 is L3 in its second round: the second pack, first place, marked as looping. The
    // tutorial at index 0 is in no pack and gets -1.
    auto place = settings.GetPackFromLevelIndex(5);
    EXPECT_TRUE(place.looping && place.packIndex == 1 && place.indexInPack == 0);
    EXPECT_EQ(settings.GetPackFromLevelIndex(0).packIndex, -1);
    settings.loopFromLevel = 9;
    EXPECT_EQ(settings.GetLevel(4)->name, "L3") << "a start beyond the end repeats the last one";
}

}  // namespace
