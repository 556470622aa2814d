// Hands the game's notices to the device. They only wait there while the player is away: each return takes all of them back.
#pragma once
#include "game/services/notifications/KV_NotificationData.h"

class KV_NotificationManager : public Component {
public:
    std::string ChannelGame = "game", ChannelNews = "news", ChannelReminder = "reminder";
    Usual<KV_NotificationDataEvent> notificationRequest{"NotificationRequest"}, cancelNotificationRequest{"CancelNotificationRequest"};

    FIELDS(KV_NotificationManager, Component, ChannelGame, ChannelNews, ChannelReminder, notificationRequest, cancelNotificationRequest)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnPause(bool isPaused) override;

private:
    void SendNotification(const Ref<KV_NotificationData>&);
    void CancelNotification(const Ref<KV_NotificationData>&);
};

/// Whether the player came by one of them, and by which.
class KV_NotificationOpenTracker : public Component {
public:
    bool WasOpenByNotification() const { return !campaignId.empty(); }
    const std::string& CampaignId() const { return campaignId; }
    FIELDS(KV_NotificationOpenTracker, Component)

protected:
    void OnCreate() override;

private:
    std::string campaignId;  // in lower case
};
