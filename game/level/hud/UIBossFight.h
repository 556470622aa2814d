// Two lines that slide in when the boss of a level appears, or another last target.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"

class Element;
class Label;

class UIBossFight : public Component {
public:
    float delayToShow = 0.5f, timeToHide = 2.6f;  // seconds at a battle speed of 1
    float levelPosOpen = 0, levelPosClose = -1800, bossFightPosOpen = 0, bossFightPosClose = 1800;
    Needed<Label> levelText, bossFightText;
    Needed<Label> traitsText;  // what this giant does that others don't, or that he didn't do last time
    Needed<Element> levelRect, bossFightRect;
    std::vector<Ref<Element>> covers;  // hidden meanwhile, because they would cover the boss during his entrance
    TextWith<1> LOC_Level;
    LocalizedString LOC_BossFight, LOC_BankSafe;

    void Show();
    void Hide();

    FIELDS(UIBossFight, Component, delayToShow, timeToHide, levelPosOpen, levelPosClose, bossFightPosOpen, bossFightPosClose, levelText,
           bossFightText, traitsText, levelRect, bossFightRect, covers, LOC_Level, LOC_BossFight, LOC_BankSafe)
    OPERATIONS(UIBossFight, Show, Hide)

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void Write();
    void SetShown(bool);
    Vector2 Outside(float closed) const;
    Tween Slide(Element&, float x, Ease, float delay);
    float Speed() const;

    std::vector<Tween> running;
};
