// Tells analytics of every purchase.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/object/Component.h"

class IAPManager;
struct StoreProduct;

class IAPAnalytics : public Component {
public:
    Usual<IAPManager> manager{"Purchases"};
    Usual<SharedBool> IAPRestore{"RestoredPurchase"};  // it was bought on another device: no business of today
    FIELDS(IAPAnalytics, Component, manager, IAPRestore)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnPurchaseComplete(const StoreProduct&);
};
