#include "game/store/offers/BundleCards.h"
#include "engine/object/SceneObject.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/window/UIBundleStore.h"

REGISTER(BundleCards);

UIBundleStore& BundleCards::Create(const Ref<BundleStoreData>& bundle, SceneObject& parent) const {
    auto shape = shapes.Get(bundle->Type, shapes.Get(BundleType::Normal));
    auto& card = *shape->Instantiate(&parent).Get<UIBundleStore>();
    card.Setup(bundle, false);
    return card;
}
