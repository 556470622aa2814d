// What a perk does in battle: a caster brings it there, and the caster's effects happen where it arrives.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/perks/cast/PerkExecutionContext.h"

/// Something that happens at a place: a blast, a cloud, a helper who comes.
class PerkEffectAsset : public ConfigAsset {
public:
    virtual void OnActivate(const PerkExecutionContext&, Vector3) const {}
    FIELDS(PerkEffectAsset, ConfigAsset)
};

/// The way there: on the hero himself, or thrown.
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
