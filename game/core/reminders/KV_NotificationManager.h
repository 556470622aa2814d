// Hands the game's notices to the device. They only wait there while the player is away: each return takes all of them back.
#pragma once
#include "game/core/reminders/KV_NotificationData.h"

class KV_NotificationManager : public Component {
public:
    std::string ChannelGame = "game", ChannelNews = "news", ChannelReminder = "reminder";

    FIELDS(KV_NotificationManager, Component, ChannelGame, ChannelNews, ChannelReminder)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnPause(bool isPaused) override;

private:
    void SendNotification(const Ref<KV_NotificationData>&);
    void CancelNotification(const Ref<KV_NotificationData>&);
};
