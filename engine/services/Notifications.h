// Notices that the device shows while the game is not running, and the player's permission for them. The stand-in keeps a
// list; a notice is due when its time has come.
#pragma once
#include "engine/services/Service.h"
#include "engine/time/DateTime.h"

struct NotificationChannel {
    std::string id, name, description;
};

struct LocalNotification {
    int id = 0;
    std::string title, body, channel, smallIcon, largeIcon, data;
    DateTime time;
    std::optional<int> badge;
    bool reschedule = false;
};

class LocalNotifications {
public:
    void Initialize(std::vector<NotificationChannel> given) { channels = std::move(given); }
    int Schedule(LocalNotification);  // its id
    void Cancel(int id) { std::erase_if(pending, [&](auto& one) { return one.id == id; }); }
    void CancelAll() { pending.clear(); }
    const std::vector<LocalNotification>& GetPending() const { return pending; }
    const std::vector<NotificationChannel>& GetChannels() const { return channels; }

    /// The data of the notice that opened the game, if one did.
    std::optional<std::string> openedBy;

private:
    std::vector<NotificationChannel> channels;
    std::vector<LocalNotification> pending;
    int lastId = 0;
};

/// The device's side of the permission. Its settings screen is a prompt.
class NotificationPermission {
public:
    NotificationPermission() { Services::Read("notifications", isGranted); }
    int GetSystemLevel() const { return 33; }  // from 33 on it is asked for while the game runs
    bool HasPermission() const { return isGranted; }
    bool AreNotificationsEnabled() const { return isGranted; }
    Task<> Request();
    Task<> OpenSettings() { return Request(); }

private:
    bool isGranted = false;
};
