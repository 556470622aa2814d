// What happens in one run of the game and brings the offer in the next one: a purchase, or a look at the subscriptions.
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
    Usual<SharedVoidEvent> openSubscriptions;  // the player has opened them himself
    FIELDS(VIPButtonOpenNextSessionCondition, VIPNextSessionCondition, openSubscriptions)

protected:
    const char* GetKey() const override { return "VIP_ButtonOpen_Triggered"; }
    void Listen() override;
};
