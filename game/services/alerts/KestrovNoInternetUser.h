// Says once that the network is gone, in a break between two levels, and again to whoever comes back to the game. It goes by itself when
// the network is there again. Whoever wants to play on closes it.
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
    bool wasTold = false;  // since it is gone
    Interval check = Interval::FromNowOn(1);
};

/// Allows the alert from the first scene that has one on.
class KestrovAlertsDialogManager : public Component {
public:
    FIELDS(KestrovAlertsDialogManager, Component)
protected:
    void OnFirstFrame() override { TheServices().canCheckInternet->SetValue(true); }
};

/// Lets designers branch on whether there is a network.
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
