// Casts a perk at once, where the hero stands.
#pragma once
#include "game/perks/cast/PerkBehaviourSO.h"

class KV_SoundSet;

class SelfCasterAsset : public PerkCasterAsset {
public:
    std::vector<Ref<PerkEffectAsset>> effects;
    Usual<KV_SoundSet> SFX_OnCast{"SFX_Call"};  // by default the hero's radio call, for perks that bring help
    void Cast(const PerkExecutionContext&) const override;
    FIELDS(SelfCasterAsset, PerkCasterAsset, effects, SFX_OnCast)
    void FindMistakes(Mistakes& mistakes) const { if (effects.empty()) mistakes.Add("effects", "it does nothing"); }
};
