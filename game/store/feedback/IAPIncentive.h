// The first purchase brings some coupons on top. Until then a popup says so at a few levels, when it is its turn.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class KV_SaveGroup;

class IAPIncentive : public Component {
public:
    std::vector<int> levelsToIncentive;
    int coupons = 10;
    Usual<SharedVoidEvent> openPopupIAPIncentive;

    static bool HasPurchased(KV_SaveGroup& storeSave);

    FIELDS(IAPIncentive, Component, levelsToIncentive, coupons, openPopupIAPIncentive)

protected:
    void OnFirstFrame() override;

private:
    void OnGamePlayStart();
    void OpenIncentive();
    void OnFirstPurchase();
    int dueLevel = 0;  // whose turn may only come at a later one
};

/// Shows the way to it, until it has been paid.
class ButtonFirstPurchase : public Component {
public:
    Needed<SceneObject> buttonFirstPurchase;
    FIELDS(ButtonFirstPurchase, Component, buttonFirstPurchase)

protected:
    void OnFirstFrame() override;
};
