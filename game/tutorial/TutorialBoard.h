// TheTutorial(): what the player has been shown, and the hand that points, for everybody.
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
    Usual<SharedEvent<ChallengeType>> setChallengeVisualUnlocked;  // its card shows it open

    FIELDS(TutorialBoard, ConfigAsset, completedTutorials, currentTutorialPack, onFinishTutorial, forceTutorialPointer, forceHideTutorialPointer,
           setChallengeVisualUnlocked)
};
const TutorialBoard& TheTutorial();
