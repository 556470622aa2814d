// Offers that run for a while: what starts and ends them over restarts and moved clocks, what comes back, and that a purchase ends them.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/SceneObject.h"
#include "engine/system/Application.h"
#include "engine/system/Random.h"
#include "engine/time/GameClock.h"
#include "game/ads/AdsBoard.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/RunBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/offers/StoreOneTimeOffersController.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "tests/RestartableGame.h"

namespace {

class OffersTest : public RestartableGame {
protected:
    ExpiringDiscounts* discount = nullptr;
    OneTimeOffer* offer = nullptr;

    void SetUp() override { Start(0); }

    void Start(double hoursLater, int level = 1) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        Find<Template>("AssetsBox").Instantiate();
        TheRun().currentLevel->SetValue(level);
        discount = &Find<ExpiringDiscounts>("StarterDiscount");
        offer = &Find<OneTimeOffer>("HeadStartOffer");
        Find<Template>("OfferManagers").Instantiate();
        game->Run(2);
    }
    static void LoseLevel(int level) {
        TheRun().currentLevel->SetValue(level);
        TheRun().onLevelLose->Raise();
    }
    /// The player misses an offer. A day later it is the store's offer of the day.
    OfferOfTheDay& MissAnOffer() {
        LoseLevel(6);
        Start(25);
        TheStore().storeSave->Set("StartDaily", "(2026-01-06T08:00:00)");
        auto& day = *TheStore().offerOfTheDay;
        day.CreateOffer();
        return day;
    }
};

TEST_F(OffersTest, ADiscountRunsOnceAndEndsWhenItSaid) {
    auto& discounts = *TheStore().discounts;
    std::string id = discount->IAPItem->ProductId;
    TheRun().currentLevel->SetValue(discount->TriggerLevel.GetValue() - 1);
    EXPECT_FALSE(discounts.IsOfferWithDiscount(id));
    TheRun().currentLevel->SetValue(discount->TriggerLevel.GetValue());
    EXPECT_TRUE(discounts.IsOfferWithDiscount(id));
    Start(0.5, 90);
    EXPECT_TRUE(discount->IsActive());
    EXPECT_LE(discount->TimeLeft().TotalMinutes(), 30);
    Start(2, 9);
    EXPECT_TRUE(discount->WasMissed());
    Start(24 * 30, 30);
    EXPECT_FALSE(discount->IsActive()) << "it comes only once";
}

TEST_F(OffersTest, WhatWasBoughtCheaperIsOwnedAsWell) {
    auto& item = *Find<ExpiringDiscounts>("NoAdsDiscount").IAPItem;
    TheStore().purchases->Initialize();
    game->Run(1);
    TheStore().purchases->Buy(item.ProductDiscountId);
    game->Run(1);
    Start(1, 30);
    EXPECT_FALSE(Find<ExpiringDiscounts>("NoAdsDiscount").IsActive()) << "nobody is offered what he has";
    int told = 0;
    TheAds().requestNoAds->Register(&TheStore(), [&] { ++told; });
    TheStore().purchases->Initialize();
    EXPECT_EQ(told, 1);
}

TEST_F(OffersTest, AClockThatWentBackProlongsNothing) {
    TheRun().currentLevel->SetValue(9);
    EXPECT_TRUE(discount->IsActive());
    Start(-24, 9);
    EXPECT_FALSE(discount->IsActive());
}

TEST_F(OffersTest, AOneTimeOfferComesBackAfterTwoWeeksUnlessItWasBought) {
    LoseLevel(offer->TriggerLevel.GetValue() - 1);
    EXPECT_FALSE(offer->IsActive());
    LoseLevel(offer->TriggerLevel.GetValue());
    EXPECT_TRUE(offer->IsActive());
    Start(25);
    EXPECT_TRUE(offer->WasMissed());
    Start(24 * 14 - 1);
    EXPECT_FALSE(offer->IsActive());
    Start(1);
    EXPECT_TRUE(offer->IsActive());
    TheWorld().Find<StoreOneTimeOffersController>()->CheckProductWithDiscount(offer->IAPItem->ProductId);
    EXPECT_FALSE(offer->IsActive());
    EXPECT_TRUE(offer->Purchased());
    Start(24 * 60);
    EXPECT_FALSE(offer->IsActive());
}

TEST_F(OffersTest, NobodyIsOfferedAnotherLevelOfAGrownCamp) {
    auto upgrader = [] { return &Find<OneTimeOffer>("CampUpgraderOffer"); };
    TheRun().currentLevel->SetValue(upgrader()->TriggerLevel.GetValue());
    EXPECT_TRUE(upgrader()->IsActive());
    TheCamp().campLevel->EarnXP(1e30f);
    for (double days : {3, 15}) {
        Start(days * 24, 50);
        TheStore().offerOfTheDay->CreateOffer();
        EXPECT_FALSE(upgrader()->IsActive() || TheStore().offerOfTheDay->ProductId() == upgrader()->IAPItem->ProductId) << days;
    }
}

TEST_F(OffersTest, TheOfferOfTheDayBringsBackWhatWasMissed) {
    auto& day = MissAnOffer();
    EXPECT_TRUE(day.IsOfferOfTheDay(*offer->IAPItem));
    EXPECT_EQ(day.GetBundle(), offer->BundleStore);
    TheStore().storeSave->Set("StartDaily", "(2026-01-05T08:00:00)");
    day.Init();
    EXPECT_FALSE(day.HasOfferOfTheDay()) << "the store's day is over";
    TheStore().storeSave->Set("StartDaily", "(2026-01-06T08:00:00)");
    day.Init();
    offer->SetPurchased();
    EXPECT_TRUE(day.GetWasPurchased());
    day.CreateOffer();
    EXPECT_FALSE(day.HasOfferOfTheDay());
}

TEST_F(OffersTest, WhoLooksAtTheOfferOfTheDayHearsOfItsEnd) {
    auto& day = MissAnOffer();
    for (bool isThere : {true, false}) {
        EXPECT_EQ(day.hasOfferOfTheDay->GetValue(), isThere);
        Statics<GameClock>().Pass(24 * 3600);
        game->Run(1.5);
    }
}

TEST_F(OffersTest, TheChoiceOfTheDay) {
    auto choose = [](std::vector<std::string> expiring, std::vector<std::string> oneTime, const char* previous, std::vector<double> chance) {
        Random::Script(chance);
        return OfferOfTheDay::SelectDifferentProduct(expiring, oneTime, previous);
    };
    EXPECT_EQ(choose({"a"}, {}, "a", {0}), "");
    EXPECT_EQ(choose({"a"}, {"b"}, "a", {0}), "b");
    EXPECT_EQ(choose({"a", "b", "c"}, {"d"}, "", {0.4}), "b");
    EXPECT_EQ(choose({"a", "b", "c"}, {"d"}, "", {0.6}), "d");
    EXPECT_EQ(choose({"a"}, {}, "", {0.9}), "") << "not every day has one";
    EXPECT_EQ(choose({"a"}, {}, "", {0.1}), "a");
}

}  // namespace
