/*
 * Turns an IAPItem into a picture, a surface and two amounts. The main text uses the usual amount,
 * and the optional second one uses the amount with a subscription. The kind of item decides the
 * picture and the wording.
 */
#include "game/store/window/UIBundleItem.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/AllyFaces.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/HeroData.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/store/products/IAPItem.h"

REGISTER(UIBundleItem);

static bool IsAlly(const IAPItem& item) { return item.ItemType == StoreTypeItem::Ally || item.ItemType == StoreTypeItem::CloneAlly; }

// The surface is named after a rarity: the ally's own, or that of the cards. Other items get a
// fixed one.
static std::string GetSurface(const IAPItem& item) {
    if (IsAlly(item)) return std::string(EnumName(AsRarity(item.GetAlly()->Rarity)));
    if (item.BringsCards()) return std::string(EnumName(item.Rarity));
    return item.ItemType == StoreTypeItem::Hero ? "Legendary" : "Plain";
}

void UIBundleItem::Setup(const IAPItem& item, bool isDaily) {
    itemImage->SetIcon("");
    // An ally without a save is shown at tier 1.
    if (IsAlly(item)) AllyFaces::Show(*itemImage, item.GetAlly(), item.allySave ? item.allySave->Tier : 1);
    else if (item.ItemType == StoreTypeItem::BoostSpeed2X) itemImage->SetIcon("fast-forward-button");
    else itemImage->SetSprite(GameBoxHelper::GetSpriteItem(item));
    itemDescriptionText->SetText(GetText(item, isDaily));
    background->SetSurface(GetSurface(item));
    // With a usual amount of 100 and an amount of 150 the bar shows; with 100 and 100 it hides.
    if (vipBar) vipBar->SetActive(item.Amount() > item.UsualAmount());
    if (itemVIPDescriptionText) {
        // For kill money the item's amount is only the input from which the helper works out the
        // money.
        auto amount = item.HelperMoneyKill ? item.HelperMoneyKill->GetAmount(float(item.Amount())) : item.Amount();
        itemVIPDescriptionText->SetText(KV_KiloFormat::FormatNumberNoCase(amount));
    }
}

std::string UIBundleItem::GetText(const IAPItem& item, bool isDaily) const {
    int amount = item.UsualAmount();
    // A name of its own wins over every text below, so such an item shows no amount here unless
    // the name contains it.
    if (!item.Name.IsEmpty()) return item.Name.Get();
    if (item.BringsCards()) return fmt::format("{}<br>×{}", GameBoxHelper::GetName(item.Rarity), amount);
    switch (item.ItemType) {
        case StoreTypeItem::Hero: return item.Hero->Name.Get();
        case StoreTypeItem::Currency: return KV_KiloFormat::FormatNumberNoCase(amount);
        case StoreTypeItem::Boost: return (isDaily ? dailyBoostText : boostText).Get(amount);
        case StoreTypeItem::NoAds: return noAds.Get();
        case StoreTypeItem::MoneyKillZombie:  // short, to fit a narrow card
            return KV_KiloFormat::FormatShort(item.HelperMoneyKill->GetAmount(float(amount)));
        case StoreTypeItem::CampUpgrade: return campUpgradeText.Get();
        default: return fmt::format("×{}", amount);
    }
}
