// An item that the store sells without real money, for a currency, a coupon or a video, or gives away: currencies, today's cards,
// free supplies.
//   "Food": {"Title": "Currency.Food", "Currency": "Ingot", "Price": 30, "TypeItem": "Currency", "ItemCurrency": "Food", "Amount": 200}
// How often it was bought in the store's current period is saved under its name.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/ads/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/economy/types.h"
#include "game/hero/types.h"
#include "game/store/types.h"

class LockByTutorial;
class Mark;
class PerkSO;
class Sprite;
class TimedSupply;

class ItemStoreNoIAP : public ConfigAsset {
public:
    LocalizedString Title;
    SurfaceWord Background;               // of the item's card
    std::string AmountText = "×{0}";
    bool LimitPurchases = false;
    int AmountPurchases = 1;              // per period, if LimitPurchases
    bool Free = false;                    // always free, and purchases aren't counted
    bool FirstFree = false;               // the first purchase of each period is free

    // ---- when it unlocks
    Ref<::LockByTutorial> LockByTutorial;
    int LevelUnlock = 0;
    TextWith<1> LockedTextLocalize = "store.FromLevel"_text, LockedTextRankLocalize = "store.FromRank"_text;
    LocalizedString LockedTextTutorialLocalize;

    // ---- what it costs
    bool RV = false;                      // costs a coupon, or a video if the player has none
    ::RewardRequest RewardRequest = ::RewardRequest::StoreDailyFree;
    ::Currency Currency = ::Currency::Ingot;
    KV_SharedIntReference Price;

    // ---- what it brings: TypeItem is Currency, Cards, TimedSupply or RandomCardPerk
    StoreTypeItem TypeItem = StoreTypeItem::Currency;
    ::Currency ItemCurrency = ::Currency::Money;
    Rarity ItemRarity = Rarity::Common;
    int Index = 0;                        // among today's cards of that rarity
    int Amount = 1;                       // as written for a beginner: see Today()
    Ref<::TimedSupply> TimedSupply;
    Ref<Sprite> IconSupply;

    bool HasAlert = false;                // lights a red dot at Alert when it is available again
    std::string Alert;                    // the red dot's path; without HasAlert something else lights it

    KV_ObserverEvent<> OnPurchaseObserver;  // raised when a purchase is counted

    int Today() const;                    // the amount that it brings at the player's current progress
    bool IsCard() const { return TypeItem == StoreTypeItem::Cards || TypeItem == StoreTypeItem::RandomCardPerk; }
    int GetAmountPurchased() const;
    void SetPurchased(int);
    void OnPurchased();
    /// False if it would bring the player nothing: cards of a perk at its last level, a currency that nothing takes any more.
    bool IsOfUse() const;
    bool CanPurchase() const { return IsOfUse() && (!LimitPurchases || GetAmountPurchased() < AmountPurchases); }
    bool IsFree() const { return FirstFree && GetAmountPurchased() == 0; }

    void Init();
    void ResetDay();                      // at the start of a new period
    bool IsAvailable() const;
    int GetRankUnlock() const;            // the rank of supplies, or crates, from which on they hold ItemRarity
    /// On Sundays the legendary card takes the place of the epic one, once the player's rank allows it.
    bool IsEpicShowing() const;
    std::string GetLockedText() const;    // what unlocks it

    /// Looks up today's card; false if there is none for this item. Items other than cards always succeed.
    bool Configure();
    const Ref<Sprite>& Icon() const { return icon; }
    WeaponSet Weapon() const { return weapon; }
    const Ref<PerkSO>& Perk() const { return perk; }

    FIELDS(ItemStoreNoIAP, ConfigAsset, Title, Background, AmountText, LimitPurchases, AmountPurchases, Free, FirstFree, LockByTutorial,
           LevelUnlock, LockedTextLocalize, LockedTextRankLocalize, LockedTextTutorialLocalize, RV, RewardRequest, Currency, Price,
           TypeItem, ItemCurrency, ItemRarity, Index, Amount, TimedSupply, IconSupply, HasAlert, Alert)

protected:
    void OnDisable() override { OnPurchaseObserver.Reset(); }

private:
    void CallPlayer(const Mark&);
    std::string GetKey() const;
    int GetRank() const;
    int GetRankUnlock(Rarity) const;

    Ref<Sprite> icon;
    WeaponSet weapon{};
    Ref<PerkSO> perk;
};
