// Boosts: what was bought or watched is never lost, and outlasts the game.
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/services/Prompts.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Button.h"
#include "engine/view/Screen.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/BoostsManager.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/economy/boosts/UIBoosts.h"
#include "game/economy/boosts/UIPopupBoosts.h"
#include "game/economy/boosts/UISpeedBoost.h"
#include "game/economy/rewards/UIPopupOfferReward.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/UIButtonNewEnemy.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "tests/PlayedGame.h"
#include "tests/RestartableGame.h"
#include "tests/TakeBreak.h"

namespace {

class DoubleSpeedTest : public RestartableGame {
protected:
    Speed2XBoost* fast = nullptr;

    void SetUp() override { Restart(); }
    void Restart() {
        Begin();
        fast = &Find<Speed2XBoost>("Speed2XBoost");
    }
    static void Buy(const char* item) { Find<Speed2XIAP>(item).ReceiveItem(); }
    static void SetSection(bool isInside) { TheBattle().alliesSection->SetValue(isInside); }
};

TEST_F(DoubleSpeedTest, AddsUpWhatWasWatchedAndBought) {
    struct { const char* about; std::function<void()> does; double hours; } cases[] = {
        {"two videos", [&] { fast->StartBoost(); fast->StartBoost(); }, 600 / 3600.0},
        {"a week while 90 s are left", [&] { fast->StartBoost(90); Buy("SpeedForAWeek"); }, 168.025},
        {"a month on top of a day", [&] { Buy("SpeedForADay"); Buy("SpeedForAMonth"); }, 24 + 672},
        {"a video on top of a day", [&] { Buy("SpeedForADay"); fast->StartBoost(1800); }, 24.5},
        {"no time at all", [&] { fast->StartBoost(0); }, 0}};
    for (auto& [about, does, hours] : cases) {
        does();
        fast->Load();  // as after a kill
        EXPECT_NEAR(fast->TimeRemaining() / 3600, hours, 0.001) << about;
        EXPECT_NEAR(fast->Progress(), 0, 0.001f) << about;
        fast->StopBoost();
    }
}

TEST_F(DoubleSpeedTest, WhatLastsForEverOutlastsTheGame) {
    Buy("SpeedForEver");
    Buy("SpeedForADay");
    fast->StartBoost();
    SetSection(true);
    EXPECT_FALSE(fast->BoostOn()) << "nothing moves there";
    SetSection(false);
    EXPECT_TRUE(fast->BoostOn());
    fast->PauseBoost();
    SetSection(true);
    SetSection(false);
    EXPECT_TRUE(fast->Paused()) << "the player's own pause";

    Restart();
    auto& manager = *Find<Template>("Boosts").Instantiate().Get<BoostsManager>();
    manager.SaveBoosts();  // before anything was loaded
    game->Run(0.5);
    EXPECT_TRUE(fast->Everlasting() && fast->Paused());
}

TEST_F(DoubleSpeedTest, AVideoThatEndsInTheAlliesSectionWaitsForTheBattle) {
    for (const char* about : {"the first", "one on top of it"}) {
        SetSection(true);
        fast->StartBoost();
        EXPECT_FALSE(fast->BoostOn()) << about;
        SetSection(false);
        EXPECT_TRUE(fast->BoostOn()) << about;
    }
}

TEST_F(DoubleSpeedTest, WhatWasBoughtForADayEndsAfterIt) {
    Buy("SpeedForADay");
    for (auto [hours, isOn] : {std::pair(23.9, true), {0.2, false}}) {
        Statics<GameClock>().Pass(hours * 3600);
        fast->UpdateBoost();
        EXPECT_EQ(fast->BoostOn(), isOn);
    }
}

TEST_F(DoubleSpeedTest, WhatEndedDuringAPauseTakesNothingFromWhatIsBoughtNext) {
    for (auto& [buys, hours] : {std::pair<std::function<void()>, double>{[] { Buy("SpeedForADay"); }, 24}, {[&] { fast->StartBoost(300); }, 300 / 3600.0}}) {
        Buy("SpeedForADay");
        fast->PauseBoost();
        Statics<GameClock>().Pass(72 * 3600);
        buys();
        fast->UpdateBoost();
        EXPECT_TRUE(fast->BoostOn());
        EXPECT_NEAR(fast->TimeRemaining() / 3600, hours, 0.001);
        fast->StopBoost();
    }
}

TEST_F(DoubleSpeedTest, BoughtDaysWaitForASubscriptionAndEndAlsoInAPause) {
    auto rewards = Statics<Content>().All<VIPReward>();
    auto pass = [&](double hours) {
        fast->UpdateBoost();
        fast->Load();
        Statics<GameClock>().Pass(hours * 3600);
        fast->UpdateBoost();
    };
    Buy("SpeedForADay");
    TheStore().subscribed->SetValue({rewards.begin(), rewards.end()});
    pass(500);
    TheStore().subscribed->SetValue({});
    fast->UpdateBoost();
    EXPECT_NEAR(fast->TimeRemaining() / 3600, 24, 0.01);
    fast->PauseBoost();
    pass(25);
    EXPECT_FALSE(fast->Active()) << "its sign would stay at 0:00";
}

TEST_F(DoubleSpeedTest, BoostsRunExceptDuringAdsAndGrowWithUse) {
    auto& income = Find<BoostSO>("IncomeBoost");
    auto& manager = *Find<Template>("Boosts").Instantiate().Get<BoostsManager>();
    game->Run(0.5);
    income.StartBoost(999);
    income.Load();  // as after a kill
    fast->StartBoost();
    for (auto state : {KV_GameState::Playing, KV_GameState::Paused, KV_GameState::GameOver}) {
        TheRun().gameState->SetValue(state);
        game->Run(2);
    }
    TheAds().fullScreenAdActive->SetValue(true);
    game->Run(20);
    TheAds().fullScreenAdActive->SetValue(false);
    ServicePrompts::Ask({.seconds = 20});  // the store's question whether the player wants to pay
    game->Run(20);
    EXPECT_NEAR(income.TimeRemaining(), 294, 0.1f);
    EXPECT_NEAR(fast->TimeRemaining(), 294, 0.1);

    income.Load();
    EXPECT_NEAR(income.TimeRemaining(), 294, 1.1f) << "a kill costs a second, and a later start goes on";
    EXPECT_EQ(manager.AmountActives(), 1);
    EXPECT_EQ(income.CurrentValue(), 100);
    income.StartBoost();
    income.StartBoost(9);
    EXPECT_EQ(income.CurrentValue(), 115);
    game->Run(8.5);
    EXPECT_TRUE(income.Active());
    game->Run(1);
    EXPECT_FALSE(income.Active());
    EXPECT_EQ(manager.AmountActives(), 0);
}

TEST_F(DoubleSpeedTest, ABoostThatGoesOnAfterARestartIsNoNewOne) {
    int started = 0;
    for (bool isNew : {true, false}) {
        auto& manager = *Find<Template>("Boosts").Instantiate().Get<BoostsManager>();
        manager.onBoostStart->Register(&manager, [&] { ++started; });
        game->Run(0.5);
        if (isNew) Find<BoostSO>("IncomeBoost").StartBoost();
        EXPECT_EQ(manager.AmountActives(), 1);
        EXPECT_EQ(started, 1);
        if (isNew) Restart();
    }
}

class SpeedPopupTest : public PlayedGame {
protected:
    SpeedPopupTest() { TheBattle().inTutorial->SetValue(false); }
};

TEST_F(SpeedPopupTest, WhoLosesALevelAgainIsOfferedHelpUnlessHeHasWonItSince) {
    auto& strength = Find<BoostSO>("DamageBoost");
    auto& coupons = Find<KV_Currency>("Coupon");
    coupons.SetValue(2);
    struct { std::vector<int> lostAt; int standsAt; bool isOffered; } cases[] = {{{20, 21}, 21, false}, {{22, 22}, 23, false}, {{24, 24}, 24, true}};
    for (auto& [lostAt, standsAt, isOffered] : cases) {
        for (int level : lostAt) {
            TheRun().currentLevel->SetValue(level);
            TheRun().onLevelLose->Raise();
        }
        TheRun().currentLevel->SetValue(standsAt);
        TakeBreak(game);
        EXPECT_EQ(TheWorld().Find<UIPopupOfferReward>()->IsOpen(), isOffered) << standsAt;
    }
    finger.Tap("Accept", 2);
    EXPECT_TRUE(strength.Active());
    EXPECT_EQ(coupons.Value(), 1);
}

TEST_F(SpeedPopupTest, NoSignOfABoostLiesUnderTheNoticeBelow) {
    for (auto& boost : TheWorld().Find<BoostsManager>()->Boosts()) boost->StartBoost();
    TheBattle().showNewEnemy->Raise(EnemyClass::Dog);
    for (Vector2Int window : {Vector2Int(720, 1280), Vector2Int(1366, 768)}) {  // the wide one has larger signs
        Statics<Screen>().SetSize(window);
        game.Run(1);
        Rect notice = Element::Of(TheWorld().Find<UIButtonNewEnemy>()->animation->GetObject())->GetRect();
        for (auto* sign : TheWorld().FindAll<UIBoostView>())
            EXPECT_GE(Element::Of(sign->GetObject())->GetRect().y, notice.y + notice.height) << window.x;
    }
}

TEST_F(SpeedPopupTest, TwoQuickTapsStartItAndALaterOnePausesIt) {
    auto& fast = Find<Speed2XBoost>("Speed2XBoost");
    TheRun().currentLevel->SetValue(20);
    Find<KV_Currency>("Coupon").SetValue(1);
    int spared = 0;
    TheAds().videoSpared->Register(&fast, [&] { ++spared; });
    game.Run(1.5);
    auto& button = *TheWorld().Find<UISpeedBoost>();
    finger.Tap(button.offer->GetObject(), 0.1);
    Statics<Input>().Tap(*Hand::FindPlace(button.pauseButton->GetObject()));
    game.Run(1);
    EXPECT_TRUE(fast.BoostOn());
    EXPECT_EQ(spared, 1) << "the coupon counts for who is to watch videos";
    finger.Tap(button.pauseButton->GetObject(), 1);
    EXPECT_TRUE(fast.Paused());
}

TEST_F(SpeedPopupTest, ACouponThatComesWhileItsVideoLoadsIsKept) {
    auto& coupons = Find<KV_Currency>("Coupon");
    TheRun().currentLevel->SetValue(20);
    game.Run(1.5);
    auto& offer = TheWorld().Find<UISpeedBoost>()->offer->GetObject();
    finger.Tap(offer, 0.1);
    ASSERT_TRUE(RewardManager::IsWatching());
    coupons.Earn(1);
    offer.Get<UICouponOrVideo>()->button->Click();
    EXPECT_EQ(coupons.Value(), 1);
}

TEST_F(SpeedPopupTest, WaitsForTheNextBreak) {
    auto& fast = Find<Speed2XBoost>("Speed2XBoost");
    auto& popup = *TheWorld().Find<UIPopupSpeedBoost>();

    fast.StartBoost();
    fast.StopBoost();
    EXPECT_FALSE(popup.IsOpen()) << "somebody is fighting";
    fast.StartBoost();
    TakeBreak(game);
    EXPECT_FALSE(popup.IsOpen()) << "it was started anew";
    fast.StopBoost();
    TakeBreak(game);
    EXPECT_FALSE(popup.IsOpen()) << "there is neither a video nor a coupon for more";
    TheRun().currentLevel->SetValue(20);
    Find<KV_Currency>("Coupon").SetValue(1);
    fast.StartBoost();
    fast.StopBoost();
    TakeBreak(game);
    EXPECT_TRUE(popup.IsOpen());
}

}  // namespace
