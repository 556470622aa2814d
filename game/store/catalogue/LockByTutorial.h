// A lock that opens when the player has completed a tutorial.
#pragma once
#include "game/progression/LockAny.h"

class LockByTutorial : public LockAny {
public:
    std::string Tutorial;

    void Init() override;
    std::string GetLockedText() const override { return ""; }

    FIELDS(LockByTutorial, LockAny, Tutorial)
};
