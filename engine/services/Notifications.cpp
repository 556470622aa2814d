#include "engine/services/Notifications.h"
#include "engine/services/Prompts.h"

int LocalNotifications::Schedule(LocalNotification notification) {
    notification.id = ++lastId;
    pending.push_back(std::move(notification));
    return lastId;
}

Task<> NotificationPermission::Request() {
    co_await Services::Reply("notifications.permission");
    isGranted = co_await ServicePrompts::Ask({"services.Notifications", "services.NotifyQuestion", {"services.Allow", "services.DontAllow"}}) == 0;
    Services::Keep("notifications", isGranted);
}
