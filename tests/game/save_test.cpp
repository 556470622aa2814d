// Save groups: what comes back in which form, what is shared, and when it is written.
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Accounts.h"
#include "engine/services/CloudStore.h"
#include "engine/ui/Label.h"
#include "game/economy/types.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/KV_SaveService.h"
#include "game/save/notice/ProgressNotice.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/FullDisk.h"
#include "tests/RestartableGame.h"
#include <fcntl.h>
#include <fstream>
#include <sys/file.h>

namespace {

// Writes values into save groups, restarts the game or disturbs the disk and the cloud, and checks
// what can be read back. A group keeps its values as one JSON object under its name, which the
// tests read past the group through Preferences::Hidden or InCloud. SaveTest has one group with
// the default type, one in plain preferences and one in the cloud. Set changes a group in memory
// and normally writes it as well; with false as its last argument it leaves the writing to a later
// save, batch or commit.
struct Friend {
    std::string name;
    // What a friend keeps when his stored level can't be read, as with "high" further down.
    int level = 1;
    FIELDS(Friend, NoBase, name, level)
    bool operator==(const Friend&) const = default;
};
using Friends = std::vector<Saved<Friend>>;

/// A manager that asks its group as soon as it is enabled, whichever of the two comes first.
class EarlyBird : public ConfigAsset {
public:
    Ref<KV_SaveGroup> save;
    // Differs from the 0 that Get falls back on, so that "never asked" and "found nothing" can be
    // told apart.
    int found = -1;
    FIELDS(EarlyBird, ConfigAsset, save)
    void OnEnable() override { found = save->Get("count", 0); }
};
REGISTER(EarlyBird);

class SaveTest : public RestartableGame {
protected:
    // Looked up again after each restart, since they point into the content of the game that runs
    // now.
    KV_SaveGroup *group = nullptr, *other = nullptr, *cloud = nullptr;

    void SetUp() override { Restart(); }
    // The bird stands before its group in the content, so it may ask before anything else has
    // loaded the group.
    void Restart() {
        RestartableGame::Restart(R"({
            "EarlyBird": {"Bird": {"save": "@Group"}},
            "KV_SaveGroup": {"Group": {"GroupName": "group"}, "Other": {"GroupName": "other", "SaveType": "PlainPrefs"},
                             "Cloud": {"GroupName": "cloud", "SaveType": "CloudSave"}}})");
        auto& content = Statics<Content>();
        group = content.Find<KV_SaveGroup>("Group");
        other = content.Find<KV_SaveGroup>("Other");
        cloud = content.Find<KV_SaveGroup>("Cloud");
    }
    // The order is needed: the services start, then the player signs in, and only then can the
    // save service begin. The first two need simulated time to finish.
    void ReachTheCloud() {
        Statics<ServiceCore>().Initialize();
        game->Run(1);
        PlayerAuthentication::Instance().SignInAnonymously();
        game->Run(1);
        KV_SaveService::Initialize();
    }
    // Asks the store itself, so it shows what has arrived there and not what the group believes.
    // It runs the game for a second, in which saves under way go on too.
    std::string InCloud(std::string key) {
        auto load = CloudStore::Instance().Load({key});
        game->Run(1);
        auto values = load.Get();
        return values[key];
    }
    // Stores raw JSON and reads it as T. An empty expectation means that the read must fail: Get
    // returns the fallback, reports no success and logs an error. Either way the stored JSON stays
    // as it was.
    template <class T>
    void ExpectRead(const char* json, std::optional<T> expected) {
        SCOPED_TRACE(fmt::format("{} as {}", json, TypeName<T>()));
        group->SetJson("x", json);
        T otherwise{};
        // A fallback of 0 could pass for a number that was read.
        if constexpr (std::is_arithmetic_v<T>) otherwise = T(77);
        bool successful = false;
        LogCapture log;
        EXPECT_EQ(group->Get<T>("x", otherwise, &successful), expected.value_or(otherwise));
        EXPECT_EQ(successful, expected.has_value());
        EXPECT_EQ(log.Has("Error casting key 'x'"), !expected);
        EXPECT_EQ(group->Data().GetJson("x"), json) << "asking changes nothing";
    }
};

TEST_F(SaveTest, TheCloudHasNothingThatTheDiskRefused) {
    ReachTheCloud();
    cloud->Set("level", 40);
    game->Run(1);
    LogCapture log;
    {
        // The disk is full until the end of this block. The group must reach the disk before the
        // cloud, so the cloud keeps its 40 meanwhile.
        FullDisk disk(10);
        cloud->Set("level", 41, false);
        auto save = cloud->SaveDirtyDataAsync();
        game->Run(1);
        EXPECT_TRUE(save.HasFailed()) << "nobody may be told that he has a backup";
        EXPECT_EQ(InCloud("cloud"), R"({"level":40})");
    }
    EXPECT_TRUE(Statics<PreferenceFile>().Commit()) << "by itself, it waits for a true second";
    auto save = cloud->SaveDirtyDataAsync();
    game->Run(1);
    EXPECT_FALSE(save.HasFailed());
    EXPECT_EQ(InCloud("cloud"), R"({"level":41})");
}

TEST_F(SaveTest, ValuesTurnIntoWhatIsAskedFor) {
    ExpectRead<int>("5", 5);
    // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    ExpectRead<int>("2.5", 2);
    ExpectRead<int>("3.5", 4);
    ExpectRead<int>("\"12\"", 12);
    ExpectRead<int>("true", 1);
    // More than the 2,147,483,647 that an int holds: it is refused, not cut down to something
    // else.
    ExpectRead<int>("5000000000", {});
    ExpectRead<int>("null", {});
    EXPECT_FALSE(group->HasKey("x")) << "who asks first begins anew";
    ExpectRead<std::int64_t>("5000000000", 5'000'000'000);
    ExpectRead<std::int64_t>("1e+300", {});
    ExpectRead<double>("7", 7.0);
    ExpectRead<bool>("\"True\"", true);
    // Text that looks like a date must come back letter for letter.
    ExpectRead<std::string>("\"2026-01-05T08:00:00\"", "2026-01-05T08:00:00");
    ExpectRead<std::string>("4.25", "4.25");
    ExpectRead<std::string>("[1]", {});
    ExpectRead<Rarity>("3", Rarity::Epic);
    // A number that belongs to no rarity is refused, where 3 above was accepted.
    ExpectRead<Rarity>("44", {});
    ExpectRead<std::vector<int>>("[1,2]", std::vector{1, 2});
    ExpectRead<std::vector<int>>("{}", {});
    // A field that the type doesn't know is passed over.
    ExpectRead<Friend>(R"({"name":"Ada","level":3,"since":"1815"})", Friend{"Ada", 3});
    LogCapture log;
    group->SetJson("x", R"([{"name":"Ada","level":"high"}])");
    EXPECT_EQ(group->Get<std::vector<Friend>>("x"), std::vector{Friend{"Ada"}}) << "one bad field doesn't cost the rest";
    group->Set("x", std::nan(""));
    EXPECT_TRUE(log.Has("can't be nan"));
}

TEST_F(SaveTest, SharedRecordsStayTheSame) {
    group->Set("friends", Friends{std::make_shared<Friend>("Ada"), std::make_shared<Friend>("Ben")});
    // The list holds the group's own records, so this changes what the group will write, without a
    // Set.
    group->Get<Friends>("friends")[1]->level = 5;
    // Writes the group as a whole, and with it the level 5 that nobody announced.
    group->Set("count", 3);
    EXPECT_EQ(Preferences::Hidden().GetText("group"),
              R"({"friends":[{"name":"Ada","level":1},{"name":"Ben","level":5}],"count":3})");
    group->Get<Friends>("friends")[0]->level = 9;
    group->SaveData();  // the group isn't told of changes in its objects: it compares them
    Restart();
    // The count was there although the bird asked while it was being enabled: a group loads itself
    // when it is first needed.
    EXPECT_EQ(Statics<Content>().Find<EarlyBird>("Bird")->found, 3);
    auto friends = group->Get<Friends>("friends");
    EXPECT_EQ(std::pair(friends[0]->level, friends[1]->level), std::pair(9, 5));
    int loads = 0;
    group->OnLoadSave.Register(Handler<>(group, [&] { ++loads; }));
    group->LoadData();
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(group->Get<Friends>("friends"), friends) << "a reload leaves everybody what he holds";
}

TEST_F(SaveTest, ACommitTakesAlongWhatNobodySaved) {
    Preferences::Hidden().SetDouble("money", 90);
    // Only in memory so far, which is why the stored text is still empty below.
    group->Set("bought", 1, false);  // as for each purchase while a button is held
    EXPECT_EQ(Preferences::Hidden().GetText("group"), "{}");
    // The commit first has the changed groups write themselves, so money and goods reach the disk
    // together. Otherwise a kill could keep the one and lose the other.
    EXPECT_TRUE(Statics<PreferenceFile>().Commit());
    EXPECT_EQ(Preferences::Hidden().GetText("group"), R"({"bought":1})");
}

TEST_F(SaveTest, WhatCantBeReadIsKeptBesideIt) {
    Preferences::Hidden().SetText("group", R"({"count": 3)");
    group->Set("count", 4);  // loaded before: this replaces it
    // The brackets are balanced, so it is the depth alone that makes this unreadable. The load
    // must fail like any other and not exhaust the stack.
    std::string deep = R"({"count":)" + std::string(300'000, '[') + std::string(300'000, ']') + "}";
    for (std::string bad : {std::string(R"({"count": 5)"), deep}) {
        Preferences::Hidden().SetText("group", bad);
        LogCapture log;
        Restart();
        EXPECT_TRUE(log.Has("Error loading group 'group'"));
        // A failed load still leaves a group that can be used, or the player couldn't save again.
        EXPECT_TRUE(group->Loaded());
        group->Set("count", 1);
        // The new count went under the group's own name, and the old text is still there word for
        // word.
        EXPECT_EQ(Preferences::Hidden().GetText("group.unreadable"), bad);
    }
}

TEST_F(SaveTest, ABatchWritesEachGroupOnce) {
    auto writes = [&] { return std::array{group->BackendWriteCount(), other->BackendWriteCount()}; };
    auto before = writes();
    auto change = [&] {
        group->Set("a", 1);
        group->Set("b", 2);
        other->Set("a", 1);
    };
    // Three changes, a group named twice and a null must come to one write for each group.
    EXPECT_TRUE(KV_SaveService::BatchAsync(change, true, {group, other, group, nullptr}).IsDone());
    EXPECT_EQ(writes(), (std::array{before[0] + 1, before[1] + 1}));
    EXPECT_FALSE(group->IsDirty() || group->HasPendingFlush() || other->HasPendingFlush());

    auto fail = [&] { group->Set("a", 7); throw std::runtime_error("no"); };
    // The error reaches whoever asks for the result, and the change made before it stays marked as
    // unsaved.
    EXPECT_THROW(KV_SaveService::BatchAsync(fail, true, {group}).Get(), std::runtime_error);
    EXPECT_TRUE(group->IsDirty());
    // Within a batch, neither a second batch nor a save of the group may begin; both are refused
    // with an error.
    auto nested = [&] { KV_SaveService::BatchAsync([] {}, false, {other, group}).Get(); };
    EXPECT_THROW(KV_SaveService::BatchAsync(nested, true, {group}).Get(), std::logic_error);
    auto save = [&] { group->SaveDirtyDataAsync().Get(); };
    EXPECT_THROW(KV_SaveService::BatchAsync(save, true, {group}).Get(), std::logic_error);

    // A checkpoint is for groups on this device only, so the cloud group is turned away.
    EXPECT_THROW(KV_SaveService::CheckpointLocal({cloud}), std::logic_error);
    // Also writes the 7 that the failed batch left behind.
    KV_SaveService::CheckpointLocal({group});
    EXPECT_FALSE(group->IsDirty() || group->HasPendingFlush());
}

TEST_F(SaveTest, TheCloudIsWrittenOneAfterTheOther) {
    LogCapture log;
    cloud->Set("early", 1);
    EXPECT_TRUE(log.Has("Save Service is not initialized."));
    ReachTheCloud();
    CloudStore::Values stored;
    stored["cloud"] = R"({"early":0,"old":9})";
    // Put there past the group, like progress from an earlier time: one key that the group has too
    // and one that it doesn't know.
    CloudStore::Instance().Save(stored);
    game->Run(1);

    cloud->SaveData();
    // Sent but not yet answered: until the store confirms it, the group counts as unsaved.
    EXPECT_TRUE(cloud->IsDirty());
    game->Run(1);
    EXPECT_EQ(InCloud("cloud"), R"({"early":1,"old":9})") << "what was stored is not lost to a few new values";

    auto writes = cloud->BackendWriteCount();
    for (int i = 0; i < 10; ++i) cloud->Set("count", i);
    game->Run(1);
    // The first change is sent at once. The other nine wait for its answer and go out together,
    // with only the last value, 9.
    EXPECT_EQ(cloud->BackendWriteCount(), writes + 2);
    EXPECT_EQ(InCloud("cloud"), R"({"early":1,"old":9,"count":9})");

    Services::Script({.to = "cloud.save", .failure = ServiceError::RateLimit, .message = "too often", .times = 1});
    cloud->Set("count", 10);
    game->Run(1);
    EXPECT_TRUE(log.Has("Error saving group 'cloud': too often"));
    EXPECT_TRUE(cloud->IsDirty());
    // After a refusal the value is still marked as unsaved, so a plain save of what is dirty sends
    // it again.
    cloud->SaveDirtyDataAsync();
    game->Run(1);
    EXPECT_FALSE(cloud->IsDirty());
}

/// The player must know before he plays for hours that nothing of it will be there tomorrow.
TEST_F(SaveTest, ThePlayerIsToldWhatBecameOfHisProgress) {
    Begin();
    game = nullptr;
    // Holds the lock as a second running game would. It works within one process because flock
    // belongs to the opened file, not to the process.
    int other = open((data / "progress.lock").c_str(), O_RDWR);
    flock(other, LOCK_EX);
    LogCapture log;
    Begin();
    auto* notice = Find<Template>("ProgressNotice").Instantiate().Get<ProgressNotice>();
    game->Run(0.1);
    EXPECT_TRUE(notice->strip->IsActive());
    EXPECT_EQ(notice->text->GetText(), notice->inUse.Get());
    // Closing the file gives the lock back, and the commit can then keep the progress again.
    close(other);
    ASSERT_TRUE(Statics<PreferenceFile>().Commit());
    game->Run(0.1);
    EXPECT_FALSE(notice->strip->IsActive()) << "it is kept again";

    game = nullptr;
    // Written while no game is running, so the next start finds a damaged file.
    std::ofstream(data / "progress.db") << "no database at all";
    Begin();
    notice = Find<Template>("ProgressNotice").Instantiate().Get<ProgressNotice>();
    std::string told;
    // Collects whatever is shown, so a notice that appeared twice would be noticed too.
    TheInterface().openConfirm->Register(notice, [&](const PopupConfirmData& data) { told += data.Title + data.Description; });
    game->Run(0.1);
    EXPECT_EQ(told, notice->damaged.Get() + notice->fromCopy.Get());
}

}  // namespace
