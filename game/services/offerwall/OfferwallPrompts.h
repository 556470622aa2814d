// When the game speaks of offers by itself: a button over the battle with a red dot, and a popup in the break between two levels.
// A timer and a counter of ingots from videos keep both rare.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "game/services/offerwall/OfferwallConditions.h"

class KV_OW_PopupHandler;
class UIWindow;

class KV_OW_VisibilityManager_OWButton : public Component {
public:
    Needed<SharedBool> OWButtonEnable;
    Needed<SharedVoidEvent> OW_ButtonShow, OW_ButtonHide;
    Ref<SceneObject> button;  // there while it is enabled
    OW_Conditions conditions;

    void Show();
    void Hide();

    FIELDS(KV_OW_VisibilityManager_OWButton, Component, OWButtonEnable, OW_ButtonShow, OW_ButtonHide, button, conditions)

protected:
    void OnCreate() override;
};

class KV_OW_VisibilityManager_Popup : public Component {
public:
    Needed<UIWindow> popup;
    Needed<KV_OW_PopupHandler> popupHandler;
    Needed<SharedVoidEvent> KV_OW_freeingots_AutoShow, KV_OW_freeingots_ShowFromButton, KV_OW_popup_Hide, KV_OW_IngotsCounterRV_Reset, KV_OW_Timer_Start;
    OW_Conditions conditions, conditions_ShowFromButton;
    Needed<SharedString> FreeIngotsOrigin;
    // After so many levels of a run it asks for a break between two.
    Usual<SharedVoidEvent> onLevelStart;
    int levelsBefore = 6;

    void Show();
    void ShowFromButton();
    void Hide();

    FIELDS(KV_OW_VisibilityManager_Popup, Component, popup, popupHandler, KV_OW_freeingots_AutoShow, KV_OW_freeingots_ShowFromButton, KV_OW_popup_Hide,
           KV_OW_IngotsCounterRV_Reset, KV_OW_Timer_Start, conditions, conditions_ShowFromButton, FreeIngotsOrigin, onLevelStart, levelsBefore)

protected:
    void OnCreate() override;

private:
    void Open(const std::string& origin);
    void CountLevel();
    int levels = 0;
};

/// While it runs, nothing speaks of offers by itself.
class KV_OWTimer : public Component {
public:
    Needed<SharedInt> KV_OW_timer;  // seconds
    Needed<SharedBool> KV_OW_IsTimerFinished;
    Needed<SharedVoidEvent> KV_OW_TimerStart, KV_OW_TimerFinished;
    OW_Conditions conditions;

    void StartTimer();
    void StopTimer();

    FIELDS(KV_OWTimer, Component, KV_OW_timer, KV_OW_IsTimerFinished, KV_OW_TimerStart, KV_OW_TimerFinished, conditions)

protected:
    void OnCreate() override;

private:
    Routine Wait();
    Routines::Id running{};
};

/// Ingots that the player earned by videos since offers were last spoken of.
class KV_OWCollectedIngotsFromRV : public Component {
public:
    Needed<SharedInt> KV_OW_countetIngotsRV;
    std::vector<std::string> rvKeys;  // the placements that count
    Needed<SharedStringEvent> KV_ADS_REQUEST_RewardedVideo, KV_ADS_OnRVComplete;
    Needed<SharedVoidEvent> KV_OW_IngotsCounterRV_Reset;
    OW_Conditions conditions;

    void ResetCount();
    void RV_Requested(const std::string& placement);
    void RV_Completed(const std::string& placement);

    FIELDS(KV_OWCollectedIngotsFromRV, Component, KV_OW_countetIngotsRV, rvKeys, KV_ADS_REQUEST_RewardedVideo, KV_ADS_OnRVComplete, KV_OW_IngotsCounterRV_Reset, conditions)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void SetCount(int);
    int ingotsRWRequest = 0;  // in the wallet, before the video
};
