#include "game/hero/weapons/WeaponManager.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/core/library/KV_Utility.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/KnackData.h"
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

/// Others may hold the same: an ally's rifle is a WeaponData of its own.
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

/// Whatever he finds he can hold, and sees it from near when it is new.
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

/// A saved weapon that the game no longer has leaves its place free.
void WeaponManager::PutMissingAway(std::string_view place) {
    if (!weaponsSave->HasKey(place)) return;
    bool isRead = false;
    WeaponSet weapon = weaponsSave->Get(place, WeaponSet::Knife, &isRead);  // says so itself when it isn't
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
Ref<WeaponData> WeaponManager::GetAllyWeaponData(WeaponSet weapon) { return Instance()->alliesWeapons.Get(weapon); }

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
    return KV_Utility::RandomElement(GetWeaponByRarity(rarity));  // a knife where there is none
}

// ---- levels

int WeaponManager::GetWeaponLevel(WeaponSet weapon) { return Instance()->weaponLevels.Get(weapon, 1); }

int WeaponManager::GetAmountWeaponLevelByRarity(Rarity rarity, int level) {
    return int(std::ranges::count_if(GetWeaponByRarity(rarity), [&](WeaponSet weapon) { return GetWeaponLevel(weapon) >= level; }));
}

int WeaponManager::GetUpgradeCost(WeaponSet weapon) { return Instance()->weaponUpdateConfiguration->GetCost(GetWeaponLevel(weapon)); }
bool WeaponManager::CanUpgradeWeapon(WeaponSet weapon) { return EquipmentsManager::GetAmountCards(weapon) >= GetUpgradeCost(weapon); }
bool WeaponManager::CanUpgradeAnyWeapon() { return std::ranges::any_of(ProtagonistWeapons(), CanUpgradeWeapon); }

/// He has the level before anybody hears that he has paid for it.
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

LargeValue WeaponManager::GetPlayerWeaponDamage(WeaponSet weapon, int attack, bool considerLevel) {
    auto data = GetWeaponData(weapon);
    if (!data) {
        Log::Error("{} this weapons is not configured!", EnumName(weapon));
        return 0;
    }
    return Instance()->weaponUpdateConfiguration->GetDamageValue(data->GetAttack(attack).HitMultiplier(), data->Rarity,
                                                                 considerLevel ? GetWeaponLevel(weapon) : 0);
}

float WeaponManager::GetSecondsBetweenHits(const AttackConfiguration& attack, bool real) const {
    float speed = real ? inputConfiguration->NormalSpeed : 1;
    if (attack.DamageOverTime) return attack.TickInterval * (2 - speed);
    return (attack.AttackCooldown - (attack.ComboAttack ? attack.AttackCooldownMaximumReduction : 0)) / speed;
}

/// Which follow each other.
static int CountAttacks(const WeaponData& weapon) { return weapon.MultipleAttack ? std::max(1, int(weapon.AttackConfigurations.size())) : 1; }

LargeValue WeaponManager::GetPlayerDPS(WeaponSet weapon, bool considerLevel, bool real) {
    auto data = GetWeaponData(weapon);
    if (!data) return GetPlayerWeaponDamage(weapon, 0, considerLevel);
    int attacks = CountAttacks(*data);
    LargeValue sum = 0;
    for (int i = 0; i < attacks; ++i) sum += GetPlayerWeaponDamage(weapon, i, considerLevel) / Instance()->GetSecondsBetweenHits(data->GetAttack(i), real);
    return sum * float(data->Pellets()) / float(attacks);
}

double WeaponManager::Compare(WeaponSet weapon, WeaponSet other) {
    auto strength = [](WeaponSet one) { return GetPlayerDPS(one) * Instance()->skills->GetFactorWith(GetWeaponData(one)->Type); };
    return double(strength(weapon) / strength(other));
}

float WeaponManager::GetAverageCooldownNormal(const WeaponData& weapon) const {
    int attacks = CountAttacks(weapon);
    float sum = 0;
    for (int i = 0; i < attacks; ++i) {
        const AttackConfiguration& attack = weapon.GetAttack(i);
        sum += attack.DamageOverTime ? attack.TickInterval : attack.AttackCooldown - (attack.ComboAttack ? attack.AttackCooldownMaximumReduction : 0);
    }
    return std::max(0.01f, sum / float(attacks) / inputConfiguration->NormalSpeed);
}

LargeValue WeaponManager::GetPlayerNormalDPS(WeaponSet weapon, bool isFeverOn, const LargeValue& damage, const std::vector<Ref<KnackData>>& knacks) {
    auto data = GetWeaponData(weapon);
    if (!data) return 0;
    LargeValue rate = damage / Instance()->GetAverageCooldownNormal(*data);
    if (!isFeverOn) return rate;
    if (auto* knack = FindKnack(knacks, KnackType::ImprovedAttack)) rate *= knack->Percent;
    if (auto* knack = FindKnack(knacks, KnackType::AttackSpeed)) rate /= knack->GetCalcPercent();
    return rate;
}
