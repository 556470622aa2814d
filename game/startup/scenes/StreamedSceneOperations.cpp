/*
 * Downloads, loads and unloads additive scenes as coroutines that the lease registry calls through
 * the functions in Kept. Acquire() checks the reference and passes its key on; the operation made
 * for that key then carries handle, download and size from step to step. A step that fails throws.
 */
#include "game/startup/scenes/StreamedSceneOperations.h"
#include "engine/system/Log.h"
#include "game/startup/scenes/SceneTransitionTracker.h"

// The download goes first, then the scene's handle. The value starts again from the handle's
// fraction once the download is done.
float SceneOperation::Progress() const {
    return Download.IsValid() ? Download.GetFraction() : Handle.IsValid() ? Handle.GetFraction() : 0;
}

static void RequireSuccess(const StreamedWork& work, std::string_view otherwise, const std::string& key) {
    if (!work.HasSucceeded()) throw std::runtime_error(work.GetError().empty() ? std::string(otherwise) + key : work.GetError());
}

static Task<> DownloadScene(StreamedSceneOperations::Value operation) {
    auto size = Streaming::GetDownloadSize({operation->Key});
    co_await size.GetEnd();
    RequireSuccess(size, "Cannot determine download size: ", operation->Key);
    // Bytes become units of 1048576: 52428800 gives 50. A size of 0 gives 0.1, which tells
    // "nothing to download" from "not known yet".
    operation->TotalMB = std::max(float(size.GetResult()) / 1048576, 0.1f);
    if (size.GetResult() <= 0) co_return;
    auto download = operation->Download = Streaming::Download({operation->Key});
    co_await download.GetEnd();
    // Cleared before the check, so that Progress() doesn't go on reading a download that failed.
    // The local copy still holds the result.
    operation->Download = {};
    RequireSuccess(download, "Scene download failed: ", operation->Key);
}

static Task<> LoadStreamedScene(StreamedSceneOperations::Value operation) {
    co_await DownloadScene(operation);
    auto load = SceneTransitionTracker::Track([&] { return Streaming::LoadScene(operation->Key, SceneMode::Additive); });
    // Stored before the wait, so that Progress() can follow the load.
    operation->Handle = load;
    co_await load.GetEnd();
    // A failed handle must go before the throw, or the scene would still look loading and
    // UnloadStreamedScene() would try to unload it.
    if (!load.HasSucceeded()) operation->Handle = {};
    RequireSuccess(load, "Scene load failed: ", operation->Key);
}

static Task<> UnloadStreamedScene(StreamedSceneOperations::Value operation) {
    if (!operation->Handle.IsValid()) co_return;
    auto unload = SceneTransitionTracker::Track([&] { return Streaming::UnloadScene(operation->Handle); });
    co_await unload.GetEnd();
    // If this throws, the handle stays, so the scene isn't taken for unloaded.
    RequireSuccess(unload, "Scene unload failed: ", operation->Key);
    operation->Handle = {};
}

struct StreamedSceneOperations::Kept {
    SceneOperationRegistry<Value> registry{{
        .create = [](const std::string& key) { return std::make_shared<SceneOperation>(SceneOperation{.Key = key}); },
        .load = LoadStreamedScene,
        .unload = UnloadStreamedScene,
        .isLoaded = [](const Value& one) { return one->Handle.IsValid() && one->Handle.GetResult(); },
        .reportError = [](std::exception_ptr error) { Log::Error("{}", MessageOf(error)); },
    }};
};

SceneOperationRegistry<StreamedSceneOperations::Value>& StreamedSceneOperations::Registry() { return Statics<Kept>().registry; }

std::shared_ptr<StreamedSceneOperations::Lease> StreamedSceneOperations::Acquire(const StreamedRef<SceneTemplate>& reference,
                                                                                 SharedAnswer<bool> waitForRelease) {
    if (!reference.IsValid()) throw std::invalid_argument("Invalid streamed scene reference. (reference)");
    return Registry().Acquire(reference.GetKey(), std::move(waitForRelease));
}
