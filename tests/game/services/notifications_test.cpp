// Reminders as a player meets them: he is asked once, at a moment when he waits for something, and finds them at the next start.
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Notifications.h"
#include "engine/services/Prompts.h"
#include "engine/time/GameClock.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/RunBoard.h"
#include "game/core/reminders/KV_NotificationManager.h"
#include "game/hero/HeroBoard.h"
#include "game/ui/notifications/KV_NotificationOpenTracker.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/core/reminders/PushNotificationManager.h"
#include "game/core/reminders/PushNotificationManagerSO.h"
#include "game/progression/LockAny.h"
#include "game/progression/ProgressionBoard.h"
#include "game/ui/notifications/PushNotificationColdStart.h"
#include "game/ui/tabs/TabData.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/RestartableGame.h"
#include "tests/TakeBreak.h"
#include <filesystem>

namespace {

class Notifications : public RestartableGame {
protected:
    int enabled = 0, denied = 0;

    void SetUp() override { Start("05_Main"); }

    static PushNotificationManager& Manager() { return *PushNotificationManager::Instance(); }
    static PushNotificationManagerSO& Reminders() { return *PushNotificationManagerSO::Instance(); }
    static const std::vector<LocalNotification>& Pending() { return Statics<LocalNotifications>().GetPending(); }

    void Start(std::string_view scene, double hoursLater = 0) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        game->LoadScene(scene);
        game->Run(0.5);
        Manager().OnNotificationsJustEnabled.Register(&Manager(), [this] { ++enabled; });
        Manager().OnNotificationsJustDenied.Register(&Manager(), [this] { ++denied; });
    }
    /// Answers the device's question for the permission, or changes it in the device's settings.
    void Answer(bool isAllowed) {
        ASSERT_TRUE(RunUntil(*game, ServicePrompts::GetShown, 1));
        int before = denied;
        game->Focus(true);
        EXPECT_EQ(denied, before) << "he has looked at another window, and not answered yet";
        ServicePrompts::Choose(isAllowed ? 0 : 1);
        game->Run(3);
    }
};

TEST_F(Notifications, TheDeviceAsksOnceAndThenItsSettingsDecide) {
    Manager().RequestPermissionOrOpenSettings();
    Answer(false);
    EXPECT_EQ(std::pair(enabled, denied), std::pair(0, 1));
    EXPECT_TRUE(Preferences::Plain().Has("PN_Request_Done_Once"));

    Manager().RequestPermissionOrOpenSettings();
    Answer(true);
    EXPECT_EQ(std::pair(enabled, denied), std::pair(1, 1)) << "told once, though both the focus and the answer say so";
    Manager().RequestPermissionOrOpenSettings();
    game->Run(1);
    EXPECT_FALSE(ServicePrompts::GetShown());
}

TEST_F(Notifications, OnlyLiveCampaignsAreScheduledAndTheReturnTakesThemBack) {
    auto& gift = Find<KV_NotificationData>("GiftReady");
    PushNotificationExtensions::LeaveNotice(&gift, TimeSpan::FromHours(2));
    EXPECT_TRUE(Pending().empty()) << "he allowed none";
    Manager().RequestPermissionOrOpenSettings();
    Answer(true);
    PushNotificationExtensions::LeaveNotice(&gift, TimeSpan::FromMinutes(59));
    EXPECT_TRUE(Pending().empty());
    for (int hours : {1, 30}) PushNotificationExtensions::LeaveNotice(&gift, TimeSpan::FromHours(hours));
    ASSERT_EQ(Pending().size(), 2u);
    EXPECT_EQ(Pending()[1].GetTime() - Time::DeviceNow(), TimeSpan::FromHours(30)) << "also beyond a day";
    EXPECT_EQ(gift.ID(), Pending()[1].id);
    EXPECT_EQ(Pending()[0].channel, "game");
    PushNotificationExtensions::CancelNotification(&gift);
    EXPECT_EQ(Pending().size(), 1u);
    game->Pause(true);
    game->Pause(false);
    EXPECT_TRUE(Pending().empty());

    Statics<GameClock>().Pass((*DateTime::Parse("2026-01-06T02:00:00") - Time::DeviceNow()).TotalSeconds());
    for (int minutes : {-5, 0, 30}) PushNotificationExtensions::LeaveNotice(&gift, TimeSpan::FromMinutes(minutes));
    ASSERT_EQ(Pending().size(), 1u) << "he has seen what was ready before he went";
    EXPECT_EQ(Pending()[0].GetTime(), DateTime::Parse("2026-01-06T08:00:00")) << "and nobody is woken";

    Find<SharedString>("pn_config").SetValue("pn01, pn02");
    Reminders().Init();
    EXPECT_TRUE(Reminders().IsPushNotificationActive("pn01"));
    EXPECT_FALSE(Reminders().IsPushNotificationActive("pn02")) << "its blank is part of it";
    Find<SharedBool>("pn_scheduled_active").SetValue(false);
    EXPECT_FALSE(Reminders().IsPushNotificationActive("pn01"));
    EXPECT_TRUE(Reminders().IsPushNotificationActive(" "));
}

TEST_F(Notifications, HeIsAskedOnceInTheNextBreakAndRemindedWhenHeComesBack) {
    TheCamp().onStartConstructionOrUpgradeBuild->Raise();
    TheProgression().onOpenChallengeMenuNoKeys->Raise();
    auto& camp = Find<TabData>("CampSection");
    camp.OnClose.Raise(&camp);
    TakeBreak(*game);
    EXPECT_FALSE(Hand::FindButton("Remind")) << "nobody builds, works or waits for keys: no notice would come";
    TheHero().onStartLongerTraining->Raise();
    game->Run(1);
    EXPECT_FALSE(Hand::FindButton("Remind")) << "he is fighting";
    TakeBreak(*game);
    game->Run(0.6);  // until the button takes taps
    Finger(*game).Tap("Remind", 0);
    Answer(true);
    EXPECT_EQ(enabled, 1);
    EXPECT_EQ(Time::GetScale(), 1);
    EXPECT_FALSE(Reminders().RequestPushNotificationPopup("again", ""));

    PushNotificationExtensions::LeaveNotice(&Find<KV_NotificationData>("TrainingIsOver"), TimeSpan::FromHours(6));
    PushNotificationExtensions::LeaveNotice(&Find<KV_NotificationData>("GiftReady"), TimeSpan::FromHours(20));
    Start("Level_1", 12);
    ASSERT_EQ(Statics<LocalNotifications>().GetShown().size(), 1u);
    EXPECT_FALSE(Hand::FindButton("Second"));
    Finger(*game).Tap("First");
    ASSERT_TRUE(RunUntil(*game, [] { return TheWorld().Find<KV_NotificationOpenTracker>(); })) << "the game has begun";
    game->Run(0.1);
    auto* tracker = TheWorld().Find<KV_NotificationOpenTracker>();
    EXPECT_EQ(tracker->CampaignId(), "pn10");
    EXPECT_TRUE(Pending().empty());
}

TEST_F(Notifications, TheCampCallsWhoLeftWhenItIsReady) {
    Manager().RequestPermissionOrOpenSettings();
    Answer(true);
    auto &site = Find<BuildingData>("Junkyard"), &kitchen = Find<BuildingData>("Canteen");
    site.ConstructionTime = {5, 0, 0};
    for (auto* building : {&site, &kitchen}) if (building->Lock) building->Lock->Unlock();
    site.StartConstruction();
    kitchen.StartConstruction();
    kitchen.FinishConstruction();
    TheAllies().roster->Recruit(TheAllies().roster->allies[0], true);
    auto worker = WorkersManager::Instance()->GetWorker(0);
    worker->Bonus->Amount = 0;  // without a bonus the kitchen is full at the usual time
    WorkersManager::Instance()->Assign(worker, kitchen);
    game->Pause(true);
    auto waitFor = [](const char* notice) {
        auto pending = std::ranges::find(Pending(), Find<KV_NotificationData>(notice).CampaignId(), &LocalNotification::data);
        ASSERT_NE(pending, Pending().end()) << notice;
        Statics<GameClock>().Pass((pending->GetTime() - Time::DeviceNow()).TotalSeconds() - 120);
    };
    waitFor("BuildingDone");
    site.UpdateBuilding();
    EXPECT_FALSE(site.IsBuilt()) << "not two minutes earlier";
    Statics<GameClock>().Pass(240);
    site.UpdateBuilding();
    EXPECT_TRUE(site.IsBuilt());
    waitFor("StoragesFull");
    EXPECT_FALSE(kitchen.Full());
    Statics<GameClock>().Pass(240);
    EXPECT_TRUE(kitchen.Full());
}

TEST_F(Notifications, ThePhoneRingsOnceInTheMorning) {
    Manager().RequestPermissionOrOpenSettings();
    Answer(true);
    Statics<GameClock>().Pass((*DateTime::Parse("2026-01-05T22:00:00") - Time::DeviceNow()).TotalSeconds());
    constexpr std::pair<const char*, double> left[] = {{"BuildingDone", 1.5}, {"NewMissions", 2}, {"BuildingDone", 5}, {"TrainingIsOver", 7},
                                                       {"BuildingDone", 8}, {"GiftReady", 10.1}, {"KeysAreBack", 12}, {"KeysAreBack", 12.4},
                                                       {"KeysAreBack", 12.8}};
    for (auto [notice, hours] : left) PushNotificationExtensions::LeaveNotice(&Find<KV_NotificationData>(notice), TimeSpan::FromHours(hours));
    ASSERT_EQ(Pending().size(), 4u) << "one before midnight, one for all that waited for the morning, two from ten on";
    EXPECT_EQ(Pending()[1].GetTime(), DateTime::Parse("2026-01-06T08:06:00"));
    EXPECT_EQ(Pending()[1].title, "New missions");
    EXPECT_EQ(Pending()[1].body, "The hammers are silent · Training is over · A gift is ready");
    EXPECT_EQ(Find<KV_NotificationData>("NewMissions").ID(), Pending()[1].id) << "a tap leads to them";
}

TEST_F(Notifications, HeIsLedToWhatTheReminderSpokeOf) {
    for (auto [notice, tab] : {std::pair{"NewMissions", "DailyMissionsTab"}, {"NewWeeklyMissions", "WeeklyMissionsTab"}}) {
        StartAtLevel(50);
        Find<KV_NotificationData>(notice).SaveID(
            Statics<LocalNotifications>().Schedule({.data = "pn02", .dueTicks = (Time::DeviceNow() + TimeSpan::FromHours(2)).ticks}));
        Start("Level_1", 12);
        Finger(*game).Tap("First", 0.5);
        Finger::SkipTutorials();
        for (int i = 0; i < 12; ++i) {
            Hand::Get().TapAt({360, 700});
            game->Run(0.3);
        }
        EXPECT_FALSE(Find<TabData>(tab).IsOpen()) << "whoever fights on would tap something in it";
        for (UIWindow* window : TheWorld().FindAll<UIWindow>()) if (window->IsOpen()) window->Close();  // such as the income of his absence
        game->Run(1.5);
        EXPECT_TRUE(Find<TabData>(tab).IsOpen()) << notice;
    }
}

TEST_F(Notifications, TheStartWaitsForAnAnswerButNotForEver) {
    for (bool answers : {true, false}) {
        game = nullptr;
        std::filesystem::remove_all(data);
        Start("Consent");
        Find<SharedBool>("pn_coldstart").SetValue(true);
        ASSERT_TRUE(RunUntil(*game, [] { return Hand::FindButton("Later"); }));
        if (answers) Finger(*game).Tap("Later", 5);
        else game->Run(18);
        EXPECT_TRUE(TheWorld().Find<KV_NotificationManager>()) << "the battle is there";
        EXPECT_EQ(Preferences::Hidden().GetBool("requestedPN_ColdStart"), answers);
        EXPECT_EQ(bool(Hand::FindButton("Later")), !answers) << "who hasn't answered still can";
        if (!answers) Finger(*game).Tap("Later");
        EXPECT_TRUE(RunUntil(*game, [] { return TheRun().IsPlaying(); }));
    }
}

}  // namespace
