// Tracks the steps of tutorials for analytics: what the player was shown, which button he tapped, and to which screen it led.
//   tracker->OnTutorialAction.Raise({.TutorialId = "first_merge", .ActionCate = "click", .ActionName = "merge", .ActionIndex = 2});
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/events/KV_ObserverEvent.h"

class TutorialInfoTrackSO : public ConfigAsset {
public:
    struct ActionInfo {
        std::string TutorialId, ActionCate, ActionName;
        int ActionIndex = 0;
        FIELDS(ActionInfo, NoBase, TutorialId, ActionCate, ActionName, ActionIndex)
    };
    struct ButtonClickInfo {
        std::string ButtonName, ScreenName;
        FIELDS(ButtonClickInfo, NoBase, ButtonName, ScreenName)
    };
    /// Leave out PrevScreenDuration: KV_TutorialAnalyticsBridge measures it.
    struct ScreenShowInfo {
        std::string ScreenName, ButtonName, PrevScreenName;
        int PrevScreenDuration = 0;  // milliseconds
        FIELDS(ScreenShowInfo, NoBase, ScreenName, ButtonName, PrevScreenName, PrevScreenDuration)
    };
    struct ScreenExitInfo {
        std::string PrevScreenName;
        int PrevScreenDuration = 0;
        FIELDS(ScreenExitInfo, NoBase, PrevScreenName, PrevScreenDuration)
    };

    KV_ObserverEvent<ActionInfo> OnTutorialAction;
    KV_ObserverEvent<ButtonClickInfo> OnTutorialClickInfo;
    KV_ObserverEvent<ScreenShowInfo> OnTutorialScreenShow;
    KV_ObserverEvent<ScreenExitInfo> OnTutorialScreenExit;

    FIELDS(TutorialInfoTrackSO, ConfigAsset)
};
