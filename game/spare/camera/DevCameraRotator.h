// A turntable, to look at something from all sides.
#pragma once
#include "game/core/parts/KV_AutoRotator.h"

class DevCameraRotator : public KV_AutoRotator {
public:
    DevCameraRotator() { angularSpeed = 120; }
    FIELDS(DevCameraRotator, KV_AutoRotator)
};
