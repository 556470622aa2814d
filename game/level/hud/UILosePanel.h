// The panel after a lost level: shows how far the player came, and a button to try again, which presses itself after a while. KV_Sequences
// in data open and close the panel, and call OnShowGotItButton() when it has opened.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"

class Button;
class KV_Sequence;
class Label;
class Picture;

class UILosePanel : public Component {
public:
    Needed<SceneObject> panelLose, blockInput;
    Needed<KV_Sequence> loseOpenAnimation, loseCloseAnimation;
    Needed<Label> headline, percentText, ofLevel;
    Needed<Button> gotItButton;
    Needed<Picture> fillBarButton;  // fills until the level begins again
    LocalizedString LOC_Lost, LOC_TimeUp, LOC_OfTheLevel;
    float timeToRestartLevel = 5;   // seconds

    void OnShowGotItButton();
    void RestartLevel();
    void FinishEndPanel();
    std::string GetProgressTitle() const;

    FIELDS(UILosePanel, Component, panelLose, blockInput, loseOpenAnimation, loseCloseAnimation, headline, percentText, ofLevel, gotItButton,
           fillBarButton, LOC_Lost, LOC_TimeUp, LOC_OfTheLevel, timeToRestartLevel)
    OPERATIONS(UILosePanel, OnShowGotItButton, RestartLevel, FinishEndPanel)

protected:
    void OnFirstFrame() override;

private:
    void OpenLose();
    void ShowLose();
    void CloseLose();

    bool endingPanel = true;
    Tween fillBarReset;
};
