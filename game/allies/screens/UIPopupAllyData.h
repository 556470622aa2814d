// Who is shown in the ally popup: one of the player's, or a kind that he may find. Whoever shows allies asks for it:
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
    Ref<SceneObject> TargetAnimation;                 // what the popup comes from and flies back to, if anything
    Ref<KV_UtilityAnimations> TargetUtilityAnimation;  // it pops when the picture has arrived
    std::function<void()> OnClose;
    FIELDS(UIPopupAllyData, NoBase, AllyData, TargetAnimation, TargetUtilityAnimation)
};
using AllyPopupEvent = SharedEvent<UIPopupAllyData>;
using OwnedAllyEvent = SharedEvent<SavedAlly>;
