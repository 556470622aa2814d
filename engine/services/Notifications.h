// Notifications that the device shows while the game is not running, and the player's permission for them. The stand-in stores them.
// Those whose time came meanwhile are listed at the next start, and the player may open the game from one (NoticesView).
#pragma once
#include "engine/services/Service.h"
#include "engine/time/DateTime.h"

struct NotificationChannel {
    std::string id, name, description;
};

struct LocalNotification {
    int id = 0;
    std::string title, body, channel, smallIcon, largeIcon, data;
    std::int64_t dueTicks = 0;  // of the device's clock
    std::optional<int> badge;
    bool reschedule = false;

    DateTime GetTime() const { return {dueTicks}; }
    FIELDS(LocalNotification, NoBase, id, title, body, channel, smallIcon, largeIcon, data, dueTicks, badge, reschedule)
};

class LocalNotifications {
public:
    LocalNotifications();
    void Initialize(std::vector<NotificationChannel> given) { channels = std::move(given); }
    int Schedule(LocalNotification);  // its id
    void Cancel(int id);
    void CancelAll();  // what was already shown stays
    const std::vector<LocalNotification>& GetPending() const { return kept.pending; }
    const std::vector<NotificationChannel>& GetChannels() const { return channels; }

    /// What the device has shown since the game last ran, the latest first.
    const std::vector<LocalNotification>& GetShown() const { return shown; }
    void Open(const LocalNotification& notice) { openedBy = notice.data; openedId = notice.id; }

    /// The data of the notice that opened the game, if one did.
    std::optional<std::string> openedBy;
    int openedId = 0;

private:
    void Keep() const { Services::Keep("notices", kept); }

    struct Kept {
        int lastId = 0;
        std::vector<LocalNotification> pending;
        FIELDS(Kept, NoBase, lastId, pending)
    } kept;
    std::vector<NotificationChannel> channels;
    std::vector<LocalNotification> shown;
};

/// What kind of device the stand-in is.
class DeviceSettings : public ConfigAsset {
public:
    bool isAndroid = true;
    int systemLevel = 33;  // from 33 on the permission is asked for while the game runs, before that only in the device's settings
    FIELDS(DeviceSettings, ConfigAsset, isAndroid, systemLevel)
    static const DeviceSettings& Get();
};

/// The device's side of the permission. Its question and its settings lie over the game, which loses the focus and stands still.
class NotificationPermission : public Object {
public:
    NotificationPermission() { Services::Read("notifications", isGranted); }
    bool HasPermission() const { return isGranted; }
    bool AreNotificationsEnabled() const { return isGranted; }
    Task<> Request();
    Task<> OpenSettings();
    bool IsAsking() const { return isAsking; }  // the player hasn't answered yet, whatever the window's focus says

private:
    Task<> Ask(std::string request, std::string question);
    bool isGranted = false, isAsking = false;
};
