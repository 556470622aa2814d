// What is special about a weapon, in words: it pierces, burns, comes back.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/weapons/WeaponData.h"

struct WeaponProperty {
    std::string Title, Description, Icon;
    std::vector<std::string> Stats;
};

/// Texts are weapon.Pierce, weapon.PierceDescription and weapon.PierceStats; the last one's lines take the figures.
class WeaponProperties : public ConfigAsset {
public:
    KV_Dictionary<std::string, std::string> Icons;  // by property

    /// "damage" is that of one pellet.
    std::vector<WeaponProperty> GetProperties(WeaponSet, const LargeValue& damage, bool ally) const;
    std::vector<WeaponProperty> GetProperties(const WeaponData&, const LargeValue& damage) const;

    FIELDS(WeaponProperties, ConfigAsset, Icons)

private:
    void CheckAddProperty(const WeaponData&, const AttackConfiguration&, std::vector<WeaponProperty>&, const LargeValue& damage) const;
    template <TextKey property, class... Values> void Add(std::vector<WeaponProperty>&, const Values&... values) const;
};
