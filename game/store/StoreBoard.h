// TheStore(): what is sold and offered, who sells it, and what he remembers.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class BundleCards;
class IAPManager;
class KV_SaveGroup;
class OfferOfTheDay;
class StoreConfiguration;
class StoreExpiringDiscounts;
class TabData;
class VIPReward;
class VIPSubscriptionManager;
class WieldedWeapon;

class StoreBoard : public ConfigAsset {
public:
    Usual<TabData> storeTab;
    Usual<StoreConfiguration> catalogue;
    Usual<IAPManager> purchases;               // whatever costs real money
    Usual<VIPSubscriptionManager> subscriptions;
    Usual<SharedVariable<std::vector<Ref<VIPReward>>>> subscribed;  // all that his subscription brings the player
    Usual<KV_SaveGroup> storeSave, subscriptionSave;
    Usual<OfferOfTheDay> offerOfTheDay;
    Usual<StoreExpiringDiscounts> discounts;
    Usual<BundleCards> bundleCards;
    Usual<WieldedWeapon> wieldWeaponSelected;
    Usual<SharedBool> restoredPurchase;        // what is being processed was bought on another device
    Usual<SharedEvent<std::string>> openStore; // at that reference: "Heroes"
    Usual<SharedVoidEvent> openPopupFirstIAPReward, closeNoAds;

    FIELDS(StoreBoard, ConfigAsset, storeTab, catalogue, purchases, subscriptions, subscribed, storeSave, subscriptionSave,
           offerOfTheDay, discounts, bundleCards, wieldWeaponSelected, restoredPurchase, openStore, openPopupFirstIAPReward,
           closeNoAds)
};
const StoreBoard& TheStore();
