/*
 * Schedules notices with the device from a KV_NotificationData and a delay. LeaveNotice checks
 * that there is data and that the device allows notices; SendNotification checks only the delay,
 * so whoever calls it directly must pass data that isn't null.
 */
#include "game/services/notifications/PushNotificationExtensions.h"
#include "engine/data/Registry.h"
#include "engine/services/Notifications.h"
#include "engine/time/Time.h"
#include "game/services/notifications/KV_NotificationData.h"

REGISTER(KV_NotificationData);

bool PushNotificationExtensions::NotificationsEnabled() { return Statics<NotificationPermission>().AreNotificationsEnabled(); }
bool PushNotificationExtensions::IsNotificationActive(const Ref<KV_NotificationData>& data) { return data && NotificationsEnabled(); }

void PushNotificationExtensions::SendNotification(const Ref<KV_NotificationData>& data, const KV_Time& delay) {
    if (delay.GetTotalHours() < 1) return;
    // Only -1 means no badge; 0 is handed on as a number.
    std::optional<int> badge = data->badgeNumber == -1 ? std::nullopt : std::optional(data->badgeNumber);
    Statics<LocalNotifications>().Schedule({.title = data->title.Get(), .body = data->body.Get(), .channel = data->notificationChannel,
                                            .smallIcon = data->smallIconName, .largeIcon = data->largeIconName, .data = data->campaignId,
                                            .time = Time::DeviceNow() + delay.GetTimeSpan(), .badge = badge, .reschedule = data->reschedule});
}

void PushNotificationExtensions::LeaveNotice(const Ref<KV_NotificationData>& data, TimeSpan delay) {
    // Saturate keeps a delay too long for an int at the int's limit, where a plain cast could not
    // represent it.
    if (IsNotificationActive(data)) SendNotification(data, KV_Time(0, 0, Saturate<int>(delay.TotalSeconds())));
}

void PushNotificationExtensions::CancelAll() { Statics<LocalNotifications>().CancelAll(); }
