#include "game/store/noads/ButtonNoAds.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(ButtonNoAds);

void ButtonNoAds::OnFirstFrame() {
    TheStore().purchases->OnInitialize.Register(this, &ButtonNoAds::Check);  // purchases from another device are restored by then
    TheStore().purchases->PurchaseComplete.Register(this, [this] { Check(); });
    Check();
}

void ButtonNoAds::Check() {
    if (std::ranges::any_of(eliteNoAds, [](auto& item) { return TheStore().purchases->IsPurchased(*item); })) buttonNoAds->SetActive(false);
}
