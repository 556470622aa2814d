// One of the things that a product of the store holds.
//   {"ItemType": "Currency", "Currency": "Ingot", "Quantity": 500}
// Each kind is granted by a ProductWay; what belongs to a room above the store has it there:
//   static const ProductWay givePass(StoreTypeItem::PremiumPass, [](const IAPItem& item, const Ref<IAPItemData>&) {...});
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/allies/types.h"
#include "game/analytics/types.h"
#include "game/economy/types.h"
#include "game/progression/types.h"
#include "game/store/types.h"

class AlliesManager;
class AllyData;
class CampLevel;
class HelperIncomeKillZombie;
class HeroData;
class IAPItemData;
class PerseveranceManager;
class Speed2XIAP;
class Sprite;
class SurvivorPassManager;
class VIPReward;
class WieldedWeapon;

struct IAPItem {
    StoreTypeItem ItemType = StoreTypeItem::Ally;
    int Quantity = 0;
    // what it is of, as far as its kind needs that
    Ref<::AllyData> AllyData;  // of a copy: who comes if nobody knows whom the player wanted
    Ref<AlliesManager> alliesManager;
    ::Currency Currency = ::Currency::Money;
    ::Rarity Rarity = ::Rarity::Common;  // of cards
    Ref<HeroData> Hero;
    Ref<SharedVoidEvent> NoAdsRequest;
    Ref<::SurvivorPassManager> survivorPassManager;
    Ref<WieldedWeapon> legendayWeapon;  // that the player has chosen
    bool All = false;  // keys of every challenge, in place of Challenge
    ChallengeType Challenge = ChallengeType::BossRush;
    Ref<HelperIncomeKillZombie> HelperMoneyKill;  // money: Quantity counts kills
    Ref<::Speed2XIAP> Speed2XIAP;
    Ref<CampLevel> campLevel;
    Ref<PerseveranceManager> perseveranceManager;
    Ref<SharedVoidEvent> iapEvent;
    EarnInfo earnInfo;    // what analytics call an event
    // how thanks for the purchase show what has no picture of its own; without these, another screen does
    Ref<Sprite> Picture;
    LocalizedString Name;
    SavedAlly allySave;   // whom to copy: whoever sells it says so before the purchase begins

    /// What the player gets: a subscription may add to it.
    int Amount() const;
    int UsualAmount() const;   // without one
    bool BringsCards() const;  // of a rarity
    bool CantBeVip() const;  // it never will
    bool showChallengeType() const { return ItemType == StoreTypeItem::ChallengeKey && !All; }
    Ref<::AllyData> GetAlly() const;  // who comes
    std::string AllyToCloneName() const;
    std::string AllyToCloneTier() const;
    void SetAllySave(SavedAlly ally) { allySave = std::move(ally); }

    bool CanBeReceived() const;  // somebody grants its kind
    void ReceiveItem(const Ref<IAPItemData>& product) const;

    static constexpr Limit limits[] = {{"Quantity", {1}}};
    FIELDS(IAPItem, NoBase, ItemType, Quantity, AllyData, alliesManager, Currency, Rarity, Hero, NoAdsRequest, survivorPassManager,
           legendayWeapon, All, Challenge, HelperMoneyKill, Speed2XIAP, campLevel, perseveranceManager, iapEvent, earnInfo, Picture, Name)
};

struct ProductWay {
    using Give = void (*)(const IAPItem&, const Ref<IAPItemData>& product);
    ProductWay(StoreTypeItem, Give);
};
