// How fast tapping brings the fever on, how long it lasts, and how it cools down without taps.
#pragma once
#include "engine/object/ConfigAsset.h"

class TapFeverConfiguration : public ConfigAsset {
public:
    float MaxFever = 100;
    float FeverDuration = 8;          // seconds, which begin to count when the hero fights
    float TimeToStartEmptying = 0.3f; // seconds without a tap
    int MaxClickPerSecond = 13;
    float ValueGainPerTap = 2;
    float Lose2Seconds = 1, Lose3AfterSeconds = 5, LoseUntilCompletely = 25;  // points lost a second: in the first 2 s, until 5 s, and after that

    float GetLoss(float secondsEmptying) const {
        return secondsEmptying <= 2 ? Lose2Seconds : secondsEmptying <= 5 ? Lose3AfterSeconds : LoseUntilCompletely;
    }
    FIELDS(TapFeverConfiguration, ConfigAsset, MaxFever, FeverDuration, TimeToStartEmptying, MaxClickPerSecond, ValueGainPerTap,
           Lose2Seconds, Lose3AfterSeconds, LoseUntilCompletely)
};
