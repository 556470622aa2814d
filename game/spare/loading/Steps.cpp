/*
 * Two start-up steps that each act from their first frame: one sets its flag after a delay, the
 * other may ask for the notification permission.
 */
#include "game/spare/loading/Steps.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Notifications.h"
#include "engine/time/Tween.h"
#include "game/core/reminders/PushNotificationManager.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

REGISTER(LoadWaitMinSeconds);
REGISTER(PN_ColdStartManager);

void LoadWaitMinSeconds::OnFirstFrame() { After(this, WaitSeconds, Clock::Scaled, Handler<>(this, &LoadWaitMinSeconds::CanProgress)); }

void PN_ColdStartManager::OnFirstFrame() {
    constexpr const char* requestedKey = "requestedPN_ColdStart";
    auto& kept = Preferences::Plain();
    if (!pn_coldstart->GetValue() || kept.Has(requestedKey) || Preferences::Hidden().GetBool(PushNotificationManagerSO::triedKey)) return;
    // Stored before the device is looked at, so one without the dialog is marked as well.
    kept.SetInt(requestedKey, 1);
    auto& device = DeviceSettings::Get();
    // Android asks for this permission at run time from system level 33 on.
    if (device.isAndroid && device.systemLevel >= 33) PushNotificationManager::Instance()->RequestPermissionOrOpenSettings();
}
