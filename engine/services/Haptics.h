// Short vibrations of the device. The stand-in has no motor, and only counts them.
#pragma once
#include "engine/data/Fields.h"

// Counts the single vibrations asked for and remembers whether a continuous one is on; isEnabled
// gates both.
enum class HapticType { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact, SoftImpact, None };
NAMES(HapticType, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact, SoftImpact, None)

class Haptics {
public:
    bool isEnabled = false;

    void Play(HapticType type) { count += isEnabled && type != HapticType::None; }
    // The seconds only have to be positive: the loop stays on until StopContinuous or a call with
    // zero or while disabled.
    void PlayContinuous(float intensity, float seconds) { isLooping = isEnabled && intensity > 0 && seconds > 0; }
    void StopContinuous() { isLooping = false; }

    int GetCount() const { return count; }
    bool IsLooping() const { return isLooping; }

private:
    int count = 0;
    bool isLooping = false;
};
