/*
 * Gathers the pack names when the object is enabled and sends the same list again when it is
 * disabled, with the seconds between.
 */
#include "game/store/window/OfferOnScreen.h"
#include "engine/data/Registry.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"

REGISTER(OfferOnScreen);

void OfferOnScreen::OnEnable() {
    // Rebuilt at each showing. Packs "a" and "b" give "a,b,", with a comma at the end.
    packs.clear();
    for (auto* button : GetObject().GetAllInChildren<KV_SkeletalIAPButton>(true)) if (button->iapItem) packs += button->iapItem->GetPackName() + ",";
    openedAt = Time::Unscaled();
    offerTracker->SendIAPShow(placement, "pack", trigger, packs);
}

void OfferOnScreen::OnDisable() {
    offerTracker->SendIAPClose(placement, "pack", trigger, packs, float(Time::Unscaled() - openedAt));
}
