// Everything that the store sells, TheStore().catalogue, and its daily period. Each new period draws today's cards of weapons and
// perks, and makes items that were used up available again. The draw is saved until the next period.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/core/time/Period.h"
#include "game/economy/types.h"
#include "game/hero/types.h"
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"

class IAPItemData;
class Period;
class PerkSO;
class PerksManagerSO;
class SectionData;

class StoreConfiguration : public ConfigAsset {
public:
    Usual<PerksManagerSO> perks;
    std::vector<Ref<SectionData>> Sections;         // in the order of their buttons
    KV_Dictionary<Rarity, int> amountItemsRarity;   // the number of today's cards: so many weapons, and as many perks

    /// Begins a new period if the last one is over, else continues it. False if today's cards can't be drawn or loaded.
    bool TryInitialize();
    void Init() { TryInitialize(); }
    bool TryLoadProducts(bool refresh);
    void StartDailyProducts();
    static Period GetDay();                         // after its end, the next one begins only when the game is started again
    TimeSpan GetTimeLeft() const;                   // until the period ends

    bool TryGetWeaponProduct(Rarity, int index, WeaponSet& weapon) const;
    bool TryGetPerkProduct(Rarity, int index, Ref<PerkSO>& perk) const;
    const KV_Dictionary<Rarity, std::vector<WeaponSet>>& WeaponProduct() const { return weaponProduct; }
    const KV_Dictionary<Rarity, std::vector<Ref<PerkSO>>>& PerkProduct() const { return perkProduct; }
    bool DailyProductsAvailable() const { return dailyProductsAvailable; }
    const std::string& LastProductError() const { return lastProductError; }

    /// Nothing else under the same heading of the store brings more for the money, at the prices of this moment.
    bool IsBestValue(const IAPItemData&) const;

    FIELDS(StoreConfiguration, ConfigAsset, perks, Sections, amountItemsRarity)

protected:
    void OnEnable() override;

private:
    bool RejectProducts(std::string error);

    KV_Dictionary<Rarity, std::vector<WeaponSet>> weaponProduct;
    KV_Dictionary<Rarity, std::vector<Ref<PerkSO>>> perkProduct;
    bool dailyProductsAvailable = false;
    std::string lastProductError, reportedProductError;
};
