// A product that the store shows as a large card: what it is called, how it looks, and from when on it is there.
#pragma once
#include "engine/object/Math.h"
#include "engine/ui/look/Words.h"
#include "game/store/catalogue/StoreEntry.h"
#include "game/store/types.h"

class IAPItemData;
class Template;
struct IAPItem;

class BundleStoreData : public StoreEntry {
public:
    Needed<IAPItemData> iapItem;
    BundleType Type = BundleType::Normal;
    LocalizedString Description;
    DiscountLabelPosition LabelPosition = DiscountLabelPosition::Up;
    Vector2 CustonPosition{0};          // of the discount's label, if it is Custom
    InkWord Color;                      // of the title
    Ref<Template> Stage;                // with a Camera: its picture in the round
    StoreItemDetail Detail = StoreItemDetail::None;

    const std::vector<::IAPItem>& Items() const;
    const std::string& NormalProductID() const;
    std::string DiscountProductID() const;  // "" if it has none
    Ref<IAPItemData> IAPItem() const { return iapItem.Get(); }

    FIELDS(BundleStoreData, StoreEntry, iapItem, Type, Description, LabelPosition, CustonPosition, Color, Stage, Detail)
};
