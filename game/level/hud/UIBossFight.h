// The banner that slides in when a boss comes.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/level/speed/GameSpeed.h"

class Element;
class Label;

class UIBossFight : public Component {
public:
    float delayToShow = 0.5f, timeToHide = 2.6f;  // battle time
    float levelPosClose = -1600, bossFightPosClose = 1600;
    Needed<Element> levelRect, bossFightRect;
    Needed<Label> levelText;
    LocalizedString LOC_Level;
    Needed<SharedSceneObject> finalBoss;
    Needed<SharedInt> currentLevel;
    Needed<GameSpeed> gameSpeed;

    void Show();
    void Hide();

    FIELDS(UIBossFight, Component, delayToShow, timeToHide, levelPosClose, bossFightPosClose, levelRect, bossFightRect, levelText, LOC_Level, finalBoss,
           currentLevel, gameSpeed)

protected:
    void OnFirstFrame() override;

private:
    void Slide(bool isOpen);

    std::optional<Tween> end;
};
