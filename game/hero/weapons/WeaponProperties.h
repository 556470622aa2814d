// The special abilities of a weapon in words, such as that it pierces, burns or comes back.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/hero/weapons/WeaponData.h"

class InputConfiguration;

struct WeaponProperty {
    std::string Title, Description, Icon;
    std::vector<std::string> Stats;
};

/// An ability "Pierce" has the texts weapon.Pierce, weapon.PierceDescription and weapon.PierceStats; the last one takes the numbers.
class WeaponProperties : public ConfigAsset {
public:
    KV_Dictionary<std::string, std::string> Icons;  // by property
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};

    std::vector<WeaponProperty> GetProperties(const WeaponData&, const WeaponStrength&) const;

    static std::string WriteMeasure(float);  // seconds or metres, rounded to what helps a player

    FIELDS(WeaponProperties, ConfigAsset, Icons, inputConfiguration)

private:
    void CheckAddProperty(const WeaponData&, const AttackConfiguration&, std::vector<WeaponProperty>&, const WeaponStrength&) const;
    template <TextKey property, class... Values> void Add(std::vector<WeaponProperty>&, const Values&... values) const;
};
