#include "game/hero/weapons/WeaponProperties.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(WeaponProperties);

/// Each once, though several attacks may have it.
template <class... Values>
void WeaponProperties::Add(std::vector<WeaponProperty>& list, const std::string& property, const Values&... values) const {
    const auto& texts = Statics<Texts>();
    std::string title = texts.Get("weapon." + property);
    if (std::ranges::find(list, title, &WeaponProperty::Title) != list.end()) return;
    WeaponProperty made{title, texts.Get("weapon." + property + "Description"), Icons.Get(property), {}};
    if constexpr (sizeof...(values) > 0) made.Stats.push_back(FillText(texts.Get("weapon." + property + "Stats"), values...));
    list.push_back(std::move(made));
}

std::vector<WeaponProperty> WeaponProperties::GetProperties(WeaponSet weapon, const LargeValue& damage, bool ally) const {
    auto data = ally ? WeaponManager::GetAllyWeaponData(weapon) : WeaponManager::GetWeaponData(weapon);
    return data ? GetProperties(*data, damage) : std::vector<WeaponProperty>();
}

/// Of its attacks in turn; "damage" is the first one's.
static std::string ListDamages(const WeaponData& weapon, const LargeValue& damage) {
    std::vector<std::string> each;
    for (auto& attack : weapon.AttackConfigurations)
        each.push_back(KV_KiloFormat::FormatNumber(double(damage * (attack.DamageMultiplier / weapon.GetAttack().DamageMultiplier))));
    return fmt::format("{}", fmt::join(each, " + "));
}

std::vector<WeaponProperty> WeaponProperties::GetProperties(const WeaponData& weapon, const LargeValue& damage) const {
    std::vector<WeaponProperty> list;
    if (weapon.MultipleAttack) {
        Add(list, "Combo", ListDamages(weapon, damage));
        for (auto& attack : weapon.AttackConfigurations) CheckAddProperty(weapon, attack, list, damage);
    } else {
        CheckAddProperty(weapon, weapon.GetAttack(), list, damage);
    }
    if (weapon.Pellets() > 1) Add(list, "BulletFan", weapon.Pellets(), KV_KiloFormat::FormatNumber(double(damage)));
    if (weapon.Block) Add(list, "Block", int(weapon.BlockReduction * 100));
    return list;
}

void WeaponProperties::CheckAddProperty(const WeaponData& weapon, const AttackConfiguration& attack, std::vector<WeaponProperty>& list, const LargeValue& damage) const {
    auto number = [](float value) { return fmt::format("{:.3g}", value); };
    if (attack.RangeAttack) Add(list, weapon.Weapon == WeaponSet::Flamethrower ? "Fan" : "Sweep", number(attack.DistanceView));
    if (attack.ComboAttack) Add(list, "Frenzy", number(attack.AttackCooldown), number(attack.AttackCooldown - attack.AttackCooldownMaximumReduction));
    if (attack.Penetrable) Add(list, "Pierce", KV_KiloFormat::FormatNumber(double(damage * attack.PercentDamagePenetrable)));
    if (attack.Throw) Add(list, "Return");
    if (attack.AoE) Add(list, "AoE");
    if (attack.BurnEffect) Add(list, "Burn", KV_KiloFormat::FormatNumber(double(damage * attack.BurnDamageMultiplierPerTick)), number(attack.BurnTickInterval));
}
