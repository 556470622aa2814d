// The player's account: how he logs in, and how his progress goes into the cloud and comes back.
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Accounts.h"
#include "engine/services/CloudStore.h"
#include "engine/shared/SceneLocal.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/Account.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/save/KV_SaveService.h"
#include "game/save/cloud/IKV_AuthService.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/KV_IDGenerator.h"
#include "game/save/cloud/KV_Login.h"
#include "game/save/cloud/SaveOthers.h"
#include "game/save/versions/GameVersionsController.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/PauseManager.h"
#include "tests/ByTap.h"
#include "tests/Finger.h"
#include "tests/FullDisk.h"
#include "tests/RestartableGame.h"
#include <filesystem>

namespace {

class CloudTest : public RestartableGame {
protected:
    KV_SaveGroup* quests = nullptr;
    KV_AgroupSave* all = nullptr;

    void SetUp() override { Restart(); }
    void Restart() {
        RestartableGame::Restart(R"({
            "KV_Currency": {"Money": {}}, "SharedString": {"PlayerId": {}},
            "KV_SaveGroup": {"Quests": {"GroupName": "quests"}, "Others": {"GroupName": "others"}},
            "KV_AgroupSave": {"All": {"GroupName": "all", "Groups": ["@Quests", "@Others"]}},
            "SaveOthers": {"Loose": {"cloudSave": "@All", "othersSave": "@Others"}},
            "Template": {"Start": {"KV_IDGenerator": {}, "children": [
                {"name": "Cloud", "DoneFlag": {}, "KV_CloudSaveInitializer": {"boolVariableInstancer": "Cloud"}},
                {"name": "Groups", "DoneFlag": {}, "KV_LoadSaves": {"saveGroups": ["@Quests", "@Others"],
                    "boolVariableInstancer": "Groups", "cloudSaveInitializer": "Cloud"}},
                {"name": "Sync", "DoneFlag": {}, "KV_SyncAgroupSave": {"cloudSave": "@All", "looseValues": "@Loose",
                    "boolVariableInstancer": "Sync"}}]}}})");
        auto& content = Statics<Content>();
        quests = content.Find<KV_SaveGroup>("Quests");
        all = content.Find<KV_AgroupSave>("All");
    }
    /// Runs the steps of a start, and tells how long the slowest took.
    double StartUp(double seconds = 40) {
        Ref<SceneObject> start = &Statics<Content>().Find<Template>("Start")->Instantiate();
        double began = Time::SinceStart();
        auto isDone = [&](const char* step) { return start->FindChild(step)->Get<DoneFlag>()->GetValue(); };
        while (!(isDone("Cloud") && isDone("Groups") && isDone("Sync")) && Time::SinceStart() < began + seconds) game->Step(0.1);
        return Time::SinceStart() - began;
    }
    std::string InCloud(std::string key) {
        auto load = CloudStore::Instance().Load({key});
        game->Run(1);
        auto values = load.Get();
        return values[key];
    }
    void PutIntoCloud(std::string key, std::string text) {
        CloudStore::Values values;
        values[key] = std::move(text);
        CloudStore::Instance().Save(values);
        game->Run(1);
    }
    /// Logs in. "yes", "no", or nothing if neither callback was called.
    std::string LogIn(KV_GameServicesAuthService& account) {
        auto end = std::make_shared<std::string>();
        account.Login([end] { *end += "yes"; }, [end] { *end += "no"; });
        static_cast<void>(RunUntil(*game, [&] { return !end->empty(); }, 50));
        game->Run(1);  // neither callback comes twice
        return *end;
    }
};

TEST_F(CloudTest, AStartBringsTheProgressIntoTheCloud) {
    EXPECT_LT(StartUp(), 1);
    std::string id = KV_IDGenerator::KV_ID();
    EXPECT_TRUE(KV_IDGenerator::FirstSession() && id.size() == 36);
    KV_GameServicesAuthService account;
    EXPECT_EQ(LogIn(account), "yes");
    quests->Set("done", 7);
    Statics<Content>().Find<KV_Currency>("Money")->SetValue(12);

    Restart();
    EXPECT_LT(StartUp(), 2);
    EXPECT_FALSE(KV_IDGenerator::FirstSession());
    EXPECT_EQ(KV_IDGenerator::KV_ID(), id);
    std::string first = InCloud("all");
    EXPECT_TRUE(first.starts_with(R"({"quests":{"done":7},"others":{"kv_current_level":1,"cumulative_Timer":0.7,"SavedAt":"(2026-01-05T08:00:)")) << first;
    EXPECT_TRUE(first.ends_with(fmt::format(R"("KV_UID":"{0}","KV_WV_UserId":"{0}","KV_currency_Money":12.0}}}})", id))) << first;
    quests->Set("done", 8);
    Restart();
    StartUp();
    EXPECT_TRUE(InCloud("all").starts_with(R"({"quests":{"done":8})"));
    EXPECT_EQ(InCloud("all.backup"), first) << "what was overwritten is kept";

    CloudStore::Values fromANewerGame;
    fromANewerGame["all"] = R"({"quests":{"done":1,"newer":5}})";
    CloudStore::Instance().Save(fromANewerGame);
    game->Run(1);
    {
        LogCapture log;
        auto blind = all->SaveData();
        game->Run(1);
        EXPECT_TRUE(blind.HasFailed()) << "another device has written since";
    }
    Restart();
    StartUp();
    for (bool isAsking : {false, true}) {
        if (isAsking) {
            all->SaveData();
            all->Show("{}");
            game->Run(1);
        }
        EXPECT_TRUE(InCloud("all").starts_with(R"({"quests":{"done":8,"newer":5})")) << "what this device doesn't know stays";
    }

    Restart();
    Services::Script({.to = "core", .failure = ServiceError::Request});
    StartUp();
    EXPECT_TRUE(IsLoggedIn()) << "a start without a connection logs nobody out";
    Restart();
    Services::Script({.to = "cloud", .isSilent = true});
    LogCapture log;
    EXPECT_LT(StartUp(), 35) << "the game starts without the cloud";
    EXPECT_TRUE(log.Has("Timed out loading aggregate cloud save"));
}

TEST_F(CloudTest, ADamagedCopyIsMendedAndOrdinaryStartsPushOutNoOther) {
    StartUp();
    KV_GameServicesAuthService account;
    LogIn(account);
    std::string tablets = R"({"quests":{"done":3,"tablet":1},"others":{"SavedBy":"tablet","kv_current_level":1}})";
    PutIntoCloud("all", R"({"quests":{"done":7},"oth)");
    PutIntoCloud("all.backup", "{");
    PutIntoCloud("all.backup2", tablets);
    for (int start = 0; start < 5; ++start) {
        quests->Set("done", 8 + start);
        Restart();
        StartUp();
        EXPECT_TRUE(InCloud("all").starts_with(fmt::format(R"({{"quests":{{"done":{},"tablet":1}})", 8 + start))) << InCloud("all");
    }
    EXPECT_EQ(InCloud("all.unreadable"), R"({"quests":{"done":7},"oth)");
    EXPECT_EQ(InCloud("all.backup2"), tablets);
}

TEST_F(CloudTest, RestoredValuesAreThoseThatTheCloudHas) {
    auto* others = Statics<Content>().Find<KV_SaveGroup>("Others");
    auto* money = Statics<Content>().Find<KV_Currency>("Money");
    Preferences::Hidden().SetInt("kv_current_level", 9);
    money->SetValue(50);
    others->Set("KV_currency_Money", 3.5);
    Statics<Content>().Find<SaveOthers>("Loose")->RestoreData();
    EXPECT_TRUE(Statics<PreferenceFile>().CommitForGood());
    money->Earn(1);  // still in memory, and no longer of interest
    Restart();
    EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Money")->Value(), 3.5);
    EXPECT_EQ(Preferences::Hidden().GetInt("kv_current_level"), 9);
}

TEST_F(CloudTest, AnAccountIsLinkedOrFound) {
    KV_GameServicesAuthService account;
    LogCapture log;
    struct { const char* what; ServiceReply reply; const char* end; const char* says; } cases[] = {
        {"not there yet", {.to = "core", .failure = ServiceError::Request}, "no", "core"},
        {"refused", {.to = "gameServices.authenticate", .failure = ServiceError::Refused}, "no", "refused the login"},
        {"silent", {.to = "account.link", .isSilent = true}, "no", "timed out after 45s."},
        {"without a code", {.to = "gameServices.code", .failure = ServiceError::Request}, "no", "No server auth code"},
        {"as usual", {.to = "account.link"}, "yes", "was linked"}};
    for (auto& [what, reply, end, says] : cases) {
        Services::Script(reply);
        EXPECT_EQ(LogIn(account), end) << what;
        EXPECT_TRUE(log.Has(says)) << what;
        Services::Script({.to = reply.to});
    }
    EXPECT_TRUE(IsLoggedIn() && Preferences::Hidden().GetBool("IsLinkedV2"));
    std::string player = PlayerAuthentication::Instance().GetPlayerId();

    account.Logout({}, {});
    EXPECT_FALSE(IsLoggedIn());
    EXPECT_EQ(LogIn(account), "yes");
    EXPECT_EQ(PlayerAuthentication::Instance().GetPlayerId(), player) << "the identity has this player already";

    account.Logout({}, {});
    int told = 0;
    account.Login([&] { ++told; }, [&] { ++told; });
    account.Login([&] { told += 10; }, [&] { told += 10; });
    game->Run(5);
    EXPECT_EQ(told, 1) << "one login at a time";

    PlayerAuthentication::Instance().ClearSessionToken();  // a kill in the middle of a logout
    Restart();
    KV_GameServicesAuthService again;
    Services::Script({.to = "gameServices", .failure = ServiceError::Request});
    EXPECT_EQ(LogIn(again), "no");
    std::string isDeleted;
    again.DeleteAccount([&] { isDeleted = "yes"; }, [&] { isDeleted = "no"; });
    game->Run(1);
    EXPECT_EQ(isDeleted, "no") << "his data are still there";
    Services::Script({.to = "gameServices"});
    EXPECT_EQ(LogIn(again), "yes");
    EXPECT_EQ(PlayerAuthentication::Instance().GetPlayerId(), player) << "and not somebody without a name";

    Restart();
    KV_GameServicesAuthService silent;
    Services::Script({.to = "account.signIn", .delaySeconds = 3});
    silent.Login({}, {});
    game->Run(1);
    silent.Logout({}, {});
    game->Run(5);
    EXPECT_FALSE(IsLoggedIn()) << "a late answer doesn't log him in again";
}

/// The game itself, on two devices of one player.
class DevicesTest : public RestartableGame {
protected:
    PopupConfirmData asked;  // the latest question
    std::string inHand;
    std::optional<LogCapture> refusals;  // of the cloud, while there is no connection

    void Start(bool isOnline = true) {
        asked = {};
        Begin();
        refusals.reset();
        if (!isOnline) {
            refusals.emplace();
            Services::Script({.to = "cloud", .failure = ServiceError::Request});
        }
        TheInterface().openConfirm->Register(&Money(), [&](const PopupConfirmData& question) { asked = question; });
        game->LoadScene("05_Main");
        Statics<Content>().Find<Template>("SaveStartUp")->Instantiate();
        game->Run(3);
    }
    void StartOnAnother() {
        game = nullptr;
        for (auto* file : {"progress.db", "progress.copy.db"}) std::filesystem::remove(data / file);
        Start();
    }
    /// Goes on with another device of the player: lays this one's progress aside, and takes the other's.
    void TakeUp(const std::string& device) {
        game = nullptr;
        for (std::string file : {"progress.db", "progress.copy.db", "progress.lock"}) {
            if (exists(data / file)) rename(data / file, data / (file + inHand));
            if (exists(data / (file + device))) rename(data / (file + device), data / file);
        }
        inHand = device;
    }
    void LogIn() {
        TheWorld().Find<KV_Login>(true)->Login();
        game->Run(3);
    }
    KV_Currency& Money() { return *Statics<Content>().Find<KV_Currency>("Money"); }
    static int Level() { return Preferences::Hidden().GetInt("kv_current_level"); }
    static void SetLevel(int level) { Preferences::Hidden().SetInt("kv_current_level", level); }
};

TEST_F(DevicesTest, AnotherOneTakesThePlayersProgress) {
    Start();
    Money().SetValue(500);
    LogIn();
    StartOnAnother();
    Money().SetValue(3);
    LogIn();
    EXPECT_TRUE(asked.PositiveAction) << "to start again";
    Money().Earn(1);
    game->Run(40);
    EXPECT_TRUE(game->WantsRestart()) << "also when nobody answers";
    Start();
    EXPECT_EQ(Money().Value(), 500) << "and nothing of the old run comes after it";
    EXPECT_NE(Preferences::Hidden().GetText("progress_before_restore").find(R"("KV_currency_Money":3.0)"), std::string::npos);
}

TEST_F(DevicesTest, AStartWithoutAConnectionIsMadeUpForOnceThereIsOne) {
    Start();
    LogIn();
    Begin();
    Services::Script({.to = "core", .failure = ServiceError::Request});
    game->LoadScene("05_Main");
    Statics<Content>().Find<Template>("SaveStartUp")->Instantiate();
    game->Run(30);
    Money().SetValue(770);
    Services::Script({.to = "core"});
    game->Run(65);
    StartOnAnother();
    LogIn();
    Start();
    EXPECT_EQ(Money().Value(), 770) << "the phone was lost before its next start";
}

TEST_F(DevicesTest, ACopyOfAnOldVersionBringsItsTwoRosters) {
    Start();
    LogIn();
    CloudStore::Values old;
    old["CloudSave"] = R"({"Others": {"kv_current_level": 50}, "AlliesMelee": {"Allies": [2, 0], "Recruits": 40}, "AlliesRanged": {"FreeAllies": {"1": 2}}})";
    CloudStore::Instance().Save(old);
    game->Run(1);
    StartOnAnother();
    TheAllies().roster->Recruit(TheAllies().roster->allies[3], true);
    LogIn();
    Start();
    std::vector<int> kinds;
    for (auto& ally : Find<KV_SaveGroup>("AlliesSave").Get<std::vector<SavedAlly>>("Allies")) kinds.push_back(ally->IndexAlly);
    EXPECT_EQ(kinds, (std::vector{17, 11, 20, 20}));
    EXPECT_EQ(Find<KV_SaveGroup>("AlliesSave").Get("Rank", 0), 2) << "it follows from his recruits";
}

TEST_F(DevicesTest, AGroupThatCantBeReadCostsOnlyItself) {
    Start();
    SetLevel(33);
    Money().SetValue(500);
    LogIn();
    auto load = CloudStore::Instance().Load({"CloudSave"});
    game->Run(1);
    CloudStore::Values copies = load.Get();
    SavedValues copy(copies["CloudSave"]);
    copy.SetJson("PlayerConfigs", "5");
    copies["CloudSave"] = copy.Write();
    CloudStore::Instance().Save(copies);
    game->Run(1);
    StartOnAnother();
    LogIn();
    Start();
    EXPECT_EQ(std::pair(Level(), Money().Value()), std::pair(33, 500.));
}

TEST_F(DevicesTest, WhoTakesOlderProgressBackIsNotAskedAgain) {
    Start();
    SetLevel(33);
    LogIn();
    StartOnAnother();
    SetLevel(6);
    LogIn();
    if (asked.NegativeAction) (asked.PositiveButton.starts_with("Backup") ? asked.PositiveAction : asked.NegativeAction)();
    Start();
    ASSERT_EQ(Level(), 33);
    game->Run(65);  // the cloud has it from this device now
    TheWorld().Find<KV_Login>(true)->OfferReplaced();
    (asked.PositiveButton.starts_with("Backup") ? asked.PositiveAction : asked.NegativeAction)();
    for (int start = 0; start < 2; ++start) {
        Start();
        EXPECT_EQ(Level(), 6);
        EXPECT_FALSE(asked.PositiveAction) << "one tap there would undo it";
    }
}

TEST_F(DevicesTest, WhatWasBoughtForTheSeasonOutlivesThePhone) {
    auto pass = [] { return Statics<Content>().Find<SurvivorPassManager>("SurvivorPass"); };
    Start();
    LogIn();
    TheStore().purchases->Buy("games.kestrov.ashwalk.pass.premium", {});
    game->Run(5);
    ASSERT_TRUE(pass()->PremiumPass());
    StartOnAnother();
    EXPECT_FALSE(pass()->PremiumPass());
    LogIn();
    Start();
    EXPECT_TRUE(pass()->PremiumPass());
}

TEST_F(DevicesTest, WhoDeletesHisAccountLeavesNothingInTheCloudAndPlaysOn) {
    Start();
    SetLevel(33);
    LogIn();
    auto* account = TheWorld().Find<KV_Login>(true);
    auto isInCloud = [&] {
        auto keys = CloudStore::Instance().ListKeys();
        game->Run(1);
        return !keys.Get().empty();
    };
    EXPECT_TRUE(isInCloud());
    LogCapture log;  // the cloud refuses once
    for (bool works : {false, true}) {
        if (!works) Services::Script({.to = "cloud.deleteAll", .failure = ServiceError::Request, .times = 1});
        ByTap([&] { account->OpenConfirmDeleteAccount(); });
        Finger(*game).Tap("Delete", 1);
        EXPECT_EQ(IsLoggedIn(), !works);
        if (!works) EXPECT_EQ(TheWorld().Find<UIWarning>()->text->GetText(), account->onErrorLogin.Get());
        EXPECT_EQ(account->popupConfirmAccountDelete->IsOpen(), !works) << "he may try again";
    }
    EXPECT_EQ(Level(), 33);
    LogIn();
    EXPECT_FALSE(asked.PositiveAction) << "there is nothing to choose from";
}

TEST_F(DevicesTest, WhatGotFurtherIsOnlyReplacedByThePlayer) {
    Start();
    SetLevel(33);
    LogIn();
    SetLevel(6);  // an old device, logged in as well
    auto expectQuestion = [&](const char* green, const char* grey) {
        EXPECT_TRUE(RunUntil(*game, [&] { return !asked.PositiveButton.empty(); }));
        EXPECT_NE(asked.PositiveButton.find(green), std::string::npos) << asked.PositiveButton;
        EXPECT_NE(asked.NegativeButton.find(grey), std::string::npos) << asked.NegativeButton;
    };
    for (int start = 0; start < 3; ++start) {
        Start();
        expectQuestion("33", "6");
        Finger::GoBack();  // that is no answer
        game->Run(2);
    }
    TheWorld().Find<KV_Login>(true)->SyncData();
    game->Run(3);
    expectQuestion("33", "6");
    asked.PositiveAction();
    Start();
    EXPECT_EQ(Level(), 33);

    StartOnAnother();
    SetLevel(33);
    Money().SetValue(98760);
    LogIn();
    expectQuestion("33", "33");
    EXPECT_NE(asked.Description.find("98.76K"), std::string::npos) << asked.Description;
    asked.NegativeAction();  // from the cloud
    game->Run(3);
    Start();
    EXPECT_NE(Money().Value(), 98760);
    TheWorld().Find<KV_Login>(true)->OfferReplaced();
    asked.PositiveAction();
    Start();
    EXPECT_EQ(Money().Value(), 98760) << "what was replaced can be had back";

    StartOnAnother();
    SetLevel(40);
    LogIn();
    expectQuestion("40", "33");
    asked.PositiveAction();
    game->Run(3);
    asked = {};
    TheWorld().Find<KV_Login>(true)->OfferReplaced();
    expectQuestion("40", "33");  // the progress that he replaced in the cloud is offered again, too
    StartOnAnother();
    LogIn();
    Start();
    EXPECT_EQ(Level(), 40);
}

TEST_F(DevicesTest, APurchaseReplacesNothingUnasked) {
    Start();
    SetLevel(33);
    LogIn();
    SetLevel(6);  // an old device, whose start finds no connection
    Start(false);
    Services::Script({.to = "cloud"});
    TheStore().purchases->Buy("games.kestrov.ashwalk.pass.premium", {});
    game->Run(5);
    StartOnAnother();
    LogIn();
    Start();
    EXPECT_EQ(Level(), 33);
}

TEST_F(DevicesTest, WhatWasBoughtHereIsOnlyReplacedByThePlayer) {
    auto buy = [&] {
        TheStore().purchases->Buy("games.kestrov.ashwalk.ingots.m", {});
        game->Run(5);
    };
    Start();
    SetLevel(33);
    buy();
    LogIn();
    StartOnAnother();
    buy();  // as often as there
    LogIn();
    EXPECT_TRUE(asked.NegativeAction) << "there is no choice: " << asked.Title;
}

/// The connection comes back in the middle of a fight, where the player taps all the time; or when he has stopped waiting for it.
TEST_F(DevicesTest, AFingerThatIsBusyChoosesNoProgress) {
    Start();
    SetLevel(33);
    LogIn();
    SetLevel(6);
    Vector2 place{0};
    struct { bool isTapping, isOnPage; } cases[] = {{false, false}, {true, true}, {true, false}};
    for (auto& [isTapping, isOnPage] : cases) {
        Start(false);
        Finger::SkipTutorials();
        Services::Script({.to = "cloud", .delaySeconds = isOnPage ? 12.f : 0});
        if (isOnPage) {
            TheWorld().Find<KV_Login>(true)->SyncData();
            game->Run(7);
            for (auto* button : {"GoOn", "Hero"}) Finger(*game).Tap(button);
        }
        ASSERT_TRUE(RunUntil(*game, [&] { return bool(asked.NegativeAction); }, 90));
        if (isTapping) Statics<Input>().Tap(place);
        game->Run(0.2);
        auto& question = *TheWorld().Find<UIPopupConfirm>(true);
        ASSERT_TRUE(question.IsOpen());
        if (isOnPage) continue;
        game->Run(1);
        place = *Hand::FindPlace(question.negativeButton->GetObject());
        if (isTapping) Statics<Input>().Tap(place);
        game->Run(0.2);
        EXPECT_EQ(question.IsOpen(), !isTapping) << "now he has seen it";
    }
}

TEST_F(DevicesTest, WhichProgressToKeepIsAskedOnTheRoad) {
    Start();
    SetLevel(33);
    LogIn();
    SetLevel(6);
    Start(false);
    Finger::SkipTutorials();
    Services::Script({.to = "cloud"});
    SceneObject& ride = TheWorld().Create("Ride");
    PauseManager::PauseGame(ride, true);
    game->Run(70);
    EXPECT_FALSE(asked.PositiveAction);
    PauseManager::PauseGame(ride, false);
    game->Run(1);
    EXPECT_TRUE(asked.PositiveAction);
}

/// The player uses two accounts in turns on one device, which was the last to write the cloud's copy of either.
TEST_F(DevicesTest, AnotherAccountsProgressIsNotReplacedUnasked) {
    Start();
    SetLevel(20);
    LogIn();
    auto& loose = Preferences::Hidden();
    loose.SetText("KV_UID", "another");
    SetLevel(33);
    LogIn();
    EXPECT_TRUE(asked.PositiveAction);
    Start();  // the player hasn't answered
    ASSERT_TRUE(asked.PositiveAction);
    asked.NegativeAction();
    Start();
    EXPECT_EQ(Level(), 20);
}

TEST_F(DevicesTest, AFullDiskReplacesNothingByHalves) {
    Start();
    SetLevel(33);
    Money().SetValue(500);
    LogIn();
    SetLevel(6);
    Money().SetValue(3);
    for (bool isFull : {true, false}) {
        Start();
        ASSERT_TRUE(asked.PositiveAction);
        std::optional<FullDisk> disk;
        LogCapture log;
        if (isFull) disk.emplace(0);
        asked.PositiveAction();
        game->Run(1);
        game = nullptr;
        disk.reset();
        Start();
        EXPECT_EQ(std::pair(Level(), Money().Value()), isFull ? std::pair(6, 3.) : std::pair(33, 500.));
    }
}

/// The player uses them in turns, at times without a connection. Each day leaves a mark, and he always keeps what the other has.
TEST_F(DevicesTest, AWeekOnTwoDevicesLosesNothingUnasked) {
    auto marks = [] { return Find<KV_SaveGroup>("PlayerConfigs").Get("Marks", ""); };
    for (auto* device : {"phone", "tablet"}) {
        TakeUp(device);
        Start();
        LogIn();
    }
    struct { const char* device; bool isOnline, isAsked; const char* has; } days[] = {
        {"phone", true, false, ""}, {"tablet", true, true, "0"}, {"tablet", true, false, "01"}, {"phone", true, true, "012"},
        {"phone", false, false, "0123"}, {"phone", true, false, "01234"}, {"tablet", false, false, "012"}, {"tablet", true, true, "012345"}};
    for (int day = 0; auto& [device, isOnline, isAsked, has] : days) {
        SCOPED_TRACE(day);
        TakeUp(device);
        Start(isOnline);
        Finger::SkipTutorials();
        game->Run(1);  // a question waits for a tutorial to end
        ASSERT_EQ(bool(asked.PositiveAction), isAsked);
        if (isAsked) {
            (asked.PositiveButton.starts_with("Backup") ? asked.PositiveAction : asked.NegativeAction)();
            Start();
        }
        EXPECT_EQ(marks(), has);
        Find<KV_SaveGroup>("PlayerConfigs").Set("Marks", marks() + std::to_string(day++));
        game->Run(65);
    }
    TheWorld().Find<KV_Login>(true)->OfferReplaced();
    game->Run(65);  // he thinks it over, and the cloud gets its next copy meanwhile
    (asked.PositiveButton.starts_with("Backup") ? asked.PositiveAction : asked.NegativeAction)();
    Start();
    EXPECT_EQ(marks(), "0126") << "what he did without a connection can be had back";
}

TEST_F(CloudTest, VersionsAreRememberedAndComparedByTheirParts) {
    std::string current(Application::version);
    struct { std::string other; bool isHigher, isLesser; } cases[] = {
        {"0.10.9", true, false}, {current, false, false}, {current + ".0", false, false}, {current + ".1", false, true}, {"99", false, true}};
    for (auto& [other, isHigher, isLesser] : cases) {
        EXPECT_EQ(GameVersionsController::CurrentVersionIsHigher(other), isHigher) << other;
        EXPECT_EQ(GameVersionsController::CurrentVersionIsLesser(other), isLesser) << other;
    }
    quests->Set("Versions", "0.8.7/0.8.8");
    for (int start = 0; start < 2; ++start) {
        Restart();
        Statics<Content>().Add("versions.json", R"({"Template": {"Versions": {"GameVersionsController": {"playerConfigs": "@Quests"}}}})");
        Statics<Content>().Bind();
        auto* versions = Statics<Content>().Find<Template>("Versions")->Instantiate().Get<GameVersionsController>();
        EXPECT_EQ(versions->GameVersions, (std::vector<std::string>{"0.8.7", "0.8.8", current}));
        EXPECT_EQ(quests->Get("Versions", ""), "0.8.7/0.8.8/" + current);
    }
}

}  // namespace
