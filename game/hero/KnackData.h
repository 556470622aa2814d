// A knack: a hero's talent during the tap fever. He strikes faster or harder, his hits explode, he takes less damage, or kills pay more.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/hero/types.h"

class KnackData : public ConfigAsset {
public:
    KnackType Type = KnackType::AttackSpeed;
    /// A factor, in spite of its name: 1 changes nothing. But with ExplodeAttack, all enemies around take so many times the damage of the hit.
    float Percent = 1;
    float Radius = 1;     // of an explosion
    float Rate = 0.3f;    // least seconds of real time between two explosions

    float GetCalcPercent() const { return 2 - Percent; }  // the factor for a wait: a Percent of 1.2 makes it 0.8 times as long

    static constexpr Limit limits[] = {{"Percent", {0.01, 10}}};
    FIELDS(KnackData, ConfigAsset, Type, Percent, Radius, Rate)
    void FindMistakes(Mistakes&) const;
};

/// The first knack of that type, or nullptr.
const KnackData* FindKnack(const std::vector<Ref<KnackData>>&, KnackType);
/// The factor by which these knacks raise the hero's damage per second.
float GetFactorInASecond(const std::vector<Ref<KnackData>>&);
