// The registry of scenes that are loaded in addition to others: tabs, the camp, side games. A lease downloads what is missing and
// loads the scene; releasing the last lease unloads it.
#pragma once
#include "engine/data/Streaming.h"
#include "game/startup/scenes/SceneOperationRegistry.h"

struct SceneOperation {
    std::string Key;
    SceneLoad Handle;       // valid while the scene is loading or loaded
    StreamedWork Download;  // valid during a download
    float TotalMB = 0;      // of the download; 0 until it is known, then at least 0.1

    float Progress() const;  // of the current step, 0 to 1
};

class StreamedSceneOperations {
public:
    using Value = std::shared_ptr<SceneOperation>;
    using Lease = SceneOperationRegistry<Value>::Lease;

    static std::shared_ptr<Lease> Acquire(const StreamedRef<SceneTemplate>&, SharedAnswer<bool> waitForRelease = nullptr);
    static SceneOperationRegistry<Value>& Registry();

private:
    struct Kept;
};
