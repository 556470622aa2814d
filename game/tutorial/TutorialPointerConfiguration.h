// What the pointing hand shows: where to tap, or from where to where to drag.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include "engine/shared/SharedEvent.h"
#include "game/tutorial/types.h"

class TutorialReference;

struct TutorialPointerConfiguration {
    TutorialPoiterType Type = TutorialPoiterType::Click;
    Ref<TutorialReference> Target1, Target2;  // a drag goes from the first to the second
    int index1 = 0, index2 = 0;
    float Time = 0.5f;  // seconds of a drag, each way
    Vector3 Offset{0};  // from the target, on a screen of 1440 × 2960

    FIELDS(TutorialPointerConfiguration, NoBase, Type, Target1, index1, Target2, index2, Time, Offset)
};

/// Raise one to have the pointing hand show its argument.
using TutorialPointerEvent = SharedEvent<TutorialPointerConfiguration>;
