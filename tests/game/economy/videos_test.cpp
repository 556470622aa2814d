// Rewarded videos: one award for one that was watched, none for any other, and the game as it was afterwards.
#include "engine/audio/AudioMixer.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Ads.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/services/views/PromptView.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UIButtonRV.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/TemplateTest.h"
#include "tests/WatchVideo.h"

namespace {

class VideosTest : public TemplateTest {
protected:
    int awards = 0;

    VideosTest() {
        content.Find<Template>("AssetsBox")->Instantiate();
        TheRun().currentLevel->SetValue(30);
        RewardManager::CanRequest(RewardRequest::Slot);
        game.Run(2);  // the first ads are loaded
    }
    void Watch(RewardRequest request) {
        RewardManager::RequestReward(request, [this] { ++awards; });
        WatchVideo(game);
    }
    void ExpectCalm(const std::string& after) {
        EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::Slot)) << after;
        EXPECT_EQ(content.Find<AudioMixer>("GameMixer")->GetParameter("SFX"), 0) << after;
        EXPECT_TRUE(NativePresentationCoordinator::Instance()->CanOpen()) << after;
        EXPECT_FALSE(Statics<AdMediation>().IsOnScreen()) << after;
    }
};

TEST_F(VideosTest, WhatIsWatchedToItsEndIsPaidOnceAndAllElseEndsByItself) {
    struct Case {
        const char* what;
        ServiceReply reply;
        int awards;
    };
    const Case cases[] = {{"watched", {.to = "ads.none"}, 1},
                          {"closed early", {.to = "ads.watch", .failure = ServiceError::Refused, .times = 1}, 0},
                          {"not shown", {.to = "ads.show", .failure = ServiceError::Unknown, .times = 1}, 0},
                          {"comes late", {.to = "ads.show", .delaySeconds = 3, .times = 1}, 1},
                          {"comes too late", {.to = "ads.show", .delaySeconds = 9, .times = 1}, 0},
                          {"never comes", {.to = "ads.show", .isSilent = true, .times = 1}, 0},
                          {"never ends", {.to = "ads.watch", .isSilent = true, .times = 1}, 0}};
    for (auto& [what, reply, expected] : cases) {
        Services::Script(reply);
        awards = 0;
        RewardManager::RequestReward(RewardRequest::Slot, [this] { ++awards; });
        EXPECT_FALSE(RewardManager::CanRequest(RewardRequest::Slot)) << "one at a time";
        Watch(RewardRequest::Slot);
        EXPECT_EQ(awards, expected) << what;
        ExpectCalm(what);
    }
}

TEST_F(VideosTest, ABannerThatDidNotComeIsAskedForAgain) {
    auto& ads = Statics<AdMediation>();
    Services::Script({.to = "ads.load", .failure = ServiceError::Request, .times = 1});
    ads.CreateBanner("late", AdBannerPosition::TopCenter);
    ads.LoadBanner("late");
    for (bool isThere : {false, true}) {
        game.Run(isThere ? 31 : 1);
        EXPECT_EQ(bool(ads.GetBanners().back().record), isThere);
    }
}

/// How long these pictures take is measured by TapToVideo, among the benchmarks.
TEST_F(VideosTest, ItIsThereThreePicturesAfterTheTap) {
    auto views = TheWorld().FindAll<PromptView>();
    auto ad = std::ranges::find(views, PromptKind::Ad, &PromptView::kind);
    ASSERT_NE(ad, views.end()) << "it is made when the first one is loaded";
    RewardManager::RequestReward(RewardRequest::Slot, [] {});
    for (int i = 0; i < 3; ++i) game.Step(1.0 / 60);
    EXPECT_TRUE((*ad)->panel->IsActive());
    AudioMixer& mixer = *content.Find<AudioMixer>("GameMixer");
    mixer.SetParameter("SFX", 0);  // a great moment ends
    game.Step(1.0 / 60);
    EXPECT_EQ(mixer.GetParameter("SFX"), AudioMixer::silence) << "and the game isn't heard beneath it";
}

TEST_F(VideosTest, AButtonTakesCouponsBeforeVideosAndSaysWhyNot) {
    auto& offer = *Make(R"({"Template": {"Made": {
        "use": "Button", "KV_SkeletalButton": {}, "UIButtonRV": {"rewardRequest": "Speed2XBoost"}}}})").Get<UIButtonRV>();
    auto& button = *offer.Get<KV_SkeletalButton>();
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    std::string told;
    offer.OnPurchase.Register(&ear, [&] { told += "bought "; });
    offer.OnPurchaseOff.Register(&ear, [&] { told += "refused "; });
    AssetsBox::i()->earnTracker->OnEarnResource.Register(Handler<EarnInfo>(&ear, [&](const EarnInfo& gain) { told += gain.Name + ":" + gain.Reason + " "; }));
    auto press = [&] {
        button.Get<Button>()->Click();
        WatchVideo(game);
        return std::exchange(told, {});
    };
    using Colour = KV_SkeletalButton::ButtonColor;
    coupons->SetValue(1);
    EXPECT_EQ(button.buttonColor, Colour::Blue);
    EXPECT_EQ(press(), "bought speed_2_x:exchange ");
    EXPECT_EQ(coupons->Value(), 0);
    for (int videos = 0; videos < 5; ++videos) {
        EXPECT_EQ(button.buttonColor, Colour::Pink);
        EXPECT_EQ(press(), "bought speed_2_x:watch_ads ");
    }
    EXPECT_EQ(button.buttonColor, Colour::Grey) << "so many in a row";
    EXPECT_EQ(press(), "refused ");
}

TEST_F(VideosTest, WhoShowsAnOfferHearsWhenItMayBeAnother) {
    Object button;
    int heard = 0;
    CouponOrVideo::Watch({&button, [&] { ++heard; }});
    struct { const char* what; std::function<void()> does; } changes[] = {
        {"a coupon came", [] { GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1); }},
        {"a subscription began", [&] { TheStore().subscribed->SetValue({}, true); }},
        {"a video was watched", [&] { Watch(RewardRequest::Slot); }}};
    for (auto& [what, does] : changes) {
        heard = 0;
        does();
        EXPECT_GT(heard, 0) << what;
    }
}

TEST_F(VideosTest, AListenerThatFailsSilencesNoOther) {
    auto coordinator = NativePresentationCoordinator::Instance();
    int heard = 0;
    LogCapture log;
    coordinator->AvailabilityChanged.Register(&ear, [] { throw std::runtime_error("deaf"); });
    coordinator->AvailabilityChanged.Register(&ear, [&] { ++heard; });
    Watch(RewardRequest::Slot);
    EXPECT_EQ(heard, 2) << "it begins and ends";
    EXPECT_EQ(awards, 1);
    EXPECT_TRUE(log.Has("deaf"));
}

TEST_F(VideosTest, NobodyWaitsForLongUntilOneIsLoaded) {
    Services::Script({.to = "ads.load", .failure = ServiceError::Request});
    Watch(RewardRequest::Slot);
    Watch(RewardRequest::Slot);
    EXPECT_EQ(awards, 1);
    ExpectCalm("none is loaded");
    Services::Script({.to = "ads.load", .delaySeconds = 1});
    game.Run(60);
    Watch(RewardRequest::Slot);
    Watch(RewardRequest::Slot);  // the next one is still loading
    EXPECT_EQ(awards, 3);
}

TEST_F(VideosTest, InterstitialsAreRareAndCanBeBoughtOff) {
    auto policy = AdsHelper::Instance();
    int shown = 0;
    Statics<AdMediation>().Interstitial.Displayed.Register(Handler<>(&ear, [&] { ++shown; }));
    auto leave = [&](double secondsLater) {
        game.Run(secondsLater);
        policy->RequestShowInterstitial("level_end");
        game.Run(7);
        return shown;
    };
    EXPECT_EQ(leave(60), 0) << "ten minutes haven't passed";
    EXPECT_EQ(leave(600), 1);
    EXPECT_EQ(leave(500), 1);
    TheRun().currentLevel->SetValue(19);
    EXPECT_EQ(leave(700), 1) << "too early in the game";
    TheRun().currentLevel->SetValue(30);
    TheAds().requestNoAds->Raise();
    EXPECT_EQ(leave(700), 1);
    Watch(RewardRequest::Slot);
    EXPECT_EQ(awards, 1) << "what he asks for stays";
}

TEST_F(VideosTest, WhoPaidAnOldVersionSeesNoneEither) {
    Preferences::Hidden().SetBool("NoADSPurchased", true);
    Preferences::Plain().Delete("preAdsVersionChecked");
    Preferences::Plain().SetFloat("counter_rv", 7);
    for (int start = 0; start < 2; ++start) {
        TheWorld().Destroy(AdsHelper::Instance()->GetObject());
        game.Run(0.1);
        EXPECT_TRUE(AdsHelper::Instance()->IS_NO_ADS());
        EXPECT_EQ(AdsHelper::Instance()->REWARDED_VIDEO_COUNT(), 7) << "taken over once";
    }
}

TEST_F(VideosTest, TooManyInARowOrADayMustWait) {
    auto& minutes = *content.Find<SharedFloat>("RVRechargeMinutes");
    for (int i = 0; i < 5; ++i) Watch(RewardRequest::DamageButton);
    EXPECT_EQ(awards, 5);
    EXPECT_TRUE(RewardManager::InGlobalCooldown() && RewardManager::IsRecharging(RewardRequest::DamageButton));
    EXPECT_TRUE(RewardManager::InCooldownEffect(RewardRequest::Slot) && !RewardManager::CanRequest(RewardRequest::Slot));
    game.Run(100);
    TheWorld().Destroy(RewardManager::Instance()->GetObject());
    content.Find<Template>("RewardGate")->Instantiate();  // as after a restart
    game.Run(190);
    EXPECT_FALSE(RewardManager::CanRequest(RewardRequest::Slot));
    game.Run(10);
    EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::Slot) && !RewardManager::CanRequest(RewardRequest::DamageButton));
    minutes.SetValue(5);
    game.Run(60);
    EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::DamageButton));
    EXPECT_EQ(RewardManager::GetUsedRVs(RewardRequest::DamageButton), 0);
}

/// A new version may allow fewer videos a day than the player has watched already.
TEST_F(VideosTest, ALimitThatWasLoweredEndsToo) {
    for (int i = 0; i < 4; ++i) Watch(RewardRequest::DamageButton);
    auto& limits = content.Find<RewardConfiguration>("VideoLimits")->LimitedAmountOfUsesPerDay;
    limits[RewardRequest::DamageButton].AmountOfUsesPerDay = 3;
    content.Find<SharedFloat>("RVRechargeMinutes")->SetValue(5);
    game.Run(600);
    EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::DamageButton));
}

TEST_F(VideosTest, OffersMayTakeThePlaceOfAVideoForAnAward) {
    TheAds().offersInPlaceOfVideos->SetValue(true);
    content.Find<SharedInt>("OffersForVideos")->SetValue(100);
    RewardManager::RequestReward(RewardRequest::MultiplyLevelCompleteAward, [this] { ++awards; });
    ASSERT_TRUE(RunUntil(game, [] { return Statics<Offerwall>().IsShown(); }));
    Statics<Offerwall>().Close();
    WatchVideo(game);
    EXPECT_EQ(awards, 0);
    ExpectCalm("offers in place of a video");
    Watch(RewardRequest::Slot);
    EXPECT_EQ(awards, 1) << "only awards of levels are meant";
}

}  // namespace
