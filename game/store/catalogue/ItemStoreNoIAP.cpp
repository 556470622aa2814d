/*
 * Decides whether an item can be bought, what it brings today and how often it was bought. The
 * count lives in storeSave and drives both the purchase limit and the free first purchase;
 * ResetDay() starts it anew. For cards, Configure() must have found today's weapon or perk before
 * Weapon(), Perk() and Icon() mean anything.
 */
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/LockByTutorial.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(ItemStoreNoIAP);

// ---- how often it was bought

std::string ItemStoreNoIAP::GetKey() const {
    // An item named "Daily Food" is saved as "ITEM_DAILY_FOOD". Renaming an item therefore loses
    // its count, and names that differ only in case or in space versus underscore would share one.
    std::string key = "ITEM_" + Utility::ToUpper(name);
    std::ranges::replace(key, ' ', '_');
    return key;
}
int ItemStoreNoIAP::GetAmountPurchased() const { return TheStore().storeSave->Get(GetKey(), 0); }
void ItemStoreNoIAP::SetPurchased(int amount) { TheStore().storeSave->Set(GetKey(), amount); }

void ItemStoreNoIAP::OnPurchased() {
    SetPurchased(GetAmountPurchased() + 1);
    // Raised after the new count is stored, so listeners that ask CanPurchase() or IsFree() get
    // the new answer.
    OnPurchaseObserver.Raise();
}

int ItemStoreNoIAP::Today() const {
    return IsCard() ? Worth::Cards(Amount) : Saturate<int>(Worth::Today(ItemCurrency, Amount));
}

bool ItemStoreNoIAP::IsOfUse() const {
    // Before Configure() has found a perk, the card counts as useful.
    if (TypeItem == StoreTypeItem::RandomCardPerk) return !perk || !perk->Maxed();
    return TypeItem != StoreTypeItem::Currency || Worth::IsOfUse(ItemCurrency);
}

// ---- whether it can be bought yet

void ItemStoreNoIAP::Init() {
    if (LockByTutorial) LockByTutorial->Init();
    Hear(KV_AlertManager::OnAsk(), HasAlert, this, &ItemStoreNoIAP::CallPlayer);
}

/// The mark names the period's start, so that each new period lights the red dot again.
void ItemStoreNoIAP::CallPlayer(const Mark& mark) { mark(Alert, IsAvailable() && CanPurchase(), StoreConfiguration::GetDay().GetStart().ticks); }

// The supply rank is raised by one before it is compared with the unlock rank; the perks' rank is
// compared as it is.
int ItemStoreNoIAP::GetRank() const { return TypeItem == StoreTypeItem::Cards ? SupplyManager::Rank() + 1 : ThePerks().Rank(); }
int ItemStoreNoIAP::GetRankUnlock(Rarity rarity) const {
    return TypeItem == StoreTypeItem::Cards ? SupplyManager::GetRankUnlockRarity(rarity) : ThePerks().GetRankUnlockRarity(rarity);
}
int ItemStoreNoIAP::GetRankUnlock() const { return GetRankUnlock(ItemRarity); }

/// Ticks count from a Monday, the first day of year 1.
static bool IsSunday() { return InternetTimeHelper::TimeStartGame().ticks / TimeSpan::FromDays(1).ticks % 7 == 6; }

// If legendary cards need rank 6, a player of rank 5 still sees the epic card on Sunday; from rank
// 6 on it gives way.
bool ItemStoreNoIAP::IsEpicShowing() const { return !IsSunday() || GetRank() < GetRankUnlock(Rarity::Legendary); }

bool ItemStoreNoIAP::IsAvailable() const {
    if (GetRank() < GetRankUnlock()) return false;
    if (IsCard() && ItemRarity == Rarity::Epic) return IsEpicShowing();
    // The day is enough here, as the first check has already turned away players below the
    // legendary rank.
    if (IsCard() && ItemRarity == Rarity::Legendary) return IsSunday();
    return !(LockByTutorial && LockByTutorial->Locked()) && TheRun().Level() >= LevelUnlock;
}

std::string ItemStoreNoIAP::GetLockedText() const {
    // The tutorial's text goes before the level's. The rank's text is what remains, without a test
    // of its own.
    if (LockByTutorial && LockByTutorial->Locked()) return LockedTextTutorialLocalize.Get();
    if (TheRun().Level() < LevelUnlock) return LockedTextLocalize.Get(LevelUnlock);
    return LockedTextRankLocalize.Get(GetRankUnlock());
}

// Zero renews the limited purchases and makes a FirstFree item free again.
void ItemStoreNoIAP::ResetDay() { SetPurchased(0); }

// ---- today's cards

bool ItemStoreNoIAP::Configure() {
    if (!IsCard()) return true;
    auto& catalogue = *TheStore().catalogue;
    if (TypeItem == StoreTypeItem::Cards) {
        // On failure the icon isn't touched and may still be that of an earlier card, so callers
        // must heed the result.
        if (!catalogue.TryGetWeaponProduct(ItemRarity, Index, weapon)) return false;
        icon = WeaponManager::GetWeaponIcon(weapon);
        return true;
    }
    if (!catalogue.TryGetPerkProduct(ItemRarity, Index, perk)) return false;
    icon = perk->icon;
    return true;
}
