// Pictures of passive skills.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"

class Sprite;
enum class SkillState;
enum class SkillType;

/// The icons of a skill, by how far its training has come.
struct PassiveSkillIcons {
    Ref<Sprite> Taked, Unlocked, Locked;
    Ref<Sprite> GetStateIcon(SkillState) const;
    bool operator==(const PassiveSkillIcons&) const = default;
    FIELDS(PassiveSkillIcons, NoBase, Taked, Unlocked, Locked)
};

class HeroAssets : public ConfigAsset {
public:
    KV_Dictionary<SkillType, ::PassiveSkillIcons> PassiveSkillIcons;
    FIELDS(HeroAssets, ConfigAsset, PassiveSkillIcons)
};
