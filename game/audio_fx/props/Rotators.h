// KV_AutoRotator under two other names: on the game's time, or also in a pause.
#pragma once
#include "game/core/parts/KV_AutoRotator.h"

class AutoRotator : public KV_AutoRotator {
public:
    FIELDS(AutoRotator, KV_AutoRotator)
};

class KV_AutoRotatorUnscaled : public KV_AutoRotator {
public:
    KV_AutoRotatorUnscaled() { unscaledTime = true; }
    FIELDS(KV_AutoRotatorUnscaled, KV_AutoRotator)
};
