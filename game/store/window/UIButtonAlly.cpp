/*
 * Fills an ally's card from the first item of the pack, then passes the product to the base class
 * for price and badge.
 */
#include "game/store/window/UIButtonAlly.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/AllyFaces.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/catalogue/StorePacks.h"
#include "game/store/products/IAPItemData.h"

REGISTER(UIButtonAlly);

void UIButtonAlly::Setup(const AllyStoreItem& pack) {
    const Ref<AllyData>& ally = pack.IAPItem->Items.front().AllyData;
    // The rarity's enum name doubles as the surface's name, so renaming one means renaming the
    // other.
    backgroundImage->SetSurface(std::string(EnumName(AsRarity(ally->Rarity))));
    AllyFaces::Show(*face, ally);
    allyName->SetText(ally->Name);
    allyDescription->SetText(description.Get(1, GameBoxHelper::GetName(ally->Type)));
    SetProduct(pack.IAPItem, pack.Detail);
}
