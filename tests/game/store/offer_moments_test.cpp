// When offers come by themselves: what brings the subscriptions up, and what the first purchase brings.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Service.h"
#include "engine/services/Store.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/types.h"
#include "game/level/BattleBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/store/StoreBoard.h"
#include "game/store/feedback/IAPIncentive.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/UIOfferAvailables.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/subscriptions/UIVIPDailyResource.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/store/subscriptions/offers/VIPConditionCooldown.h"
#include "game/store/subscriptions/offers/VIPLossConditions.h"
#include "game/store/subscriptions/offers/VIPNextSessionConditions.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/ByTap.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/RunUntil.h"
#include "tests/TakeBreak.h"

namespace {

class OfferMomentsTest : public RestartableGame {
protected:
    void SetUp() override { Start(0); }

    static void Raise(std::string_view event) { Find<SharedVoidEvent>(event).Raise(); }
    void Start(double hoursLater) {
        RestartableGame::Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        Find<Template>("AssetsBox").Instantiate();
        TheRun().currentLevel->SetValue(12);
        game->Run(1);
    }
    UIVIPDailyResource* BeginDay() {
        for (auto* managers : {"WeaponManagers", "Supplies", "InterfaceManagers"}) Find<Template>(managers).Instantiate();
        auto* window = Find<Template>("DailyResourcesPopup").Instantiate().Get<UIVIPDailyResource>();
        game->Run(2);
        TheRun().gameState->SetValue(KV_GameState::Playing);
        return window;
    }
    /// Starts an offer's condition, and counts how often it triggers.
    template <class Condition> static std::shared_ptr<int> Begin(std::string_view name) {
        auto times = std::make_shared<int>(0);
        auto& condition = Find<Condition>(name);
        condition.OnTriggerCondition.Register(&condition, [times] { ++*times; });
        condition.Initialize();
        return times;
    }
};

TEST_F(OfferMomentsTest, OnceInAWhile) {
    EXPECT_EQ(*Begin<VIPConditionCooldown>("OnceInAWhile"), 0) << "the wait only begins";
    Start(119);
    EXPECT_EQ(*Begin<VIPConditionCooldown>("OnceInAWhile"), 0);
    Start(2);
    EXPECT_EQ(*Begin<VIPConditionCooldown>("OnceInAWhile"), 1);
    Start(0);
    EXPECT_EQ(*Begin<VIPConditionCooldown>("OnceInAWhile"), 0);
}

TEST_F(OfferMomentsTest, WhoLookedAtThemSeesThemInTheNextRun) {
    auto times = Begin<VIPButtonOpenNextSessionCondition>("AfterLooking");
    Raise("OpenSubscriptions");
    EXPECT_EQ(*times, 0);
    Start(1);
    EXPECT_EQ(*Begin<VIPButtonOpenNextSessionCondition>("AfterLooking"), 1);
    Start(1);
    EXPECT_EQ(*Begin<VIPButtonOpenNextSessionCondition>("AfterLooking"), 0);
}

TEST_F(OfferMomentsTest, LosingOneLevelAgainAndAgain) {
    auto times = Begin<VIPLoseLevelCondition>("AfterDefeats");
    auto lose = [](int count) {
        for (int i = 0; i < count; ++i) {
            TheRun().onLevelLose->Raise();
            TheRun().onLevelStart->Raise();
        }
    };
    lose(3);
    TheRun().currentLevel->SetValue(13);
    TheRun().onLevelStart->Raise();
    lose(3);
    EXPECT_EQ(*times, 0) << "another level counts anew";
    lose(1);
    EXPECT_EQ(*times, 1);
    lose(9);
    EXPECT_EQ(*times, 1) << "he is left alone for a while";
}

TEST_F(OfferMomentsTest, LosingOneChallengeAgainAndAgainInAWeek) {
    std::shared_ptr<int> times;
    auto begin = [&](double hoursLater) { Start(hoursLater); times = Begin<VIPChallengeWeeklyLossCondition>("AfterLostChallenges"); };
    auto lose = [](const char* challenge, int count) {
        TheBattle().currentChallenge->SetValue(&Find<ChallengeConfiguration>(challenge));
        for (int i = 0; i < count; ++i) {
            TheBattle().challengeLose->Raise();
            TheRun().onLevelStart->Raise();
        }
    };
    begin(0);
    lose("BossRushChallenge", 3);
    lose("BankStormChallenge", 3);
    EXPECT_EQ(*times, 0);
    begin(24 * 8);
    lose("BossRushChallenge", 3);
    EXPECT_EQ(*times, 0) << "another week";
    begin(24);
    lose("BossRushChallenge", 1);
    EXPECT_EQ(*times, 1) << "over restarts";
    lose("BossRushChallenge", 9);
    EXPECT_EQ(*times, 1) << "he is left alone for a while";
}

TEST_F(OfferMomentsTest, ASubscriptionsDeliveryIsOfferedOnceInEachRun) {
    BeginDay();
    auto& subscriptions = *TheStore().subscriptions;
    TheStore().purchases->Buy(subscriptions.subSilver->ProductId);
    ASSERT_TRUE(RunUntil(*game, [&] { return subscriptions.IsDailyRewardAvailable(); }));
    Start(0);
    auto* window = BeginDay();
    for (bool isOffered : {true, false}) {
        TakeBreak(*game);
        EXPECT_EQ(window->IsOpen(), isOffered);
        window->Close();
        EXPECT_FALSE(TheStore().subscriptions->IsDailyRewardAvailable()) << "however it closes, it is paid";
    }
    ByTap([&] { window->Open(); });
    game->Run(46);
    EXPECT_FALSE(window->IsOpen()) << "nobody is there, and the battle goes on";

    Start(25);
    window = BeginDay();
    game->Run(2);
    EXPECT_FALSE(window->IsOpen());
    LevelBreak::Ask(Occasion::Greeting, Moment::Free, {window, [] {}});  // the player is welcomed back
    game->Run(1);
    EXPECT_TRUE(window->IsOpen()) << "he may leave before the next break";
}

TEST_F(OfferMomentsTest, AFirstDeliveryDoesNotLieOverALevelsEnd) {
    auto* window = BeginDay();
    TheRun().gameState->SetValue(KV_GameState::GameOver);
    TheStore().purchases->Buy(TheStore().subscriptions->subSilver->ProductId);
    game->Run(3);
    EXPECT_FALSE(window->IsOpen());
    TheRun().gameState->SetValue(KV_GameState::Playing);
    TakeBreak(*game);
    EXPECT_TRUE(window->IsOpen());
}

TEST_F(OfferMomentsTest, AHigherTierBringsItsOwnResourcesOnTheSameDay) {
    auto& subscriptions = *TheStore().subscriptions;
    subscriptions.Initialize();
    game->Run(1);
    for (auto& tier : {subscriptions.subSilver, subscriptions.subGold}) {
        TheStore().purchases->Buy(tier->ProductId);
        game->Run(1);
        EXPECT_TRUE(subscriptions.IsDailyRewardAvailable()) << tier->name;
        subscriptions.ClaimDailyReward();
        EXPECT_FALSE(subscriptions.IsDailyRewardAvailable());
    }
}

TEST_F(OfferMomentsTest, AHigherTierThatArrivesWhileTheResourcesAreShownPaysAllOfIts) {
    for (auto* managers : {"WeaponManagers", "Supplies", "InterfaceManagers"}) Find<Template>(managers).Instantiate();
    auto* window = Find<Template>("DailyResourcesPopup").Instantiate().Get<UIVIPDailyResource>();
    game->Run(1);
    auto& subscriptions = *TheStore().subscriptions;
    TheStore().purchases->Buy(subscriptions.subSilver->ProductId);
    game->Run(0.5);
    ByTap([&] { window->Open(); });
    TheStore().purchases->Buy(subscriptions.subGold->ProductId);
    game->Run(0.5);
    ASSERT_EQ(subscriptions.CurrentSubscription(), VIPSubscriptionType::Gold);
    window->goldDaily->resources.assign(500, {.Currency = Currency::Radio});  // far more than are shown
    double radios = Owned(Currency::Radio);
    window->Close();
    EXPECT_EQ(Owned(Currency::Radio), radios + 500);
}

TEST_F(OfferMomentsTest, SpecialPricesDoNotHoldTheBattleOfWhoIsAway) {
    Find<Template>("InterfaceManagers").Instantiate();
    SceneObject& object = Find<Template>("RunningOffersWindow").Instantiate();
    auto* window = object.Get<UIOfferAvailables>();
    game->Run(1);
    ByTap([&] { window->Open(); });
    game->Run(window->autoCloseTime - 1);
    EXPECT_TRUE(window->IsOpen());
    Statics<Input>().Turn(1);
    game->Run(window->autoCloseTime - 1);
    EXPECT_TRUE(window->IsOpen()) << "whoever reads on by the mouse wheel is there";
    game->Run(2);
    EXPECT_FALSE(window->IsOpen());
}

TEST_F(OfferMomentsTest, SpecialPricesComeByThemselvesWhenOneBeginsThatTheyShow) {
    Start(0);
    TheRun().currentLevel->SetValue(1);
    for (auto* part : {"InterfaceManagers", "OfferManagers"}) Find<Template>(part).Instantiate();
    auto* window = Find<Template>("RunningOffersWindow").Instantiate().Get<UIOfferAvailables>();
    TheStore().purchases->Initialize();
    game->Run(1);
    TheRun().gameState->SetValue(KV_GameState::Playing);
    auto begin = [&](const char* discount) {
        Find<ExpiringDiscounts>(discount).StartOffer();
        TakeBreak(*game);
        return window->IsOpen();
    };
    EXPECT_FALSE(begin("StarterDiscount")) << "he has just come to play";
    TakeBreak(*game);
    EXPECT_TRUE(window->IsOpen());
    EXPECT_FALSE(begin("IngotsDiscount")) << "he has seen all that is in there";
    EXPECT_TRUE(begin("HugeDiscount"));
}

TEST_F(OfferMomentsTest, TheFirstPurchaseBringsCouponsOnce) {
    auto buy = [&] {
        Find<Template>("PurchaseReports").Instantiate();
        game->Run(0.1);
        for (int times = 0; times < 2; ++times) TheStore().purchases->PurchaseComplete.Raise(StoreProduct{.id = "games.kestrov.ashwalk.ingots.s"});
    };
    buy();
    EXPECT_EQ(Owned(Currency::Coupon), 10);
    Start(1);
    buy();
    EXPECT_EQ(Owned(Currency::Coupon), 10);
}

TEST_F(OfferMomentsTest, WhatThatBringsIsToldOnceAtSomeLevelsToWhoBoughtNothing) {
    struct { int level; bool hasBought, isTold; } cases[] = {{8, false, false}, {9, false, true}, {9, false, false}, {18, false, true}, {30, true, false}};
    for (auto [level, hasBought, isTold] : cases) {
        Start(1);
        for (auto* part : {"InterfaceManagers", "PurchaseReports"}) Find<Template>(part).Instantiate();
        game->Run(1);
        TheRun().gameState->SetValue(KV_GameState::Playing);
        int told = 0;
        Find<SharedVoidEvent>("OpenPopupIAPIncentive").Register(&TheStore(), [&] { ++told; });
        TheRun().currentLevel->SetValue(level);
        if (hasBought) TheStore().purchases->PurchaseComplete.Raise(StoreProduct{.id = "games.kestrov.ashwalk.ingots.s"});
        for (int breaks = 0; breaks < 3; ++breaks) TakeBreak(*game);
        EXPECT_EQ(told, isTold) << level;
    }
}

TEST_F(OfferMomentsTest, APurchaseIsReported) {
    Find<Template>("PurchaseReports").Instantiate();
    game->Run(8);
    Start(1);
    Find<Template>("PurchaseReports").Instantiate();
    auto buy = [](const char* id, std::int64_t micros) {
        TheStore().purchases->PurchaseComplete.Raise(StoreProduct{.id = id, .priceMicros = micros});
    };
    buy("games.kestrov.ashwalk.bundle.starter.discount", 16'990'000);
    ASSERT_TRUE(Reports::Find("kv_iap_starterpack"));
    EXPECT_EQ(Reports::Find("consumable:games.kestrov.ashwalk.bundle.starter.discount")->GetText("amount"), "1699");
    buy("games.kestrov.ashwalk.sub.silver", 2'990'000);
    EXPECT_NEAR(std::stod(Reports::Find("kv_iap_sub_silver")->GetText("playtime")), 10, 0.1) << "seconds of both runs";
    ASSERT_TRUE(Reports::Find("subscription")) << "and what it earned";
    EXPECT_EQ(Reports::Find("subscription")->GetText("amount"), "2.99");
    TheStore().restoredPurchase->SetValue(true);
    buy("games.kestrov.ashwalk.noads", 4'990'000);
    EXPECT_EQ(Reports::Find("kv_iap")->GetText("restored"), "true");
    EXPECT_FALSE(Reports::Find("consumable:games.kestrov.ashwalk.noads"));
    EXPECT_FALSE(TheStore().restoredPurchase->GetValue());
}

}  // namespace
