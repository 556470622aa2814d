// TheProgression(): what quests, challenges and the season pass tell each other, for everybody.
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
    Usual<SharedVoidEvent> onTapQuest;  // tapped before it is done
    Usual<SharedVoidEvent> forceShowPointerHelper, forceHidePointerHelper;  // the hand that shows where the quest leads
    Usual<SharedEvent<Ref<ChallengeConfiguration>>> startChallenge;
    Usual<SharedVoidEvent> onEndChallengeScreen;
    Usual<SharedVoidEvent> onOpenChallengeMenuNoKeys;  // the page opens, and there is no key left
    Usual<SharedVoidEvent> passOpened;
    Usual<SharedEvent<Ref<KV_Drop>>> passPointArrived;  // at the bar

    FIELDS(ProgressionBoard, ConfigAsset, currentGoal, onTapQuest, forceShowPointerHelper, forceHidePointerHelper, startChallenge, onEndChallengeScreen,
           onOpenChallengeMenuNoKeys, passOpened, passPointArrived)
};
const ProgressionBoard& TheProgression();
