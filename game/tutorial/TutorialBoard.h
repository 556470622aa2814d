// The board of the tutorials, TheTutorial(): which of them the player has completed, and events with which any class shows or hides
// the pointing hand.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedList.h"

struct TutorialPointerConfiguration;
enum class ChallengeType;

class TutorialBoard : public ConfigAsset {
public:
    Usual<SharedStringList> completedTutorials;
    Usual<SharedString> currentTutorialPack;
    Usual<SharedIntEvent> onFinishTutorial;
    Usual<SharedEvent<TutorialPointerConfiguration>> forceTutorialPointer;
    Usual<SharedVoidEvent> forceHideTutorialPointer;
    Usual<SharedEvent<ChallengeType>> setChallengeVisualUnlocked;  // that challenge's card looks unlocked from now on

    FIELDS(TutorialBoard, ConfigAsset, completedTutorials, currentTutorialPack, onFinishTutorial, forceTutorialPointer, forceHideTutorialPointer,
           setChallengeVisualUnlocked)
};
const TutorialBoard& TheTutorial();
