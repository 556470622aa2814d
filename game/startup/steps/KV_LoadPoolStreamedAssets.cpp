/*
 * Starts all pools at once and sets the flag when count reaches the number of entries. Callbacks
 * and missing entries both add to count, and Complete() lets only the first call through.
 */
#include "game/startup/steps/KV_LoadPoolStreamedAssets.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "engine/time/Tween.h"
#include "game/core/pools/KV_StreamedPoolObject.h"

REGISTER(KV_LoadPoolStreamedAssets);

void KV_LoadPoolStreamedAssets::OnFirstFrame() {
    SetIfSet(boolVariableInstancer, false);
    for (auto& pool : pools) {
        if (pool) pool->Init([self = Ref(this)](bool) { if (self) self->OnFinishLoad(); });
        else ++count;
    }
    // Needed for a list that is empty or holds only missing entries, since no callback would come.
    // With three entries, one missing, count is 1 here and two callbacks complete it.
    if (count >= int(pools.size())) Complete();
    else After(this, maxWaitTime, Clock::Real, [this] { WarnOfWait(); });
}

/// Counts failed pools, too: they have logged their error, and waiting for them wouldn't help.
void KV_LoadPoolStreamedAssets::OnFinishLoad() {
    if (++count >= int(pools.size())) Complete();
}

void KV_LoadPoolStreamedAssets::Complete() {
    if (!std::exchange(completed, true) && boolVariableInstancer) boolVariableInstancer->SetValue(true);
}

void KV_LoadPoolStreamedAssets::WarnOfWait() const {
    if (completed) return;
    Log::Error("[KV_LoadPoolStreamedAssets] Still waiting after {}s: {}/{} pools initialized. Gameplay will wait for the remaining pools.",
               NumberText(double(maxWaitTime), "0.#"), count, pools.size());
}
