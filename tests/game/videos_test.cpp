// Rewarded videos: one award for one that was watched, none for any other, and the game as it was afterwards.
#include "engine/audio/AudioMixer.h"
#include "engine/services/Service.h"
#include "game/ads/rewards/RewardManager.h"
#include "tests/TemplateTest.h"

namespace {

// Requests rewarded videos, lets the game run long enough for them to end and counts the awards in
// a callback. One test scripts the replies of the ad service to compare success with failure; the
// other uses up the allowed videos and waits for them to return. Both rely on the counter starting
// at 0.
class VideosTest : public TemplateTest {
protected:
    int awards = 0;

    VideosTest() { content.Find<SharedInt>("CurrentLevel")->SetValue(30); }
    void Watch(RewardRequest request, double seconds = 7) {
        RewardManager::RequestReward(request, [this] { ++awards; });
        game.Run(seconds);
    }
};

TEST_F(VideosTest, WhatIsWatchedToItsEndIsPaidOnce) {
    struct Case {
        ServiceReply reply;
        int awards;
    };
    // The first reply leaves the video to succeed; the others fail its watching or its showing,
    // once each.
    for (auto& [reply, expected] : {Case{{.to = "ads.none"}, 1}, {{.to = "ads.watch", .failure = ServiceError::Refused, .times = 1}, 0},
                                    {{.to = "ads.show", .failure = ServiceError::Unknown, .times = 1}, 0}}) {
        Services::Script(reply);
        awards = 0;
        RewardManager::RequestReward(RewardRequest::Slot, [this] { ++awards; });
        EXPECT_FALSE(RewardManager::CanRequest(RewardRequest::Slot));  // one at a time
        // This second request comes while the first is pending, so it must add nothing: the sum is
        // 1, not 2.
        Watch(RewardRequest::Slot);
        EXPECT_EQ(awards, expected) << reply.to;
        EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::Slot)) << reply.to;
        EXPECT_EQ(content.Find<AudioMixer>("GameMixer")->GetParameter("SFX"), 0) << reply.to;
    }
}

TEST_F(VideosTest, TooManyInARowOrADayMustWait) {
    auto& minutes = *content.Find<SharedFloat>("RVRechargeMinutes");
    for (int i = 0; i < 5; ++i) Watch(RewardRequest::DamageButton);
    EXPECT_EQ(awards, 5);
    EXPECT_TRUE(RewardManager::InGlobalCooldown() && RewardManager::IsRecharging(RewardRequest::DamageButton));
    // The slot has had no video, yet the pause after five in a row holds it too.
    EXPECT_TRUE(RewardManager::InCooldownEffect(RewardRequest::Slot) && !RewardManager::CanRequest(RewardRequest::Slot));
    // Five minutes end the common pause, but not the button's own recharge.
    game.Run(300);
    EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::Slot) && !RewardManager::CanRequest(RewardRequest::DamageButton));
    // The new length counts for a recharge already running: 300 and 60 seconds exceed 5 minutes,
    // and the used count returns to 0.
    minutes.SetValue(5);
    game.Run(60);
    EXPECT_TRUE(RewardManager::CanRequest(RewardRequest::DamageButton));
    EXPECT_EQ(RewardManager::GetUsedRVs(RewardRequest::DamageButton), 0);
}

}  // namespace
