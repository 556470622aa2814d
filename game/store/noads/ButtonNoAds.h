// A button that opens the "no ads" window. It disappears for good once one of these products is owned.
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
