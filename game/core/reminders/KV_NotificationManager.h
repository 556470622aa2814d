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

/// Whether the player came by one of them, and by which. It leads him to what that one spoke of, as soon as nothing else is shown and his
/// finger rests.
class KV_NotificationOpenTracker : public Component {
public:
    bool WasOpenByNotification() const { return !campaignId.empty(); }
    const std::string& CampaignId() const { return campaignId; }
    void LeadTo(const Ref<KV_NotificationData>& data) { StartRoutine(Lead(data)); }
    FIELDS(KV_NotificationOpenTracker, Component)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    bool IsFree() const;
    Routine Lead(Ref<KV_NotificationData>);

    std::string campaignId;  // in lower case
};
