#include "game/hero/weapons/WeaponProperties.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/speed/InputConfiguration.h"

REGISTER(WeaponProperties);

/// Tells the check of texts what an ability such as "Combo" needs: a name, a description, and its Stats if it has numbers.
template <TextKey property, int count>
static const bool isPropertyNoted = [] {
    std::string key = fmt::format("weapon.{}", property.letters);
    return Texts::Note(key, 0, 0) && Texts::Note(key + "Description", 0, 0) && (count == 0 || Texts::Note(key + "Stats", count, count));
}();

/// Adds each ability once, even if several attacks have it.
template <TextKey property, class... Values>
void WeaponProperties::Add(std::vector<WeaponProperty>& list, const Values&... values) const {
    static_cast<void>(isPropertyNoted<property, sizeof...(Values)>);
    const auto& texts = Statics<Texts>();
    std::string key = fmt::format("weapon.{}", property.letters), title = texts.Get(key);
    if (std::ranges::find(list, title, &WeaponProperty::Title) != list.end()) return;
    WeaponProperty made{title, texts.Get(key + "Description"), Icons.Get(property.letters), {}};
    if constexpr (sizeof...(values) > 0) made.Stats.push_back(FillText(texts.Get(key + "Stats"), values...));
    list.push_back(std::move(made));
}

/// The names of the attacks that follow each other, for weapons that have such names.
static std::vector<std::string> ListAttacks(WeaponSet weapon) {
    std::vector<std::string> attacks;
    if (weapon == WeaponSet::DoubleKnife) attacks = {"weapon.LeftDagger"_text.Get(), "weapon.RightDagger"_text.Get()};
    if (weapon == WeaponSet::LightBlade) attacks = {"weapon.Sweep"_text.Get(), "weapon.Sweep"_text.Get(), "weapon.Return"_text.Get()};
    if (weapon == WeaponSet::Akimbo) attacks = {"weapon.LeftGunShot"_text.Get(), "weapon.RightGunShot"_text.Get()};
    for (std::string& attack : attacks) attack = "•<indent=5%>" + attack + "</indent>";
    return attacks;
}

std::vector<WeaponProperty> WeaponProperties::GetProperties(const WeaponData& weapon, const WeaponStrength& strength) const {
    std::vector<WeaponProperty> list;
    if (weapon.MultipleAttack) {
        Add<"Combo">(list);
        list.back().Stats = ListAttacks(weapon.Weapon);
        for (auto& attack : weapon.AttackConfigurations) CheckAddProperty(weapon, attack, list, strength);
    } else {
        CheckAddProperty(weapon, weapon.GetAttack(), list, strength);
    }
    if (weapon.Pellets() > 1) Add<"BulletFan">(list, weapon.Pellets(), KV_KiloFormat::FormatNumber(double(strength.damage)));
    if (weapon.Block) Add<"Block">(list, int(weapon.BlockReduction * 100));
    return list;
}

std::string WeaponProperties::WriteMeasure(float value) { return value < 1 ? fmt::format("{:.2g}", value) : NumberText(value, "0.##"); }

/// Adds what is special about one attack. All times are shown as the player counts them.
void WeaponProperties::CheckAddProperty(const WeaponData& weapon, const AttackConfiguration& attack, std::vector<WeaponProperty>& list,
                                        const WeaponStrength& strength) const {
    auto hurt = [&](float share) { return KV_KiloFormat::FormatNumber(double(strength.damage * share)); };
    if (attack.RangeAttack) {
        if (weapon.Weapon == WeaponSet::Flamethrower) Add<"Fan">(list, WriteMeasure(strength.reach));
        else Add<"Sweep">(list, WriteMeasure(strength.reach));
    }
    if (attack.ComboAttack) {
        auto counted = [&](float wait) { return WriteMeasure(wait * strength.seconds / attack.GetWait()); };
        Add<"Frenzy">(list, counted(attack.AttackCooldown), counted(attack.GetWait()), counted(attack.AttackCooldownDecrease));
    }
    if (attack.Penetrable) Add<"Pierce">(list, hurt(attack.PercentDamagePenetrable));
    if (attack.BlastRadius > 0) Add<"Blast">(list, WriteMeasure(attack.BlastRadius));
    if (attack.Throw) Add<"Return">(list);
    if (attack.BurnEffect) Add<"Burn">(list, hurt(attack.BurnDamageMultiplierPerTick), WriteMeasure(inputConfiguration->AsCounted(attack.BurnTickInterval)));
}
