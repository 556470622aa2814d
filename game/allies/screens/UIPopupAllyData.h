// What the popup about an ally (UIAllyPopup) shows: an ally that the player owns, or a kind that he may find. To open it, call
// showAllyPopup->Raise({ally, kind}), or without an ally.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/allies/types.h"
#include <functional>

class AllyData;
class KV_UtilityAnimations;

struct UIPopupAllyData {
    SavedAlly AllySave;
    Ref<::AllyData> AllyData;
    Ref<SceneObject> TargetAnimation;                 // the card to which the ally's picture flies back, if any
    Ref<KV_UtilityAnimations> TargetUtilityAnimation;  // pops when the picture has arrived
    std::function<void()> OnClose;
    FIELDS(UIPopupAllyData, NoBase, AllyData, TargetAnimation, TargetUtilityAnimation)
};
using AllyPopupEvent = SharedEvent<UIPopupAllyData>;
using OwnedAllyEvent = SharedEvent<SavedAlly>;
