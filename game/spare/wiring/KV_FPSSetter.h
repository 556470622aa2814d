// Lets wired events request a frame rate by calling SetFPS(), usually when the object is enabled.
#pragma once
#include "game/core/events/KV_LifecycleEvents.h"

class KV_FPSSetter : public KV_LifecycleEvents {
public:
    int fps = 30;

    void SetFPS();

    FIELDS(KV_FPSSetter, KV_LifecycleEvents, fps)
    OPERATIONS(KV_FPSSetter, SetFPS)
};
