// A crate on the road: whatever ends first, it is paid once, and the level goes on.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/input/Input.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Ads.h"
#include "engine/system/Application.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_GameState.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/crates/Crate.h"
#include "game/economy/crates/CrateConfiguration.h"
#include "game/economy/crates/CrateManager.h"
#include "game/economy/crates/UICrate.h"
#include "game/economy/crates/UIPopupCrate.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/progression/quests/QuestManager.h"
#include "tests/EnterBattle.h"
#include "tests/FinishQuest.h"
#include "tests/Owned.h"
#include "tests/PlayedGame.h"
#include "tests/RestartableGame.h"
#include "tests/WatchVideo.h"

namespace {

class CratesTest : public PlayedGame {
protected:
    int ends = 0, collected = 0;

    void SetUp() override {
        TheBattle().onEndCrate->Register(Get<CrateManager>(), [this] { ++ends; });
        TheEconomy().onCollectCrate->Register(Get<CrateManager>(), [this] { ++collected; });
        auto& type = Find<CrateType>("IngotCrate");
        type.MinLevelToDrop = 1;
        Find<CrateConfiguration>("RoadCrates").Crates = {&type};
    }
    template <class T> static T* Get() { return TheWorld().Find<T>(); }
    static Vector3 AheadOfHero(float metres) { return {0, 0, Get<PlayerController>()->GetObject().GetPosition().z + metres}; }
    void KickOpen(double secondsAfter = 2) {
        ends = 0;
        ASSERT_TRUE(Get<CrateManager>()->DropCrate(AheadOfHero(20)));
        game.Run(1);
        TheBattle().openCrate->Raise();
        game.Run(secondsAfter);
    }
    void ExpectFreeRoad(const char* after) {
        EXPECT_EQ(ends, 1) << after;
        EXPECT_FALSE(Get<UIPopupCrate>()->IsOpen()) << after;
        EXPECT_FALSE(Get<UIPopupCrate>()->background->IsActive()) << after;
    }
};

TEST_F(CratesTest, EachIsPaidOnceHoweverItEnds) {
    BeginLevel(game, 4);
    const CrateType& type = Find<CrateType>("IngotCrate");
    auto lose = [&] { TheRun().gameState->SetValue(KV_GameState::GameOver); };
    auto failVideo = [] { Services::Script({.to = "ads.watch", .failure = ServiceError::Refused, .times = 1}); };
    auto setLevel = [](int level) { TheRun().currentLevel->SetValue(level); };
    struct Case {
        const char* what;
        std::function<void()> does;
        int times;
    };
    const Case cases[] = {{"collected", [&] { finger.Tap("Collect"); }, 1},
                          {"left alone", [&] { game.Run(Find<CrateConfiguration>("RoadCrates").TimeToClosePopupAndCollect + 3); }, 1},
                          {"a video", [&] { finger.Tap("Multiply"); }, type.RVMultiplier},
                          {"a video that was closed", [&] { failVideo(); finger.Tap("Multiply", 45); }, 1},
                          {"a coupon", [&] {
                              GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);
                              game.Run(1.5);
                              finger.Tap("Multiply");
                          },
                           type.RVMultiplier},
                          {"more, when there is neither a coupon nor a video left",
                           [&] {
                               setLevel(1);
                               game.Run(1.5);
                               finger.Tap("Multiply");
                               setLevel(4);
                           }, 1},
                          {"the level ends", lose, 1},
                          {"the level ends during the video", [&] {
                              finger.Tap("Multiply", 0.5);
                              lose();
                              WatchVideo(game);
                          }, type.RVMultiplier}};
    for (auto& [what, does, times] : cases) {
        TheRun().gameState->SetValue(KV_GameState::Playing);
        double before = Ingots();
        KickOpen(0);
        ASSERT_TRUE(RunUntil(game, [] { return Get<UIPopupCrate>()->IsOpen(); })) << what;
        does();
        EXPECT_TRUE(RunUntil(game, [&] { return ends > 0 && !Get<UIPopupCrate>()->IsOpen(); })) << what;
        game.Run(1);  // nothing comes twice
        EXPECT_EQ(Ingots() - before, type.Amount * times) << what;
        ExpectFreeRoad(what);
    }
    Find<CrateType>("IngotCrate").FreeRV = true;
    double before = Ingots();
    KickOpen();
    finger.Tap("MultiplyFree");
    EXPECT_EQ(Ingots() - before, type.Amount * type.RVMultiplier) << "some are multiplied for nothing";
}

TEST_F(CratesTest, AFingerThatStillTapsInTheBattlePaysNoCoupon) {
    BeginLevel(game, 4);
    auto& coupons = *GameBoxHelper::GetCurrency(Currency::Coupon);
    coupons.Earn(1);
    KickOpen();
    Vector2 place = finger.PlaceOf(Get<UIPopupCrate>()->multiplyButton->GetObject());
    finger.Tap("Collect");
    KickOpen(0);
    ASSERT_TRUE(RunUntil(game, [] { return Get<UIPopupCrate>()->IsOpen(); }));
    for (int left : {1, 1, 0}) {
        Statics<Input>().Tap(place);
        game.Run(0.29);
        EXPECT_EQ(coupons.IntValue(), left);
    }
}

TEST_F(CratesTest, NoLevelWaitsForOneThatNobodyOpens) {
    BeginLevel(game, 1);  // too early for videos and coupons
    double before = Ingots();
    KickOpen();
    EXPECT_EQ(Ingots() - before, Find<CrateType>("IngotCrate").Amount);
    ExpectFreeRoad("paid at once");
    EXPECT_EQ(collected, 1) << "tasks count it, too";

    ends = 0;
    ASSERT_TRUE(Get<CrateManager>()->DropCrate(AheadOfHero(-20)));
    game.Run(0.5);
    ExpectFreeRoad("it lay behind him");
    EXPECT_FALSE(Get<CrateManager>()->crate->Spawned());

    Get<CrateManager>()->DropCrate(AheadOfHero(30));
    BeginLevel(game, 4);
    EXPECT_TRUE(Get<CrateManager>()->DropRequired()) << "one that was left lies there again";
}

class CrateAndRestartTest : public RestartableGame {};

TEST_F(CrateAndRestartTest, ItComesAgainUntilItIsPaid) {
    enum { LeavesItOpen, Collects, FindsNone };
    for (auto session : {LeavesItOpen, Collects, FindsNone}) {
        Begin({.seed = 5});
        StartAtLevel(8);
        EnterBattle(*game);
        auto& crates = *TheWorld().Find<CrateManager>();
        EXPECT_EQ(crates.DropRequired() || crates.crate->Spawned(), session == Collects);
        if (session == FindsNone) continue;
        if (session == LeavesItOpen) Find<CrateConfiguration>("RoadCrates").Crates = {&Find<CrateType>("PerkMaterialCrate")};
        crates.DropCrate({0, 0, 1000});
        TheBattle().openCrate->Raise();
        ASSERT_TRUE(RunUntil(*game, [] { return TheWorld().Find<UIPopupCrate>()->IsOpen(); }));
        if (session == Collects) Finger(*game).Tap("Collect");
        EXPECT_EQ(Owned(Currency::Material), session == Collects ? 60 : 0);
    }
}

TEST_F(CrateAndRestartTest, AnAirdropComesAgainUntilItIsCaught) {
    enum { Drifts, IsCaught, IsGone };
    for (auto session : {Drifts, IsCaught, IsGone}) {
        Begin({.seed = 5});
        EnterBattle(*game);
        for (int quest = 1; session == Drifts && quest < 9; ++quest) FinishQuest();
        game->Run(1);
        EXPECT_EQ(TheWorld().Find<UICrate>()->crate->GetObject().IsActive(), session != IsGone);
        if (session != IsCaught) continue;
        double before = Ingots();
        Finger(*game).Tap("Gift");
        EXPECT_EQ(Ingots() - before, 50);
    }
}

TEST_F(CratesTest, TheFirstMaterialComesAgainIfItWasLeft) {
    Find<SharedVoidEvent>("SpawnMaterialCrate").Raise();
    for (int times = 0; times < 2; ++times) {
        BeginLevel(game, 8);
        ASSERT_TRUE(Get<CrateManager>()->crate->Spawned());
        ASSERT_FALSE(Get<CrateManager>()->crate->Collected());
    }
    double before = Owned(Currency::Material);
    TheBattle().openCrate->Raise();
    finger.Tap("Collect");
    EXPECT_EQ(Owned(Currency::Material) - before, Find<CrateType>("FirstMaterialCrate").Amount);
}

TEST_F(CratesTest, OneThatBurstsOpenAsTheLevelEndsIsPaidAllTheSame) {
    BeginLevel(game, 4);
    double before = Ingots();
    ASSERT_TRUE(Get<CrateManager>()->DropCrate(AheadOfHero(20)));
    game.Run(1);
    TheBattle().openCrate->Raise();
    game.Run(0.1);
    TheRun().gameState->SetValue(KV_GameState::GameOver);
    game.Run(3);
    EXPECT_EQ(Ingots() - before, Find<CrateType>("IngotCrate").Amount);
    ExpectFreeRoad("no popup comes after it");
}

TEST_F(CratesTest, WhoRidesATrainMeanwhileIsAskedAfterwards) {
    BeginLevel(game, 4);
    TheBattle().onMinigame->SetValue(true);
    for (bool isBack : {false, true}) {
        isBack ? game.Run(1) : KickOpen();
        EXPECT_EQ(Get<UIPopupCrate>()->IsOpen(), isBack);
        TheBattle().onMinigame->SetValue(false);
    }
}

TEST_F(CratesTest, AnAirdropStaysUntilItIsCaught) {
    BeginLevel(game, 4);
    auto& gift = *Get<UICrate>();
    double before = Ingots();
    gift.StartCrate();
    game.Run(60);
    EXPECT_FALSE(gift.stage->IsActive()) << "it has left the fight alone";
    TheBattle().currentSlot->SetValue(2);
    game.Run(1);
    TheBattle().bossSpawned->SetValue(true);
    EXPECT_FALSE(gift.crate->IsVisible()) << "it would hide his face";
    TheBattle().bossSpawned->SetValue(false);
    finger.Tap("Gift", 2);
    EXPECT_EQ(Ingots() - before, 50);
    EXPECT_FALSE(gift.crate->GetObject().IsActive());
    EXPECT_FALSE(gift.stage->IsActive()) << "it is filmed no longer";
}
}  // namespace
