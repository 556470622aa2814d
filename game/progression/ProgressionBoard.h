// TheProgression(): the variables and events that quests, challenges and the season pass share with each other and with other code.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/progression/types.h"

class ChallengeConfiguration;
class KV_Drop;

class ProgressionBoard : public ConfigAsset {
public:
    Usual<SharedVariable<QuestType>> currentGoal;  // what the current quest asks for
    Usual<SharedVoidEvent> onTapQuest;  // the player tapped the quest before it was done
    Usual<SharedVoidEvent> forceShowPointerHelper, forceHidePointerHelper;  // the hand that shows where the quest leads
    Usual<SharedEvent<Ref<ChallengeConfiguration>>> startChallenge;
    Usual<SharedVoidEvent> onEndChallengeScreen;
    Usual<SharedVoidEvent> onOpenChallengeMenuNoKeys;  // the challenges' page opens, and no key is left
    Usual<SharedVoidEvent> passOpened;
    Usual<SharedEvent<Ref<KV_Drop>>> passPointArrived;  // a flying pass point has reached the pass's bar

    FIELDS(ProgressionBoard, ConfigAsset, currentGoal, onTapQuest, forceShowPointerHelper, forceHidePointerHelper, startChallenge, onEndChallengeScreen,
           onOpenChallengeMenuNoKeys, passOpened, passPointArrived)
};
const ProgressionBoard& TheProgression();
