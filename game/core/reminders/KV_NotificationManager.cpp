#include "game/core/reminders/KV_NotificationManager.h"
#include "engine/services/Notifications.h"
#include "game/services/ServicesBoard.h"

REGISTER(KV_NotificationManager);

void KV_NotificationManager::OnCreate() {
    TheServices().notificationRequest->Register(this, &KV_NotificationManager::SendNotification);
    TheServices().cancelNotificationRequest->Register(this, &KV_NotificationManager::CancelNotification);
}

void KV_NotificationManager::OnFirstFrame() {
    Statics<LocalNotifications>().Initialize({{ChannelGame, "Game Alerts", "Game notifications"},
                                              {ChannelNews, "News", "News and Events"},
                                              {ChannelReminder, "Reminders", "Reminders"}});
    Statics<LocalNotifications>().CancelAll();
}

void KV_NotificationManager::OnPause(bool isPaused) {
    if (!isPaused) Statics<LocalNotifications>().CancelAll();
}

void KV_NotificationManager::SendNotification(const Ref<KV_NotificationData>& data) {
    if (!data) return;
    data->SaveID(Statics<LocalNotifications>().Schedule(
        {.title = data->Title(), .body = data->body.Get(), .channel = data->notificationChannel.empty() ? ChannelGame : data->notificationChannel,
         .smallIcon = data->smallIconName, .largeIcon = data->largeIconName, .data = data->CampaignId(), .dueTicks = data->GetDate().ticks,
         .badge = data->badgeNumber == -1 ? std::nullopt : std::optional(data->badgeNumber), .reschedule = data->reschedule}));
}

void KV_NotificationManager::CancelNotification(const Ref<KV_NotificationData>& data) {
    if (data) Statics<LocalNotifications>().Cancel(data->ID());
}
