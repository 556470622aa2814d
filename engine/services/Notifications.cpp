/*
 * Keeps scheduled notices in a saved list, and asks for the permission in a prompt over the halted
 * game. On construction, notices whose time has come move from pending to shown; later calls
 * change pending and save it.
 */
#include "engine/services/Notifications.h"
#include "engine/data/Content.h"
#include "engine/services/Prompts.h"
#include "engine/system/Application.h"
#include "engine/time/Time.h"

REGISTER(DeviceSettings);

LocalNotifications::LocalNotifications() {
    Services::Read("notices", kept);
    // Latest first; those due at the same tick keep their stored order.
    std::ranges::stable_sort(kept.pending, std::greater(), &LocalNotification::dueTicks);
    auto isDue = [](auto& notice) { return notice.GetTime() <= Time::DeviceNow(); };
    std::ranges::copy_if(kept.pending, std::back_inserter(shown), isDue);
    std::erase_if(kept.pending, isDue);
}

int LocalNotifications::Schedule(LocalNotification notification) {
    // Replaces any id the caller set. lastId is saved and CancelAll leaves it alone, so ids start
    // at 1 and are not reused.
    notification.id = ++kept.lastId;
    kept.pending.push_back(std::move(notification));
    Keep();
    return kept.lastId;
}

void LocalNotifications::Cancel(int id) {
    if (std::erase_if(kept.pending, [&](auto& one) { return one.id == id; })) Keep();
}

/// Saves even if none is pending: the file still has those that the device has shown since the last run.
void LocalNotifications::CancelAll() {
    kept.pending.clear();
    Keep();
}

const DeviceSettings& DeviceSettings::Get() {
    auto all = Statics<Content>().All<DeviceSettings>();
    return all.empty() ? Statics<DeviceSettings>() : *all.front();
}

Task<> NotificationPermission::Request() { return Ask("notifications.permission", "services.NotifyQuestion"); }
Task<> NotificationPermission::OpenSettings() { return Ask("notifications.settings", "services.NotifySettings"); }

Task<> NotificationPermission::Ask(std::string request, std::string question) {
    co_await Services::Reply(request);
    // Set before the focus goes and cleared before it returns, so that whoever reacts to the focus
    // can tell the question from a real switch.
    isAsking = true;
    Application::Get().Focus(false);
    Time::SetScale(this, 0);
    // Allow is button 0; any other result also takes back a permission granted before.
    isGranted = co_await ServicePrompts::Ask({"services.Notifications", question, {"services.Allow", "services.DontAllow"}}) == 0;
    Services::Keep("notifications", isGranted);
    Time::SetScale(this, 1);
    isAsking = false;
    Application::Get().Focus(true);
}
