#include "game/services/compensation/KV_CompensationLoadingRequest.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/save/KV_IDGenerator.h"
#include "game/services/compensation/KV_CompensationManager.h"

REGISTER(KV_CompensationLoadingRequest);

/// Waits for waitProcess, then asks. This may outlast the loading screen: a slow service keeps no player out of the game.
Task<> KV_CompensationLoadingRequest::Ask() {
    SetIfSet(ready, false);
    while (waitProcess && !waitProcess->GetValue()) co_await NextFrame{};
    try {
        if (compensationManager) co_await compensationManager->CheckAndPopulateRewardsAsync(KV_IDGenerator::KV_ID());
    } catch (const std::exception& error) {
        Log::Warning("Compensation loading request failed: {}", error.what());
    }
    SetIfSet(ready, true);
}
