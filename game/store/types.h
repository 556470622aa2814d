// The kinds of goods, cards and subscriptions in the store.
#pragma once
#include "engine/data/Fields.h"

// Names the choices by which store items, cards and subscriptions are told apart. Each enum is
// followed by a NAMES line with the same enumerators in the same order, so a change to one list
// belongs in the other too. VIPSubscriptionType runs from the lowest tier to the highest, which
// keeps comparisons by value meaningful.
enum class StoreTypeItem {
    // UIBundleItem has its own text for only some of these kinds. A new kind without a name or
    // cards falls to its default there, such as "×5".
    Ally, Currency, Boost, NoAds, Cards, Error, TimedSupply, Hero, HigherAlly, ChallengeKey, MoneyKillZombie, Supplies,
    BoostSpeed2X, WieldLegendary, CampUpgrade, PerseveranceStep, CloneAlly, PremiumPass, Event, PerksCrate, RandomCardPerk
};
NAMES(StoreTypeItem, Ally, Currency, Boost, NoAds, Cards, Error, TimedSupply, Hero, HigherAlly, ChallengeKey, MoneyKillZombie,
      Supplies, BoostSpeed2X, WieldLegendary, CampUpgrade, PerseveranceStep, CloneAlly, PremiumPass, Event, PerksCrate,
      RandomCardPerk)

/// A card's badge. MostPopular reads "Recommended": nobody counts what others buy.
enum class StoreItemDetail { None, BestOffer, BestValue, MostPopular };
NAMES(StoreItemDetail, None, BestOffer, BestValue, MostPopular)

enum class BundleType { Normal, Big, Mega, Hero, WeaponWield, LastingSpeedx2, Feature, HeroOfferDay };
NAMES(BundleType, Normal, Big, Mega, Hero, WeaponWield, LastingSpeedx2, Feature, HeroOfferDay)

enum class DiscountLabelPosition { Down, Up, Custom };
NAMES(DiscountLabelPosition, Down, Up, Custom)

enum class IAPItemPlatform { Any, Android, IOS };
NAMES(IAPItemPlatform, Any, Android, IOS)

/// A higher tier includes everything of the lower ones.
enum class VIPSubscriptionType { None, Silver, Gold, Diamond };
NAMES(VIPSubscriptionType, None, Silver, Gold, Diamond)

enum class VIPRewardType {
    LevelMultiplier, ChallengeMultiplier, FreeDailySpins, FreeClaimMissions, FreeBoosts, FreeSpeed, NoADS, DailyResources,
    ImprovedGachaDrop, IAPImprove
};
NAMES(VIPRewardType, LevelMultiplier, ChallengeMultiplier, FreeDailySpins, FreeClaimMissions, FreeBoosts, FreeSpeed, NoADS,
      DailyResources, ImprovedGachaDrop, IAPImprove)
