/*
 * Offers a copy of one ally through the product that fits its rarity. The event offerCloneAlly
 * brings the ally to Show, which prepares product, button and texts before opening the popup.
 */
#include "game/store/choice/UIPopupOfferAlly.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"

REGISTER(UIPopupOfferAlly);

void UIPopupOfferAlly::OnStart() {
    TheAllies().offerCloneAlly->Register(this, &UIPopupOfferAlly::Show);
    // Any completed purchase closes the popup while it is open, whichever product it was for.
    TheStore().purchases->PurchaseComplete.Register(this, [this] { if (IsOpen()) Close(); });
}

void UIPopupOfferAlly::Show(const SavedAlly& ally) {
    AllyRarity rarity = TheRoster().GetAllyData(*ally)->Rarity;
    // The rarity is the index, so this list must keep the order of AllyRarity: value 1 picks
    // cloneUncommon. A sixth rarity would need a sixth product here.
    auto& product = *std::array{&cloneCommon, &cloneUncommon, &cloneRare, &cloneEpic, &cloneLegendary}[std::size_t(rarity)];
    // The product is shared by all allies of a rarity, so it must be told each time which one to
    // copy.
    for (auto& item : product->Items) if (item.ItemType == StoreTypeItem::CloneAlly) item.SetAllySave(ally);
    shownPack = product->GetPackName();
    purchaseButton->SetProduct(product.Get());
    titleText->SetText(LOC_Description.Get(GameBoxHelper::GetName(rarity)));
    allyCard->Show(ally);
    Open();
}
