// A product for real money: its identifier at the platform's store, and its contents. All are in content/store/products.json, and
// IAPManager sells them.
#pragma once
#include "engine/text/Texts.h"
#include "game/store/products/IAPItem.h"

class OneTimeOffer;
class SharedCondition;
enum class WeaponSet;

class IAPItemData : public ConfigAsset {
public:
    std::string ProductId;
    std::string Place, PlaceDetail;  // how analytics name the place from which its contents came
    IAPItemPlatform Platform = IAPItemPlatform::Any;
    bool DailyProduct = false;       // its owner receives the contents again each day
    bool NonConsumable = false;
    bool Subscription = false;
    std::vector<IAPItem> Items;
    Ref<SharedCondition> ConditionBuy;
    LocalizedString WarnNoBuy;       // shown when ConditionBuy refuses
    std::string Showtype, TriggerType;  // how the product is shown, and what opens its offer; nothing reads them yet
    bool HasProductDiscount = false;
    std::string ProductDiscountId;   // the same contents at a lower price
    bool OneTimeOffer = false;
    Ref<::OneTimeOffer> DataOneTimeOffer;

    bool IsOfUse() const;            // false if one of its items would change nothing
    bool IsReduced() const;          // it is sold as ProductDiscountId now
    bool CanBuy() const;             // not owned yet, of use, and allowed by ConditionBuy: everything that sells products asks this
    void ReceiveItems();
    std::vector<WeaponSet> drawnCards;  // drawn by the latest purchase
    bool IsCurrentPlatform() const { return Platform != IAPItemPlatform::IOS; }
    bool IsSoldAs(std::string_view id) const { return id == ProductId || (HasProductDiscount && id == ProductDiscountId); }
    std::string GetPackName() const;  // for analytics

    FIELDS(IAPItemData, ConfigAsset, ProductId, Place, PlaceDetail, Platform, DailyProduct, NonConsumable, Subscription, Items, ConditionBuy,
           WarnNoBuy, Showtype, TriggerType, HasProductDiscount, ProductDiscountId, OneTimeOffer, DataOneTimeOffer)
    OPERATIONS(IAPItemData, ReceiveItems)
    void FindMistakes(Mistakes&) const;
};
