// A button that leads to "no ads". Once that is owned, it is gone for good.
#pragma once
#include "engine/object/Component.h"

class IAPItemData;
class IAPManager;

class ButtonNoAds : public Component {
public:
    Usual<IAPManager> iAPManager{"Purchases"};
    Needed<SceneObject> buttonNoAds;
    std::vector<Ref<IAPItemData>> eliteNoAds;
    FIELDS(ButtonNoAds, Component, iAPManager, buttonNoAds, eliteNoAds)

protected:
    void OnFirstFrame() override;

private:
    void Check();
};
