// The slot machine: on which days it runs, and that tokens and prizes are neither lost nor doubled.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/text/Texts.h"
#include "engine/time/GameClock.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/DayText.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/EventDays.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineManager.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/slots/UIPopupMissionsSlotMachine.h"
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "game/sidegames/slots/UISlotReel.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/ByTap.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/RunUntil.h"
#include "tests/TakeBreak.h"

namespace {

TEST(EventDaysTest, DaysThatFollowOneAnotherAreOneEvent) {
    using enum DaysOfWeekFlags;
    struct Case {
        std::vector<DaysOfWeekFlags> days;
        const char* now;
        bool isActive;
        const char *start, *end;
        double hoursToNext;
    };
    for (auto& [days, now, isActive, start, end, hoursToNext] : std::vector<Case>{
             {{Friday, Saturday, Sunday}, "2026-12-26T06:00:00", true, "2026-12-25T00:00:00", "2026-12-27T23:59:59", 18},
             {{Saturday, Sunday, Monday}, "2026-12-28T23:00:00", true, "2026-12-26T00:00:00", "2026-12-28T23:59:59", 97},
             {{Friday}, "2026-12-24T12:00:00", false, "2026-12-24T00:00:00", "2026-12-25T23:59:59", 12}}) {
        DateTime time = *DateTime::Parse(now);
        EXPECT_EQ(EventDays::IsActive(days, time), isActive) << now;
        EXPECT_EQ(EventDays::GetStart(days, time).ToText(), start);
        EXPECT_EQ(EventDays::GetEnd(days, time).ToText(), end);
        EXPECT_EQ(EventDays::GetTimeUntilNext(days, time).TotalHours(), hoursToNext);
    }
}

class SlotsTest : public RestartableGame {
protected:
    SlotsTest() { Start("2026-12-24T09:00:00"); }

    /// Starts the game with a fair from Thursday to Sunday, where every prize is ten ingots, and a jackpot twenty.
    void Start(const char* time) {
        Begin({.simulated = DateTime::Parse(time)});
        Slots().opens = {};
        for (auto* reward : Statics<Content>().All<SM_Reward>()) {
            reward->twoThirdsReward = {.Currency = Currency::Ingot, .Amount = 10};
            reward->jackpotReward = {.Currency = Currency::Ingot, .Amount = 20};
        }
        game->LoadScene("05_Main");
        game->Run(0.1);
    }
    SlotMachineManagerSO& Slots() { return *TheSidegames().slotMachine; }
};

TEST_F(SlotsTest, EachDayBringsATokenAndOnlyBoughtOnesOutlastTheEvent) {
    EXPECT_EQ(Slots().Tokens(), 1);
    EXPECT_EQ(Slots().MissionProgresses().size(), 3u);
    Start("2026-12-25T07:00:00");
    EXPECT_EQ(Slots().Tokens(), 1) << "the next one comes at eight";
    Start("2026-12-25T08:00:00");
    EXPECT_EQ(Slots().Tokens(), 2);
    Slots().boughtTokenBag->Raise();
    EXPECT_NEAR(Slots().GetTimeUntilDailyRenew().TotalHours(), 24, 0.1);
    Start("2026-12-27T08:00:00");
    EXPECT_NEAR(Slots().GetTimeUntilDailyRenew().TotalHours(), 96, 0.1) << "on the last day the next ones come with the next fair";
    Start("2026-12-28T09:00:00");
    EXPECT_FALSE(Slots().IsActiveNow());
    EXPECT_EQ(Slots().Tokens(), 10);
    Start("2026-12-31T09:00:00");
    EXPECT_EQ(Slots().Tokens(), 11);
    Slots().slotMachineActive->SetValue(false);
    Slots().Refresh();
    EXPECT_TRUE(Slots().MissionProgresses().empty()) << "it was called off from afar";
    EXPECT_EQ(Slots().Tokens(), 10);
}

TEST_F(SlotsTest, WhoOnlyComesBeforeEightGetsEachDaysToken) {
    Start("2026-12-31T03:00:00");
    EXPECT_NEAR(Slots().GetTimeUntilDailyRenew().TotalHours(), 21, 0.1);
    Start("2026-12-31T10:00:00");
    EXPECT_EQ(Slots().Tokens(), 1) << "never two on one day";
    for (int day = 1; day <= 3; ++day) {
        Start(fmt::format("2027-01-0{}T03:00:00", day).c_str());
        EXPECT_EQ(Slots().Tokens(), 1 + day);
    }
}

TEST_F(SlotsTest, ATokenForAVideoOrACouponWaitsForTheNextFair) {
    Start("2026-12-27T23:59:20");
    Slots().ReceiveTokenByRV(true);  // too late to use it
    Statics<GameClock>().Pass(50);   // the length of a video
    Slots().ReceiveTokenByRV(false);
    Slots().Refresh();
    EXPECT_EQ(Slots().Tokens(), 2);
    Start("2026-12-31T09:00:00");
    EXPECT_EQ(Slots().Tokens(), 3);
    Statics<GameClock>().Pass(7 * 24 * 3600);
    Slots().ReceiveTokenByRV(true);
    Slots().Refresh();
    EXPECT_EQ(Slots().Tokens(), 4) << "two waited, one is the new fair's own, and one he has just paid for";
}

TEST_F(SlotsTest, APrizeIsPaidOnceAlsoOverAKill) {
    double before = Ingots();
    Slots().jackpotChance = 100;
    EXPECT_TRUE(Slots().TrySpin());
    Slots().ReceiveTokenByRV(false);
    EXPECT_FALSE(Slots().TrySpin()) << "the first prize still waits";
    Start("2026-12-24T09:10:00");  // before the reels have stopped
    EXPECT_EQ(Ingots(), before + 20);
    EXPECT_EQ(Slots().Tokens(), 1);
    EXPECT_TRUE(RunUntil(*game, [&] { return TheWorld().Find<UIPopupReward>()->IsOpen(); })) << "nobody would notice";
    Slots().Collect({});
    Start("2026-12-24T09:20:00");
    EXPECT_EQ(Ingots(), before + 20);
}

TEST_F(SlotsTest, EachTapBringsWhatItSays) {
    Finger finger(*game);
    Finger::SkipTutorials();
    TheRun().currentLevel->SetValue(130);
    auto& coupons = Find<KV_Currency>("Coupon");
    coupons.SetValue(1);
    auto& mission = *Slots().MissionProgresses().front();
    mission.AddProgress(100000);
    Slots().jackpotChance = 0;
    ByTap([] { TheWorld().Find<UIPopupSlotMachine>()->openSlotsFrom->Raise("test"); });
    double before = Ingots();
    finger.Tap("Spin");
    finger.Tap("Collect");
    EXPECT_EQ(Ingots(), before + 10);
    EXPECT_EQ(Slots().Tokens(), 0);
    finger.Tap("Spin");  // now it leads to more tokens
    finger.Tap("Video");
    EXPECT_EQ(Slots().Tokens(), 1);
    EXPECT_EQ(coupons.Value(), 0);
    Finger::GoBack();
    finger.Tap("OpenFairMissions");
    finger.Tap(TheWorld().FindAll<UISlotMachineMission>().front()->claimButton->GetObject());
    EXPECT_EQ(Slots().Tokens(), 1 + Slots().GetMission(mission)->amountTokenReward);
}

TEST_F(SlotsTest, AfterEightSpinsWithoutAJackpotTheNextIsOne) {
    Slots().boughtTokenSack->Raise();
    for (int spin = 1; spin <= 18; ++spin) {
        if (spin == 5) Start("2026-12-24T09:10:00");  // a restart doesn't begin the count anew
        Slots().jackpotChance = 0;
        ASSERT_TRUE(Slots().TrySpin());
        EXPECT_EQ(Slots().IsJackpot(), spin % 9 == 0) << "spin " << spin;
        Slots().Collect({});
    }
}

TEST_F(SlotsTest, WhileEveryPrizeIsLockedTheReelsStayHidden) {
    for (auto& reward : Slots().rewards) reward->opens.level = 10000;
    auto& window = *TheWorld().Find<UIPopupSlotMachine>();
    ByTap([&] { window.openSlotsFrom->Raise("test"); });
    game->Run(1);
    for (auto& reel : window.slots) EXPECT_FALSE(reel->GetObject().IsActive());
    EXPECT_FALSE(Slots().TrySpin());
}

TEST_F(SlotsTest, HeIsInvitedAfterThreeLevelsAndThenLeftAlone) {
    auto& host = *TheWorld().Find<SlotMachineManager>();
    auto isInvitedAfter = [&](int levels) {
        for (int i = 0; i < levels; ++i) TheRun().onLevelStart->Raise();
        TakeBreak(*game);
        bool isOpen = host.incentivePopupSlotMachine->IsOpen();
        if (isOpen) host.incentivePopupSlotMachine->Close();
        return isOpen;
    };
    EXPECT_FALSE(isInvitedAfter(1)) << "it is his second";
    EXPECT_TRUE(isInvitedAfter(1));
    EXPECT_FALSE(isInvitedAfter(9));
}

TEST_F(SlotsTest, ItsWindowClosesWhenTheFairLeaves) {
    Start("2026-12-27T23:59:50");
    auto& window = *TheWorld().Find<UIPopupSlotMachine>();
    ByTap([&] { window.Open(); });
    game->Run(2);
    EXPECT_TRUE(window.IsOpen());
    game->Run(10);
    EXPECT_FALSE(window.IsOpen());
}

TEST_F(SlotsTest, ItsLastDayIsWrittenAsThePlayersLanguageDoes) {
    DateTime day = *DateTime::Parse("2026-01-11T12:00:00");
    for (auto [language, text] : {std::pair(Language::en, "January 11"), {Language::de, "11. Januar"}, {Language::ja, "1月11日"}}) {
        Statics<Texts>().SetLanguage(language);
        EXPECT_EQ(DayText(day), text);
    }
}

TEST_F(SlotsTest, MissionsKeepTheirProgressAndPayOnce) {
    auto& mission = *Slots().MissionProgresses().front();
    mission.AddProgress(100000);
    EXPECT_TRUE(Slots().TrySpin());  // the next start pays its prize
    Start("2026-12-24T09:10:00");
    auto& same = *Slots().MissionProgresses().front();
    int reward = Slots().GetMission(same)->amountTokenReward;
    Slots().Claim(same);
    Slots().Claim(same);
    EXPECT_EQ(Slots().Tokens(), reward);
}

}  // namespace
