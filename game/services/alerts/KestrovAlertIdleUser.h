// Ends a game that nobody plays any more: when nothing was touched for a while it counts down, and at zero the program quits. The
// player earns on while he is away. A simulated game never asks, unless a test wants it to.
#pragma once
#include "game/core/events/KV_SharedReference.h"
#include "game/services/alerts/KestrovAlertDialog.h"

class Label;

class KestrovAlertIdleUser : public KestrovAlertDialog {
public:
    bool autoInit = true;
    Usual<SharedBool> checkIfUserIsIdle;
    KV_SharedFloatReference secondIdleTimeToCatch = 300.f;
    KV_SharedIntReference secondToKeepPopupActive = 15;
    Needed<Label> counterTXT;

    void OpenAlertDialog() override;
    void PauseCheckIdle() { isChecking = false; }
    void ResumeCheckIdle();
    void CloseTheApplication();

    FIELDS(KestrovAlertIdleUser, KestrovAlertDialog, autoInit, checkIfUserIsIdle, secondIdleTimeToCatch, secondToKeepPopupActive, counterTXT)
    OPERATIONS(KestrovAlertIdleUser, PauseCheckIdle, ResumeCheckIdle, CloseTheApplication)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void CheckIfIdle();
    void UpdateCounter();
    void ShowCounter();

    double LastIdleTime = 0;  // when something was touched last
    bool isChecking = true;
    int seconds = 0;          // left
    Tween nextSecond;
};
