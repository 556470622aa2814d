/*
 * Tries to load a streamed template several times, and looks up a local one by the same key for
 * callers whose attempts have all failed.
 */
#include "game/core/pools/StreamedTemplate.h"
#include "engine/data/Streaming.h"

Task<Ref<Template>> LoadWithRetries(StreamedRef<Template> reference, TellFailure tell) {
    constexpr int maxAttempts = 5;
    // An invalid reference gives null at once, without a call of "tell".
    if (!reference.IsValid()) co_return nullptr;
    for (int attempt = 1; attempt <= maxAttempts; ++attempt) {
        auto load = Streaming::Load(reference);
        co_await load.GetEnd();
        if (load.HasSucceeded()) co_return load.GetResult();
        Streaming::ForgetDownload(reference.GetKey());  // the file may be broken; other downloads are kept
        tell(attempt, maxAttempts, load.GetError());
        // The pause follows the last failure too, so five failures add 5 × 1.5 = 7.5 s before null
        // is returned.
        co_await RealSeconds{1.5};
    }
    co_return nullptr;
}

Ref<Template> FindLocalFallback(const StreamedRef<Template>& reference) {
    return Statics<Content>().Find<Template>("Pools/" + reference.GetKey());
}
