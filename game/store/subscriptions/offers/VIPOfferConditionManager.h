// Begins the moments at which subscriptions are offered, once in each run of the game and only for who has none. The window then
// waits for its turn between two levels (OfferTurn).
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class IAPManager;
class UIWindow;
class VIPOpenOfferCondition;
class VIPSubscriptionManager;

class VIPOfferConditionManager : public Component {
public:
    Usual<IAPManager> iAPManager{"Purchases"};
    Usual<VIPSubscriptionManager> vIPSubscriptionManager{"Subscriptions"};
    std::vector<Ref<VIPOpenOfferCondition>> activeConditions;
    Needed<UIWindow> uIVipOffer;
    Usual<SharedVoidEvent> onLevelStart;

    void CheckCondition(const Ref<VIPOpenOfferCondition>&);
    void OnTriggerCondition();

    FIELDS(VIPOfferConditionManager, Component, iAPManager, vIPSubscriptionManager, activeConditions, uIVipOffer, onLevelStart)
    OPERATIONS(VIPOfferConditionManager, CheckCondition, OnTriggerCondition)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void OnLevelStart();
    void Initialize();

    bool initialized = false;
    float contCooldown = 0;  // seconds since the conditions were asked
};
