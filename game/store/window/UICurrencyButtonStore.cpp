/*
 * Shows a currency pack, reading only the first item of its product. Picture and name are set once
 * in Setup, while the amounts are written in CheckSaveState, so they follow each later store
 * event.
 */
#include "game/store/window/UICurrencyButtonStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/catalogue/StorePacks.h"
#include "game/store/products/IAPItemData.h"

REGISTER(UICurrencyButtonStore);

void UICurrencyButtonStore::Setup(const CurrencyStoreItem& pack) {
    const IAPItem& content = pack.IAPItem->Items.front();
    backgroundImage->SetSprite(GameBoxHelper::GetSpriteCurrencyItem(content.Currency, content.Quantity, bigPack));
    if (currencyText) currencyText->SetLocalized(pack.CurrencyName);
    SetProduct(pack.IAPItem, pack.Detail);
}

void UICurrencyButtonStore::CheckSaveState() {
    UIProductCard::CheckSaveState();
    const IAPItem& content = Product()->Items.front();
    amountCurrenciesText->SetText(KV_KiloFormat::FormatNumberNoCase(content.UsualAmount()));
    if (vipAmountText) vipAmountText->SetText(KV_KiloFormat::FormatNumberNoCase(content.Amount()));
    // With a usual amount of 100 and a total of 120 the extra part shows; with 100 and 100 it
    // stays hidden.
    if (vipContent) vipContent->SetActive(content.Amount() > content.UsualAmount());
}
