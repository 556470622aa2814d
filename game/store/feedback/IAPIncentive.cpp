#include "game/store/feedback/IAPIncentive.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(IAPIncentive);
REGISTER(FirstPurchaseCoupons);
REGISTER(ButtonFirstPurchase);

static const char* purchasedKey = "FirstIAPPurchased";
static const char* lastLevelKey = "LAST_IAP_INCENTIVE";

bool IAPIncentive::HasPurchased(KV_SaveGroup& storeSave) { return storeSave.Get(purchasedKey, false); }

void IAPIncentive::OnFirstFrame() {
    if (HasPurchased(*TheStore().storeSave)) return;
    TheRun().onGameplayStart->Register(this, &IAPIncentive::OnGamePlayStart);
    TheStore().purchases->PurchaseComplete.Register(this, &IAPIncentive::OnFirstPurchase);
}

/// Offers the bonus once at each of these levels.
void IAPIncentive::OnGamePlayStart() {
    if (!Contains(levelsToIncentive, TheRun().Level())) return;
    dueLevel = TheRun().Level();
    LevelBreak::Ask(Occasion::Offer, Moment::Break, {this, &IAPIncentive::OpenIncentive});
}

void IAPIncentive::OpenIncentive() {
    if (HasPurchased(*TheStore().storeSave) || Preferences::Hidden().GetInt(lastLevelKey) >= dueLevel) return;
    openPopupIAPIncentive->Raise();
    Preferences::Hidden().SetInt(lastLevelKey, dueLevel);
}

void IAPIncentive::OnFirstPurchase() {
    TheStore().purchases->PurchaseComplete.Unregister(this, &IAPIncentive::OnFirstPurchase);
    TheRun().onGameplayStart->Unregister(this, &IAPIncentive::OnGamePlayStart);
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(coupons);
    TheStore().storeSave->Set(purchasedKey, true);
    GameBoxHelper::SendInfoEarn(Currency::Coupon, coupons, "first_iap_reward", "", "reward");
    TheStore().openPopupFirstIAPReward->Raise();
}

void FirstPurchaseCoupons::OnFirstFrame() {
    auto* label = Get<Label>();
    if (auto* bonus = TheWorld().Find<IAPIncentive>()) label->SetLocalized(TextWith<1>{{label->GetWritten()}}, bonus->coupons);
}

void ButtonFirstPurchase::OnFirstFrame() {
    TheStore().openPopupFirstIAPReward->Register(this, [this] { buttonFirstPurchase->SetActive(false); });
    buttonFirstPurchase->SetActive(!IAPIncentive::HasPurchased(*TheStore().storeSave));
}
