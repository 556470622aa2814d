// Stands on what shows packs for real money, and tells the reports while they are seen: which they are its buttons say.
#pragma once
#include "engine/object/Component.h"

class IAPResourceInfoTrackSO;

class OfferOnScreen : public Component {
public:
    std::string placement;
    std::string trigger = "click";  // or "popup": it came by itself
    Usual<IAPResourceInfoTrackSO> offerTracker;
    FIELDS(OfferOnScreen, Component, placement, trigger, offerTracker)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string packs;
    double openedAt = 0;
};
