/*
 * Turns the type, subtype and data words of a payout into enums by looking them up in small
 * tables. The type decides which of the other words matter: currencies and items are told apart by
 * subtype, while boosts and cards also need the data word. Nothing here fails; each function has a
 * fallback value instead.
 */
#include "game/store/catalogue/StorePayoutConvert.h"
#include "engine/services/Store.h"

template <class Value>
using Words = std::initializer_list<std::pair<std::string_view, Value>>;

template <class Value>
static Value Translate(std::string_view word, Value otherwise, Words<Value> words) {
    // Words must match exactly, including upper and lower case.
    for (auto& [known, value] : words) if (known == word) return value;
    return otherwise;
}

static bool IsItem(const ProductPayout& payout, std::string_view subtype) { return payout.type == "Item" && payout.subtype == subtype; }

StoreTypeItem StorePayoutConvert::GetStoreTypeItem(const ProductPayout& payout) {
    using enum StoreTypeItem;
    if (payout.type == "Currency") return Currency;
    if (payout.type == "Other") return Translate(payout.subtype, Error, {{"noads", NoAds}});
    if (payout.type != "Item") return Error;
    return Translate(payout.subtype, Error, {{"ally", Ally}, {"higherally", HigherAlly}, {"boost", Boost}, {"card", Cards}, {"hero", Hero}});
}

// Read in both directions, by GetStoreTypeCurrency and GetSubtype, so a new currency needs only
// one entry here.
static constexpr std::pair<std::string_view, Currency> currencies[] = {
    {"coupon", Currency::Coupon}, {"premium", Currency::Ingot}, {"coin", Currency::Money}, {"food", Currency::Food}};

Currency StorePayoutConvert::GetStoreTypeCurrency(const ProductPayout& payout) {
    // A payout of another type falls through to Money as well, so Money alone doesn't prove that
    // the payout is a currency.
    if (payout.type == "Currency") for (auto& [word, currency] : currencies) if (word == payout.subtype) return currency;
    return Currency::Money;
}

std::string_view StorePayoutConvert::GetSubtype(Currency currency) {
    for (auto& [word, known] : currencies) if (known == currency) return word;
    return "";
}

BoostType StorePayoutConvert::GetStoreTypeBoost(const ProductPayout& payout) {
    using enum BoostType;
    // The kind of boost is in the data, not the subtype: "Item", "boost", "income" gives Income.
    if (!IsItem(payout, "boost")) return Autoclick;
    return Translate(payout.data, Autoclick, {{"autoclick", Autoclick}, {"damage", Damage}, {"income", Income}, {"alliesdamage", AlliesDamage},
                                              {"damagereduction", DamageReduction}, {"perks", Perks}});
}

Rarity StorePayoutConvert::GetStoreRarityCard(const ProductPayout& payout) {
    using enum Rarity;
    // Common stands both for a common card and for a payout that is no card.
    if (!IsItem(payout, "card")) return Common;
    return Translate(payout.data, Common, {{"common", Common}, {"uncommon", Uncommon}, {"rare", Rare}, {"epic", Epic}, {"legendary", Legendary}});
}
