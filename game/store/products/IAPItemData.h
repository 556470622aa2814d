// A product that real money buys: its identifier at the store, and what it holds. All are in content/store/products.json;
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
    std::string Place, PlaceDetail;  // where analytics say that its contents came from
    IAPItemPlatform Platform = IAPItemPlatform::Any;
    bool DailyProduct = false;       // whoever owns it gets its contents once more each day
    bool NonConsumable = false;
    bool Subscription = false;
    std::vector<IAPItem> Items;
    Ref<SharedCondition> ConditionBuy;
    LocalizedString WarnNoBuy;       // why it can't be bought now
    std::string Showtype, TriggerType;
    bool HasProductDiscount = false;
    std::string ProductDiscountId;   // the same contents at a lower price
    bool OneTimeOffer = false;
    Ref<::OneTimeOffer> DataOneTimeOffer;

    bool IsOfUse() const;            // no item would bring nothing
    bool CanBuy() const;             // the one rule for whatever would bring nothing a second time
    void ReceiveItems();
    std::vector<WeaponSet> drawnCards;  // that the latest purchase brought
    bool IsCurrentPlatform() const { return Platform != IAPItemPlatform::IOS; }
    bool IsSoldAs(std::string_view id) const { return id == ProductId || (HasProductDiscount && id == ProductDiscountId); }
    std::string GetPackName() const;  // for analytics

    FIELDS(IAPItemData, ConfigAsset, ProductId, Place, PlaceDetail, Platform, DailyProduct, NonConsumable, Subscription, Items, ConditionBuy,
           WarnNoBuy, Showtype, TriggerType, HasProductDiscount, ProductDiscountId, OneTimeOffer, DataOneTimeOffer)
    OPERATIONS(IAPItemData, ReceiveItems)
    void FindMistakes(Mistakes&) const;
};
