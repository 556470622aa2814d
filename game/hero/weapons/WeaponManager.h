// The player's weapons: which two he carries, the level of each, and how much damage they do.
#pragma once
#include "engine/shared/SharedList.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/hero/weapons/WeaponUpdateConfiguration.h"

class InputConfiguration;
class KV_SaveGroup;
class HeroSkills;

class WeaponManager : public Singleton<WeaponManager> {
public:
    Usual<WeaponUpdateConfiguration> weaponUpdateConfiguration{"WeaponUpdates"};
    Usual<KV_SaveGroup> weaponsSave;
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};
    Usual<HeroSkills> skills{"HeroSkills"};
    Usual<SharedList<WeaponSet>> protagonistWeapons;           // all weapons that the player can ever own, in the order of the screens

    static KV_ObserverEvent<WeaponSet>& OnUpgradeWeapon();

    // ---- which weapons there are, and which two the hero carries
    static WeaponSet Primary();
    static WeaponSet Secondary();
    static bool SecondaryEquipped();
    static void SetEquippedWeapon(WeaponSet, bool isPrimary);
    static Ref<WeaponData> GetWeaponData(WeaponSet);
    static Rarity GetRarityWeapon(WeaponSet);
    static Ref<Sprite> GetWeaponIcon(WeaponSet);
    static std::string GetWeaponName(WeaponSet);
    static std::vector<WeaponSet> GetWeaponByRarity(Rarity);
    static WeaponSet GetRandomWeaponByRarity(Rarity);
    static const std::vector<WeaponSet>& ProtagonistWeapons() { return Instance()->protagonistWeapons->GetItems(); }

    // ---- levels
    static int GetWeaponLevel(WeaponSet);
    static int GetAmountWeaponLevelByRarity(Rarity, int level);
    static int GetUpgradeCost(WeaponSet);
    static bool CanUpgradeWeapon(WeaponSet);
    static bool CanUpgradeAnyWeapon();
    static void UpgradeWeapon(WeaponSet);

    // ---- damage, as a factor of the hero's damage. The weapon's level and his skills for its type are included.
    static LargeValue GetPlayerWeaponDamage(WeaponSet, int attack);  // of one hit
    static WeaponStrength GetStrength(WeaponSet);
    static LargeValue GetPlayerDPS(WeaponSet weapon) { return GetStrength(weapon).GetDPS(); }
    /// The weapon's damage per second, as a multiple of the other weapon's.
    static double Compare(WeaponSet weapon, WeaponSet other) { return double(GetPlayerDPS(weapon) / GetPlayerDPS(other)); }

    FIELDS(WeaponManager, Component, weaponUpdateConfiguration, weaponsSave, inputConfiguration, skills,
           protagonistWeapons)
    void FindMistakes(Mistakes&) const;

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    int GetOrder() const override { return -39; }

private:
    void PutMissingAway(std::string_view place);
    float GetSecondsBetweenAttacks(const WeaponData&) const;

    KV_Dictionary<WeaponSet, Ref<WeaponData>> playerWeapons;
    KV_Dictionary<WeaponSet, int> weaponLevels;
    KV_Dictionary<Rarity, std::vector<WeaponSet>> weaponRarities;
};
