// Makes room for the banner: {"use": "Popup", "AdjustScreen": {}}. The layout leaves room for one below the element, which
// takes that room as long as the player sees none.
#pragma once
#include "engine/object/Component.h"

class AdjustScreen : public Component {
public:
    Vector2 offsetAndroid{0};
    bool bannerConfig = true;
    Vector2 offsetBanner{0, -180};

    Vector2 GetOffset() const;  // from where the layout puts it

    FIELDS(AdjustScreen, Component, offsetAndroid, bannerConfig, offsetBanner)

protected:
    void OnCreate() override;

private:
    void Adjust();
    Vector2 originalAnchoredPosition{0};
};
