// Starts the resilience rewards with the battle, and sees when a gift is ready.
#pragma once
#include "engine/object/Component.h"

class ResilienceRewardsManagerSO;

class ResilienceRewardsManager : public Component {
public:
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};
    FIELDS(ResilienceRewardsManager, Component, resilienceRewardsManager)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float cont = 0;
};
