#include "game/store/products/IAPItemData.h"
#include "engine/data/Registry.h"
#include "engine/system/Guarded.h"
#include "game/core/events/SharedCondition.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(SharedCondition);
REGISTER(IAPItemData);

bool IAPItemData::CanBuy() const { return !ConditionBuy || ConditionBuy->Call(); }
std::string IAPItemData::GetPackName() const { return Utility::ToSnakeCase(name); }

static std::string GetChoiceKey(const IAPItemData& product) { return "Choice_" + product.ProductId; }

void IAPItemData::KeepChoice() const {
    for (auto& item : Items)
        if (item.allySave) TheStore().storeSave->Set(GetChoiceKey(*this), std::vector{item.allySave->IndexAlly, item.allySave->Tier});
}

void IAPItemData::RecallChoice() {
    auto kept = TheStore().storeSave->Get<std::vector<int>>(GetChoiceKey(*this));
    for (auto& item : Items) {
        if (item.ItemType != StoreTypeItem::CloneAlly || kept.size() != 2) continue;
        auto ally = std::make_shared<AllySave>();
        ally->IndexAlly = kept[0], ally->Tier = kept[1];
        item.SetAllySave(ally);
    }
}

/// What fails keeps nobody from the rest that he has paid for.
void IAPItemData::ReceiveItems() {
    RecallChoice();
    drawnCards.clear();
    for (auto& item : Items) Guarded(fmt::format("{} of {}", EnumName(item.ItemType), Describe()), [&] { item.ReceiveItem(this); });
    GameBoxHelper::SendInfoEarn(Items, Place, PlaceDetail, "purchase");
}

void IAPItemData::FindMistakes(Mistakes& mistakes) const {
    static constexpr std::string_view ours = "games.kestrov.ashwalk.";
    if (!ProductId.starts_with(ours)) mistakes.Add("ProductId", fmt::format("must begin with \"{}\"", ours));
    if (HasProductDiscount && ProductDiscountId != ProductId + ".discount") mistakes.Add("ProductDiscountId", "must be the ProductId with \".discount\"");
    if (DailyProduct && !NonConsumable) mistakes.Add("DailyProduct", "needs NonConsumable: else nobody owns it on the next day");
    if (Items.empty()) mistakes.Add("Items", "is empty: who buys it would get nothing");
    for (std::size_t i = 0; i < Items.size(); ++i)
        if (!Items[i].CanBeReceived()) mistakes.Add(fmt::format("Items/{}/ItemType", i), "is granted by nobody: it needs a ProductWay");
    if (ConditionBuy && WarnNoBuy.IsEmpty()) mistakes.Add("WarnNoBuy", "must say why ConditionBuy refuses");
}
