#include "game/hero/weapons/WeaponData.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"

REGISTER(WeaponData);
REGISTER_AS(SharedVariable<Ref<WeaponData>>, WeaponDataVariable);
REGISTER_AS(SharedEvent<Ref<WeaponData>>, WeaponDataEvent);

const AttackConfiguration& WeaponData::GetAttack(int index) const {
    if (!MultipleAttack || AttackConfigurations.empty()) return AttackConfiguration;
    return AttackConfigurations[std::clamp(index, 0, int(AttackConfigurations.size()) - 1)];
}

float WeaponData::GetWait() const {
    float sum = 0;
    for (int i = 0; i < CountAttacks(); ++i) sum += GetAttack(i).GetWait();
    return sum / float(CountAttacks());
}

void WeaponData::FindMistakes(Mistakes& mistakes) const {
    if (Name.IsEmpty()) mistakes.Add("Name", "what is it called?");
    if (!Icon) mistakes.Add("Icon", "its card is empty");
    auto& attack = GetAttack();
    if (attack.AttackDelay > attack.AttackCooldown)
        mistakes.Add("AttackConfiguration", "the next attack begins before this one hits: AttackDelay is longer than AttackCooldown");
    if (attack.Range != AttackConfiguration.Range)
        mistakes.Add("AttackConfiguration/Range", "he stops that far from his enemy, but his page tells the Range of the first attack");
    if (attack.PercentDamagePenetrable > 1) mistakes.Add("AttackConfiguration/PercentDamagePenetrable", "is a share: at most 1");
    if (!attack.AttackSFX) mistakes.Add("AttackConfiguration", "nobody hears it: it needs an AttackSFX");
    if (Type != WeaponType::Melee && !attack.BulletPool && !attack.DamageOverTime)
        mistakes.Add("Type", fmt::format("a {} shoots something: it needs a BulletPool", EnumName(Type)));
}
