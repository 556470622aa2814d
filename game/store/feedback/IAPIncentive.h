// The bonus for the first purchase: some coupons. Until it is paid, a popup offers it at a few levels.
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
    int dueLevel = 0;  // the level for which the popup waits; its turn may only come at a later one
};

/// Fills the number of coupons into the text of its own label.
class FirstPurchaseCoupons : public Component {
public:
    FIELDS(FirstPurchaseCoupons, Component)

protected:
    void OnFirstFrame() override;
};

/// A button that opens the offer of the bonus, until it has been paid.
class ButtonFirstPurchase : public Component {
public:
    Needed<SceneObject> buttonFirstPurchase;
    FIELDS(ButtonFirstPurchase, Component, buttonFirstPurchase)

protected:
    void OnFirstFrame() override;
};
