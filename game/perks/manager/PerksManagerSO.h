// Everything about perks that outlasts a battle: which perks exist, what the player owns of them, his slots, and the
// perk crates that hold their cards. Three source files: the catalogue and its records, crates and their ranks, upgrades
// of several perks at once.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/perks/types.h"
#include "game/save/SavedValues.h"

class KV_SaveGroup;
class PerkSO;
class PerkSlotSO;

class PerksManagerSO : public CardSupply {
public:
    using Perks = std::vector<Ref<PerkSO>>;

    int amountPerksToDrop = 5;           // cards in a crate
    ::Currency currency = ::Currency::Ingot;
    int price = 0;                       // of a crate
    int firstBank = 1;                   // crates that a new player owns
    int freeCrates = 4;                  // in each period, for a video
    float freeCratesReloadTime = 240;    // minutes
    Perks firstOpenCrate;                // the cards in a player's very first crate
    Usual<KV_SaveGroup> save{"PerksSave"};
    Perks perks;                         // in the order of the screens
    std::vector<Ref<PerkSlotSO>> perkSlots;
    std::vector<DropRank> ranks;
    Usual<KV_PoolObject> dropPerk{"CrateDrops"};         // a crate that falls on the road
    Usual<KV_DropSpawnDataEvent> dropCrates;
    Usual<SharedBool> openedPerkCrate;  // whether the player has ever opened a crate

    KV_ObserverEvent<> OnInitialize;
    KV_ObserverEvent<Ref<PerkSO>> OnAnyPerkActive, OnAddCardsPerk, OnUpgradePerk;
    KV_ObserverEvent<Ref<PerkSO>, int> OnUpgradePerkWithInfo;           // the perk, and the cards that its level cost
    KV_ObserverEvent<Perks> OnOpenPerkCrate, ShowPerkDrop, StartUpgradePerks, OnUpgradeAll;
    KV_ObserverEvent<Perks, std::string> OnOpenPerkCrateWithInfo;       // the cards, and how the crate was paid

    PerksManagerSO();

    // ---- the catalogue and its records
    void Initialize();
    bool Initialized() const { return initialized; }
    void BuildPerkCatalog();
    Ref<PerkSO> GetPerkByID(std::string_view id);
    bool TryGetPerkByID(std::string_view id, Ref<PerkSO>& perk) { return bool(perk = GetPerkByID(id)); }
    const Perks& GetPerksByRarity(Rarity) const;
    Perks GetStoreCandidatesByRarity(Rarity);
    Ref<PerkSO> GetRandomPerkByRarity(Rarity) const;
    Perks GetRandomPerksByRarity(Rarity, int amount) const;
    int GetAmountPerksLevelByRarity(Rarity, int level) const;  // how many perks have reached the level
    std::shared_ptr<PerkSave> GetPerkSave(const std::string& id);
    void SavePerks();
    int GetSlotIndex(const Ref<PerkSO>&) const;     // 0: not equipped
    static std::string GetAlert(const PerkSO&);      // the path of its red dot
    bool AutoOn() const { return autoOn; }  // perks fire by themselves
    void SetAutoOn(bool);
    int AmountUsed() const { return amountUsed; }  // perks fired since the game was started
    bool EquipMode() const { return equipMode; }  // the player is choosing a slot
    void SetEquipMode(bool isOn) { equipMode = isOn; }

    // ---- crates
    int Rank() const { return ladder.Rank() + 1; }
    int AmountCrateOpened() const { return ladder.Pulls(); }
    int Bank() const { return GetStock(); }  // crates from rewards, not yet opened
    bool CanBuyCrate() const { return GetPrice().CanBuy(); }
    bool CanUseBank() const { return GetStock() > 0; }
    bool CanUseFree() const { return GetFreeLeft() > 0; }
    void UseCrateBank() { OpenOwn(); }
    void BuyCrate() { Buy(); }
    void RewardedCrate() { OpenFree(); }
    void AddBank(int amount) { Add(amount); }
    void DropCrate(Vector3 position, float value);
    void EarnRandomRarityPerks(Rarity, int amount);
    Perks GetDropCrate() const { return GetDropCrate(amountPerksToDrop); }
    Perks GetDropCrate(int amount) const;  // draws random cards, without giving them

    Purchase GetPrice() const override { return {.Currency = currency, .Value = price}; }
    int GetFreeMost() const override { return freeCrates; }
    TimeSpan GetFreePeriod() const override { return TimeSpan::FromMinutes(freeCratesReloadTime); }
    ::RewardRequest GetRequest() const override { return RewardRequest::PerkCrateButton; }

    // ---- several upgrades at once
    Perks GetUpgradablePerks() const;  // those with enough cards, whatever the materials
    bool CanUpgradeAnyByCard() const { return !GetUpgradablePerks().empty(); }
    bool CanUpgradeAny() const;
    Perks GetPerksUpgradableByDuplicatesOnly() const { return GetUpgradablePerks(); }
    Perks GetDefaultSelectionForUpgradeAll() const;  // those whose materials the player could pay if it were the only one
    double GetTotalUpgradeCost(const Perks&) const;
    bool CanUpgradeAll(const Perks&) const;
    bool CanUpgradeAll() const { return CanUpgradeAll(GetUpgradablePerks()); }
    void UpgradeAll(const Perks&);
    Perks GetAutoSelectedPerks() const;  // as many as the materials pay for: the rarest first, then the lowest level
    bool CanAutoSelectMore(const Perks& selected) const;
    bool AreAllMaxed();  // no cards or materials could raise any perk
    void StartUpgrade();
    void StartUpgrade(Ref<PerkSO>);

    FIELDS(PerksManagerSO, CardSupply, amountPerksToDrop, currency, price, firstBank, freeCrates, freeCratesReloadTime,
           firstOpenCrate, save, perks, perkSlots, ranks, dropPerk, dropCrates, openedPerkCrate)
    OPERATIONS(PerksManagerSO, BuyCrate, UseCrateBank, RewardedCrate, AddBank)
    void FindMistakes(Mistakes&) const;

protected:
    void OpenOne(const std::string& payment) override;

private:
    using Records = KV_Dictionary<std::string, std::shared_ptr<PerkSave>>;
    void LoadRecords(std::string& mended);
    void MendSlots(std::string& mended);
    void ListenTo(PerkSO&);
    void ShowCards(const Perks&);

    bool initialized = false, autoOn = false, equipMode = false, invalidCatalogReported = false;
    Records perksSave;
    KV_Dictionary<std::string, Ref<PerkSO>> dicPerks;
    KV_Dictionary<Rarity, Perks> dicPerksRarity;
    int amountUsed = 0;
};

PerksManagerSO& ThePerks();  // the only instance
