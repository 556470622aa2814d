// How far elements at the rim of the screen move because of the banner: they take its room where the player sees none.
#pragma once
#include "engine/object/Component.h"

class AdjustScreen : public Component {
public:
    Vector2 offsetAndroid{0};
    bool bannerConfig = true;
    Vector2 offsetBanner{0, -180};

    Vector2 GetOffest() const { return offsetAndroid + (bannerConfig ? offsetBanner : Vector2(0)); }  // nothing shows banners yet

    FIELDS(AdjustScreen, Component, offsetAndroid, bannerConfig, offsetBanner)
};
