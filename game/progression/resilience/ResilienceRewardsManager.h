// Starts the resilience rewards when the battle's scene starts, and checks when a gift is ready.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class KV_NotificationData;
class ResilienceRewardsManagerSO;

class ResilienceRewardsManager : public Component {
public:
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};
    Usual<KV_NotificationData> resilienceRewardNotification{"GiftReady"};  // scheduled for the next gift when the player leaves the game
    FIELDS(ResilienceRewardsManager, Component, resilienceRewardsManager, resilienceRewardNotification)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    Interval cont{0.5f};
};
