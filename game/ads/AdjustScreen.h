// Moves an element of the interface as the ad banner requires: {"use": "Popup", "AdjustScreen": {}}. The layout leaves room for a banner
// below the element; while none is shown, the element moves down into it.
#pragma once
#include "engine/object/Component.h"

class AdjustScreen : public Component {
public:
    Vector2 offsetAndroid{0};  // always added
    bool bannerConfig = true;
    Vector2 offsetBanner{0, -180};

    Vector2 GetOffset() const;  // from the element's place in the layout

    FIELDS(AdjustScreen, Component, offsetAndroid, bannerConfig, offsetBanner)

protected:
    void OnCreate() override;

private:
    void Adjust();
    Vector2 originalAnchoredPosition{0};
};
