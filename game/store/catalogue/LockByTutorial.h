// Opens when a tutorial has been completed.
#pragma once
#include "engine/shared/SharedList.h"
#include "game/progression/LockAny.h"

class LockByTutorial : public LockAny {
public:
    std::string Tutorial;
    Usual<SharedStringList> completedTutorials;

    void Init() override;
    std::string GetLockedText() const override { return ""; }

    FIELDS(LockByTutorial, LockAny, Tutorial, completedTutorials)

protected:
    void OnEnable() override { initialized = false; }

private:
    void OnCompleteTutorial();
    bool initialized = false;
};
