// Opens a feature from a quest on, whatever the feature's own lock says.
#pragma once
#include "game/core/gates/ForceUnlock.h"

class ForceUnlockQuest : public ForceUnlock {
public:
    int QuestNumber = 0;  // counts from 1
    FIELDS(ForceUnlockQuest, ForceUnlock, QuestNumber)
    void FindMistakes(Mistakes&) const;

protected:
    void OnInit() override { CheckUnlock(); }
    void CheckUnlock() override;
};
