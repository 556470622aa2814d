#include "game/core/time/KV_CumulativePlaytime.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Time.h"

REGISTER(KV_CumulativePlaytime);

static constexpr const char* key = "cumulative_Timer";

struct CountedPlaytime {
    double seconds = 0;  // of this run: they are in the stored total already
};

float KV_CumulativePlaytime::GetCumulativeTime() {
    return float(Preferences::Hidden().GetDouble(key) + Time::Unscaled() - Statics<CountedPlaytime>().seconds);
}

/// Added to what is stored: a copy from the cloud may have come meanwhile.
void KV_CumulativePlaytime::SaveCumulativeTimer() {
    Preferences::Hidden().SetFloat(key, GetCumulativeTime());
    Statics<CountedPlaytime>().seconds = Time::Unscaled();
}
