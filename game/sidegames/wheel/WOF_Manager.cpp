/*
 * Drives the wheel's manager, which has no frame updates of its own. Until Initialize() succeeds
 * it is tried again at each interval, because it does nothing while the wheel's gate is closed.
 */
#include "game/sidegames/wheel/WOF_Manager.h"
#include "engine/data/Registry.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"

REGISTER(WOF_Manager);

void WOF_Manager::OnFrame() {
    if (!contUpdate.IsDue()) return;
    auto& wheel = *TheSidegames().wheel;
    if (wheel.Initialized()) wheel.Update();
    else wheel.Initialize();
}

void WOF_Manager::OnPause(bool isPaused) {
    auto& wheel = *TheSidegames().wheel;
    // On return this also starts a bought spin that was waiting.
    wheel.SetFocusState(!isPaused);
    if (isPaused && wheel.Initialized()) PushNotificationExtensions::LeaveNotice(wheelTurnsAgain, wheel.GetTimeLeft());
}
