// A vibration as an asset, for calls in content.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/services/Haptics.h"

class VibrationSO : public ConfigAsset {
public:
    HapticType haptic = HapticType::None;
    void Vibrate();

    FIELDS(VibrationSO, ConfigAsset, haptic)
    OPERATIONS(VibrationSO, Vibrate)
};
