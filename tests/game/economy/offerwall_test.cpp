// Offers: what the player does for them is paid once, whatever happens in between, and the game is as before when the wall closes.
#include "engine/audio/AudioMixer.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/time/GameClock.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/services/ServicesBoard.h"
#include "game/services/offerwall/KV_OW_Analytics.h"
#include "game/services/offerwall/KV_OW_InstanceManager.h"
#include "game/services/offerwall/OfferwallRewards.h"
#include "tests/ByTap.h"
#include "tests/FullDisk.h"
#include "tests/Owned.h"
#include "tests/PlayedGame.h"
#include "tests/RestartableGame.h"
#include "tests/StartedGame.h"
#include "tests/TemplateTest.h"
#include <fcntl.h>
#include <sys/file.h>

namespace {

// Plays the offerwall from its button to the ingots in the wallet, and through refusals, repeated
// reports and restarts. The tests raise the game's shared events or tap its buttons, let time run,
// and then read pending ingots, sent reports, sound and banner. Ingots from an offer are first
// pending and reach the wallet when the player collects them. The fixture keeps the last banner
// state it was told, so that ExpectCalm can tell whether closing the wall has brought everything
// back. Restarts use a game with a data folder, and tests that span days use the wall without the
// rest of the played game.
class OfferwallTest : public PlayedGame {
protected:
    OfferwallTest() {
        TheAds().changeBannerVisibility->Register(&ear, [this](bool isShown) { hasBanner = isShown; });
    }
    Object ear;
    // True from the start, as the event tells changes and a banner that nobody touched sends none.
    bool hasBanner = true;
    static void Raise(const char* event) { ByTap([=] { Find<SharedVoidEvent>(event).Raise(); }); }
    static double Pending() { return OfferwallRewardReport::GetPendingIngots(); }
    // Runs a second first, so that whatever closes or fades has finished. An SFX value of 0 is the
    // normal loudness here; the wall takes it below 0 while it is open.
    void ExpectCalm(const std::string& after) {
        game.Run(1);
        EXPECT_FALSE(Statics<Offerwall>().IsShown()) << after;
        EXPECT_EQ(Find<AudioMixer>("GameMixer").GetParameter("SFX"), 0) << after;
        EXPECT_TRUE(NativePresentationCoordinator::Instance()->CanOpen() && hasBanner) << after;
    }
};

class OfferwallDaysTest : public TemplateTest {
protected:
    /// The open offers; those that were paid have a mark.
    static std::string Look(Application& game) {
        auto& wall = Statics<Offerwall>();
        // Showing the wall also marks its offers as seen, so CountNew gives another answer after a
        // look than before it. Every expected text ends with a space, since one follows each
        // offer.
        wall.Show({}, {});
        game.Run(0.5);
        wall.Close();
        std::string all;
        for (auto& one : wall.GetOffers()) all += one.offer + (one.IsPaid() ? "! " : " ");
        return all;
    }
};

TEST_F(OfferwallTest, FromTheFirstLookToTheWallet) {
    TheRun().currentLevel->SetValue(15);
    Raise("OffersTimerFinished");
    finger.Tap("OpenOffers");
    finger.Tap("GoOn");  // the first time it explains them
    ASSERT_EQ(Statics<Offerwall>().GetOffers().size(), 4u);
    // Opens the wall a second time while it is open. Sound and banner must still return with a
    // single close, which would fail if the muted state were remembered as the normal one.
    TheServices().openOfferwall->Raise();
    EXPECT_LT(Find<AudioMixer>("GameMixer").GetParameter("SFX"), 0) << "also after a second tap";
    EXPECT_FALSE(hasBanner);
    finger.Tap("Close");
    ExpectCalm("closed");
    // Nine wins are three times what the offer asks for, yet it pays its 10 ingots once.
    for (int i = 0; i < 9; ++i) Raise("OnWinWithAllies");
    game.Run(1);
    EXPECT_EQ(Pending(), 10) << "it asks for three";
    double before = Ingots();
    Raise("OffersTimerFinished");  // the button comes again, among the others that lie folded
    for (auto* button : {"MoreShortcuts", "OpenOffers"}) finger.Tap(button);
    finger.Tap("Collect", 3);
    // Tells the claim once more after collecting. The wallet must have grown by 10, not 20.
    Raise("OffersClaimed");
    EXPECT_EQ(Ingots(), before + 10);
    EXPECT_EQ(Pending(), 0);
    Raise("RequestOffersLobby");
    game.Run(1);
    finger.Tap("OpenEarnings");
    EXPECT_TRUE(Find<SharedBool>("RewardCenterScreen_isShowing").GetValue());
}

TEST_F(OfferwallTest, WhatCannotBeShownLeavesTheGameAsItWas) {
    // Each reply is used once, so the second pass meets its own. A refusal has to close the wall
    // without help, while silence leaves it open until the player closes it.
    const ServiceReply replies[] = {{.to = "offerwall.show", .failure = ServiceError::Request, .times = 1},
                                    {.to = "offerwall.show", .isSilent = true, .times = 1}};
    for (auto& reply : replies) {
        Services::Script(reply);
        TheServices().openOfferwall->Raise();
        game.Run(1);
        if (reply.isSilent) finger.Tap("Close");
        ExpectCalm(reply.isSilent ? "no answer" : "refused");
    }
}

TEST_F(OfferwallTest, AReportThatIsToldAgainIsPaidOnce) {
    auto& report = *TheWorld().Find<OfferwallRewardReport>();
    report.BalanceChanged({.revenue = 0.25, .ingots = 12, .number = 7});
    // With the known revenue back at 0, the repeated report looks like a new one by its revenue.
    // Its number 7 is what shows that it was paid.
    Statics<KV_OW_InstanceManager>().lastTotalRevenue_Registered = 0;  // as after a kill
    report.BalanceChanged({.revenue = 0.25, .ingots = 12, .number = 7});
    EXPECT_EQ(Pending(), 12);
    report.BalanceChanged({.revenue = 0.5, .ingots = 3, .number = 8});
    EXPECT_EQ(Pending(), 15);
    // Revenue is reported as a running total, unlike ingots: from 0.25 to 0.5 it grew by 0.25, and
    // that is what waits here.
    EXPECT_EQ(Preferences::Hidden().GetDouble("kv_ow_rewardValue"), 0.25) << "until it is attributed";
}

using OfferwallRestartTest = RestartableGame;

TEST_F(OfferwallRestartTest, AnOfferThatIsDoneWhileNothingIsKeptIsStillPaid) {
    auto winOften = [&] {
        for (int i = 0; i < 9; ++i) Find<SharedVoidEvent>("OnWinWithAllies").Raise();
        game->Run(1);
    };
    for (bool isFull : {true, false}) {  // else another game has the folder
        SCOPED_TRACE(isFull);
        // The old game has to end before its folder is removed, or it could still write into it.
        game = nullptr;
        std::filesystem::remove_all(data);
        Begin({.seed = 3});
        Enter(*game);
        // The wall is shown before anything is won, so that the offers are open when the wins
        // come.
        Statics<Offerwall>().Show({}, {});
        game->Run(1);
        int lock = -1;
        LogCapture log;
        if (isFull) {
            // Lives until the end of this block, so the saving that happens as the game ends meets
            // the full disk too.
            FullDisk disk(3000);  // there is room for the offers' own book
            winOften();
            game = nullptr;
        } else {
            game = nullptr;
            lock = open((data / "progress.lock").c_str(), O_RDWR);
            // The lock belongs to this opened file, so it holds against the game even though both
            // run in one process. It must be taken before Begin for the game to find its folder
            // occupied.
            flock(lock, LOCK_EX);
            Begin({.seed = 3});
            Enter(*game);
            winOften();
            game = nullptr;
            // Gives the folder back, so that the last start can keep things again.
            close(lock);
        }
        Begin({.seed = 3});
        Enter(*game);
        // On the full disk the offers' book remembers the win and pays after the restart. With the
        // folder taken nothing was kept, so the offer is still open and the next wins pay it. Both
        // ways end at 10.
        EXPECT_EQ(OfferwallRewardReport::GetPendingIngots(), isFull ? 10 : 0);
        winOften();
        EXPECT_EQ(OfferwallRewardReport::GetPendingIngots(), 10) << "once";
    }
}

TEST_F(OfferwallTest, VideosForIngotsAreCounted) {
    auto& counted = Find<SharedInt>("IngotsFromVideos");
    EXPECT_EQ(counted.GetValue(), 100000) << "before any reset";
    TheServices().resetIngotsFromVideos->Raise();
    TheRun().currentLevel->SetValue(30);
    // The claimed mission brings the count to 50. The slot gives another 50 ingots, but the count
    // must stay where it is.
    for (auto request : {RewardRequest::ClaimMission, RewardRequest::Slot}) {
        RewardManager::RequestReward(request, [] { GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(50); });
        game.Run(9);
        EXPECT_EQ(counted.GetValue(), 50) << "only those of some places";
    }
}

TEST_F(OfferwallTest, DesignEventsSayWhereThePlayerCameFrom) {
    auto& analytics = *TheWorld().Find<KV_OW_Analytics>();
    analytics.OW_Button_ButtonEvent();
    EXPECT_TRUE(Reports::Find("OW Button:Hub:New:Quest 1"));
    EXPECT_TRUE(Reports::Find("ow_lobby_button"));
    analytics.Popup_FreeIngotsEvent("Open");
    EXPECT_TRUE(Reports::Find("OW Popup:Free Ingots:Timing:Open:Quest 1"));
    // From here on the source in the event's name changes, from Timing to Lobby Popup.
    TheServices().offersFromLobby->SetValue(true);
    analytics.Popup_InstructionsEvent("Open");
    EXPECT_TRUE(Reports::Find("OW Popup:Instructions:Lobby Popup:Open:Quest 1"));
    TheServices().offersIngotsPaid->Raise(40);
    auto* payout = Reports::Find("OW Payout:Reward:Ingots:Quest 1");
    ASSERT_TRUE(payout);
    EXPECT_EQ(payout->GetText("value"), "40");
}

TEST_F(OfferwallDaysTest, WhatIsDoneMakesRoomOnAnotherDay) {
    auto& wall = Statics<Offerwall>();
    double earned = 0;
    // Adds up what is paid, so that each offer can be told from the sum: 10 for the bosses, and 10
    // more for coming back the next day.
    wall.OnReport.Register(Handler<OfferwallReport>(&ear, [&](const OfferwallReport& report) { earned += report.ingots; }));
    auto look = [&] { return Look(game); };
    EXPECT_EQ(wall.CountNew(), 4);
    EXPECT_EQ(look(), "ReachLevel WinWithAllies ComeBackTomorrow BeatBosses ");
    for (int i = 0; i < 9; ++i) TheBattle().onBossDie->Raise();
    EXPECT_EQ(look(), "ReachLevel WinWithAllies ComeBackTomorrow BeatBosses! ");
    EXPECT_EQ(earned, 10);
    EXPECT_EQ(wall.CountNew(), 0);
    game.Run(24 * 3600);
    // Counted before the wall is opened. The look that follows lists two other offers, as
    // ComeBackTomorrow is done by then as well.
    EXPECT_EQ(wall.CountNew(), 1) << "in place of what is done";
    EXPECT_EQ(look(), "ReachLevel WinWithAllies OpenSupplies UseBoosts ");
    EXPECT_EQ(earned, 20);
}

TEST_F(OfferwallDaysTest, AClockThatWasFarAheadHoldsNoOffersBack) {
    // The first look happens 300 days ahead, so the offers are noted with a date that lies in the
    // future once the clock goes back. Two ordinary days later the list must move on all the same.
    Statics<GameClock>().ShiftDevice(TimeSpan::FromDays(300));
    EXPECT_EQ(Look(game), "ReachLevel WinWithAllies ComeBackTomorrow BeatBosses ");
    Statics<GameClock>().ShiftDevice(TimeSpan::FromDays(-300));
    EXPECT_EQ(Look(game), "ReachLevel WinWithAllies ComeBackTomorrow BeatBosses ") << "nor does it bring any";
    game.Run(48 * 3600);
    EXPECT_EQ(Look(game), "ReachLevel WinWithAllies BeatBosses OpenSupplies ");
}

}  // namespace
