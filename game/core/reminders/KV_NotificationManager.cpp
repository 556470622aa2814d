#include "game/core/reminders/KV_NotificationManager.h"
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/services/Notifications.h"
#include "engine/time/Time.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/services/ServicesBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(KV_NotificationManager);
REGISTER(KV_NotificationOpenTracker);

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

void KV_NotificationOpenTracker::OnCreate() { campaignId = Statics<LocalNotifications>().openedBy.value_or(""); }

/// Several may share a campaign, such as the missions of a day and those of a week: then it is the one that was sent last.
void KV_NotificationOpenTracker::OnFirstFrame() {
    if (!WasOpenByNotification()) return;
    Ref<KV_NotificationData> meant;
    for (auto& data : Statics<Content>().All<KV_NotificationData>()) {
        if (data->CampaignId() != campaignId) continue;
        if (!meant || data->ID() == Statics<LocalNotifications>().openedId) meant = data;
    }
    if (meant) LeadTo(meant);
}

bool KV_NotificationOpenTracker::IsFree() const {
    return TheRun().IsPlaying() && !TheInterface().anyWindowIsOpen->GetValue() && !TheBattle().inTutorial->GetValue();
}

/// What greets him comes first, one window after the other. And nothing comes under a finger that taps: it might buy something.
Routine KV_NotificationOpenTracker::Lead(Ref<KV_NotificationData> data) {
    constexpr double rest = 0.8;  // seconds
    for (double since = Time::Unscaled(); Time::Unscaled() - since < rest; co_await NextFrame{})
        if (!IsFree() || !Input::GetTouches().empty()) since = Time::Unscaled();
    data->leadsTo.Invoke();
}
