// The layers of the interface: UIRootId for popups (PopupManager), CanvasTypes for what can be switched off (CanvasController).
#pragma once
#include "engine/data/Fields.h"

enum class UIRootId {
    Canvas, Front, Popups, PopupsFront, BehindHUD, PopupInfos, AlliesAndMain, PopupConfirm, OverNavigation
};
NAMES(UIRootId, Canvas, Front, Popups, PopupsFront, BehindHUD, PopupInfos, AlliesAndMain, PopupConfirm, OverNavigation)

enum class CanvasTypes {
    General, Front, Popups, AlliesSection, DropCollector, HUD, Navigation, Quest, Tutorial, PopupsFront
};
NAMES(CanvasTypes, General, Front, Popups, AlliesSection, DropCollector, HUD, Navigation, Quest, Tutorial, PopupsFront)
