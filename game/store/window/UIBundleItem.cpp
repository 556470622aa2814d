#include "game/store/window/UIBundleItem.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/screens/AllyFaces.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/drops/HelperIncomeKillZombie.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/data/HeroData.h"
#include "game/store/products/IAPItem.h"

REGISTER(UIBundleItem);

static std::string GetSurface(const IAPItem& item) {
    bool isOfRarity = item.ItemType == StoreTypeItem::Cards || item.ItemType == StoreTypeItem::RandomCardPerk;
    if (item.ItemType == StoreTypeItem::Ally) return std::string(EnumName(AsRarity(item.AllyData->Rarity)));
    return isOfRarity ? std::string(EnumName(item.Rarity)) : item.ItemType == StoreTypeItem::Hero ? "Legendary" : "Plain";
}

void UIBundleItem::Setup(const IAPItem& item, bool isDaily) {
    itemImage->SetIcon("");
    if (item.ItemType == StoreTypeItem::Ally) AllyFaces::Show(*itemImage, item.AllyData);
    else itemImage->SetSprite(GameBoxHelper::GetSpriteItem(item));
    itemDescriptionText->SetText(GetText(item, isDaily));
    background->SetSurface(GetSurface(item));
    if (vipCrow) vipCrow->SetActive(item.IsVipExtraReward());
}

std::string UIBundleItem::GetText(const IAPItem& item, bool isDaily) const {
    int amount = item.Amount();
    switch (item.ItemType) {
        case StoreTypeItem::Ally: return item.AllyData->Name;
        case StoreTypeItem::Hero: return item.Hero->Name.Get();
        case StoreTypeItem::Currency: return KV_KiloFormat::FormatNumberNoCase(amount);
        case StoreTypeItem::Boost: return (isDaily ? dailyBoostText : boostText).Get(amount);
        case StoreTypeItem::NoAds: return noAds.Get();
        case StoreTypeItem::MoneyKillZombie: return item.HelperMoneyKill->GetValueString(float(amount));
        case StoreTypeItem::CampUpgrade: return campUpgradeText.Get();
        default: return fmt::format("×{}", amount);
    }
}
