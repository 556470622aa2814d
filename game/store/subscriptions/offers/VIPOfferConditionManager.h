// Runs the conditions under which the subscriptions are offered, for players without one. The window then waits for its turn
// between two levels (LevelBreak).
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
    Interval contCooldown{2};  // between checks of the conditions
};
