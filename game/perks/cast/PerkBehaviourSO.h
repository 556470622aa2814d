// What a perk does in battle: its caster brings it to a place, and the caster's effects happen there.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/perks/cast/PerkExecutionContext.h"

/// Something that a perk makes happen at a place: a blast, a cloud, a helper who comes.
class PerkEffectAsset : public ConfigAsset {
public:
    virtual void OnActivate(const PerkExecutionContext&, Vector3) const {}
    FIELDS(PerkEffectAsset, ConfigAsset)
};

/// How a perk gets to its place: at once where the hero stands, or thrown.
class PerkCasterAsset : public ConfigAsset {
public:
    virtual void Cast(const PerkExecutionContext&) const = 0;
    FIELDS(PerkCasterAsset, ConfigAsset)
};

class PerkBehaviourSO : public ConfigAsset {
public:
    Needed<PerkSO> perk;
    Needed<PerkCasterAsset> caster;
    FIELDS(PerkBehaviourSO, ConfigAsset, perk, caster)
};
