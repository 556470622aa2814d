// Begins the moments at which subscriptions are offered, once in each run of the game and only for who has none. The window then
// waits for its turn between two levels (LevelBreak).
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class UIWindow;
class VIPOpenOfferCondition;

class VIPOfferConditionManager : public Component {
public:
    std::vector<Ref<VIPOpenOfferCondition>> activeConditions;
    Needed<UIWindow> uIVipOffer;

    void CheckCondition(const Ref<VIPOpenOfferCondition>&);
    void OnTriggerCondition();

    FIELDS(VIPOfferConditionManager, Component, activeConditions, uIVipOffer)
    OPERATIONS(VIPOfferConditionManager, CheckCondition, OnTriggerCondition)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void OnLevelStart();
    void Initialize();
    void OpenOffer();

    bool initialized = false;
    Interval contCooldown{2};  // at the conditions
};
