/*
 * Draws and restores the daily weapon and perk cards, runs the period they belong to, and compares
 * the value of products. TryInitialize is the way in: it loads or draws the cards first, and only
 * if that works does it reset used items, begin the period and create the offer. The cards are
 * gathered in local dictionaries and their saving is put off, so a failure halfway changes neither
 * the save nor the members. The getters then read the members by rarity and index.
 */
#include "game/store/catalogue/StoreConfiguration.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "engine/text/Ascii.h"
#include "game/core/library/FiniteSelection.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/catalogue/SectionData.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(StoreConfiguration);

using Writes = std::vector<std::function<void()>>;

/// Finds the cards that were saved for this period, or draws new ones if "refresh" is set. Returns an error, or "".
template <class Card, class GetId>
static std::string FindCards(const std::string& kind, Rarity rarity, const std::vector<Card>& candidates, GetId getId, int amount,
                             bool refresh, std::vector<Card>& found, Writes& writes) {
    Ref<KV_SaveGroup> save = TheStore().storeSave;
    // The key joins the capitalized kind and the rarity: "weapon" and Common give "WeaponCommon".
    std::string name(EnumName(rarity)), key = std::string(1, Ascii::ToUpper(kind[0])) + kind.substr(1) + name;
    // Drawn even if saved cards will be used, so too few candidates are an error in both cases.
    auto drawn = FiniteSelection::TrySelect(candidates, amount, getId);
    if (!drawn) return fmt::format("Not enough distinct {}s for {} (requested {}).", kind, name, amount);
    using Ids = std::vector<std::decay_t<decltype(getId(candidates[0]))>>;
    if (refresh || !save->HasKey(key)) {
        Ids ids;
        // The loop runs over "found" after the assignment, so the IDs are saved in the order in
        // which the cards are shown.
        for (auto& card : found = std::move(*drawn)) ids.push_back(getId(card));
        // Only queued here: TryLoadProducts runs it after every rarity has succeeded. The lambda
        // copies the key and the IDs because they are gone by then.
        writes.push_back([=] { save->Set(key, ids, false); });
        return "";
    }
    Ids ids = save->Get<Ids>(key);
    // A changed configuration shows up here: 3 saved cards with an amount of 4 are refused until a
    // refresh draws anew.
    if (int(ids.size()) != amount) return fmt::format("Invalid saved {} count for {}.", kind, name);
    for (auto& id : ids) {
        auto known = std::ranges::find(candidates, id, getId);
        if (known == candidates.end()) return fmt::format("Unknown saved {} ID for {}.", kind, name);
        found.push_back(*known);
    }
    return "";
}

// Forgetting the reported error too lets the same problem be logged once more after enabling.
void StoreConfiguration::OnEnable() {
    weaponProduct = {};
    perkProduct = {};
    dailyProductsAvailable = false;
    lastProductError.clear();
    reportedProductError.clear();
}

// ---- the period

Period StoreConfiguration::GetDay() { return {*TheStore().storeSave, "StartDaily", Day::Own}; }

bool StoreConfiguration::TryInitialize() {
    auto& offer = *TheStore().offerOfTheDay;
    auto& save = *TheStore().storeSave;
    offer.Init();
    Period day = GetDay();
    // IsOver is asked only of a period that has begun.
    bool firstDay = !day.HasBegun(), isOver = !firstDay && day.IsOver();
    // This must come before Begin. If the draw fails, the old period stays over, or the first
    // stays unbegun, and the next call tries to draw again.
    if (!TryLoadProducts(firstDay || isOver)) return false;
    if (firstDay || isOver) {
        // On the first day there is no earlier period whose used items would need a reset.
        if (isOver) StartDailyProducts();
        day.Begin(InternetTimeHelper::TimeStartGame());
    }
    // A period that continues keeps its offer, but gets one if it has none.
    if (firstDay || isOver || !offer.HasOfferOfTheDay()) offer.CreateOffer();
    save.SaveData();
    return true;
}

static void ResetDay(const SubSectionData& part) {
    for (auto& group : part.GroupItemStoreNoIAPs)
        for (auto& item : group.Items) item->ResetDay();
    for (auto& item : part.BigItemStoreNoIAPs) item->ResetDay();
}

void StoreConfiguration::StartDailyProducts() {
    // A section is itself a part with items of its own, so it is reset along with its SubSections.
    for (auto& section : Sections) {
        ResetDay(*section);
        for (auto& part : section->SubSections) ResetDay(*part);
    }
}

TimeSpan StoreConfiguration::GetTimeLeft() const {
    // A negative rest becomes zero, since an ended period may stay current while the game runs.
    return std::max(TimeSpan(), GetDay().GetLeft());
}

// ---- today's cards

bool StoreConfiguration::RejectProducts(std::string error) {
    lastProductError = std::move(error);
    // The exchange returns the error reported before, so only a change is logged: A, A, B gives
    // two warnings. A successful load doesn't clear it, so A, success, A gives one.
    if (std::exchange(reportedProductError, lastProductError) != lastProductError)
        Log::Warning("[StoreConfiguration] Daily cards/perks unavailable: {}", lastProductError);
    return false;
}

/// All cards or none: if a saved weapon or perk no longer exists, the whole draw is invalid until the next period.
bool StoreConfiguration::TryLoadProducts(bool refresh) {
    // Emptied before anything can fail, so that after an error the getters find no cards from an
    // earlier load.
    dailyProductsAvailable = false;
    weaponProduct = {};
    perkProduct = {};
    decltype(weaponProduct) drawnWeapons;
    decltype(perkProduct) drawnPerks;
    Writes writes;
    for (Rarity rarity : {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
        // A missing rarity yields -1 and is refused, while a configured 0 passes this check.
        int amount = amountItemsRarity.Get(rarity, -1);
        if (amount < 0) return RejectProducts(fmt::format("Missing or invalid item count for {}.", EnumName(rarity)));
        auto weaponCandidates = WeaponManager::GetWeaponByRarity(rarity);
        auto perkCandidates = perks->GetStoreCandidatesByRarity(rarity);
        std::string error = FindCards("weapon", rarity, weaponCandidates, std::identity(), amount, refresh, drawnWeapons[rarity], writes);
        // Perks are saved by their Id and looked up again among the candidates; weapons are saved
        // as their own enum value.
        if (error.empty()) error = FindCards("perk", rarity, perkCandidates, [](auto& perk) { return perk->Id; }, amount, refresh, drawnPerks[rarity], writes);
        if (!error.empty()) return RejectProducts(std::move(error));
    }
    // Reached only when all five rarities have both kinds. An error at Legendary thus leaves the
    // saved Common cards as they were.
    for (auto& write : writes) write();
    if (!writes.empty()) TheStore().storeSave->SaveData();
    weaponProduct = std::move(drawnWeapons);
    perkProduct = std::move(drawnPerks);
    lastProductError.clear();
    return dailyProductsAvailable = true;
}

/// Nothing if fewer cards were drawn.
template <class Card>
static std::optional<Card> GetCard(const KV_Dictionary<Rarity, std::vector<Card>>& drawn, Rarity rarity, int index) {
    auto* cards = drawn.Find(rarity);
    // The index comes from the caller and may exceed the number of cards drawn, so it is checked
    // at both ends.
    if (!cards || index < 0 || index >= int(cards->size())) return {};
    return (*cards)[index];
}

bool StoreConfiguration::TryGetWeaponProduct(Rarity rarity, int index, WeaponSet& weapon) const {
    auto drawn = GetCard(weaponProduct, rarity, index);
    weapon = drawn.value_or(WeaponSet{});
    // The weapon must still belong to this rarity. On false, "weapon" may hold a default value and
    // must not be used.
    return drawn && Contains(WeaponManager::GetWeaponByRarity(rarity), weapon);
}

bool StoreConfiguration::TryGetPerkProduct(Rarity rarity, int index, Ref<PerkSO>& perk) const {
    perk = GetCard(perkProduct, rarity, index).value_or(nullptr);
    return perk && perk->rarity == rarity;
}

// ---- the best value

/// The products under the heading that also sells this one.
static std::vector<const IAPItemData*> GetGroup(const IAPItemData& product) {
    // The first part that contains the product decides. A product found in none gets an empty
    // group, in which nothing can beat it.
    for (auto* part : Statics<Content>().All<SubSectionData>()) {
        std::vector<const IAPItemData*> group;
        for (auto& bundle : part->BundleItems) group.push_back(bundle->iapItem.Get());
        for (auto& row : part->CurrencyItems) for (auto& pack : row.Items) group.push_back(pack.IAPItem.Get());
        for (auto& pack : part->BigCurrencyItems) group.push_back(pack.IAPItem.Get());
        for (auto& row : part->AlliesStoreGroups) for (auto& pack : row.AlliesStore) group.push_back(pack.IAPItem.Get());
        if (Contains(group, &product)) return group;
    }
    return {};
}

/// 0 if the store doesn't sell it, or hasn't told its prices yet.
static double GetPriceNow(const IAPItemData& product) {
    StoreProduct sold;
    // A reduced product is sold under its discount ID, so the comparison uses what the player
    // would pay now.
    TheStore().purchases->IAPController().GetProduct(product.IsReduced() ? product.ProductDiscountId : product.ProductId, sold);
    return sold.GetPrice();
}

/// Whether the other product brings more of something that is in this one, for the same money.
static bool IsBeatenBy(const IAPItemData& product, const IAPItemData& other) {
    double price = GetPriceNow(product), otherPrice = GetPriceNow(other);
    // Without this, an unpriced product would count as free and beat the others.
    if (otherPrice == 0) return false;
    // Multiplying crosswise compares amounts per price without a division. 100 coins for 2 against
    // 300 coins for 5 gives 300 * 2 = 600 > 100 * 5 = 500, so the first is beaten. A tie beats
    // nobody, so a product never beats itself and two equals can both be the best value. One
    // shared kind of item is enough to lose.
    for (auto& item : product.Items)
        for (auto& its : other.Items) if (its.IsSameKind(item) && its.Quantity * price > item.Quantity * otherPrice) return true;
    return false;
}

bool StoreConfiguration::IsBestValue(const IAPItemData& product) const {
    return GetPriceNow(product) > 0 && std::ranges::none_of(GetGroup(product), [&](auto& other) { return IsBeatenBy(product, *other); });
}
