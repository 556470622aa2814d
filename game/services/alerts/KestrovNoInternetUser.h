// The alert that the network is gone. It opens once, in a break between two levels, and again when the player comes back to the
// game. It closes by itself when the network is back; the player can also close it and play on.
#pragma once
#include "engine/time/Interval.h"
#include "game/services/ServicesBoard.h"
#include "game/services/alerts/KestrovAlertDialog.h"

class KestrovNoInternetUser : public KestrovAlertDialog {
public:
    void CheckIfInternetIsOn();
    void CheckIfConnectionBack();

    FIELDS(KestrovNoInternetUser, KestrovAlertDialog)
    OPERATIONS(KestrovNoInternetUser, CheckIfInternetIsOn, CheckIfConnectionBack)

protected:
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    void OpenIfStillGone();
    bool wasTold = false;  // whether the alert came since the network is gone
    Interval check = Interval::FromNowOn(1);
};

/// Switches the network check on, in the first scene that has this component.
class KestrovAlertsDialogManager : public Component {
public:
    FIELDS(KestrovAlertsDialogManager, Component)
protected:
    void OnFirstFrame() override { TheServices().canCheckInternet->SetValue(true); }
};

/// Makes the calls of onSuccess or onFail, depending on whether there is a network.
class InternetConnectionChecker : public Component {
public:
    bool checkOnStart = true;
    CallList<> onSuccess, onFail;

    void CheckConnection();

    FIELDS(InternetConnectionChecker, Component, checkOnStart, onSuccess, onFail)
    OPERATIONS(InternetConnectionChecker, CheckConnection)

protected:
    void OnFirstFrame() override { if (checkOnStart) CheckConnection(); }
};
