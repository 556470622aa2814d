// The question for consent before the player's first level, and that he doesn't wait for a service that doesn't answer.
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Consent.h"
#include "engine/services/views/ConsentView.h"
#include "engine/services/Prompts.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Toggle.h"
#include "game/ads/consent/KV_ConsentGate.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/RunBoard.h"
#include "tests/Finger.h"
#include "tests/StartedGame.h"

namespace {

class Consent : public Startup {
protected:
    /// Starts the game up to the question, or to the first level if there is none.
    void Begin(Application& game, bool isRequired) {
        Find<ConsentSettings>("Consent").isRequired = isRequired;
        ServicePrompts::SetPlayerThere();
        game.LoadScene(BuildScenes::GetFirst());
        ASSERT_TRUE(RunUntil(game, [] { return IsAsked() || IsLevelRunning(); }));
        game.Run(0.1);  // until the question is fully shown
    }
    static bool IsAsked() { return ServicePrompts::GetShown(); }
    static void FlipChoice(Finger& finger) { finger.Tap(TheWorld().Find<ConsentView>()->allowsSuitedAds->GetObject()); }
};

TEST_F(Consent, IsAskedForOnceAndCanBeChangedInTheSettings) {
    for (bool isKilled : {true, false}) {
        Application game(options);
        Begin(game, true);
        ASSERT_TRUE(IsAsked());
        EXPECT_FALSE(KV_ConsentGate::CanRequestAds());
        game.Run(30);
        EXPECT_TRUE(IsAsked()) << "he may take his time";
        if (isKilled) continue;
        Finger finger(game);
        for (auto* page : {"OpenTerms", "OpenPrivacyPage"}) {
            finger.Tap(page);
            finger.Tap("Close");
        }
        EXPECT_FALSE(BackKey::FindTop());
        FlipChoice(finger);
        finger.Tap("GoOn", 0);
        EXPECT_TRUE(RunUntil(game, IsLevelRunning) && KV_ConsentGate::CanRequestAds());
        EXPECT_TRUE(Statics<ConsentService>().AllowsSuitedAds());
    }
    Application game(options);
    Begin(game, true);
    EXPECT_TRUE(!IsAsked() && IsLevelRunning());
    Finger finger(game);
    finger.Tap("OpenSettings");
    finger.Tap("OpenPrivacy");
    ASSERT_TRUE(IsAsked());
    FlipChoice(finger);
    EXPECT_FALSE(Statics<ConsentService>().AllowsSuitedAds());
    finger.Tap(BackKey::FindTop()->GetObject());
    finger.Tap("Close");
    EXPECT_TRUE(!IsAsked() && IsLevelRunning());
}

TEST_F(Consent, ElsewhereThePlayerReadsTheTermsOnce) {
    for (bool isAsked : {true, false}) {
        Application game(options);
        Begin(game, false);
        EXPECT_EQ(IsAsked(), isAsked);
        if (isAsked) Finger(game).Tap("GoOn", 0);
        EXPECT_TRUE(RunUntil(game, IsLevelRunning) && KV_ConsentGate::CanRequestAds());
    }
}

TEST_F(Consent, NoServiceKeepsThePlayerOut) {
    struct Case {
        ServiceReply reply;
        bool isRequired, hasAccepted;
    };
    const Case cases[] = {
        {{.to = "consent.information", .isSilent = true}, true, true}, {{.to = "consent.information", .delaySeconds = 8}, false, true},
        {{.to = "consent.show", .isSilent = true}, true, true},
        {{.to = "consent.terms", .isSilent = true}, false, false}, {{.to = "consent", .failure = ServiceError::Request}, false, false}};
    for (auto& [reply, isRequired, hasAccepted] : cases) {
        std::filesystem::remove_all(data);
        for (double most : {5.0, 3.0}) {
            Application game(options);
            Find<ConsentSettings>("Consent").isRequired = isRequired;
            Services::Script(reply);
            for (auto* other : {"suite", "core", "attribution"}) Services::Script({.to = other, .isSilent = true});
            EXPECT_LE(Enter(game), most) << reply.to;
            EXPECT_EQ(Preferences::Plain().Has(KV_ConsentGate::KEY_TERMSACCEPTED), hasAccepted) << reply.to;
            game.Run(reply.delaySeconds + 1);
            EXPECT_FALSE(IsAsked()) << "an answer that came too late";
        }
    }
}

/// A player who couldn't be asked at the start can have videos as soon as he has been asked, in the same run.
TEST_F(Consent, AVideoCanBeHadOnceTheServiceAnswers) {
    for (bool isRequired : {true, false}) {
        std::filesystem::remove_all(data);
        Application game(options);
        if (isRequired) Services::Script({.to = "consent.load", .failure = ServiceError::Request, .times = 1});
        else Services::Script({.to = "consent.information", .failure = ServiceError::Request});
        Begin(game, isRequired);
        Finger finger(game);
        if (IsAsked()) finger.Tap("GoOn", 0);
        ASSERT_TRUE(RunUntil(game, IsLevelRunning));
        game.Run(3);
        EXPECT_FALSE(AdLifecycleManager::IsRewardedVideoReady());
        if (isRequired) {
            for (auto* button : {"OpenSettings", "OpenPrivacy", "GoOn", "Close"}) finger.Tap(button);
        } else {
            Services::Script({.to = "consent.information"});
            TheRun().currentLevel->SetValue(30);
            RewardManager::RequestReward(RewardRequest::Slot, [] {});
        }
        EXPECT_TRUE(RunUntil(game, [&] { return AdLifecycleManager::IsRewardedVideoReady(); })) << isRequired;
    }
}

}  // namespace
