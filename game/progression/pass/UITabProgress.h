// The page of the season pass with all levels and their rewards. It opens at the first level with a reward to claim, or else at
// the first that the player hasn't reached.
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
    float initialHeight = 300.5f, amountHeightPerLevel = 341;  // height of the progress bar up to the first level, and per further level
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
