// Sells what costs real money. There is one: TheStore().purchases.
//   manager->Buy(item->ProductId);      manager->PurchaseComplete.Register(this, &AnOffer::OnPurchase);
// Who pays gets his goods, once: the contents, the ownership and the transaction's number reach the disk together, before the
// store hears that they have arrived and before anybody is told.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/analytics/types.h"
#include "game/store/purchases/IAPController.h"

class IAPItemData;
class KV_AgroupSave;

class IAPManager : public ConfigAsset {
public:
    Ref<IAPItemData> OldNoAds;                             // sold by earlier versions
    std::vector<Ref<IAPItemData>> StoreNoAds;              // whoever owns one sees no ads
    std::vector<Ref<IAPItemData>> StoreNoAdsReduction;     // ... or fewer, and no banner
    std::vector<Ref<IAPItemData>> StoreItems;              // the catalogue
    Usual<KV_AgroupSave> cloudSave;                        // goes into the cloud after a purchase

    LocalizedString notReachable, notBought, onItsWay, owned;  // why a tap on a price brought nothing
    LocalizedString restored;                              // on a new device: what he owns is here, too

    Event<StoreProduct> PurchaseComplete;  // granted and stored
    KV_ObserverEvent<> OnInitialize;       // prices are known, and what is owned has been looked through

    void Initialize();
    void RetryInitialization();
    bool IsInitialized() const { return initializationPublished && controller && controller->IsInitialized(); }
    ::IAPController& IAPController();

    /// The player hears when the store can't be reached. onComplete is called when it delivers the product.
    void Buy(const std::string& productId, Handler<> onComplete = {});

    Ref<IAPItemData> GetItem(std::string_view productId) const;  // by its id or its discount's; none if it isn't sold here
    bool IsPurchased(std::string_view productId) const;          // owned for good
    bool IsPurchased(const IAPItemData&) const;                  // at whichever price
    bool IsNonConsumable(std::string_view productId) const;
    bool IsSubscribedTo(const Ref<IAPItemData>&) const;
    int TotalPurchasedIAPs() const;  // for reports: what is owned at a lower price alone isn't counted
    bool IsIAPUser() const { return TotalPurchasedIAPs() > 0; }
    int amountConsumablesPurchases() const;
    void CheckDailyProducts();  // grants those whose day is over; each fight asks for it

    // The controller calls these.
    void OnInitializeFailed();
    PurchaseResult OnPurchaseComplete(const StoreProduct&, const Handler<>& buyer);
    void OnPurchaseFailed(const StoreProduct&, PurchaseFailureReason);

    FIELDS(IAPManager, ConfigAsset, OldNoAds, StoreNoAds, StoreNoAdsReduction, StoreItems, cloudSave, notReachable, notBought, onItsWay,
           owned, restored)
    OPERATIONS(IAPManager, Initialize, RetryInitialization, CheckDailyProducts)
    void FindMistakes(Mistakes&) const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ScheduleInitialization();
    void OnIAPControllerInitialize();

    void Grant(const StoreProduct&, IAPItemData&);
    bool IsKnownTransaction(const std::string& id) const;
    void KeepTransaction(const std::string& id);
    bool KeepEverything();
    void TellPurchase(const StoreProduct&);
    void Refuse(const IAPItemData&) const;

    void CheckNoADS();
    void CheckOldNoAds();
    void CheckNonConsumableReceipts();
    bool RestoreNonConsumableReceipt(const std::string& productId);
    void CheckSavedNonConsumableEntitlements();
    static bool ReapplySpeed(const IAPItemData&);
    void BeginDay(const IAPItemData&) const;
    void TellDelivery(const IAPItemData&) const;

    Task<> SaveData();
    Task<> SaveDataSoon();

    std::unique_ptr<::IAPController> controller;
    std::map<std::string, InfoIAP> pendingPurchaseAnalytics;
    IAPInitializationRunner::Handle initializationWork;
    bool initializationRequested = false, entitlementsChecked = false, initializationPublished = false, runtimeEnabled = false;
};
