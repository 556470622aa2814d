#include "game/core/time/KV_CumulativePlaytime.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Time.h"

REGISTER(KV_CumulativePlaytime);

static constexpr const char* key = "cumulative_Timer";

struct CountedPlaytime {
    double seconds = 0;  // seconds of this run that the saved total already contains
};

float KV_CumulativePlaytime::GetCumulativeTime() {
    return float(Preferences::Hidden().GetDouble(key) + Time::Unscaled() - Statics<CountedPlaytime>().seconds);
}

/// Adds to the saved total, instead of keeping it in memory, since a copy from the cloud may have replaced it.
void KV_CumulativePlaytime::SaveCumulativeTimer() {
    Preferences::Hidden().SetFloat(key, GetCumulativeTime());
    Statics<CountedPlaytime>().seconds = Time::Unscaled();
}
