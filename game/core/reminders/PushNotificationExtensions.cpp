/*
 * Decides whether and when a reminder is sent, then raises the request on the services board,
 * where KV_NotificationManager takes it. LeaveNotice() is the careful way in: it checks that
 * notifications are enabled and the campaign is active, and moves the time out of the night. The
 * SendNotification() functions skip those checks.
 */
#include "game/core/reminders/PushNotificationExtensions.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "game/services/ServicesBoard.h"
#include "game/core/reminders/PushNotificationManager.h"
#include "game/core/reminders/PushNotificationManagerSO.h"

static Ref<PushNotificationManagerSO> GetManager() {
    auto manager = PushNotificationManagerSO::Instance();
    if (!manager) Log::Error("[PushNotification] PushNotificationManagerSO.Instance is null. Did you call Init()?");
    return manager;
}

/// Delays a notification that is due between midnight and eight until eight in the morning, unless it is due already.
static TimeSpan UntilHeIsAwake(TimeSpan delay) {
    if (delay <= TimeSpan()) return delay;
    // The remainder of a day's ticks is the local time since midnight. At 23:00 a delay of 3 h
    // gives 2 h, so 8 - 2 = 6 h are added and it comes at 8:00. For 15:00 the difference is -7 h,
    // and the maximum makes it zero.
    TimeSpan hour{(Time::DeviceNow() + delay).ToLocal().ticks % TimeSpan::FromDays(1).ticks};
    return delay + std::max(TimeSpan(), TimeSpan::FromHours(8) - hour);
}

void PushNotificationExtensions::LeaveNotice(const Ref<KV_NotificationData>& data, TimeSpan delay) {
    if (!data || !PushNotificationManager::Instance()->NotificationsEnabled() || !IsNotificationActive(data)) return;
    // Seconds are rounded up, so that the rounding can't bring it before eight.
    SendNotification(data, KV_Time(0, 0, Saturate<int>(std::ceil(UntilHeIsAwake(delay).TotalSeconds()))));
}

bool PushNotificationExtensions::IsNotificationActive(const Ref<KV_NotificationData>& data) {
    auto manager = GetManager();
    // A missing manager or missing data counts as not active.
    return manager && data && manager->IsPushNotificationActive(data->CampaignId());
}

void PushNotificationExtensions::SendNotification(const Ref<KV_NotificationData>& data) {
    TheServices().notificationRequest->Raise(data);
}

void PushNotificationExtensions::SendNotification(const Ref<KV_NotificationData>& data, const KV_Time& schedule) {
    // A refused schedule sends nothing and leaves the asset's delay as it was.
    if (!IsWorthACall(schedule.GetTimeSpan())) return;
    // The delay is written into the shared asset, where GetDate() reads it, so it must be set
    // before the request is raised. It also stays for later requests that give no schedule.
    data->delay = schedule;
    SendNotification(data);
}

void PushNotificationExtensions::CancelNotification(const Ref<KV_NotificationData>& data) {
    // Reminders that were merged with this one are cancelled too.
    TheServices().cancelNotificationRequest->Raise(data);
}
