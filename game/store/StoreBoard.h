// The store's board, TheStore(): its catalogue, what sells it, the offers and subscriptions, and where purchases are saved.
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
    Usual<IAPManager> purchases;               // sells everything that costs real money
    Usual<VIPSubscriptionManager> subscriptions;
    Usual<SharedVariable<std::vector<Ref<VIPReward>>>> subscribed;  // the rewards that the player's current subscription brings
    Usual<KV_SaveGroup> storeSave, subscriptionSave;
    Usual<OfferOfTheDay> offerOfTheDay;
    Usual<StoreExpiringDiscounts> discounts;
    Usual<BundleCards> bundleCards;
    Usual<WieldedWeapon> wieldWeaponSelected;
    Usual<SharedBool> restoredPurchase;        // the purchase being processed was made on another device
    Usual<SharedEvent<std::string>> openStore; // with what the page scrolls to, a StoreEntry's Reference: "Heroes"
    Usual<SharedVoidEvent> openPopupFirstIAPReward, closeNoAds;

    FIELDS(StoreBoard, ConfigAsset, storeTab, catalogue, purchases, subscriptions, subscribed, storeSave, subscriptionSave,
           offerOfTheDay, discounts, bundleCards, wieldWeaponSelected, restoredPurchase, openStore, openPopupFirstIAPReward,
           closeNoAds)
};
const StoreBoard& TheStore();
