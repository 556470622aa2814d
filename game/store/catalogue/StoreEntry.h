// What the store shows from some point of the game on: a section, a part of one, a bundle.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"

class SharedCondition;

class StoreEntry : public ConfigAsset {
public:
    bool Locked = false;             // else it is there from the beginning, and nothing below counts
    int LevelUnlock = 0, QuestUnlock = 0;
    bool TutorialUnlock = false;     // the tutorial of this name must be among the completed ones
    std::string TutorialCompletedUnlock;
    bool IsConditionLock = false;
    Ref<SharedCondition> ConditionLock;

    LocalizedString Title;
    std::string Reference;           // whoever opens the store at this name gets to see it
    std::string Alert;               // the path of the red dot that it gets when it unlocks

    virtual bool CheckUnlock();
    void AlertUnlock();

    FIELDS(StoreEntry, ConfigAsset, Locked, LevelUnlock, QuestUnlock, TutorialUnlock, TutorialCompletedUnlock, IsConditionLock,
           ConditionLock, Title, Reference, Alert)
};
