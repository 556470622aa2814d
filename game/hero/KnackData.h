// What a hero brings into the tap fever: he strikes faster or harder, his hits explode, he takes less damage, kills pay more.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/hero/types.h"

class KnackData : public ConfigAsset {
public:
    KnackType Type = KnackType::AttackSpeed;
    float Percent = 1;    // a factor: 1 changes nothing
    float Radius = 1;     // of an explosion
    float Rate = 0.3f;    // seconds of true time between two explosions at least

    float GetCalcPercent() const { return 2 - Percent; }  // of a wait

    static constexpr Limit limits[] = {{"Percent", {0.01, 10}}};
    FIELDS(KnackData, ConfigAsset, Type, Percent, Radius, Rate)
};

/// The first of that type, or none.
const KnackData* FindKnack(const std::vector<Ref<KnackData>>&, KnackType);
/// How much more they let him do in a second, by harder and faster attacks.
float GetFactorInASecond(const std::vector<Ref<KnackData>>&);
