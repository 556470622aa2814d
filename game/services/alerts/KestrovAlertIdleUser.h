// The alert that ends a game which nobody plays any more: after some time without input it counts down, and at zero the program
// quits. The player then earns offline income. A simulated game never checks, unless a test sets checkIfUserIsIdle.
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

    double LastIdleTime = 0;  // when the last input came
    bool isChecking = true;
    int seconds = 0;          // left of the countdown
    Tween nextSecond;
};
