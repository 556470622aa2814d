// Offers the subscriptions again and again, with a pause in between.
#pragma once
#include "game/core/time/Period.h"
#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"

class VIPConditionCooldown : public VIPOpenOfferCondition {
public:
    KV_Time cooldown;
    void Initialize() override;
    bool CheckCondition() override;
    void DoAction() override;
    FIELDS(VIPConditionCooldown, VIPOpenOfferCondition, cooldown)

private:
    Period GetRest() const;
};
