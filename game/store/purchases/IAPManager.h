// Sells everything that costs real money. There is one: TheStore().purchases.
//   manager->Buy(item->ProductId);      manager->PurchaseComplete.Register(this, &AnOffer::OnPurchase);
// Each purchase is granted exactly once: its contents, the ownership and the transaction's number are written to disk together,
// before the platform's store gets its confirmation.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/analytics/types.h"
#include "game/store/purchases/IAPController.h"

class IAPItemData;
class KV_AgroupSave;

class IAPManager : public ConfigAsset {
public:
    Ref<IAPItemData> OldNoAds;                             // the product sold by earlier versions
    std::vector<Ref<IAPItemData>> StoreNoAds;              // whoever owns one sees no ads at all
    std::vector<Ref<IAPItemData>> StoreNoAdsReduction;     // whoever owns one sees fewer ads, and no banner
    std::vector<Ref<IAPItemData>> StoreItems;              // the catalogue
    Usual<KV_AgroupSave> cloudSave;                        // copied to the cloud after a purchase

    LocalizedString notReachable, notBought, onItsWay, owned;  // warnings that say why a tap on a price brought nothing
    LocalizedString restored;                              // shown on a new device, when owned products were found

    Event<StoreProduct> PurchaseComplete;  // raised after the goods were granted
    KV_ObserverEvent<> OnInitialize;       // prices are known, and ownership has been checked

    void Initialize();
    void RetryInitialization();
    bool IsInitialized() const { return initializationPublished && controller && controller->IsInitialized(); }
    ::IAPController& IAPController();

    /// Starts a purchase, or warns the player why it can't. onComplete is called when the store delivers the product.
    void Buy(const std::string& productId, Handler<> onComplete = {});

    Ref<IAPItemData> GetItem(std::string_view productId) const;  // by its own id or its discount's; none if it isn't sold on this platform
    bool IsPurchased(std::string_view productId) const;          // owned for good
    bool IsPurchased(const IAPItemData&) const;                  // at either price
    bool IsNonConsumable(std::string_view productId) const;
    bool IsSubscribedTo(const Ref<IAPItemData>&) const;
    int TotalPurchasedIAPs() const;  // for reports: leaves out products that are owned only at the lower price
    bool IsIAPUser() const { return TotalPurchasedIAPs() > 0; }
    int amountConsumablesPurchases() const;
    void CheckDailyProducts();  // grants the contents of each DailyProduct once a day; called at the start of each fight

    // Called by the IAPController:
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
