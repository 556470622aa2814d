// Opens when the player reaches a level.
#pragma once
#include "game/progression/Gate.h"
#include "game/progression/LockAny.h"

class LockLevel : public LockAny {
public:
    int Level = 0;
    TextWith<1, 0> LockLocalized;  // {0} is the level

    void Init() override;
    std::string GetLockedText() const override { return GetGate().GetText(); }

    FIELDS(LockLevel, LockAny, Level, LockLocalized)

private:
    Gate GetGate() const { return {.level = Level, .text = LockLocalized}; }
};
