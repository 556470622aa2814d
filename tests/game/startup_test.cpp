// The way into the game: from the first scene to a level that runs, whatever goes wrong on it.
#include "app/Options.h"
#include "app/Stage.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Streaming.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Service.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "engine/text/Texts.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Toggle.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/versions/PatchNotesData.h"
#include "game/services/offline/OfflineIncomeManager.h"
#include "game/startup/intro/VideoIntroController.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/loading/LoadingScreen.h"
#include "game/startup/quality/QualityRuntimeController.h"
#include "game/level/environment/KV_LoadingEnvironmentPreloader.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/save/versions/UIPatchNotes.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/settings/KV_ToggleButtonAudioBehaviour.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/StartedGame.h"
#include "tests/WriteContent.h"
#include <SDL2/SDL_image.h>
#include <map>
#include <set>
#include <typeindex>

namespace {

TEST_F(Startup, EachDealsOtherChances) {
    auto deal = [] {
        Application game{{}};
        return Random::Range(0, 1000000);
    };
    EXPECT_NE(deal(), deal());
}

TEST_F(Startup, ThePlayerIsSoonInTheLevelAndFindsHisSettingsAgain) {
    {
        Application game(options);
        EXPECT_LE(Enter(game), 3.9);  // the intro, the fade, and frames of 1/30 s in a row: few steps wait for another one
        EXPECT_EQ(Find<SharedString>("BuildVersion").GetValue(), Application::version);
        game.Run(0.5);
        EXPECT_FALSE(TheWorld().Find<VideoIntroController>()) << "nothing of it is left over the battle";
        EXPECT_EQ(QualityRuntimeController::Instance()->Mode(), QualityPreferenceMode::Automatic) << "until he chooses";
        Finger finger(game);
        finger.Tap("OpenSettings");
        TheWorld().Find<KV_ToggleButtonAudioBehaviour>()->Get<Toggle>()->Flip();
        finger.Tap("OpenQuality");
        finger.Tap("Low");
        game.Run(AutomaticQualityPolicy::ResumeGraceSeconds);  // it changes when nothing moves
        EXPECT_FALSE(GraphicsQuality::Now().shadows);
        finger.Tap("OpenLanguage");
        finger.Tap("de");
        finger.Tap("Yes");
        game.Run(1);
        EXPECT_TRUE(game.WantsRestart());
    }
    Application game(options);
    EXPECT_LE(Enter(game), 1.2);  // the consent, and the fade
    EXPECT_EQ(Statics<Texts>().GetLanguage(), Language::de);
    EXPECT_FALSE(KV_AudioManager::I()->IsFxEnabled());
    EXPECT_TRUE(KV_AudioManager::I()->IsBackgroundEnabled());
    game.Run(6);
    EXPECT_FALSE(GraphicsQuality::Now().shadows);
}

#if !__has_feature(address_sanitizer)  // graphics drivers leave some memory behind when they go
/// content/look/title.jpg is all that the player sees until the game can draw.
TEST_F(Startup, TheTitleBeginsToMoveWhereItsStillPictureStands) {
    Application game(options);
    Window window(Screen::usualSize, false);
    View view(window);
    View::Set(&view);
    game.LoadScene("GalleryTitle");
    game.Run(0.04);
    auto drawn = data / "title.png";
    std::filesystem::create_directories(data);
    window.Save(drawn);
    double difference = 0;
    SDL_Surface* pictures[] = {IMG_Load(drawn.c_str()), IMG_Load((Folders::Game() / "content/look/title.jpg").c_str())};
    ASSERT_TRUE(pictures[0] && pictures[1] && pictures[0]->w == pictures[1]->w && pictures[0]->h == pictures[1]->h);
    for (int i = 0; i < pictures[0]->h * pictures[0]->w * 3; ++i) {
        auto at = [i](SDL_Surface* one) { return static_cast<std::uint8_t*>(one->pixels)[i / (one->w * 3) * one->pitch + i % (one->w * 3)]; };
        difference += std::abs(at(pictures[0]) - at(pictures[1]));
    }
    EXPECT_LE(difference / (pictures[0]->h * pictures[0]->w * 3), 2) << "make it anew: ./play --headless --seconds 0.04 --scene GalleryTitle "
        "--screenshot title.png, and then, with ImageMagick, convert title.png -quality 92 -sampling-factor 1x1 content/look/title.jpg";
    for (auto* one : pictures) SDL_FreeSurface(one);
    View::Set(nullptr);
}

/// A higher window would hide the button "Play" below the edge of the display. SDL's offscreen display has 1024x768.
TEST_F(Startup, TheWindowFitsTheDisplayUnlessThePlayerWishesAnotherSize) {
    Application game(options);
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    for (std::optional<Vector2Int> wished : {std::optional<Vector2Int>(), {{900, 1600}}}) {
        Window window(wished, true);
        window.TellScreen();
        Vector2Int size = Statics<Screen>().size;
        EXPECT_EQ(size, wished.value_or(Vector2Int(388, 691)));
        window.KeepPlace();
        Window({}, true).TellScreen();
        EXPECT_EQ(Statics<Screen>().size, size) << "after a change of language";
    }
}

struct Ear : Component {
    std::string* heard = nullptr;
    void OnPause(bool isPaused) override { *heard += isPaused ? "rests, " : "goes on, "; }
};

TEST_F(Startup, TheGameRestsWhileItsWindowIsHidden) {
    Application game(options);
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    Window window({}, true);
    std::string heard;
    TheWorld().Create("Ear").Add<Ear>().heard = &heard;
    for (auto* change : {SDL_HideWindow, SDL_ShowWindow}) {
        change(SDL_GL_GetCurrentWindow());
        for (int i = 0; i < 2; ++i) window.Poll(game);
    }
    EXPECT_EQ(heard, "rests, goes on, ");
}

/// When the game's start fails while the window opens, an abort would hide the reason.
TEST(Stage, CanEndBeforeTheGameHasTakenIt) {
    Options options;
    options.headless = true;
    EXPECT_TRUE(Stage::Open(options).get());
}
#endif

TEST_F(Startup, TheFirstPictureHasItsMusic) {
    Application game(options);
    game.LoadScene(BuildScenes::GetFirst());
    game.Run(0.1);
    EXPECT_TRUE(std::ranges::any_of(TheWorld().FindAll<AudioSource>(), &AudioSource::IsPlaying));
}

/// All progress that a player would miss, as text.
std::string Describe() {
    std::string left = fmt::format("level {}", TheRun().currentLevel->GetValue());
    for (auto* wallet : Statics<Content>().All<KV_Currency>()) left += fmt::format(", {} {}", wallet->name, wallet->Value());
    return left + ", " + std::string(EnumName(WeaponManager::Primary()));
}

TEST_F(Startup, EveryTabAndWindowOpensAndClosesByTapsAndAllIsLeftAsItWas) {
    std::string before;
    {
        Application game(options);
        Enter(game);
        game.Run(2);
        Finger finger(game);
        auto tap = [&](std::string_view button) { finger.Tap(button, 1); };
        auto isAnyOpen = [] { return TheInterface().anyWindowIsOpen->GetValue(); };
        auto tabs = TheWorld().FindAll<TabButton>();
        EXPECT_EQ(tabs.size(), 5u);
        for (auto* tab : tabs) {
            const std::string& name = tab->GetName();
            SCOPED_TRACE(name);
            TabData* data = tab->tabData.Get();
            tap(name);
            EXPECT_EQ(data->IsOpen(), !data->IsLocked());
            EXPECT_EQ(IsLevelRunning(), data->IsLocked());
            if (data->IsOpen()) tap(name);
            EXPECT_TRUE(!data->IsOpen() && IsLevelRunning());
        }
        for (const std::vector<const char*>& way : std::vector<std::vector<const char*>>{
                 {"OpenSettings"}, {"OpenSettings", "OpenQuality"}, {"OpenSettings", "OpenLanguage"}, {"OpenSettings", "OpenLanguage", "de", "No"},
                 {"OpenSettings", "OpenCredits"}, {"OpenSettings", "OpenPrivacy"}, {"Hero", "About"}, {"Hero", "Chances"}, {"Hero", "Primary"}}) {
            SCOPED_TRACE(way.back());
            for (auto* button : way) tap(button);
            EXPECT_TRUE(isAnyOpen() && !IsLevelRunning());
            tap("Close");
            if (way.front() == std::string_view("OpenSettings") && way.size() > 1) tap("Close");  // it led back to the settings
            EXPECT_FALSE(isAnyOpen());
            if (way.front() == std::string_view("Hero")) tap("Hero");
            EXPECT_TRUE(IsLevelRunning());
        }
        for (auto* button : {"Hero", "HeroesTab"}) tap(button);
        EXPECT_TRUE(Find<TabData>("HeroesTab").IsOpen());
        tap("Hero");
        for (auto* button : {"OpenSettings", "OpenQuality", "Low"}) tap(button);
        game.Run(AutomaticQualityPolicy::ResumeGraceSeconds);
        tap("Close");  // nothing happens meanwhile
        before = Describe();
        EXPECT_FALSE(GraphicsQuality::Now().shadows);
    }
    Application game(options);
    Enter(game);
    EXPECT_EQ(Describe(), before);
    game.Run(6);
    EXPECT_FALSE(GraphicsQuality::Now().shadows);
}

TEST_F(Startup, WhoComesBackLateIsGreetedAsAtAStart) {
    options.longestPause = TimeSpan::FromMinutes(30);
    {
        Application game(options);
        StartAtLevel(10);
        Enter(game);
        auto hide = [&](double hours) {
            game.Pause(true);
            Statics<GameClock>().Pass(hours * 3600);
            game.Pause(false);
        };
        hide(0.4);
        game.Run(1);
        EXPECT_FALSE(game.HasQuit());
        hide(3);
        EXPECT_TRUE(game.WantsRestart());
    }
    Application game(options);
    Enter(game);
    double hours = TheWorld().Find<OfflineIncomeManager>()->TimeAway().TotalHours();
    EXPECT_NEAR(hours, 3.4, 0.01) << "it counts from when he left, and what was too short to be paid isn't lost";
}

TEST_F(Startup, ALongWaitForAServiceHasAWayOut) {
    Application game(options);
    Enter(game);
    TheInterface().showLoading->Raise();
    game.Run(3);
    EXPECT_FALSE(Hand::FindButton("GoOn"));
    Finger(game).Tap("GoOn");
    Finger(game).Tap("OpenSettings");
}

TEST_F(Startup, TheNewsOfAVersionAreReadOnceFromALevelOn) {
    for (auto [version, sinceLevel, isShown] : {std::tuple("1", 6, false), {"1", 1, false}, {"2", 6, false}, {"2", 1, true}, {"2", 1, false}}) {
        Application game(options);
        auto& notes = Find<PatchNotesData>("PatchNotes");
        notes.GetApplicationVersion = false;
        notes.Version = version;
        notes.LevelToStartShow = sinceLevel;
        Enter(game);
        game.Run(4);
        auto* news = TheWorld().Find<UIPatchNotes>();
        EXPECT_EQ(news->IsOpen(), isShown);
        EXPECT_EQ(IsLevelRunning(), !isShown);
        if (isShown) Finger(game).Tap("GoOn");
        EXPECT_TRUE(!news->IsOpen() && IsLevelRunning());
    }
}

/// Code that asks for a manager before its scene is there makes a bare one, and the scene's own stands idle.
TEST_F(Startup, NoManagerWasMadeBesideTheOneOfItsScene) {
    Application game(options);
    Enter(game);
    std::map<std::type_index, std::set<std::string>> owners;
    for (auto* component : TheWorld().FindAll<Component>(true)) owners[typeid(*component)].insert(component->GetObject().GetPath());
    for (auto& [type, paths] : owners)
        for (auto& path : paths)
            if (path.ends_with(" (Singleton)")) EXPECT_EQ(paths.size(), 1u) << path;
}

TEST_F(Startup, NothingKeepsThePlayerOut) {
    const StreamedItem faults[] = {
        {.key = "SharedEvents", .failures = -1}, {.key = "AssetsBox", .failures = -1}, {.key = "AssetsBox", .delaySeconds = 1000},
        {.key = "InterfaceSprites", .failures = -1}, {.key = "Undead", .delaySeconds = 1000}, {.key = "Consent", .failures = 1},
        {.key = "Bootstrap", .failures = 1}, {.key = "Level_1", .failures = 1}, {.key = "05_Main", .failures = 1}};
    for (auto& fault : faults) {
        std::filesystem::remove_all(data);
        LogCapture log;
        Application game(options);
        Streaming::Script(fault);
        EXPECT_LE(Enter(game), 30) << fault.key << " " << fault.delaySeconds;
    }
}

TEST_F(Startup, WhoIsLoggedInWaitsForNoCloud) {
    for (const char* silent : {"core", "account", "gameServices", "cloud"}) {
        for (bool isSecond : {false, true}) {
            Application game(options);
            LogCapture log;
            if (isSecond) Services::Script({.to = silent, .isSilent = true});
            EXPECT_LT(Enter(game), isSecond ? 3 : 10) << silent;
            for (auto* mark : {"IsLogged", "IsLinkedV2"}) Preferences::Hidden().SetBool(mark, true);
            game.Quit();
        }
    }
}

TEST_F(Startup, OneLoadingScreenGivesUpTheOtherWaits) {
    Application game(options);
    auto& content = Statics<Content>();
    content.Add("test.json", R"({"Template": {
        "Impatient": {"name": "Impatient", "KV_LoadManager": {"minLoadingTime": 1, "maxLoadingTime": 2.5, "sceneAssetToLoad": "@Level_1",
                                                              "processesToWait": ["Done", "Never"]},
            "children": [{"name": "Done", "DoneFlag": {}}, {"name": "Never", "DoneFlag": {}}]},
        "Patient": {"name": "Patient", "SceneLoadingManager": {"minLoadingTime": 1, "maxLoadingTime": 2.5, "sceneAssetToLoad": "@Level_1",
                                                               "processesToWait": ["Done", "Never"]},
            "children": [{"name": "Done", "DoneFlag": {}}, {"name": "Never", "DoneFlag": {}}]}
    }})");
    content.Bind();
    LogCapture log;
    for (bool givesUp : {false, true}) {
        TheWorld().CreateScene("Waiting");
        SceneObject& object = content.Find<Template>(givesUp ? "Impatient" : "Patient")->Instantiate();
        auto& screen = *object.Get<LoadingScreen>();
        auto& never = *object.FindChild("Never")->Get<DoneFlag>();
        object.FindChild("Done")->Get<DoneFlag>()->SetValue(true);
        auto hasLeft = [] { return TheWorld().FindScene("Level_1") != nullptr; };
        game.Run(2);
        EXPECT_NEAR(screen.Progress, 0.55f, 1e-4f);  // half of the steps, and long enough
        EXPECT_EQ(screen.GetPendingProcesses(), "Never");
        game.Run(0.6);  // the next loading screen doesn't take long
        EXPECT_TRUE(log.Has("Loading timed out after 2.5s. Pending processes: Never"));
        EXPECT_EQ(hasLeft(), givesUp);
        if (givesUp) break;
        never.SetValue(true);
        game.Run(0.2);
        EXPECT_TRUE(hasLeft());
        TheWorld().Unload(*TheWorld().FindScene("Level_1"));
    }
}

TEST(Quality, GoesDownOnlyAfterThreeSlowWindowsInARow) {
    struct Case {
        std::vector<double> framesPerSecond;  // of each window of ten seconds
        int quality;
    };
    const Case cases[] = {
        {{47, 47}, 0}, {{47, 47, 47}, 1}, {{51, 51, 51}, 0}, {{47, 51, 51}, 1}, {{47, 47, 58, 47, 47}, 0},
        {{47, 47, 47, 47, 47, 47}, 1},                                              // it has just gone down
        {{47, 47, 47, 47, 47, 47, 47, 47, 47, 47, 47, 47, 47, 47}, 2}};
    for (auto& one : cases) {
        AutomaticQualityPolicy policy;
        policy.SetDisplayRefreshRate(59.94);
        for (double left = AutomaticQualityPolicy::ResumeGraceSeconds; left > 0; left -= 0.1) policy.Observe(0.1, true);
        for (double rate : one.framesPerSecond)
            for (double passed = 0; passed < 10; passed += 1 / rate) policy.Observe(1 / rate, true);
        EXPECT_EQ(policy.GetEffectiveQuality(), one.quality) << one.framesPerSecond.size() << " windows";
    }
    AutomaticQualityPolicy brief;  // levels of twenty seconds
    for (int level = 0; level < 4; ++level) {
        EXPECT_EQ(brief.GetEffectiveQuality(), level == 3);
        brief.Observe(0.02, false);
        for (double passed = 0; passed < 20; passed += 0.05) brief.Observe(0.05, true);
    }
    AutomaticQualityPolicy weak(true);
    weak.SetAutomaticPreference(0);
    EXPECT_EQ(weak.GetEffectiveQuality(), 2);
    EXPECT_EQ(weak.GetTargetFrameRate(), 30);
    weak.SetManualPreference(0);
    EXPECT_EQ(weak.GetTargetFrameRate(), 60);
    weak.SetDisplayRefreshRate(90);
    EXPECT_EQ(weak.GetObservationFrameRate(), 45);
}

TEST_F(Startup, LevelsBeyondTheLastBeginAgain) {
    Application game(options);
    auto& content = Statics<Content>();
    auto& pack = content.Make<LevelPack>("TestPack");
    KV_LoadingEnvironmentPreloader preloader;
    EXPECT_EQ(preloader.GetLevelFromPack(1), nullptr);
    preloader.levelPack = &pack;
    auto placeOf = [&](int level) {
        return std::ranges::find(pack.Levels, preloader.GetLevelFromPack(level), &Ref<LevelConfiguration>::Get) - pack.Levels.begin();
    };
    pack.Levels.emplace_back(&content.Make<LevelConfiguration>("Test0"));
    EXPECT_EQ(placeOf(7), 0);
    for (int i = 1; i < 10; ++i) pack.Levels.emplace_back(&content.Make<LevelConfiguration>("Test" + std::to_string(i)));
    for (auto [level, place] : {std::pair(0, 0), {1, 0}, {10, 9}, {11, 1}, {19, 9}, {20, 1}}) EXPECT_EQ(placeOf(level), place) << level;
}

TEST_F(Startup, ARoadThatDoesNotComeHoldsUpNobodyForEver) {
    Application game(options);
    WriteContent(R"({"Template": {"Made": {"DoneFlag": {},
        "KV_LoadingEnvironmentPreloader": {"loadingFinished": ".", "poolLoadTimeout": 2, "environmentPools": {"Street": "@RoadPool"}}}}})");
    Streaming::Script({.key = "RoadChunk", .delaySeconds = 1000});
    LogCapture log;
    auto& isDone = *Find<Template>("Made").Instantiate().Get<DoneFlag>();
    for (bool expected : {false, true}) {
        game.Run(1.5);
        EXPECT_EQ(isDone.GetValue(), expected);
    }
    EXPECT_TRUE(log.Has("Timed out after 2s waiting for environment pool: Street"));
}

TEST_F(Startup, TheOverlayStaysUpForWhoeverAskedLast) {
    Application game(options);
    game.LoadScene("05_Main");
    game.Run(0.5);
    auto overlay = LoadingManager::Instance();
    int told = 0;
    overlay->Show([&] { ++told; });
    game.Run(0.5);
    overlay->Hide([&] { ++told; });
    game.Run(0.1);
    overlay->Show();
    EXPECT_TRUE(RunUntil(game, [&] { return told == 2 && overlay->canvasGroup->GetAlpha() == 1; }));
    EXPECT_TRUE(overlay->IsLoading());
    EXPECT_TRUE(QualityRuntimeController::Instance()->IsLoading());
    overlay->Hide();
    EXPECT_TRUE(RunUntil(game, [&] { return !overlay->IsLoading(); }));
    EXPECT_FALSE(QualityRuntimeController::Instance()->IsLoading());
}

}  // namespace
