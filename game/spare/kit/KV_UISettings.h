// The kit: ready-made panels for small games of levels. A part that is given shared settings takes its values from there.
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

    void ApplyPack();  // to the first KV_UIPackSetter that there is

    FIELDS(KV_UISettings, ConfigAsset, pauseGameWithMenuOpen, hidePauseMenuOnEndScreen, useStars, showSkipButton, showWinPanelDelay,
           showLosePanelDelay, levelLabelText, hideLevelLabelOnEndScreen, tutorialType, tutorialSpeedMultiplier, showTutorialText,
           showTutorialOnStart, hideTutorialOnTouch, spritesPack)
    OPERATIONS(KV_UISettings, ApplyPack)
};
