/*
 * Walks through the tips in list order from a random start, wrapping round at the end; with no
 * tips, the routine ends at once.
 */
#include "game/startup/loading/LoadingTips.h"
#include "engine/system/Random.h"
#include "engine/ui/Label.h"

REGISTER(LoadingTips);

Routine LoadingTips::Show() {
    if (tips.empty()) co_return;
    for (std::size_t next = std::size_t(Random::Range(0, int(tips.size())));; next = (next + 1) % tips.size()) {
        label->SetLocalized(tips[next]);
        co_await RealSeconds{double(seconds)};
    }
}
