// The train defence: a play is counted and paid once, whenever the game ends; and whoever enters gets out again, at any moment.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/services/Prompts.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/camp/CampBoard.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/drops/UICouponsAnimation.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/economy/types.h"
#include "game/level/hud/UILosePanel.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/MG_Manager.h"
#include "game/sidegames/train/TD_EnemyController.h"
#include "game/sidegames/train/TD_SpawnManager.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/sidegames/train/TD_UIEndLevel.h"
#include "game/sidegames/train/Train.h"
#include "game/sidegames/train/TrainButton.h"
#include "game/store/StoreBoard.h"
#include "game/store/feedback/IAPFeedback.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/EnterBattle.h"
#include "tests/OpenPage.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

class TrainTest : public RestartableGame {
protected:
    TrainTest() { Start("2026-01-05T08:00:00"); }

    void Start(const char* time) {
        Begin({.simulated = DateTime::Parse(time)});
        Rules().opens = {};
        Rules().materialsAwardedPerKill = {3};
        EnterBattle(*game, {.hasLessons = true, .hasOffers = true});
    }
    TD_TrainDetourConfiguration& Rules() { return *TheSidegames().trainDetour; }
    static TD_TrainDetourManager* Run() { return TheWorld().Find<TD_TrainDetourManager>(); }
    void Board() {
        ASSERT_TRUE(RunUntil(*game, [] { return Run() && Run()->IsPlaying(); }));
    }
    static void Shoot(int amount) {
        auto* horde = TheWorld().Find<TD_SpawnManager>();
        for (; amount > 0 && !horde->Alive().empty(); --amount) Ref(horde->Alive().front())->HitDamage(100);
    }
};

TEST_F(TrainTest, APlayIsCountedAndPaidOnceAlsoOverAKill) {
    double before = Owned(Currency::Material);
    Rules().minZombiesPerHorde = 3;
    Rules().Access();
    Board();
    Shoot(2);
    EXPECT_EQ(Owned(Currency::Material), before) << "he takes them at the end";
    Start("2026-01-05T08:01:00");
    EXPECT_EQ(Owned(Currency::Material), before + 6) << "three for each, though the game has ended in between";
    EXPECT_TRUE(RunUntil(*game, [] { return TheWorld().Find<UIPopupReward>()->IsOpen(); })) << "nobody would notice";
    EXPECT_EQ(Rules().HighScore(), 2);
    EXPECT_FALSE(Rules().IsFreeAccess());
    Start("2026-01-05T08:02:00");
    EXPECT_EQ(Owned(Currency::Material), before + 6);
    for (auto* time : {"2026-01-07T08:00:00", "2026-01-07T08:01:00"}) {
        Start(time);
        EXPECT_TRUE(Rules().IsFreeAccess()) << time;
    }

    Rules().minZombiesPerHorde = 3;
    Rules().Access();
    Board();
    Shoot(3);
    Finger(*game).Tap("Leave", 1);
    float left = Run()->TimeLeft();
    game->Run(5);
    EXPECT_EQ(Run()->TimeLeft(), left) << "he is asked, and nothing happens meanwhile";
    Finger(*game).Tap("Stay", 1);
    EXPECT_TRUE(Run()->IsPlaying());
    ServicePrompts::Ask({.seconds = 5});  // a slow store's question whether the player wants to pay
    left = Run()->TimeLeft();
    game->Run(4.9);
    EXPECT_EQ(Run()->TimeLeft(), left);
    game->Run(0.5);
    Finger(*game).Tap("Leave", 1);
    Finger(*game).Tap("GetOff", 1);
    auto& end = *TheWorld().Find<TD_UIEndLevel>();
    EXPECT_EQ(end.killsText->GetText(), "3");
    EXPECT_FALSE(end.reached->IsActive()) << "he got off by himself";
    EXPECT_TRUE(RunUntil(*game, [&] { return end.killsText->GetText() == "0"; }));
    EXPECT_TRUE(RunUntil(*game, [&] { return end.rewardText->GetText() == "9" && end.killsText->GetText() == "3"; }));
    Finger(*game).Tap("Claim", 2);
    EXPECT_EQ(Owned(Currency::Material), before + 15);
    EXPECT_FALSE(Run());
}

TEST_F(TrainTest, WhoStoppedNobodyHasHadHisRide) {
    Rules().Access();
    Board();
    TheWorld().Find<TD_SpawnManager>()->train->SetPosition(TheWorld().Find<TD_SpawnManager>()->pointSpawn->GetPosition());
    ASSERT_TRUE(RunUntil(*game, [&] { return Run()->State() == TD_State::GameOver; }, 13));
    EXPECT_TRUE(RunUntil(*game, [] { return TheWorld().Find<TD_UIEndLevel>()->reached->IsActive(); })) << "he wouldn't know why it is over";
    EXPECT_EQ(TheWorld().Find<TD_UIEndLevel>()->claimButton->titleText->GetText(), "Play on") << "there is nothing to claim";
    Finger(*game).Tap("Claim", 2);
    EXPECT_FALSE(Run() || Rules().IsFreeAccess());
}

TEST_F(TrainTest, ARideThatCannotBeginIsGivenBack) {
    Streaming::Script({.key = "TrainDefence", .failures = 1});
    {
        LogCapture log;
        Rules().Access();
        game->Run(8);
    }
    EXPECT_FALSE(Run());
    EXPECT_TRUE(Rules().IsFreeAccess());
    Rules().Access();
    game->Run(0.2);
    Start("2026-01-05T08:01:00");
    EXPECT_TRUE(Rules().IsFreeAccess()) << "the game ended on the way there";
    Start("2026-01-05T08:01:30");
    EXPECT_EQ(Rules().LeftAccesses(), Rules().AmountAccess()) << "which gives back one";
    Rules().Access();
    Board();
    Start("2026-01-05T08:02:00");
    EXPECT_FALSE(Rules().IsFreeAccess()) << "this one has begun";
    TheRun().currentLevel->SetValue(112);
    Rules().Access();
    ASSERT_TRUE(RunUntil(*game, [&] { return Rules().LeftAccesses() <= 0; }));
    Start("2026-01-07T08:00:00");
    EXPECT_EQ(Rules().LeftAccesses(), Rules().AmountAccess() + 1) << "he comes back another day, and has watched a video for it";
}

TEST_F(TrainTest, TheGunFollowsWhicheverFingerIsDown) {
    Rules().Access();
    game->Run(1);
    Statics<Input>().BeginTouch(1, {600, 400});  // the player can't wait, and taps
    Board();
    auto* gun = TheWorld().Find<Train>();
    EXPECT_EQ(gun->CurrentRotationY(), 0);
    Statics<Input>().MoveTouch(1, {650, 400});
    Statics<Input>().BeginTouch(2, {100, 400});
    game->Run(0.1);
    EXPECT_NEAR(gun->CurrentRotationY(), 50 * gun->DegreesPerPixel(), 0.01f);
    Statics<Input>().EndTouch(1, {650, 400});
    game->Run(0.1);
    EXPECT_NEAR(gun->CurrentRotationY(), 50 * gun->DegreesPerPixel(), 0.01f);
}

TEST_F(TrainTest, TheWayThereRestsWhileNoPlayIsLeft) {
    TheRun().currentLevel->SetValue(112);
    TheRun().beforeLoadingLevel->Raise();
    game->Run(1);
    auto& way = *TheWorld().Find<TrainButton>()->button;
    EXPECT_TRUE(way.IsInteractable());
    Rules().Access();
    game->Run(1);
    EXPECT_TRUE(way.IsInteractable()) << "another one for a video";
    TheWorld().Find<MG_Manager>()->UnloadMiniGame();
    game->Run(2);
    Rules().extraAccesses = 1;
    Rules().Access();
    game->Run(9);
    EXPECT_FALSE(way.IsInteractable());
    Start("2026-01-05T09:00:00");
    EXPECT_EQ(Rules().LeftAccesses(), Rules().extraAccesses - 1) << "also after a restart";
}

TEST_F(TrainTest, WhoeverEntersGetsOutAtAnyMoment) {
    auto* host = TheWorld().Find<MG_Manager>();
    Ref<MG_MiniGameData> train = Statics<Content>().Find<MG_MiniGameData>("TrainGame");
    auto place = Surroundings::Get().GetLandscape();
    for (double seconds : {0.0, 0.1, 0.36, 0.5, 0.9, 2.0, 5.0}) {
        host->LoadMiniGame(train);
        game->Run(seconds);
        host->UnloadMiniGame();
        game->Run(seconds / 2);
        host->LoadMiniGame(train);
        ASSERT_TRUE(RunUntil(*game, [&] { return bool(Run()); })) << "left after " << seconds;
        EXPECT_EQ(Time::GetScale(), 0) << "the battle waits";
        host->UnloadMiniGame();
        game->Run(2);
        EXPECT_FALSE(Run());
        EXPECT_EQ(Time::GetScale(), 1);
        EXPECT_EQ(Surroundings::Get().GetLandscape(), place);
        EXPECT_EQ(Statics<Content>().Find<KV_PoolObject>("TrainRunners")->Count(), 0);
    }
}

/// The video for a ride may only end when the player has won his level.
TEST_F(TrainTest, TheNextLevelWaitsUntilHeIsBack) {
    BeginLevel(*game, 5);
    auto before = Surroundings::Get().GetLandscape();
    TheRun().requestNextLevel->Raise();
    Rules().Access();
    Board();
    EXPECT_TRUE(RunUntil(*game, [] { return TheRun().Level() == 6; }));
    EXPECT_EQ(TheRun().gameState->GetValue(), KV_GameState::Paused) << "else offers open over the ride";
    TheWorld().Find<MG_Manager>()->UnloadMiniGame();
    EXPECT_TRUE(RunUntil(*game, [&] { return TheRun().IsPlaying(); }));
    EXPECT_EQ(Time::GetScale(), 1);
    EXPECT_NE(Surroundings::Get().GetLandscape(), before) << "it is in another place";
}

/// The video for a ride, or a purchase, may take until the player has lost his level.
TEST_F(TrainTest, NothingLiesOverTheRide) {
    Finger::SkipTutorials();
    Find<SharedInt>("BannerFromLevel").SetValue(1);
    auto isSeen = [] {
        auto* ends = TheWorld().Find<UILosePanel>();
        bool hasPanel = ends->panelLose->IsActive() && !(ends->Get<Canvas>() && !ends->Get<Canvas>()->IsEnabled());
        EXPECT_EQ(AdLifecycleManager::Instance()->IsBannerShown(), hasPanel);
        return hasPanel;
    };
    TheRun().requestLevelLose->Raise();
    ASSERT_TRUE(RunUntil(*game, [] { return TheWorld().Find<UILosePanel>()->panelLose->IsActive(); }));
    game->Run(0.1);
    EXPECT_TRUE(isSeen());
    Rules().maxZombiesSpawned = 0;  // the train needs no defence
    Rules().Access();
    Board();
    EXPECT_FALSE(isSeen());
    TheRun().requestRestartLevel->Raise();
    game->Run(3);
    for (const char* product : {"games.kestrov.ashwalk.ingots.s", "games.kestrov.ashwalk.skip10"}) TheStore().purchases->Buy(product);
    game->Run(5);
    EXPECT_FALSE(TheWorld().Find<UICouponsAnimation>()->Playing());
    EXPECT_EQ(Ingots(), 100);
    EXPECT_TRUE(Hand::CanReach(Hand::FindButton("Leave")->GetObject())) << "thanks can wait";
    TheWorld().Find<MG_Manager>()->UnloadMiniGame();
    EXPECT_TRUE(RunUntil(*game, [&] { return TheWorld().Find<IAPFeedback>()->IsOpen(); }));
}

TEST_F(TrainTest, WhoHasGoneToTheCampMeanwhileIsFetched) {
    for (auto* lock : Statics<Content>().All<TabLockedButton>()) lock->Unlock();
    OpenPage(*game, "CampTab");
    ASSERT_TRUE(TheCamp().inSurvivorCamp->GetValue());
    Rules().Access();
    Board();
    EXPECT_FALSE(TheCamp().inSurvivorCamp->GetValue()) << "it would hide the ride";
}

}  // namespace
