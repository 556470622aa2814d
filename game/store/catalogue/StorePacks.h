// The records of which a section of the store consists, one for each kind of card.
#pragma once
#include "engine/text/Texts.h"
#include "game/economy/types.h"
#include "game/store/types.h"

class HeroData;
class IAPItemData;
class ItemStoreNoIAP;
class Template;

/// A pack of a currency for real money.
struct CurrencyStoreItem {
    Ref<IAPItemData> IAPItem;
    StoreItemDetail Detail = StoreItemDetail::None;
    LocalizedString CurrencyName;
    FIELDS(CurrencyStoreItem, NoBase, IAPItem, Detail, CurrencyName)
};

// ---- each group is one row
struct CurrencyStoreItemGroup {
    std::vector<CurrencyStoreItem> Items;
    FIELDS(CurrencyStoreItemGroup, NoBase, Items)
};

struct GroupItemStoreNoIAP {
    std::vector<Ref<ItemStoreNoIAP>> Items;
    FIELDS(GroupItemStoreNoIAP, NoBase, Items)
};

/// An ally for real money.
struct AllyStoreItem {
    Ref<IAPItemData> IAPItem;
    StoreItemDetail Detail = StoreItemDetail::None;
    FIELDS(AllyStoreItem, NoBase, IAPItem, Detail)
};
struct AlliesStoreGroup {
    std::vector<AllyStoreItem> AlliesStore;
    LocalizedString Description;  // for each ally: {0} is how many join, {1} how they fight
    FIELDS(AlliesStoreGroup, NoBase, AlliesStore, Description)
};

struct HeroStoreItem {
    enum class Type { IAP, NoIAP, DailyReward };  // for real money; for the hero's own price; as a gift for coming back

    Ref<::HeroData> HeroData;
    Type TypePurchase = Type::NoIAP;
    Ref<IAPItemData> IAPItem;
    Ref<Template> Stage;  // with a Camera: the 3D scene that shows the hero
    FIELDS(HeroStoreItem, NoBase, HeroData, TypePurchase, IAPItem, Stage)
};
NAMES(HeroStoreItem::Type, IAP, NoIAP, DailyReward)
struct HeroStoreItemGroup {
    std::vector<HeroStoreItem> Heroes;
    FIELDS(HeroStoreItemGroup, NoBase, Heroes)
};
