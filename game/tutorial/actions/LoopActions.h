// What steps can do as long as they last: keep the hand on something that the player can use just now, and take it away when he
// can't. While the hand is there, no banner is.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"
#include "game/tutorial/TutorialPointerConfiguration.h"
#include "game/tutorial/data/TutorialLoopAction.h"

/// Points whenever there is something to point at that a finger gets to, and no lesson has the hand.
class PointingLoop : public TutorialLoopAction {
public:
    void StartLoop() override {}
    void Update() override;
    void EndLoop() override { Hide(); }

    FIELDS(PointingLoop, TutorialLoopAction)

protected:
    virtual const TutorialPointerConfiguration* FindTarget() = 0;  // none: there is nothing just now
    void Hide();

private:
    const TutorialPointerConfiguration* shown = nullptr;
};

/// A stat that he can pay.
class LoopActionUpgrade : public PointingLoop {
public:
    ::UpgradeType UpgradeType = ::UpgradeType::Income;
    TutorialPointerConfiguration tutorialPointerConfiguration;
    FIELDS(LoopActionUpgrade, PointingLoop, UpgradeType, tutorialPointerConfiguration)
protected:
    const TutorialPointerConfiguration* FindTarget() override;
};

/// ... or any of them, another one after each purchase.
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

/// The quest that waits to be paid.
class LoopActionClickQuest : public PointingLoop {
public:
    TutorialPointerConfiguration target;
    FIELDS(LoopActionClickQuest, PointingLoop, target)
protected:
    const TutorialPointerConfiguration* FindTarget() override;
};

/// Where the quest leads, again and again until it is done.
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

/// Asks him to tap whenever he has stopped.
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
