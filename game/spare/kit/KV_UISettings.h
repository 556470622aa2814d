// Settings of the kit, which offers ready-made panels for small games with levels. Parts that refer to these settings use them
// instead of their own values.
#pragma once
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"

class KV_TutorialType;
class KV_UIPack;

class KV_UISettings : public ConfigAsset {
public:
    bool pauseGameWithMenuOpen = false, hidePauseMenuOnEndScreen = false;
    bool useStars = false, showSkipButton = false;
    KV_SharedFloatReference showWinPanelDelay = 0.5f, showLosePanelDelay = 0.5f;
    std::string levelLabelText = "lvl";
    bool hideLevelLabelOnEndScreen = false;
    Ref<KV_TutorialType> tutorialType;
    float tutorialSpeedMultiplier = 1;
    bool showTutorialText = false, showTutorialOnStart = false, hideTutorialOnTouch = false;
    Ref<KV_UIPack> spritesPack;

    void ApplyPack();  // to the first KV_UIPackSetter in the loaded scenes

    FIELDS(KV_UISettings, ConfigAsset, pauseGameWithMenuOpen, hidePauseMenuOnEndScreen, useStars, showSkipButton, showWinPanelDelay,
           showLosePanelDelay, levelLabelText, hideLevelLabelOnEndScreen, tutorialType, tutorialSpeedMultiplier, showTutorialText,
           showTutorialOnStart, hideTutorialOnTouch, spritesPack)
    OPERATIONS(KV_UISettings, ApplyPack)
};
