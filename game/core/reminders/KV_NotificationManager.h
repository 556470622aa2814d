// Schedules the game's notifications on the device. They exist only while the player is away: when he returns, all are cancelled.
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
