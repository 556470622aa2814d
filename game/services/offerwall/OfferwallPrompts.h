// How the game itself points to offers: with a button over the battle, which has a red dot for new offers, and a popup in the
// break between two levels. A timer and a counter of ingots from videos keep both rare.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "game/services/offerwall/OfferwallConditions.h"

class KV_OW_PopupHandler;
class UIWindow;

class KV_OW_VisibilityManager_OWButton : public Component {
public:
    Usual<SharedBool> offersButtonShown;
    Usual<SharedVoidEvent> showOffersButton, hideOffersButton;
    Ref<SceneObject> button;  // active while the button is shown
    OW_Conditions conditions;

    void Show();
    void Hide();

    FIELDS(KV_OW_VisibilityManager_OWButton, Component, offersButtonShown, showOffersButton, hideOffersButton, button, conditions)

protected:
    void OnCreate() override;
};

class KV_OW_VisibilityManager_Popup : public Component {
public:
    Needed<UIWindow> popup;
    Needed<KV_OW_PopupHandler> popupHandler;
    Usual<SharedVoidEvent> freeIngotsBySelf, freeIngotsByButton, hideFreeIngots;
    OW_Conditions conditions, conditions_ShowFromButton;
    // After this many levels of a run the popup opens, in the next break between two levels.
    int levelsBefore = 6;

    void Show();
    void ShowFromButton();
    void Hide();

    FIELDS(KV_OW_VisibilityManager_Popup, Component, popup, popupHandler, freeIngotsBySelf, freeIngotsByButton, hideFreeIngots, conditions,
           conditions_ShowFromButton, levelsBefore)

protected:
    void OnCreate() override;

private:
    void Open(const std::string& origin);
    void CountLevel();
    void Announce() { freeIngotsBySelf->Raise(); }
    int levels = 0;
};

/// While this timer runs, the game doesn't point to offers.
class KV_OWTimer : public Component {
public:
    Usual<SharedInt> offersTimerSeconds;
    Usual<SharedBool> offersTimerIsOver;
    Usual<SharedVoidEvent> offersTimerFinished;
    OW_Conditions conditions;

    void StartTimer();
    void StopTimer();

    FIELDS(KV_OWTimer, Component, offersTimerSeconds, offersTimerIsOver, offersTimerFinished, conditions)

protected:
    void OnCreate() override;

private:
    Routine Wait();
    Routines::Id running{};
};

/// Counts the ingots that the player has earned by videos since the game last pointed to offers.
class KV_OWCollectedIngotsFromRV : public Component {
public:
    Usual<SharedInt> ingotsFromVideos;
    std::vector<std::string> rvKeys;  // the placements that count
    OW_Conditions conditions;

    void ResetCount();
    void RV_Requested(const std::string& placement);
    void RV_Completed(const std::string& placement);

    FIELDS(KV_OWCollectedIngotsFromRV, Component, ingotsFromVideos, rvKeys, conditions)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void SetCount(int);
    std::optional<int> ingotsRWRequest;  // in the wallet before the video; empty if the video doesn't count
};
