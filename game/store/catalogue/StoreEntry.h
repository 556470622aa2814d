// Base of what the store shows only from some point of the game on: a section, a part of one, a bundle.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"

class SharedCondition;

class StoreEntry : public ConfigAsset {
public:
    bool Locked = false;             // if false, it is there from the beginning, and the conditions below don't count
    int LevelUnlock = 0, QuestUnlock = 0;
    bool TutorialUnlock = false;     // TutorialCompletedUnlock must be among the completed tutorials
    std::string TutorialCompletedUnlock;
    bool IsConditionLock = false;
    Ref<SharedCondition> ConditionLock;

    LocalizedString Title;
    std::string Reference;           // the name by which openStore scrolls to it
    std::string Alert;               // the path of the red dot that lights when it unlocks

    virtual bool CheckUnlock();
    void AlertUnlock();

    FIELDS(StoreEntry, ConfigAsset, Locked, LevelUnlock, QuestUnlock, TutorialUnlock, TutorialCompletedUnlock, IsConditionLock,
           ConditionLock, Title, Reference, Alert)
};
