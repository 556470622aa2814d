#include "game/store/products/IAPItemData.h"
#include "engine/data/Content.h"
#include "engine/services/Store.h"
#include "engine/system/Guarded.h"
#include "game/core/events/SharedCondition.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/StorePayoutConvert.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(SharedCondition);
REGISTER(IAPItemData);

bool IAPItemData::IsOfUse() const {
    return std::ranges::none_of(Items, [](const IAPItem& item) { return item.Speed2XIAP && !item.Speed2XIAP->IsOfUse(); });
}
bool IAPItemData::IsReduced() const {
    return HasProductDiscount && (TheStore().discounts->IsOfferWithDiscount(ProductId) || TheStore().offerOfTheDay->IsStillFor(*this));
}
bool IAPItemData::CanBuy() const {
    bool isOwned = NonConsumable && TheStore().purchases->IsPurchased(*this);
    return !isOwned && IsOfUse() && (!ConditionBuy || ConditionBuy->Call());
}
std::string IAPItemData::GetPackName() const { return Utility::ToSnakeCase(name); }

/// If one item fails, the player still receives the others.
void IAPItemData::ReceiveItems() {
    drawnCards.clear();
    for (auto& item : Items) Guarded(fmt::format("{} of {}", EnumName(item.ItemType), Describe()), [&] { item.ReceiveItem(this); });
    Guarded("the report of what was bought", [&] { GameBoxHelper::SendInfoEarn(Items, Place, PlaceDetail, "purchase"); });
}

/// Reports currencies of the product that the store's payouts leave out: the animation after a purchase shows only payouts.
static void FindUntold(const IAPItemData& product, const std::string& id, Mistakes& mistakes) {
    auto* price = Statics<Content>().Find<StorePrice>(id);
    for (auto& item : product.Items) {
        std::string_view word = item.ItemType == StoreTypeItem::Currency ? StorePayoutConvert::GetSubtype(item.Currency) : "";
        auto tells = [&](const ProductPayout& payout) { return payout.type == "Currency" && payout.subtype == word && payout.quantity == item.Quantity; };
        if (word.empty() || (price && std::ranges::any_of(price->payouts, tells))) continue;
        mistakes.Add("Items", fmt::format("brings {} {}: the payouts of StorePrice \"{}\" must say so, else nobody sees them come",
                                          item.Quantity, EnumName(item.Currency), id));
    }
}

/// The field without which this kind of item would bring nothing, if it isn't set.
static std::string_view FindMissing(const IAPItem& item) {
    using enum StoreTypeItem;
    const struct { StoreTypeItem type; std::string_view field; bool isSet; } needs[] = {
        {Ally, "alliesManager", bool(item.alliesManager)}, {Ally, "AllyData", bool(item.AllyData)},
        {CloneAlly, "alliesManager", bool(item.alliesManager)}, {CloneAlly, "AllyData", bool(item.AllyData)},
        {Hero, "Hero", bool(item.Hero)}, {NoAds, "NoAdsRequest", bool(item.NoAdsRequest)},
        {MoneyKillZombie, "HelperMoneyKill", bool(item.HelperMoneyKill)}, {BoostSpeed2X, "Speed2XIAP", bool(item.Speed2XIAP)},
        {WieldLegendary, "legendayWeapon", bool(item.legendayWeapon)}, {CampUpgrade, "campLevel", bool(item.campLevel)},
        {PerseveranceStep, "perseveranceManager", bool(item.perseveranceManager)},
        {PremiumPass, "survivorPassManager", bool(item.survivorPassManager)}, {Event, "iapEvent", bool(item.iapEvent)}};
    for (auto& [type, field, isSet] : needs) if (type == item.ItemType && !isSet) return field;
    return "";
}

void IAPItemData::FindMistakes(Mistakes& mistakes) const {
    static constexpr std::string_view ours = "games.kestrov.ashwalk.";
    if (!ProductId.starts_with(ours)) mistakes.Add("ProductId", fmt::format("must begin with \"{}\"", ours));
    if (HasProductDiscount && ProductDiscountId != ProductId + ".discount") mistakes.Add("ProductDiscountId", "must be the ProductId with \".discount\"");
    if (DailyProduct && !NonConsumable) mistakes.Add("DailyProduct", "needs NonConsumable: else nobody owns it on the next day");
    if (Items.empty()) mistakes.Add("Items", "is empty: who buys it would get nothing");
    for (std::size_t i = 0; i < Items.size(); ++i) {
        if (!Items[i].CanBeReceived()) mistakes.Add(fmt::format("Items/{}/ItemType", i), "is granted by nobody: it needs a ProductWay");
        if (auto missing = FindMissing(Items[i]); !missing.empty())
            mistakes.Add(fmt::format("Items/{}", i), fmt::format("a {} needs its \"{}\": who buys it would get nothing", EnumName(Items[i].ItemType), missing));
    }
    FindUntold(*this, ProductId, mistakes);
    if (HasProductDiscount) FindUntold(*this, ProductDiscountId, mistakes);
    if (ConditionBuy && WarnNoBuy.IsEmpty()) mistakes.Add("WarnNoBuy", "must say why ConditionBuy refuses");
}
