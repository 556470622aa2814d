// Opens when a tutorial has been completed.
#pragma once
#include "game/progression/LockAny.h"

class LockByTutorial : public LockAny {
public:
    std::string Tutorial;

    void Init() override;
    std::string GetLockedText() const override { return ""; }

    FIELDS(LockByTutorial, LockAny, Tutorial)
};
