// Red dots, pauses and the tab bar, in the running game.
#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"
#include "engine/view/Screen.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/drops/GuestWallet.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/state/KV_GameState.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/level/BattleBoard.h"
#include "game/progression/resilience/UIResilience.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/store/StoreBoard.h"
#include "game/store/window/UIHeroStore.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/popups/UIGenericPopupWindow.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "game/ui/windows/PauseManager.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/OpenPage.h"

namespace {

class NavigationTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Content& content = Statics<Content>();

    void SetUp() override {
        EnterBattle(game);
    }
    KV_GameState GetState() const { return TheRun().gameState->GetValue(); }
    void Tap(std::string_view button) { Finger(game).Tap(button, 1); }
};

TEST_F(NavigationTest, AlertsAreATree) {
    using A = KV_AlertManager;
    struct Case {
        void (*does)(std::string_view);
        const char* path;
        std::vector<const char*> there, gone;
    };
    for (const Case& step : std::vector<Case>{
             {A::AddAlert, "Store/Market/Supply", {"Store", "Store/Market", "Store/Market/Supply"}, {"Market", "Sto"}},
             {A::RemoveAlert, "Store", {"Store/Market/Supply"}, {}},
             {A::AddAlert, "Store/Market/Offer", {"Store/Market/Offer"}, {}},
             {A::RemoveAlert, "Store/Market/Supply", {"Store/Market/Offer"}, {"Store/Market/Supply"}},
             {A::RemoveAlert, "Store/Market/Offer", {}, {"Store"}},
             {A::AddAlert, "Camp/Diaries/3", {"Camp"}, {}},
             {A::ClearGroup, "Camp/Diaries", {}, {"Camp"}},
             {A::AddAlert, "  ", {}, {"  "}}}) {
        step.does(step.path);
        for (auto* path : step.there) EXPECT_TRUE(A::HasAlert(path)) << step.path << ": " << path;
        for (auto* path : step.gone) EXPECT_FALSE(A::HasAlert(path)) << step.path << ": " << path;
    }
    KV_Alert damaged;
    damaged.subAlerts["Store"] = nullptr;
    damaged.RemoveAlert("Store/Market");
    damaged.RemoveGroup("Store");
    EXPECT_FALSE(damaged.HasAlert("Store") || damaged.HasAlert("Store/Market"));
    damaged.AddAlert("Store/Market");
    EXPECT_TRUE(damaged.HasAlert("Store/Market"));
}

TEST_F(NavigationTest, WhatIsSoCallsUntilHeHasLookedOrItIsOver) {
    int waiting = 0;
    KV_AlertManager::OnAsk().Register(&TheWorld().Create("Asked"), [&](const Mark& mark) { mark("Store/Letters", waiting); });
    struct { int waiting; bool looks, isThere; } steps[] = {{2, false, true}, {2, true, false}, {1, false, false}, {2, false, true}, {0, false, false}};
    for (auto [now, looks, isThere] : steps) {
        waiting = now;
        if (looks) KV_AlertManager::See("Store");
        game.Run(1);
        EXPECT_EQ(KV_AlertManager::HasAlert("Store/Letters"), isThere) << now;
    }
}

TEST_F(NavigationTest, AGiftCallsQuietlyOnceHeHasSeenItUntilHeTakesIt) {
    using A = KV_AlertManager;
    int crates = 1, day = 1;
    A::OnAsk().Register(&TheWorld().Create("Asked"), [&](const Mark& mark) { mark("Hero/Perks/Crates", crates); mark("Store/Market/Letter", 1, day); });
    auto count = [&] { game.Run(1); return std::pair(A::CountGifts("Hero"), A::CountGifts("Store/Market/Letter")); };
    using Gifts = std::pair<int, int>;
    EXPECT_EQ(count(), Gifts(1, 1));
    A::AddAlert("Store/Bundles/Large");
    A::ClearNews("Store");
    EXPECT_FALSE(A::HasAlert("Store/Bundles"));
    EXPECT_EQ(count(), Gifts(1, 1)) << "a gift is no news";
    A::See("Hero");
    A::See("Store");
    EXPECT_EQ(count(), Gifts(0, 0));
    EXPECT_TRUE(A::HasAlert("Store/Market/Letter")) << "it calls quietly";
    crates = 2;
    EXPECT_EQ(count(), Gifts(1, 0)) << "another one";
    crates = 0;
    day = 2;
    EXPECT_EQ(count(), Gifts(0, 1)) << "in place of the first";
    EXPECT_FALSE(A::HasAlert("Hero/Perks/Crates"));
}

/// RiftGun is the last card of a long list.
TEST_F(NavigationTest, APageOnlyTakesTheDotsOfWhatWasSeenThere) {
    std::vector<std::string> dots{"Hero/Heroes/Ranger", "Hero/Perks/Laser", "Hero/Training/Walker", "Hero/Weapon/Knife", "Hero/Weapon/RiftGun"};
    for (auto& dot : dots) KV_AlertManager::AddAlert(dot);
    Tap("Hero");
    game.Run(2);
    Tap("HeroesTab");
    Tap("Hero");
    std::erase_if(dots, [](auto& dot) { return !KV_AlertManager::HasAlert(dot); });
    EXPECT_EQ(dots, (std::vector<std::string>{"Hero/Perks/Laser", "Hero/Training/Walker", "Hero/Weapon/RiftGun"}));
}

TEST_F(NavigationTest, TheBattleWaitsForEverybodyWhoAsked) {
    SceneObject &one = TheWorld().Create("One"), &other = TheWorld().Create("Other");
    ASSERT_EQ(GetState(), KV_GameState::Playing);
    PauseManager::PauseGame(one, true);
    PauseManager::PauseGame(one, true);
    PauseManager::PauseGame(other, true);
    EXPECT_EQ(GetState(), KV_GameState::Paused);
    PauseManager::PauseGame(one, false);
    EXPECT_EQ(GetState(), KV_GameState::Paused);
    TheWorld().Destroy(other);  // it can't give its request back any more
    PauseManager::PauseGame(one, false);
    EXPECT_EQ(GetState(), KV_GameState::Playing);
    PauseManager::PauseGame(one, true);
    TheRun().requestRestartLevel->Raise();
    game.Run(3);
    EXPECT_EQ(GetState(), KV_GameState::Paused) << "nor does a new level begin beneath a window that stays";
    TheWorld().Destroy(one);  // a window may go with its section
    game.Run(0.1);
    EXPECT_EQ(GetState(), KV_GameState::Playing);
}

/// A video during a side game may outlast it, and the next level begins beneath it.
TEST_F(NavigationTest, WhoHoldsTheBattleHoldsItOverSideGamesAndLevels) {
    SceneObject& video = TheWorld().Create("Video");
    auto& sideGame = *TheBattle().onMinigame;
    sideGame.SetValue(true);
    PauseManager::PauseGame(video, true);
    TheRun().requestLevelWin->Raise();
    sideGame.SetValue(false);
    TheRun().requestNextLevel->Raise();
    game.Run(3);
    EXPECT_EQ(GetState(), KV_GameState::Paused);
    PauseManager::PauseGame(video, false);
    EXPECT_EQ(GetState(), KV_GameState::Playing);
    sideGame.SetValue(true);
    sideGame.SetValue(false);
    EXPECT_EQ(GetState(), KV_GameState::Playing) << "what was given back doesn't come back after the next one";
}

TEST_F(NavigationTest, WhoAskedBeforeTheLevelIsToldOfItsPauseTwice) {
    SceneObject &one = TheWorld().Create("One"), &other = TheWorld().Create("Other");
    Object ear;
    int told = 0, resumed = 0;
    PauseManager::Instance()->RegisterOnChangePause(&ear, [&](bool isPaused) { told += isPaused; });
    PauseManager::Instance()->onLevelResume->Register(&ear, [&] { ++resumed; });
    auto& state = *TheRun().gameState;
    state.SetValue(KV_GameState::GameOver);
    for (bool isOpen : {true, false}) PauseManager::PauseGame(one, isOpen);
    EXPECT_EQ(resumed, 0) << "no level was paused";
    PauseManager::PauseGame(one, true);
    PauseManager::PauseGame(other, true);
    EXPECT_EQ(told, 0);
    state.SetValue(KV_GameState::Playing);
    EXPECT_EQ(GetState(), KV_GameState::Paused);
    EXPECT_EQ(told, 2);
    for (auto* each : {&one, &other}) PauseManager::PauseGame(*each, false);
    EXPECT_EQ(resumed, 1);
}

TEST_F(NavigationTest, ATabOpensOverTheWaitingBattleAndCloses) {
    auto* weapons = content.Find<TabData>("WeaponsTab");
    Tap("Hero");
    EXPECT_TRUE(weapons->IsOpen());
    EXPECT_EQ(GetState(), KV_GameState::Paused);
    EXPECT_TRUE(TheWorld().FindObject("Equipment"));
    auto& pages = *content.Find<TutorialReference>("PageButtons");
    ASSERT_GT(pages.Length(), 1);
    EXPECT_EQ(pages.GetObject(1)->GetSiblingIndex(), 1);
    pages.OverrideCanvas(true, true);
    EXPECT_EQ(pages.GetObject()->Get<Canvas>()->GetSortOrder(), 80);
    pages.OverrideCanvas(false, true);
    EXPECT_FALSE(pages.GetObject()->Get<Canvas>());
    Tap("Camp");  // locked: only says so
    EXPECT_TRUE(weapons->IsOpen());
    Tap("Hero");
    EXPECT_FALSE(weapons->IsOpen());
    EXPECT_EQ(pages.Length(), 0);
    EXPECT_EQ(GetState(), KV_GameState::Playing);
    EXPECT_FALSE(TheWorld().FindObject("Equipment"));
    weapons->RequestOpen();  // a page leads to its tab
    EXPECT_TRUE(content.Find<TabData>("HeroTab")->IsOpen());
    Finger::GoBack();
    game.Run(0.5);
    EXPECT_FALSE(weapons->IsOpen());
}

/// The second hero is among the gifts for patience, all others are in the store.
TEST_F(NavigationTest, TheWayToANewHero) {
    auto& nextGift = TheWorld().Find<UIResilience>()->resilienceRewardPanel->GetObject();
    EXPECT_FALSE(nextGift.IsActiveSelf()) << "a beginner has nothing to claim there";
    TheRun().currentLevel->SetValue(9);
    game.Run(1);
    EXPECT_TRUE(nextGift.IsActiveSelf());
    for (auto* button : {"Hero", "HeroesTab", "Next", "Equip"}) Tap(button);
    EXPECT_FALSE(TheWorld().Find<UIPopupConfirm>()->IsOpen()) << "he isn't there yet";
    Tap("Obtain");
    EXPECT_FALSE(content.Find<TabData>("HeroesTab")->IsOpen());
    EXPECT_TRUE(TheWorld().Find<UIResilience>()->IsOpen());
    TheWorld().Find<UIResilience>()->Close();
    game.Run(1);
    for (auto* button : {"Hero", "HeroesTab", "Next", "Next", "Obtain"}) Tap(button);
    EXPECT_TRUE(TheStore().storeTab->IsOpen());
    auto* shown = TheWorld().Find<UIHeroStore>();
    EXPECT_TRUE(shown && shown->Get<Element>()->IsOnScreen());
}

TEST_F(NavigationTest, AHeroTakesOverWhenTheLevelBegins) {
    auto* current = TheHero().currentHero.Get();
    content.Find<HeroData>("Ranger")->Unlock();
    for (auto* button : {"Hero", "HeroesTab", "Next", "Equip"}) Tap(button);
    EXPECT_EQ(current->GetValue(), 0);
    Tap("Yes");
    EXPECT_TRUE(RunUntil(game, [&] { return current->GetValue() == 1; }));
    EXPECT_EQ(GetState(), KV_GameState::Playing);
}

TEST_F(NavigationTest, TheScriptedPlayerTakesABetterHeroOnceHeCanPay) {
    TheRun().currentLevel->SetValue(9);
    GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(content.Find<HeroData>("Smokejumper")->PurchaseConfiguration.Value);
    Autoplay::Begin();
    auto* current = TheHero().currentHero.Get();
    EXPECT_TRUE(RunUntil(game, [&] { return current->GetValue() > 0; }, 300));
}

/// If two stages did, each of their cameras would see both.
TEST_F(NavigationTest, NoTwoStagesStandInOnePlace) {
    Tap("Hero");
    content.Find<Template>("PromptAd")->Instantiate();
    auto cameras = TheWorld().FindAll<Camera>(true);
    std::erase_if(cameras, [](auto* one) { return !one->picture; });
    ASSERT_GT(cameras.size(), 3u);
    for (auto* one : cameras)
        for (auto* other : cameras) {
            if (one == other) continue;
            float apart = glm::distance(one->GetObject().GetPosition(), other->GetObject().GetPosition());
            EXPECT_GT(apart, 50) << one->picture->name << " and " << other->picture->name;
        }
}

TEST_F(NavigationTest, TheBackKeyLeadsThroughWhatWasShown) {
    auto ask = [&](const char* page) { return [this, page] { content.Find<TabData>(page)->RequestOpen(); }; };
    struct Step {
        std::function<void()> does;
        const char* open;  // with its main tab
    };
    for (int i = 0; const Step& step : std::vector<Step>{
             {ask("HeroesTab"), "HeroesTab"},  // straight to a page
             {ask("WeaponsTab"), "WeaponsTab"},
             {ask("WeaponsTab"), "WeaponsTab"},
             {ask("CampTab"), "WeaponsTab"},  // locked
             {ask("HeroesTab"), "HeroesTab"},
             {ask("WeaponsTab"), "WeaponsTab"},
             {ask("HeroesTab"), "HeroesTab"},  // to and fro
             {&Finger::GoBack, "WeaponsTab"},
             {&Finger::GoBack, "HeroesTab"},
             {&Finger::GoBack, "WeaponsTab"},
             {&Finger::GoBack, "HeroesTab"},
             {&Finger::GoBack, ""},
             {&Finger::GoBack, ""},
             {[&] { Tap("Hero"); }, "WeaponsTab"},  // the first page again
             {[&] { content.Find<TabData>("WeaponsTab")->RequestClose(); }, ""}}) {
        step.does();
        game.Run(0.5);
        std::string open;
        for (auto* tab : content.All<TabData>()) if (tab->IsOpen() && tab->Type != TabData::TabType::MainSubtab) open += tab->name;
        EXPECT_EQ(open, step.open) << "step " << i++;
        EXPECT_EQ(content.Find<TabData>("HeroTab")->IsOpen(), !open.empty());
        EXPECT_EQ(GetState(), open.empty() ? KV_GameState::Playing : KV_GameState::Paused);
    }
}

TEST_F(NavigationTest, TheBackKeyLeadsToThePageBefore) {
    TheRun().currentLevel->SetValue(9);
    for (auto* lock : {"CampLock", "AlliesLock"}) content.Find<TabLockedButton>(lock)->Unlock();
    for (auto* next : {"StoreTab", "AlliesTab", "CampTab"}) {
        for (auto* page : {"HeroesTab", next}) {
            content.Find<TabData>(page)->RequestOpen();
            game.Run(2);
            EXPECT_TRUE(content.Find<TabData>(page)->IsOpen()) << page;
        }
        Finger::GoBack();
        game.Run(2);
        EXPECT_TRUE(content.Find<TabData>("HeroesTab")->IsOpen()) << "from " << next;
        content.Find<TabData>("HeroesTab")->RequestClose();
        game.Run(0.5);
    }
}

TEST_F(NavigationTest, TheBackKeyClosesWhatLiesOnTop) {
    auto* weapons = content.Find<TabData>("WeaponsTab");
    auto goBack = [&] {
        Finger::GoBack();
        game.Run(1);
    };
    int refusals = 0;
    Tap("Hero");
    auto ask = [&] {
        ByTap([&] {
            TheInterface().openConfirm->Raise({.Title = "Sure?", .PositiveButton = "Yes", .NegativeButton = "No", .NegativeAction = [&] { ++refusals; }});
        });
    };
    ask();
    game.Run(1);
    goBack();
    EXPECT_EQ(refusals, 1);
    auto tapBeside = [&] { Statics<Input>().Tap({360, 1200}); game.Run(0.4); };
    ask();
    game.Run(0.2);
    tapBeside();
    EXPECT_EQ(refusals, 1) << "he meant what lay there before";
    game.Run(1);
    tapBeside();
    EXPECT_EQ(refusals, 2);
    bool isRead = false;
    ByTap([&] {
        TheInterface().openConfirm->Raise(
            {.Title = "News", .PositiveButton = "Fine", .PositiveAction = [&] { isRead = true; }, .DisableNegativeButton = true});
    });
    game.Run(1);
    goBack();
    EXPECT_TRUE(isRead) << "a notice with one answer";
    Tap("About");
    EXPECT_TRUE(TheInterface().anyWindowIsOpen->GetValue());
    goBack();
    EXPECT_FALSE(TheInterface().anyWindowIsOpen->GetValue());
    EXPECT_TRUE(weapons->IsOpen());

    TheInterface().showLoading->Raise();
    game.Run(1);
    EXPECT_FALSE(Hand::CanReach(Hand::FindButton("Hero")->GetObject())) << "whoever waits can't do something else meanwhile";
    goBack();
    EXPECT_TRUE(weapons->IsOpen());
    TheInterface().hideLoading->Raise();
    game.Run(1);
    goBack();
    EXPECT_FALSE(weapons->IsOpen());

    LoadingManager::Instance()->Show();
    game.Run(0.1);
    EXPECT_FALSE(Hand::CanReach(Hand::FindButton("Hero")->GetObject()));
}

TEST_F(NavigationTest, APurseThatComesToASectionTakesThePlaceOfItsTitle) {
    Tap("Hero");
    game.Run(2);
    auto& title = *TheWorld().Find<GivesWayToGuests>()->Get<Element>();
    auto& purse = TheWorld().Find<GuestWallet>()->purse->GetObject();
    ASSERT_TRUE(title.IsVisible());
    content.Find<KV_Currency>("Food")->EarnInDrops(5, 2, Vector3(0));
    game.Run(1);
    EXPECT_TRUE(purse.IsActive());
    EXPECT_FALSE(title.IsVisible());
    EXPECT_TRUE(title.GetRect().Contains(Element::Of(purse)->GetMiddle()));
    game.Run(6);
    EXPECT_TRUE(title.IsVisible());
}

TEST_F(NavigationTest, APurseLeavesThePageThatHasOneOfItsOwn) {
    BeginLevel(game, 9);  // allies are open
    auto& radios = *content.Find<KV_Currency>("Radio");
    auto wallets = TheWorld().FindAll<GuestWallet>([&](GuestWallet& one) { return one.drops->name == radios.dropSpawnEvent->name; });
    ASSERT_EQ(wallets.size(), 1);
    auto& purse = wallets[0]->purse->GetObject();
    radios.EarnInDrops(1, 1, Vector3(0));
    game.Run(0.5);
    EXPECT_TRUE(purse.IsActive());
    OpenPage(game, "AlliesTab");
    game.Run(2);
    EXPECT_FALSE(purse.IsActive());
}

/// Where everything lies on each page, if the window had one shape when the page opened, and then got another one.
std::map<std::string, Rect> FindPlaces(Vector2Int opened, Vector2Int seen) {
    Application game{{.content = Folders::Game() / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Statics<Screen>().SetSize(opened);
    EnterBattle(game, {.level = 60});
    for (auto* lock : Statics<Content>().All<TabLockedButton>()) lock->Unlock();
    std::map<std::string, Rect> places;
    for (std::string page : {"WeaponsTab", "HeroesTab", "TrainingTab", "DailyMissionsTab", "AlliesTab", "MapTab", "StoreTab"}) {
        OpenPage(game, page);
        Statics<Screen>().SetSize(seen);
        game.Run(0.5);
        std::map<std::string, int> alike;
        for (auto* element : TheWorld().FindAll<Element>([](Element& one) { return one.IsOnScreen(); })) {
            std::string path = element->GetObject().Describe();
            places[fmt::format("{}: {} {}", page, path, alike[path]++)] = element->GetRect();
        }
        ClosePage(game, page);
        Statics<Screen>().SetSize(opened);
    }
    return places;
}

TEST(WindowShapeTest, AnOpenPageFollowsItsWindow) {
    constexpr Vector2Int tall{720, 1280}, wide{1366, 768};
    for (auto [before, window] : {std::pair(tall, wide), {wide, tall}}) {
        auto places = FindPlaces(before, window);
        for (auto& [element, right] : FindPlaces(window, window)) {
            const Rect& now = places[element];
            float wrong = std::abs(now.x - right.x) + std::abs(now.y - right.y) + std::abs(now.width - right.width);
            EXPECT_LT(wrong, 3) << element << " in a window of " << window.x << " x " << window.y;
        }
    }
}

TEST_F(NavigationTest, AnExplanationGoesWithItsSection) {
    auto& isAnyOpen = *TheInterface().anyWindowIsOpen;
    Tap("Hero");
    Tap("About");
    Finger(game).Tap("Close", 0);
    Tap("About");  // as soon as he can
    EXPECT_TRUE(isAnyOpen.GetValue());
    content.Find<TabData>("WeaponsTab")->RequestClose();
    game.Run(1);
    EXPECT_FALSE(isAnyOpen.GetValue());
    EXPECT_FALSE(TheWorld().Find<UIInfo>(true)) << "its veil would lie over the battle";
    EXPECT_EQ(GetState(), KV_GameState::Playing);
}

TEST_F(NavigationTest, ALockOpensAtItsLevelForGood) {
    content.Add("test.json", R"({"TabLockedButton": {"Gate": {"tabsSave": "@TabsSave", "lockedType": "UnlockAtLevelX", "level": 7}}})");
    content.Bind();
    content.EnableAll();
    auto* lock = content.Find<TabLockedButton>("Gate");
    lock->Initialize();
    EXPECT_TRUE(lock->Locked());
    TheRun().currentLevel->SetValue(7);
    EXPECT_FALSE(lock->Locked());
    TheRun().currentLevel->SetValue(1);
    EXPECT_FALSE(lock->Locked());
}

}  // namespace
