#include "game/store/window/UIBundleItem.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/screens/AllyFaces.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/products/IAPItem.h"

REGISTER(UIBundleItem);

static std::string GetSurface(const IAPItem& item) {
    bool isOfRarity = item.ItemType == StoreTypeItem::Cards || item.ItemType == StoreTypeItem::RandomCardPerk;
    if (item.ItemType == StoreTypeItem::Ally) return std::string(EnumName(AsRarity(item.AllyData->Rarity)));
    return isOfRarity ? std::string(EnumName(item.Rarity)) : item.ItemType == StoreTypeItem::Hero ? "Legendary" : "Plain";
}

void UIBundleItem::Setup(const IAPItem& item, const std::string& text) {
    itemImage->SetIcon("");
    if (item.ItemType == StoreTypeItem::Ally) AllyFaces::Show(*itemImage, item.AllyData);
    else itemImage->SetSprite(GameBoxHelper::GetSpriteItem(item));
    itemDescriptionText->SetText(text);
    background->SetSurface(GetSurface(item));
    if (vipCrow) vipCrow->SetActive(item.IsVipExtraReward());
}
