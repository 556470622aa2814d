// The first purchase brings some coupons on top. Until then a popup says so at a few levels, when it is its turn.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class IAPManager;
class KV_SaveGroup;

class IAPIncentive : public Component {
public:
    std::vector<int> levelsToIncentive;
    int coupons = 10;
    Usual<SharedVoidEvent> openPopupIAPIncentive, openPopupFirstIAPReward, onGamePlayStart{"OnGameplayStart"};
    Usual<IAPManager> iAPManager{"Purchases"};
    Usual<KV_SaveGroup> storeSave;

    static bool HasPurchased(KV_SaveGroup& storeSave);

    FIELDS(IAPIncentive, Component, levelsToIncentive, coupons, openPopupIAPIncentive, openPopupFirstIAPReward, onGamePlayStart, iAPManager, storeSave)

protected:
    void OnFirstFrame() override;

private:
    void OnGamePlayStart();
    void OnFirstPurchase();
};

/// Shows the way to it, until it has been paid.
class ButtonFirstPurchase : public Component {
public:
    Usual<KV_SaveGroup> storeSave;
    Usual<SharedVoidEvent> openFirstIAPReward{"OpenPopupFirstIAPReward"};
    Needed<SceneObject> buttonFirstPurchase;
    FIELDS(ButtonFirstPurchase, Component, storeSave, openFirstIAPReward, buttonFirstPurchase)

protected:
    void OnFirstFrame() override;
};
