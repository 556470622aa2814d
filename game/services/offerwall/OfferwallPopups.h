// Components that open and close the popups about offers.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Ease.h"
#include "game/core/events/KV_LifecycleEvents.h"

class Button;
class Element;
class UIWindow;

/// Fades a popup in and out while its panel grows or shrinks, in real time.
class KV_OW_PopupHandler : public KV_LifecycleEvents {
public:
    Needed<SceneObject> pauseObjectRef;
    std::vector<Ref<Button>> UI_buttons;
    Needed<Element> canvasGroup;
    Needed<SceneObject> popupGO;
    float delayAppear = 0, delayDisappear = 0, delayPopIn = 0, delayPopOut = 0;
    float durationAppear = 0.2f, durationDisappear = 0.2f, durationPopIn = 0.3f, durationPopOut = 0.2f;
    Ease easeAppear = Ease::OutQuad, easeDisappear = Ease::OutQuad, easePopIn = Ease::OutBack, easePopOut = Ease::InBack;
    bool canPause = true, canPopIN = true, canPopOut = true;
    CallList<> EV_appearCompleted, EV_disappearCompleted;

    void Animation_Appear();
    void PopIN();
    void Animation_Disappear();
    void PopOUT();
    void SetButtonsInteractStatus(bool);
    void PauseGame();
    void ResumeGame();

    FIELDS(KV_OW_PopupHandler, KV_LifecycleEvents, pauseObjectRef, UI_buttons, canvasGroup, popupGO, delayAppear, delayDisappear,
           delayPopIn, delayPopOut, durationAppear, durationDisappear, durationPopIn, durationPopOut, easeAppear, easeDisappear,
           easePopIn, easePopOut, canPause, canPopIN, canPopOut, EV_appearCompleted, EV_disappearCompleted)
    OPERATIONS(KV_OW_PopupHandler, Animation_Appear, PopIN, Animation_Disappear, PopOUT, SetButtonsInteractStatus, PauseGame, ResumeGame)
};

/// Makes one of two lists of calls after a delay in real time.
class KV_OW_ShowPopup : public Component {
public:
    CallList<> EV_ShowOW_Propouse, EV_ShowOW_Reward;

    void ShowOW_Propose(float delay);
    void ShowOW_Reward(float delay);

    FIELDS(KV_OW_ShowPopup, Component, EV_ShowOW_Propouse, EV_ShowOW_Reward)
    OPERATIONS(KV_OW_ShowPopup, ShowOW_Propose, ShowOW_Reward)

private:
    void ShowSoon(float delay, CallList<>&);
};

/// Closes the popup of earned ingots once they were claimed, with a delay in which they fly.
class KV_OWRewardPopup : public Component {
public:
    float delay = 1;
    Needed<Element> background;
    Needed<SceneObject> popup, dropsFrom;
    Needed<UIWindow> CanvasPopup;

    void DisableAnimation();

    FIELDS(KV_OWRewardPopup, Component, delay, background, popup, dropsFrom, CanvasPopup)
    OPERATIONS(KV_OWRewardPopup, DisableAnimation)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool isEnding = false;
};
