// Offer the subscriptions in the next run of the game, after a purchase or a look at the subscriptions in this one.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"

class VIPNextSessionCondition : public VIPOpenOfferCondition {
public:
    void Initialize() override;
    bool CheckCondition() override;
    void DoAction() override;
    FIELDS(VIPNextSessionCondition, VIPOpenOfferCondition)

protected:
    virtual const char* GetKey() const = 0;
    virtual void Listen() = 0;
    void MarkForNextSession();
};

class VIPIAPNextSessionCondition : public VIPNextSessionCondition {
public:
    FIELDS(VIPIAPNextSessionCondition, VIPNextSessionCondition)

protected:
    const char* GetKey() const override { return "VIP_IAP_Triggered"; }
    void Listen() override;
};

class VIPButtonOpenNextSessionCondition : public VIPNextSessionCondition {
public:
    Usual<SharedVoidEvent> openSubscriptions;  // raised when the player opens the subscriptions by a tap
    FIELDS(VIPButtonOpenNextSessionCondition, VIPNextSessionCondition, openSubscriptions)

protected:
    const char* GetKey() const override { return "VIP_ButtonOpen_Triggered"; }
    void Listen() override;
};
