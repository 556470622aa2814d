// Ends each level: the award and the way to the next one, or how far it went and another try.
#pragma once
#include "engine/time/Tween.h"
#include "game/level/LevelShared.h"

class Button;
class Element;
class Label;
class Picture;

class UIEndPanel : public Component {
public:
    float delayWinPanel = 2, timeToNextLevel = 4, timeToRestartLevel = 5;  // seconds
    Needed<SceneObject> panelWin, panelLose;
    Ref<Label> awardText, levelText, percentText, ofLevel;
    Ref<Picture> awardIcon;
    Ref<Button> nextButton, gotItButton;
    Ref<Element> fillBarButton;  // fills until the level begins again
    Needed<AwardVariable> awardValue;
    Needed<SharedInt> currentLevel;
    Needed<SharedFloat> porcentageCompleted;
    Ref<SharedBool> missBoss, stopEndPanel;
    Needed<SharedVoidEvent> openLevelWin, openLevelLose, requestNextLevel, requestRestartLevel;

    void RequestNewLevel();
    void RestartLevel();
    void ReceiveAward(int multiplier);

    FIELDS(UIEndPanel, Component, delayWinPanel, timeToNextLevel, timeToRestartLevel, panelWin, panelLose, awardIcon, awardText, levelText,
           percentText, ofLevel, nextButton, gotItButton, fillBarButton, awardValue, currentLevel, porcentageCompleted, missBoss,
           stopEndPanel, openLevelWin, openLevelLose, requestNextLevel, requestRestartLevel)
    OPERATIONS(UIEndPanel, RequestNewLevel, RestartLevel)

protected:
    void OnFirstFrame() override;

private:
    void OpenWin();
    void OpenLose();
    std::string GetProgress() const;

    std::optional<Tween> countdown;
    bool isEnding = true;
};
