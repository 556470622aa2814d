// The page with the way of levels. It opens at the first one where he can claim something, or that he hasn't reached.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class Button;
class Element;
class Picture;
class RowList;
class ScrollView;
class SurvivorPassManager;

class UITabProgress : public Component {
public:
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    float initialHeight = 300.5f, amountHeightPerLevel = 341;  // units of the way: to the first level, and to each further one
    Needed<ScrollView> scrollView;
    Needed<SceneObject> premiumLockIcon;
    Needed<Button> infoPremiumButton;  // sells the premium pass
    Usual<SharedVoidEvent> buyPremiumPass;
    Needed<Element> bigBarBackground;
    Needed<Picture> bigBarProgress;
    Needed<RowList> content;

    FIELDS(UITabProgress, Component, survivorPassManager, initialHeight, amountHeightPerLevel, scrollView, premiumLockIcon, infoPremiumButton, buyPremiumPass,
           bigBarBackground, bigBarProgress, content)

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void Redraw();
    void ScrollToNext();
    int GetNextLevel() const;

    float initialFill = 0, fillPerPoints = 0;
};
