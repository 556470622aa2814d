// Content that arrives late, or not at all, and scenes that several classes need at overlapping times.
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "game/startup/scenes/LoadAssetTemplate.h"
#include "game/startup/scenes/SceneTransitionTracker.h"
#include "game/spare/loading/StreamedAssetsLoader.h"
#include "game/spare/loading/StreamedAssetsLoaderUI.h"
#include "game/startup/scenes/StreamedSceneOperations.h"
#include "tests/WriteContent.h"

namespace {

// Scripts how long content takes to arrive, how large it is and how often it fails, lets simulated
// time pass, and checks who is told what. The first tests go through templates, labels, scenes and
// the downloader with the application running. Leases let several owners share one scene, which
// goes only when the last lets go. RegistryTest takes the bookkeeping behind such leases alone:
// there a load or unload ends exactly when the test says so, and each overlap can be tried in
// order.
class ScenesTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();

    void SetUp() override {
        // "Nobody" refers to no asset on purpose, and the label "Enemies" stands for both
        // templates.
        WriteContent(R"({
            "Template": {"Brute": {}, "Runner": {}},
            "LoadAssetTemplate": {"Brute": {"assetReference": "@Brute"}, "Nobody": {}},
            "StreamedLabel": {"Enemies": {"keys": ["Brute", "Runner"]}},
            "SceneTemplate": {"Battle": {"children": [{"name": "Road"}]}, "Camp": {"children": [{"name": "Fire"}]}}})");
    }
    LoadAssetTemplate& Get(std::string_view name) { return *content.Find<LoadAssetTemplate>(name); }
    static bool Has(std::string_view object) { return TheWorld().FindObject(object); }
};

TEST_F(ScenesTest, ATemplateIsLoadedOnceForAllWhoAsk) {
    auto& brute = Get("Brute");
    int raised = 0;
    brute.OnLoad.Register({&brute, [&](const Ref<LoadAssetTemplate>&) { ++raised; }});
    // Two tries fail and the third succeeds. Three times 0.2 s are 0.6 s; the pauses between the
    // tries make up the rest of the time, which ends between 3.3 and 3.9 s.
    Streaming::Script({.key = "Brute", .delaySeconds = 0.2f, .failures = 2});
    LogCapture log;
    auto first = brute.LoadAsync(), second = brute.LoadAsync();
    game.Run(3.3);
    EXPECT_FALSE(first.IsDone());
    EXPECT_TRUE(log.Has("[StreamedAssets] Load failed (2/5) for key: Brute"));
    game.Run(0.6);
    EXPECT_TRUE(first.IsDone() && first.Get() && second.Get());
    // Both callers waited for the same load, so it is announced once.
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(brute.Template()->name, "Brute");

    brute.Unload();
    auto again = brute.LoadAsync();
    // The unload wins over the load under way: its caller gets no success, and nothing is left
    // loaded.
    brute.Unload();  // while it is still loading
    game.Run(1);
    EXPECT_FALSE(again.Get() || brute.Loaded() || brute.IsLoading());
}

TEST_F(ScenesTest, AFailedLoadIsAResultAndNoError) {
    LogCapture log;
    // With -1 each try fails, so the load gives up after its fifth. The caller gets a false and no
    // exception.
    Streaming::Script({.key = "Brute", .failures = -1, .error = "no route to host"});
    auto load = Get("Brute").LoadAsync(), invalid = Get("Nobody").LoadAsync();
    game.Run(8);
    EXPECT_FALSE(load.Get() || invalid.Get() || Get("Brute").IsLoading());
    EXPECT_TRUE(log.Has("[StreamedAssets] Exception while loading (5/5): no route to host"));
    EXPECT_TRUE(log.Has("Failed to load asset after 5 attempts: Brute"));
    EXPECT_TRUE(log.Has("Invalid AssetReference"));
}

TEST_F(ScenesTest, SizesAndLabelsCountWhatIsMissing) {
    Streaming::Script({.key = "Runner", .bytes = 10'000'000});
    // "Enemies" includes the runner, which is asked for by its own key as well, but its bytes
    // count once.
    EXPECT_EQ(Streaming::GetDownloadSize({"Enemies", "Runner"}).GetResult(), 10'000'000);
    auto load = Streaming::LoadLabel<Template>("Enemies");
    game.Run(1);
    // A load that takes some 2 s and shows up to 0.9 on the way would be here after the first. The
    // next 1.1 s must see it finished.
    EXPECT_NEAR(load.GetFraction(), 0.45f, 0.02f);
    game.Run(1.1);
    EXPECT_EQ(load.GetResult().size(), 2u);
    EXPECT_EQ(Streaming::GetDownloadSize({"Enemies"}).GetResult(), 0);
}

TEST_F(ScenesTest, AHeldSceneWaitsAndThenReplacesTheOthers) {
    game.LoadScene("Camp");
    EXPECT_TRUE(Has("Fire"));
    // The last argument holds the scene back: it loads as far as 0.9 and waits for Activate. Until
    // then the camp stays, since the mode Alone removes the others only with the change itself.
    auto battle = Streaming::LoadScene("Battle", SceneMode::Alone, true);
    game.Run(0.1);
    EXPECT_FLOAT_EQ(battle.GetFraction(), 0.9f);
    battle.Activate();
    game.Run(0.1);
    EXPECT_TRUE(Has("Road") && !Has("Fire"));
}

TEST_F(ScenesTest, ALeaseLoadsASceneBesideTheOthers) {
    game.LoadScene("Battle");
    StreamedRef<SceneTemplate> camp("Camp");
    // Five times 1,048,576 bytes, which the lease shows as 5 MB.
    Streaming::Script({.key = "Camp", .bytes = 5'242'880});
    int stable = 0;
    auto& owner = TheWorld().Create("owner");
    SceneTransitionTracker::Stable().Register({&owner, [&] { ++stable; }});
    auto first = StreamedSceneOperations::Acquire(camp), second = StreamedSceneOperations::Acquire(camp);
    EXPECT_FLOAT_EQ(first->GetValue()->TotalMB, 5);
    game.Run(0.5);
    EXPECT_GT(first->GetValue()->Progress(), 0.3f);
    game.Run(0.7);
    EXPECT_TRUE(first->Ready->IsHere() && Has("Road") && Has("Fire"));
    // Two leases share one load, so the scenes came to rest once.
    EXPECT_EQ(stable, 1);

    // Answered at once, because the second lease still holds the scene. Only the release of the
    // last one starts an unload, and that takes a step.
    EXPECT_TRUE(first->ReleaseAsync()->Get());
    auto last = second->ReleaseAsync();
    EXPECT_FALSE(last->IsHere() || SceneTransitionTracker::IsStable());
    game.Run(0.1);
    EXPECT_TRUE(last->Get() && !Has("Fire") && SceneTransitionTracker::IsStable());

    Streaming::Script({.key = "Camp", .failures = 1, .failsAt = StreamedStep::Size});
    LogCapture log;
    auto third = StreamedSceneOperations::Acquire(camp);
    // Already failed without a single step: the size is asked for first, and no load begins
    // without it.
    EXPECT_TRUE(third->Ready->HasFailed());
    EXPECT_TRUE(log.Has("Cannot determine download size: Camp"));
}

TEST_F(ScenesTest, ADownloadAsksAndTriesAgain) {
    // One row is one run: what the loader gets, and the words its events must add up to, in their
    // order. A failure is followed by at most two retries. 500,000 bytes are fetched without a
    // question, while 5,000,000 need a yes, and need it again after a retry. The row with 2 to the
    // power of 60 demands more free space than a disk has.
    struct Case {
        std::vector<std::string> labels;
        std::int64_t bytes, extraSpace;
        int failures;
        const char* told;
    } cases[] = {
        {{}, 0, 0, 0, "error retry1 error retry2 error end0 "},
        {{"Runner"}, 0, 0, 0, "size0 end1 "},
        {{"Runner"}, 500'000, 0, 0, "size500000 start stop end1 "},
        {{"Runner"}, 5'000'000, 0, 1, "size5000000 ask start error stop retry1 size5000000 ask start stop end1 "},
        {{"Runner"}, 5'000'000, std::int64_t(1) << 60, 0, "size5000000 space error retry1 size5000000 space error retry2 size5000000 space error end0 "},
    };
    for (auto& [labels, bytes, extraSpace, failures, expected] : cases) {
        // The rows use the same key. What one has downloaded would leave the next with a size of
        // 0.
        Streaming::ForgetDownload("Runner");
        Streaming::Script({.key = "Runner", .bytes = bytes, .failures = failures, .failsAt = StreamedStep::Download});
        SceneObject& object = TheWorld().Create("loader");
        auto& loader = object.Add<StreamedAssetsLoader>();
        std::string told;
        // The word is copied into the handler, since the parameter is gone when the handler is
        // called.
        auto hear = [&](auto& list, std::string what) { list.Register(&loader, [&told, what] { told += what + " "; }); };
        loader.labels = labels;
        loader.extraRequiredFreeSpaceBytes = extraSpace;
        loader.onDownloadSizeFetched.Register(&loader, [&](std::int64_t size) { told += fmt::format("size{} ", size); });
        // Says yes at once; without an answer the run would stop at "ask".
        loader.onRequestDownloadConfirm.Register(&loader, [&] { told += "ask "; loader.ProceedWithDownload(); });
        loader.onRetry.Register(&loader, [&](int attempt) { told += fmt::format("retry{} ", attempt); });
        loader.onComplete.Register(&loader, [&](bool isGood) { told += fmt::format("end{:d} ", isGood); });
        hear(loader.onErrorMessage, "error");
        hear(loader.onInsufficientStorage, "space");
        hear(loader.onDownloadStart, "start");
        hear(loader.onDownloadEnd, "stop");
        game.Run(10);
        EXPECT_EQ(told, expected);
        Destroy(object);
    }
    EXPECT_EQ(StreamedAssetsLoader::FormatBytes(1023), "1023 B");
    // Shifting by 20 bits multiplies by 1,048,576, so a megabyte here is 1024 times 1024 bytes.
    EXPECT_EQ(StreamedAssetsLoader::FormatBytes(150 << 20), "150.00 MB");
}

TEST_F(ScenesTest, ADownloadShowsItsMegabytes) {
    content.Add("download.json", R"({"Template": {"Download": {
        "column": [{"name": "Bar", "active": false, "layers": [{"name": "Done", "text": ""}]}],
        "StreamedAssetsLoaderUI": {"progressBar": "Bar", "progressText": "Done"}}}})");
    content.Bind();
    SceneObject& view = content.Find<Template>("Download")->Instantiate();
    auto& shown = *view.Get<StreamedAssetsLoaderUI>();
    shown.OnDownloadSizeFetched(0);
    // With nothing to download the bar stays hidden; the first real size brings it up.
    EXPECT_FALSE(shown.progressBar->IsActive());
    shown.OnDownloadSizeFetched(2'500'000);
    shown.OnDownloadProgressUpdate(0.4f);
    EXPECT_TRUE(shown.progressBar->IsActive());
    // 0.4 of 2,500,000 are 1,000,000 bytes. This display counts a million to the megabyte; by
    // 1,048,576 the total would read 2.4.
    EXPECT_EQ(shown.progressText->GetText(), "1.0MB / 2.5MB");
}

// ---- every overlap of loads, unloads and releases, one step at a time ----

class RegistryTest : public ScenesTest {
protected:
    using Registry = SceneOperationRegistry<int>;
    // Each created value is the next number, which shows whether a lease got a new value or an old
    // one.
    int made = 0;
    // The protocol of the calls: L for a load, U for an unload, and a reported error in brackets.
    std::string said;
    // The answers that the latest load and unload wait for; each new call puts another in their
    // place.
    SharedAnswer<> load, unload;
    bool isThere = false;

    // Takes the answer by value, so that the waiting coroutine keeps it alive even when the member
    // already holds the next.
    static Task<> Wait(SharedAnswer<> answer) { co_await *answer; }
    Registry registry{{
        .create = [this](const std::string&) { return ++made; },
        .load = [this](int) { said += "L"; return Wait(load = std::make_shared<Answer<>>()); },
        .unload = [this](int) { said += "U"; return Wait(unload = std::make_shared<Answer<>>()); },
        .isLoaded = [this](int) { return isThere; },
        .reportError = [this](std::exception_ptr error) { said += "(" + MessageOf(error) + ")"; },
    }};
    // The flag comes first, because giving the answer lets the registry go on at once, and it may
    // ask whether the value is loaded.
    void EndLoad() { isThere = true; load->Give(); }
    void EndUnload() { isThere = false; unload->Give(); }
    static std::exception_ptr Failure(const char* why) { return std::make_exception_ptr(std::runtime_error(why)); }
};

TEST_F(RegistryTest, ALoadThatNobodyWaitsForIsUnloadedAtOnce) {
    auto lease = registry.Acquire("a");
    auto release = lease->ReleaseAsync();
    // Releasing twice is one release, with one answer for both.
    EXPECT_EQ(release, lease->ReleaseAsync());
    EndLoad();
    // The load couldn't be stopped, so it is followed by the unload as soon as it ends. The
    // release is complete only after that.
    EXPECT_EQ(said, "LU");
    EXPECT_FALSE(release->IsHere());
    EndUnload();
    EXPECT_TRUE(release->Get());
    EXPECT_EQ(registry.Count(), 0);
    EXPECT_THROW(registry.Acquire(""), std::invalid_argument);
}

TEST_F(RegistryTest, ALeaseTakenDuringAnUnloadGetsAFreshValue) {
    auto first = registry.Acquire("a");
    EndLoad();
    auto release = first->ReleaseAsync();
    // Taken while the old value is being unloaded: this lease must wait, and the end of the unload
    // starts a new load for it.
    auto second = registry.Acquire("a");
    EndUnload();
    EXPECT_TRUE(release->Get());
    EXPECT_FALSE(second->Ready->IsHere());
    EndLoad();
    EXPECT_EQ(second->Ready->Get(), 2);
    EXPECT_TRUE(registry.IsLoaded("a"));
    EXPECT_EQ(said, "LUL");

    isThere = false;  // something else has unloaded it
    EXPECT_FALSE(registry.IsLoaded("a"));
    auto third = registry.Acquire("a");
    // The lost value isn't handed out again: a third one is created and loaded, without an unload
    // in between.
    EXPECT_EQ(third->GetValue(), 3);
    // The value of this lease is gone already, so there is nothing to unload, and the third one is
    // left in peace.
    EXPECT_TRUE(second->ReleaseAsync()->Get());
    EXPECT_EQ(said, "LULL");
}

TEST_F(RegistryTest, AnUnloadThatFailsCanBeTriedAgain) {
    auto lease = registry.Acquire("a");
    EndLoad();
    auto release = lease->ReleaseAsync();
    unload->Fail(Failure("stuck"));
    // A failed unload is a false for the caller, and the error goes to reportError. The entry
    // stays in the registry, so that the drain below can try once more.
    EXPECT_FALSE(release->Get());
    EXPECT_EQ(said, "LU(stuck)");
    EXPECT_EQ(registry.Count(), 1);
    auto drain = registry.DrainUnusedAsync();
    EndUnload();
    EXPECT_TRUE(drain.Get());
    EXPECT_EQ(registry.Count(), 0);
}

TEST_F(RegistryTest, ANewLoadWaitsForAnotherRelease) {
    auto release = std::make_shared<Answer<bool>>(), failing = std::make_shared<Answer<bool>>();
    // The second argument is an earlier release that must end before the load may begin.
    auto kept = registry.Acquire("a", release), left = registry.Acquire("b", release), barred = registry.Acquire("c", failing);
    left->ReleaseAsync();
    EXPECT_EQ(said, "");
    release->Give(true);
    EXPECT_EQ(said, "L");
    // Given back before its turn came, it was never loaded: the single L belongs to "a".
    EXPECT_THROW(left->Ready->Get(), Cancelled);
    failing->Give(false);
    EXPECT_EQ(said, "L(Previous navigation scene failed to unload before c.)");
    EXPECT_TRUE(barred->Ready->HasFailed());
    load->Fail(Failure("lost"));
    EXPECT_TRUE(kept->Ready->HasFailed());
    // A failed load removes its entry, even though nobody has released the lease.
    EXPECT_EQ(registry.Count(), 0);
}

}  // namespace
