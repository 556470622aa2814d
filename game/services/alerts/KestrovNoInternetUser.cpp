#include "game/services/alerts/KestrovNoInternetUser.h"
#include "engine/data/Registry.h"
#include "engine/net/Reachability.h"
#include "game/services/ServicesBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(KestrovNoInternetUser);
REGISTER(KestrovAlertsDialogManager);
REGISTER(InternetConnectionChecker);

static bool IsReachable() { return GetReachability() != Reachability::None; }

void InternetConnectionChecker::CheckConnection() { (IsReachable() ? onSuccess : onFail).Invoke(); }

void KestrovNoInternetUser::CheckIfInternetIsOn() {
    if (!TheServices().canCheckInternet->GetValue() || IsReachable() || std::exchange(wasTold, true)) return;
    LevelBreak::Ask(Occasion::News, Moment::Break, {this, &KestrovNoInternetUser::OpenIfStillGone});
}

void KestrovNoInternetUser::OpenIfStillGone() { if (!IsReachable()) OpenAlertDialog(); }

void KestrovNoInternetUser::CheckIfConnectionBack() {
    if (!IsReachable()) return;
    wasTold = false;
    CloseAlertDialog();
}

void KestrovNoInternetUser::OnFrame() {
    CloseIfUnused();
    if (IsOpen() && check.IsDue()) CheckIfConnectionBack();
}

void KestrovNoInternetUser::OnPause(bool isPaused) {
    wasTold = false;
    isPaused ? CloseAlertDialog() : CheckIfInternetIsOn();
}
