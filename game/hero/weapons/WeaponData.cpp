#include "game/hero/weapons/WeaponData.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"

REGISTER(WeaponData);
REGISTER_AS(SharedVariable<Ref<WeaponData>>, WeaponDataVariable);
REGISTER_AS(SharedEvent<Ref<WeaponData>>, WeaponDataEvent);

const AttackConfiguration& WeaponData::GetAttack(int index) const {
    if (!MultipleAttack || AttackConfigurations.empty()) return AttackConfiguration;
    return AttackConfigurations[std::size_t(std::clamp(index, 0, int(AttackConfigurations.size()) - 1))];
}
