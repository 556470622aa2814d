// Loop actions of tutorial steps: they keep the pointing hand on something that the player can use just now, and take it away when he
// can't. The ad banner is hidden while the hand is shown.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"
#include "game/tutorial/TutorialPointerConfiguration.h"
#include "game/tutorial/data/TutorialLoopAction.h"

/// Shows the hand while FindTarget() has something that a tap reaches, unless a tutorial or another of these actions uses the hand.
class PointingLoop : public TutorialLoopAction {
public:
    void StartLoop() override {}
    void Update() override;
    void EndLoop() override { Hide(); }

    FIELDS(PointingLoop, TutorialLoopAction)

protected:
    virtual const TutorialPointerConfiguration* FindTarget() = 0;  // null: nothing to point at just now
    void Hide();

private:
    const TutorialPointerConfiguration* shown = nullptr;
};

/// Points at the upgrade button of one stat while the player can pay for it.
class LoopActionUpgrade : public PointingLoop {
public:
    ::UpgradeType UpgradeType = ::UpgradeType::Income;
    TutorialPointerConfiguration tutorialPointerConfiguration;
    FIELDS(LoopActionUpgrade, PointingLoop, UpgradeType, tutorialPointerConfiguration)
protected:
    const TutorialPointerConfiguration* FindTarget() override;
};

/// Points at the upgrade button of any stat that the player can pay for, picked at random, and anew after each purchase.
class LoopActionAnyUpgrade : public PointingLoop {
public:
    KV_Dictionary<UpgradeType, TutorialPointerConfiguration> configurations;
    void StartLoop() override;
    void EndLoop() override;
    FIELDS(LoopActionAnyUpgrade, PointingLoop, configurations)
protected:
    const TutorialPointerConfiguration* FindTarget() override;
private:
    void Instance_OnUpgrade() { currentUpgrade.reset(); }
    std::optional<UpgradeType> currentUpgrade;
};

/// Points at the current quest while it is done and its reward waits to be collected.
class LoopActionClickQuest : public PointingLoop {
public:
    TutorialPointerConfiguration target;
    FIELDS(LoopActionClickQuest, PointingLoop, target)
protected:
    const TutorialPointerConfiguration* FindTarget() override;
};

/// Has QuestButtonHelper show where the current quest leads, again and again until the quest is done.
class LoopShowQuestPointer : public TutorialLoopAction {
public:
    void StartLoop() override {}
    void Update() override;
    void EndLoop() override;
    FIELDS(LoopShowQuestPointer, TutorialLoopAction)
private:
    void LoopShow();
    bool showing = false;
    Tween timeToShowAgain;
};

/// Shows the request to tap whenever the player has stopped tapping.
class LoopWheneverTappingScreen : public TutorialLoopAction {
public:
    float TimeNoClickingToShow = 5;  // seconds
    void StartLoop() override { isShowing = false; secondsIdle = 0; }
    void Update() override;
    void EndLoop() override { Show(false); }
    FIELDS(LoopWheneverTappingScreen, TutorialLoopAction, TimeNoClickingToShow)
private:
    void Show(bool);
    bool isShowing = false;
    float secondsIdle = 0;
};
