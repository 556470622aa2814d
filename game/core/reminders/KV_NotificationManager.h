// Schedules the game's notifications on the device. They exist only while the player is away: when he returns, all are cancelled.
// Reminders that are due within half an hour, such as all that waited for the morning, come together as one notification.
#pragma once
#include "engine/time/DateTime.h"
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
    struct Call {
        DateTime first, due;  // when the first and the last of its reminders are due
        std::vector<Ref<KV_NotificationData>> reminders;
        int id = 0;  // the device's
    };
    void Schedule(Call&);
    void SendNotification(const Ref<KV_NotificationData>&);
    void CancelNotification(const Ref<KV_NotificationData>&);  // with all that come together with it

    std::vector<Call> calls;  // since the player left
};
