/*
 * Turns requests from the services board into notifications on the device. Reminders due close
 * together are gathered in one Call, and whenever a Call gains a reminder its notification is
 * replaced by a new one. The reminders of a Call share its device id, which is how a cancellation
 * finds it. When the player returns, the notifications and the calls are dropped together.
 */
#include "game/core/reminders/KV_NotificationManager.h"
#include "engine/object/Contains.h"
#include "engine/services/Notifications.h"
#include "game/services/ServicesBoard.h"
#include <fmt/ranges.h>
#include <ranges>

REGISTER(KV_NotificationManager);

void KV_NotificationManager::OnCreate() {
    TheServices().notificationRequest->Register(this, &KV_NotificationManager::SendNotification);
    TheServices().cancelNotificationRequest->Register(this, &KV_NotificationManager::CancelNotification);
}

void KV_NotificationManager::OnFirstFrame() {
    Statics<LocalNotifications>().Initialize({{ChannelGame, "Game Alerts", "Game notifications"},
                                              {ChannelNews, "News", "News and Events"},
                                              {ChannelReminder, "Reminders", "Reminders"}});
    // Those scheduled in an earlier session are still on the device, while "calls" starts empty.
    Statics<LocalNotifications>().CancelAll();
}

void KV_NotificationManager::OnPause(bool isPaused) {
    if (isPaused) return;
    Statics<LocalNotifications>().CancelAll();
    // Calls left here would take in later reminders and merge them with ones that were cancelled.
    calls.clear();
}

void KV_NotificationManager::SendNotification(const Ref<KV_NotificationData>& data) {
    if (!data) return;
    DateTime due = data->GetDate();
    // The whole span including the new reminder must stay under 30 minutes, so a call can't grow
    // link by link. For a call from 8:00 to 8:20, one due at 8:29 joins (29 minutes), but one at
    // 8:35 doesn't.
    auto isNear = [due](const Call& call) { return std::max(call.due, due) - std::min(call.first, due) < TimeSpan::FromMinutes(30); };
    auto call = std::ranges::find_if(calls, isNear);
    // The insertion may move the calls in memory, so the iterator it returns must be used from
    // here on.
    if (call == calls.end()) call = calls.insert(call, Call{.first = due, .due = due});
    call->first = std::min(call->first, due);
    // The shared notification comes at the latest of these times, so no reminder is shown too
    // early.
    call->due = std::max(call->due, due);
    AddOnce(call->reminders, data);
    Schedule(*call);
}

/// Replaces what the device has of this call. The first reminder gives the title, and a tap leads to what it is about. The text names
/// the others.
void KV_NotificationManager::Schedule(Call& call) {
    // The call must have a reminder already, which is why SendNotification() adds it before
    // scheduling.
    auto& first = *call.reminders.front();
    std::vector<std::string> others;
    for (auto& other : call.reminders | std::views::drop(1)) others.push_back(other->Title());
    // Without this the previous notification of the call would appear beside the new one.
    Statics<LocalNotifications>().Cancel(call.id);
    // Of three reminders A, B and C, the title is A's and the text is "B · C", made of titles. A
    // single reminder shows its own body.
    call.id = Statics<LocalNotifications>().Schedule(
        {.title = first.Title(), .body = others.empty() ? first.body.Get() : fmt::format("{}", fmt::join(others, " · ")),
         .channel = first.notificationChannel.empty() ? ChannelGame : first.notificationChannel,
         .smallIcon = first.smallIconName, .largeIcon = first.largeIconName, .data = first.CampaignId(), .dueTicks = call.due.ticks,
         .badge = first.badgeNumber == -1 ? std::nullopt : std::optional(first.badgeNumber), .reschedule = first.reschedule});
    // The earlier reminders need the new id as well, or cancelling one of them would miss the
    // call.
    for (auto& reminder : call.reminders) reminder->SaveID(call.id);
}

void KV_NotificationManager::CancelNotification(const Ref<KV_NotificationData>& data) {
    if (!data) return;
    Statics<LocalNotifications>().Cancel(data->ID());
    // With the call gone, the next reminder for that time starts a new one.
    std::erase_if(calls, [&](const Call& call) { return call.id == data->ID(); });
}
