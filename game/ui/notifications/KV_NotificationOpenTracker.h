// Knows whether the player opened the game by tapping a notification, and which one. It leads him to what that one was about, as
// soon as he touches nothing and nothing else greets him.
#pragma once
#include "game/core/reminders/KV_NotificationData.h"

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
    Routine Lead(Ref<KV_NotificationData>);

    std::string campaignId;  // in lower case
};
