// Products that are owned for good: how they are restored on a new device, or after the loss of a save.
#include "game/core/time/Period.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "engine/system/Log.h"
#include "engine/ui/Sprite.h"
#include "game/ads/AdsBoard.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/toasts/UIWarnings.h"

void IAPManager::CheckNoADS() {
    auto ownsOneOf = [&](auto& items) { return std::ranges::any_of(items, [&](auto& item) { return IsPurchased(*item); }); };
    if (ownsOneOf(StoreNoAds)) TheAds().requestNoAds->Raise();
    else if (ownsOneOf(StoreNoAdsReduction)) TheAds().requestNoBanner->Raise();
}

void IAPManager::CheckOldNoAds() {
    if (OldNoAds && !IsPurchased(OldNoAds->ProductId) && controller->IsOwned(OldNoAds->ProductId)) TheStore().storeSave->Set(OldNoAds->ProductId, true);
}

void IAPManager::CheckNonConsumableReceipts() {
    bool hasRestored = false;
    for (auto& item : StoreItems) {
        if (!item->NonConsumable || !item->IsCurrentPlatform()) continue;
        hasRestored |= RestoreNonConsumableReceipt(item->ProductId);
        if (item->HasProductDiscount) hasRestored |= RestoreNonConsumableReceipt(item->ProductDiscountId);
    }
    if (!hasRestored) return;
    SaveData();
    if (!restored.IsEmpty()) UIWarnings::ShowWarn(restored.Get(), 4);
}

/// Marks a product as owned if the store has a receipt for it. CheckSavedNonConsumableEntitlements() then grants what lasts.
bool IAPManager::RestoreNonConsumableReceipt(const std::string& productId) {
    if (productId.empty() || IsPurchased(productId) || !controller->IsOwned(productId)) return false;
    TheStore().storeSave->Set(productId, true);
    Log::Info("[IAP] Restored non-consumable entitlement from receipt: {}", productId);
    return true;
}

/// Grants what can be granted twice without harm. Currencies aren't restored, since they were spent on the old device.
static void GiveWhatLasts(IAPItemData& item) {
    for (auto& content : item.Items) {
        if (content.ItemType == StoreTypeItem::Hero) content.Hero->Unlock();
        if (content.ItemType == StoreTypeItem::Event) content.ReceiveItem(&item);
    }
}

void IAPManager::CheckSavedNonConsumableEntitlements() {
    bool hasReapplied = false;
    for (auto& item : StoreItems) {
        if (!item->NonConsumable || !item->IsCurrentPlatform() || !IsPurchased(*item)) continue;
        GiveWhatLasts(*item);
        if (!ReapplySpeed(*item)) continue;
        Log::Info("[IAP] Reapplied saved non-consumable entitlement: {}", item->ProductId);
        hasReapplied = true;
    }
    if (hasReapplied) SaveData();
}

static bool HasSavedEverlastingSpeed2X(const Speed2XIAP& speed) {
    if (!speed.Speed2XBoost || !speed.Speed2XBoost->BoostSave) return false;
    auto run = speed.Speed2XBoost->BoostSave->Get<Speed2XBoost::Save>("Speed2XBoost");
    return run.Active && run.IAP && run.DurationIAP == Speed2XIAP::Duration::Everlasting;
}

/// Grants the everlasting double speed again if its own record has been lost.
bool IAPManager::ReapplySpeed(const IAPItemData& item) {
    bool isMissing = false;
    for (auto& content : item.Items) {
        auto& speed = content.Speed2XIAP;
        if (content.ItemType != StoreTypeItem::BoostSpeed2X || !speed || speed->DurationType != Speed2XIAP::Duration::Everlasting) continue;
        if (HasSavedEverlastingSpeed2X(*speed)) continue;
        speed->ReceiveItem();
        isMissing = true;
    }
    return isMissing;
}

// ---- what is granted each day

void IAPManager::TellDelivery(const IAPItemData& item) const {
    StoreProduct product;
    controller->GetProduct(item.ProductId, product);
    for (auto& content : item.Items)
        if (auto picture = GameBoxHelper::GetSpriteItem(content))
            UIPopupReward::ShowInBreak(fmt::format("×{}", content.Amount()), picture->name, {product.title});
}

static Period GetDay(const IAPItemData& item) { return {*TheStore().storeSave, "LastTime." + item.ProductId, Day::PaidFor}; }

/// Does nothing while the store doesn't answer, since ownership is unknown then: the next fight tries again.
void IAPManager::CheckDailyProducts() {
    Initialize();
    if (!IAPController().IsInitialized()) return;
    for (auto& item : StoreItems) {
        if (!item->DailyProduct || !GetDay(*item).IsOver()) continue;
        if (controller->IsOwned(item->ProductId) && !IsPurchased(item->ProductId)) TheStore().storeSave->Set(item->ProductId, true);
        if (!IsPurchased(item->ProductId)) continue;
        BeginDay(*item);  // first, so that it is saved together with what the product brings
        item->ReceiveItems();
        TellDelivery(*item);
    }
}

void IAPManager::BeginDay(const IAPItemData& item) const {
    if (item.DailyProduct) GetDay(item).Begin();
}
