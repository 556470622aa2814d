// A button that leads to "no ads". Once that is owned, it is gone for good.
#pragma once
#include "engine/object/Component.h"

class IAPItemData;

class ButtonNoAds : public Component {
public:
    Needed<SceneObject> buttonNoAds;
    std::vector<Ref<IAPItemData>> eliteNoAds;
    FIELDS(ButtonNoAds, Component, buttonNoAds, eliteNoAds)

protected:
    void OnFirstFrame() override;

private:
    void Check();
};
