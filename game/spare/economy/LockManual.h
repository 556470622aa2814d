// A lock that opens only by a call of SetUnlocked().
#pragma once
#include "engine/text/Texts.h"
#include "game/progression/LockAny.h"

class LockManual : public LockAny {
public:
    LocalizedString LockLocalized;

    void Init() override {}
    std::string GetLockedText() const override { return LockLocalized.Get(); }
    void SetUnlocked() { Unlock(); }

    FIELDS(LockManual, LockAny, LockLocalized)
    OPERATIONS(LockManual, SetUnlocked)
};
