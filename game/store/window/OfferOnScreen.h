// Reports to analytics how long the packs on an object are seen. It finds them by their KV_SkeletalIAPButtons.
#pragma once
#include "engine/object/Component.h"

class IAPResourceInfoTrackSO;

class OfferOnScreen : public Component {
public:
    std::string placement;
    std::string trigger = "click";  // "click", or "popup" if it opened by itself
    Usual<IAPResourceInfoTrackSO> offerTracker;
    FIELDS(OfferOnScreen, Component, placement, trigger, offerTracker)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string packs;
    double openedAt = 0;
};
