#include "game/store/products/IAPItemData.h"
#include "engine/data/Registry.h"
#include "game/core/events/SharedCondition.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(SharedCondition);
REGISTER(IAPItemData);

bool IAPItemData::CanBuy() const { return !ConditionBuy || ConditionBuy->Call(); }
std::string IAPItemData::GetPackName() const { return Utility::ToSnakeCase(name); }

/// What fails keeps nobody from the rest that he has paid for.
void IAPItemData::ReceiveItems() {
    for (auto& item : Items) {
        try {
            item.ReceiveItem(this);
        } catch (...) {
            LogFailure(fmt::format("{} of {}", EnumName(item.ItemType), Describe()), std::current_exception());
        }
    }
    GameBoxHelper::SendInfoEarn(Items, Place, PlaceDetail, "purchase");
}

void IAPItemData::FindMistakes(Mistakes& mistakes) const {
    static constexpr std::string_view ours = "games.kestrov.ashwalk.";
    if (!ProductId.starts_with(ours)) mistakes.Add("ProductId", fmt::format("must begin with \"{}\"", ours));
    if (HasProductDiscount && ProductDiscountId != ProductId + ".discount") mistakes.Add("ProductDiscountId", "must be the ProductId with \".discount\"");
    if (Items.empty()) mistakes.Add("Items", "is empty: who buys it would get nothing");
    if (ConditionBuy && WarnNoBuy.IsEmpty()) mistakes.Add("WarnNoBuy", "must say why ConditionBuy refuses");
}
