// All that the store sells, TheStore().catalogue, and its daily period: at the start of each one it draws
// today's cards of weapons and perks, and what was used up can be bought again. The draw is kept until the next period.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/core/time/Period.h"
#include "game/economy/types.h"
#include "game/hero/types.h"
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"

class Period;
class PerkSO;
class PerksManagerSO;
class SectionData;

class StoreConfiguration : public ConfigAsset {
public:
    Usual<PerksManagerSO> perks;
    std::vector<Ref<SectionData>> Sections;         // in the order of their buttons
    KV_Dictionary<Rarity, int> amountItemsRarity;   // today's cards of weapons, and as many of perks

    /// Begins a period, or goes on with the one that runs. False if its cards can't be had.
    bool TryInitialize();
    void Init() { TryInitialize(); }
    bool TryLoadProducts(bool refresh);
    void StartDailyProducts();
    static Period GetDay();                         // the next one begins with the first start of the game after it
    TimeSpan GetTimeLeft() const;                   // of it

    bool TryGetWeaponProduct(Rarity, int index, WeaponSet& weapon) const;
    bool TryGetPerkProduct(Rarity, int index, Ref<PerkSO>& perk) const;
    const KV_Dictionary<Rarity, std::vector<WeaponSet>>& WeaponProduct() const { return weaponProduct; }
    const KV_Dictionary<Rarity, std::vector<Ref<PerkSO>>>& PerkProduct() const { return perkProduct; }
    bool DailyProductsAvailable() const { return dailyProductsAvailable; }
    const std::string& LastProductError() const { return lastProductError; }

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
