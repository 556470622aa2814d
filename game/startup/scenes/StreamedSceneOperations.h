// The game's registry of scenes that are loaded beside the others: tabs, the camp, side games. A lease downloads what is
// missing, loads the scene, and gives it back when the last lease on it is released.
#pragma once
#include "engine/data/Streaming.h"
#include "game/startup/scenes/SceneOperationRegistry.h"

struct SceneOperation {
    std::string Key;
    SceneLoad Handle;       // valid while its scene is loading or there
    StreamedWork Download;  // valid while something is downloaded
    float TotalMB = 0;      // of the download; 0 until it is known, then at least 0.1

    float Progress() const;  // of the present step, 0 to 1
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
