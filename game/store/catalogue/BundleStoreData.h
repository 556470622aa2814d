// A product that the store shows as a large card: its title and look, and from when on it appears.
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
    Vector2 CustonPosition{0};          // of the discount's label, if LabelPosition is Custom
    InkWord Color;                      // of the title
    Ref<Template> Stage;                // with a Camera: the 3D scene that the card shows as its picture
    StoreItemDetail Detail = StoreItemDetail::None;

    const std::vector<::IAPItem>& Items() const;
    const std::string& NormalProductID() const;
    std::string DiscountProductID() const;  // "" if there is none
    Ref<IAPItemData> IAPItem() const { return iapItem.Get(); }

    FIELDS(BundleStoreData, StoreEntry, iapItem, Type, Description, LabelPosition, CustonPosition, Color, Stage, Detail)
};
