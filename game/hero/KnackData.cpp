#include "game/hero/KnackData.h"
#include "engine/data/Registry.h"

REGISTER(KnackData);

void KnackData::FindMistakes(Mistakes& mistakes) const {
    if (Type == KnackType::AttackSpeed && Percent > 1.95f) mistakes.Add("Percent", "is at most 1.95 for the attack speed: with 2 no wait would be left");
}

const KnackData* FindKnack(const std::vector<Ref<KnackData>>& knacks, KnackType type) {
    auto known = std::ranges::find_if(knacks, [&](auto& knack) { return knack && knack->Type == type; });
    return known == knacks.end() ? nullptr : known->Get();
}

float GetFactorInASecond(const std::vector<Ref<KnackData>>& knacks) {
    auto *harder = FindKnack(knacks, KnackType::ImprovedAttack), *faster = FindKnack(knacks, KnackType::AttackSpeed);
    return (harder ? harder->Percent : 1) / (faster ? faster->GetCalcPercent() : 1);
}
