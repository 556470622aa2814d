// One step in the window of the perseverance ladder: its reward, the button that takes it, and the arrow to the next step.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/look/Words.h"

class Element;
class KV_SkeletalButton;
class KV_SkeletalIAPButton;
class Label;
class PerseveranceManager;
class PerseveranceSteps;
class Picture;
class UICouponOrVideo;

/// The arrow from one step to the next. It shows whether the step is locked, open or taken.
class UIArrowPerseverance : public Component {
public:
    Needed<SceneObject> lockedArrow, unlockedArrow, lockedCollected;

    void SetLocked(bool isLocked);
    void SetCompleted();

    FIELDS(UIArrowPerseverance, Component, lockedArrow, unlockedArrow, lockedCollected)

private:
    void Show(const Ref<SceneObject>&);
};

class UIPerseveranceReward : public Component {
public:
    Usual<PerseveranceManager> perseveranceManager;
    Needed<PerseveranceSteps> step;
    Needed<Element> panel;
    SurfaceWord collectedPanel, unlockedPanel, lockedPanel;  // surfaces of the theme
    Needed<Picture> icon;
    Needed<Label> rewardValue;
    Needed<KV_SkeletalButton> button;    // takes a free step
    Needed<UICouponOrVideo> buttonRV;
    Needed<KV_SkeletalIAPButton> buttonIAP;
    Needed<SceneObject> completed;

    FIELDS(UIPerseveranceReward, Component, perseveranceManager, step, panel, collectedPanel, unlockedPanel, lockedPanel, icon, rewardValue, button,
           buttonRV, buttonIAP, completed)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;

private:
    void UpdateVisual();
    void ShowArrow(bool isCompleted, bool isCurrent) const;
    void TellWhatComesFirst();
};
