// Something that the store sells for a currency, a coupon or a video, or gives away: currencies, today's cards, free supplies.
//   "Food": {"Title": "Currency.Food", "Currency": "Ingot", "Price": 30, "TypeItem": "Currency", "ItemCurrency": "Food", "Amount": 200}
// How often it was bought in this period of the store is stored under its name.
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
    SurfaceWord Background;               // the surface of its card
    std::string AmountText = "×{0}";
    bool LimitPurchases = false;
    int AmountPurchases = 1;              // in a period, if it is limited
    bool Free = false;                    // always, and never counted
    bool FirstFree = false;               // the first one of each period

    // ---- from when on
    Ref<::LockByTutorial> LockByTutorial;
    int LevelUnlock = 0;
    TextWith<1> LockedTextLocalize = "store.FromLevel"_text, LockedTextRankLocalize = "store.FromRank"_text;
    LocalizedString LockedTextTutorialLocalize;

    // ---- what it costs
    bool RV = false;                      // a coupon, else a video
    ::RewardRequest RewardRequest = ::RewardRequest::StoreDailyFree;
    ::Currency Currency = ::Currency::Ingot;
    KV_SharedIntReference Price;

    // ---- what it brings: Currency, Cards, TimedSupply or RandomCardPerk
    StoreTypeItem TypeItem = StoreTypeItem::Currency;
    ::Currency ItemCurrency = ::Currency::Money;
    Rarity ItemRarity = Rarity::Common;
    int Index = 0;                        // of today's cards of that rarity
    int Amount = 1;                       // for a beginner
    Ref<::TimedSupply> TimedSupply;
    Ref<Sprite> IconSupply;

    bool HasAlert = false;                // a red dot when it can be had anew
    std::string Alert;                    // its path; without HasAlert somebody else lights it

    KV_ObserverEvent<> OnPurchaseObserver;  // one that counts

    int Today() const;                    // what it brings now
    bool IsCard() const { return TypeItem == StoreTypeItem::Cards || TypeItem == StoreTypeItem::RandomCardPerk; }
    int GetAmountPurchased() const;
    void SetPurchased(int);
    void OnPurchased();
    bool CanPurchase() const { return !LimitPurchases || GetAmountPurchased() < AmountPurchases; }
    bool IsFree() const { return FirstFree && GetAmountPurchased() == 0; }

    void Init();
    void ResetDay();                      // a new period begins
    bool IsAvailable() const;
    int GetRankUnlock() const;            // from which on its rarity is found in supplies, or crates
    /// On Sundays a legendary card stands in the place of the epic one.
    bool IsEpicShowing() const;
    std::string GetLockedText() const;    // until when it is closed

    /// Finds today's card; false if there is none for it. Anything else is always there.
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
