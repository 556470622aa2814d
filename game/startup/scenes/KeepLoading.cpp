/*
 * Calls begin for a fresh load after each failure; the pause keeps instant failures from repeating
 * without a break.
 */
#include "game/startup/scenes/KeepLoading.h"
#include "engine/system/Log.h"

Task<> KeepLoading(std::function<SceneLoad()> begin) {
    while (true) {
        SceneLoad load = begin();
        co_await load.GetEnd();
        if (load.HasSucceeded()) co_return;
        Log::Error("The next scene can't be loaded: {}", load.GetError());
        co_await RealSeconds{2};
    }
}
