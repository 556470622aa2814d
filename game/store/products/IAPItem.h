// One item inside a product of the store.
//   {"ItemType": "Currency", "Currency": "Ingot", "Quantity": 500}
// A ProductWay grants each kind. Rooms above the store register the kinds that belong to them:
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
    // which thing it is, depending on ItemType
    Ref<::AllyData> AllyData;  // who joins; for CloneAlly only if it is unknown whom the player wanted to copy
    Ref<AlliesManager> alliesManager;
    ::Currency Currency = ::Currency::Money;
    ::Rarity Rarity = ::Rarity::Common;  // of cards
    Ref<HeroData> Hero;
    Ref<SharedVoidEvent> NoAdsRequest;   // for NoAds: raised to remove the ads
    Ref<::SurvivorPassManager> survivorPassManager;
    Ref<WieldedWeapon> legendayWeapon;  // the weapon that the player has chosen
    bool All = false;  // keys of every challenge, instead of Challenge
    ChallengeType Challenge = ChallengeType::BossRush;
    Ref<HelperIncomeKillZombie> HelperMoneyKill;  // for MoneyKillZombie: Quantity is the number of kills whose money is paid
    Ref<::Speed2XIAP> Speed2XIAP;
    Ref<CampLevel> campLevel;
    Ref<PerseveranceManager> perseveranceManager;
    Ref<SharedVoidEvent> iapEvent;  // for Event: raised when the item is granted
    EarnInfo earnInfo;    // how analytics name what an Event grants
    // How the thanks for a purchase show an item without a picture of its own. If empty, another screen shows it.
    Ref<Sprite> Picture;
    LocalizedString Name;
    SavedAlly allySave;   // whom to copy: set by the seller before the purchase begins

    /// The amount that the player receives, including what a subscription adds.
    int Amount() const;
    int UsualAmount() const;   // without a subscription
    ::Currency PaidIn() const;  // Currency, or another one if the player has no use for it any more
    bool BringsCards() const;  // random or chosen cards of a rarity
    bool IsSameKind(const IAPItem&) const;  // their quantities can be compared
    bool CantBeVip() const;  // a subscription never adds to it
    bool showChallengeType() const { return ItemType == StoreTypeItem::ChallengeKey && !All; }
    Ref<::AllyData> GetAlly() const;  // the ally who joins
    std::string AllyToCloneName() const;
    std::string AllyToCloneTier() const;
    void SetAllySave(SavedAlly ally) { allySave = std::move(ally); }

    bool CanBeReceived() const;  // there is a ProductWay for its kind
    void ReceiveItem(const Ref<IAPItemData>& product) const;

    static constexpr Limit limits[] = {{"Quantity", {1}}};
    FIELDS(IAPItem, NoBase, ItemType, Quantity, AllyData, alliesManager, Currency, Rarity, Hero, NoAdsRequest, survivorPassManager,
           legendayWeapon, All, Challenge, HelperMoneyKill, Speed2XIAP, campLevel, perseveranceManager, iapEvent, earnInfo, Picture, Name)
};

struct ProductWay {
    using Give = void (*)(const IAPItem&, const Ref<IAPItemData>& product);
    ProductWay(StoreTypeItem, Give);
};
