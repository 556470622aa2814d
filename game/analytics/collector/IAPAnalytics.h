// Reports every purchase to the analytics services.
#pragma once
#include "engine/object/Component.h"

struct StoreProduct;

class IAPAnalytics : public Component {
public:
    FIELDS(IAPAnalytics, Component)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnPurchaseComplete(const StoreProduct&);
};
