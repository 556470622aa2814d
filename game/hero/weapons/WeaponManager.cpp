#include "game/hero/weapons/WeaponManager.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/core/library/KV_Utility.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponCounts.h"
#include "game/level/speed/InputConfiguration.h"
#include "game/ui/render/UIRenderZone.h"

REGISTER(WeaponManager);
REGISTER_AS(SharedList<WeaponSet>, WeaponSetList);

struct UpgradedWeapon {
    KV_ObserverEvent<WeaponSet> event;
};
KV_ObserverEvent<WeaponSet>& WeaponManager::OnUpgradeWeapon() { return Statics<UpgradedWeapon>().event; }

/// The hero's weapon: its asset bears the name of its WeaponSet. An ally's rifle is another WeaponData with the same WeaponSet.
static WeaponData* FindData(WeaponSet weapon) { return Statics<Content>().Find<WeaponData>(EnumName(weapon)); }

void WeaponManager::OnCreate() {
    weaponLevels = weaponsSave->Get("Levels", weaponLevels);
    bool isMended = false;
    for (WeaponSet weapon : protagonistWeapons->GetItems()) {
        if (int& level = weaponLevels[weapon]; level < 1) {
            level = 1;
            isMended = true;
        }
        if (auto* data = FindData(weapon)) {
            playerWeapons[weapon] = data;
            weaponRarities[data->Rarity].push_back(weapon);
        }
    }
    if (isMended) SaveCounts(*weaponsSave, "Levels", weaponLevels);
    PutMissingAway("Primary");
    PutMissingAway("Secondary");
}

/// Checks that the hero can hold every weapon that the player may find, and that the popup for new weapons can show it.
void WeaponManager::FindMistakes(Mistakes& mistakes) const {
    if (!protagonistWeapons) return;
    std::vector<WeaponSet> held, shown;
    auto& content = Statics<Content>();
    LookInto(content.Find<Template>("HeroWeapons"), [&](SceneObject& all) {
        for (auto* one : all.GetAllInChildren<WeaponController>(true)) held.push_back(one->Weapon());
    });
    LookInto(content.Find<Template>("WeaponStage"), [&](SceneObject& all) {
        for (auto* one : all.GetAllInChildren<UIRenderObject>(true)) shown.push_back(one->weaponSet);
    });
    auto& found = protagonistWeapons->GetItems();
    auto add = [&](WeaponSet weapon, const char* what) { mistakes.Add("protagonistWeapons", fmt::format(fmt::runtime(what), EnumName(weapon))); };
    for (WeaponSet weapon : found) {
        if (!FindData(weapon)) add(weapon, "there is no WeaponData \"{}\"");
        if (!Contains(held, weapon)) add(weapon, "he can't hold \"{0}\": HeroWeapons needs {{\"use\": \"HeroWeapon\", \"data\": \"@{0}\"}}");
        if (!Contains(shown, weapon)) add(weapon, "nobody sees a new \"{0}\": WeaponStage/Root needs {{\"use\": \"ShownWeapon\", \"weapon\": \"{0}\"}}");
    }
    for (WeaponSet weapon : held)
        if (!Contains(found, weapon)) add(weapon, "nobody ever finds \"{}\": it has to join ProtagonistWeapons.value");
}

/// Empties a place, "Primary" or "Secondary", if the game no longer has the weapon that is saved there.
void WeaponManager::PutMissingAway(std::string_view place) {
    if (!weaponsSave->HasKey(place)) return;
    bool isRead = false;
    WeaponSet weapon = weaponsSave->Get(place, WeaponSet::Knife, &isRead);  // logs by itself what it can't read
    if (isRead && playerWeapons.Get(weapon)) return;
    if (isRead) Log::Warning("[WeaponManager] {} can't be carried any more", EnumName(weapon));
    weaponsSave->DeleteKey(place);
}

void WeaponManager::OnFirstFrame() {
    SetEquippedWeapon(Primary(), true);
    if (auto carried = GetWeaponData(Primary())) TheHero().equippedWeapon->SetValue(carried);
}

// ---- which

WeaponSet WeaponManager::Primary() { return Instance()->weaponsSave->Get("Primary", WeaponSet::Knife); }
WeaponSet WeaponManager::Secondary() { return Instance()->weaponsSave->Get("Secondary", WeaponSet::Pistol); }
bool WeaponManager::SecondaryEquipped() { return Instance()->weaponsSave->HasKey("Secondary"); }

void WeaponManager::SetEquippedWeapon(WeaponSet weapon, bool isPrimary) { Instance()->weaponsSave->Set(isPrimary ? "Primary" : "Secondary", weapon); }

Ref<WeaponData> WeaponManager::GetWeaponData(WeaponSet weapon) { return Instance()->playerWeapons.Get(weapon); }

Rarity WeaponManager::GetRarityWeapon(WeaponSet weapon) {
    auto data = GetWeaponData(weapon);
    return data ? data->Rarity : Rarity::Uncommon;
}

Ref<Sprite> WeaponManager::GetWeaponIcon(WeaponSet weapon) {
    auto data = GetWeaponData(weapon);
    return data ? data->Icon : nullptr;
}

std::string WeaponManager::GetWeaponName(WeaponSet weapon) {
    auto data = GetWeaponData(weapon);
    if (!data) return "";
    return data->Name.IsEmpty() ? std::string(EnumName(weapon)) : data->Name.Get();
}

std::vector<WeaponSet> WeaponManager::GetWeaponByRarity(Rarity rarity) { return Instance()->weaponRarities.Get(rarity); }

WeaponSet WeaponManager::GetRandomWeaponByRarity(Rarity rarity) {
    return KV_Utility::RandomElement(GetWeaponByRarity(rarity));  // a Knife when there is none
}

// ---- levels

int WeaponManager::GetWeaponLevel(WeaponSet weapon) { return Instance()->weaponLevels.Get(weapon, 1); }

int WeaponManager::GetAmountWeaponLevelByRarity(Rarity rarity, int level) {
    return int(std::ranges::count_if(GetWeaponByRarity(rarity), [&](WeaponSet weapon) { return GetWeaponLevel(weapon) >= level; }));
}

int WeaponManager::GetUpgradeCost(WeaponSet weapon) { return Instance()->weaponUpdateConfiguration->GetCost(GetWeaponLevel(weapon)); }
bool WeaponManager::CanUpgradeWeapon(WeaponSet weapon) { return EquipmentsManager::GetAmountCards(weapon) >= GetUpgradeCost(weapon); }
bool WeaponManager::CanUpgradeAnyWeapon() { return std::ranges::any_of(ProtagonistWeapons(), CanUpgradeWeapon); }

/// Saves the new level before any listener hears that the cards are gone.
void WeaponManager::UpgradeWeapon(WeaponSet weapon) {
    if (!CanUpgradeWeapon(weapon)) return;
    auto self = Instance();
    int cost = GetUpgradeCost(weapon);
    self->weaponLevels[weapon] = GetWeaponLevel(weapon) + 1;
    SaveCounts(*self->weaponsSave, "Levels", self->weaponLevels);
    EquipmentsManager::RemoveCards(weapon, cost);
    OnUpgradeWeapon().Raise(weapon);
}

// ---- damage

LargeValue WeaponManager::GetPlayerWeaponDamage(WeaponSet weapon, int attack) {
    auto data = GetWeaponData(weapon);
    if (!data) {
        Log::Error("{} this weapons is not configured!", EnumName(weapon));
        return 0;
    }
    auto self = Instance();
    LargeValue damage = self->weaponUpdateConfiguration->GetDamageValue(data->GetAttack(attack).HitMultiplier(), data->Rarity, GetWeaponLevel(weapon));
    return damage * self->skills->GetDamageFactor(data->Type);
}

/// As the player counts them. A thrown weapon has to come back first.
float WeaponManager::GetSecondsBetweenAttacks(const WeaponData& weapon) const {
    float rest = 1, pace = 1;  // factors of each wait, and of the speed of his movements
    for (float share : skills->GetHaste(weapon.Type)) {
        rest = WeaponData::Shorten(rest, share);
        pace += share;
    }
    float seconds = inputConfiguration->AsCounted(weapon.GetWait() * rest);
    const AttackConfiguration& attack = weapon.GetAttack();
    if (!attack.Throw) return seconds;
    float away = attack.AttackDelay * rest + 2 * attack.DistanceThrow / (attack.BulletSpeed * pace);
    return std::max(seconds, inputConfiguration->AsCounted(away) + AttackConfiguration::secondsToCatch);
}

WeaponStrength WeaponManager::GetStrength(WeaponSet weapon) {
    auto data = GetWeaponData(weapon);
    if (!data) return {.damage = GetPlayerWeaponDamage(weapon, 0)};
    auto self = Instance();
    LargeValue sum = 0;
    for (int i = 0; i < data->CountAttacks(); ++i) sum += GetPlayerWeaponDamage(weapon, i);
    return {.damage = sum / float(data->CountAttacks()), .hits = data->CountHits(), .seconds = self->GetSecondsBetweenAttacks(*data),
            .reach = data->GetAttack().GetReach(self->skills->GetSight(*data))};
}
