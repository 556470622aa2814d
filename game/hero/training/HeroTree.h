// What a hero can learn: a tree of nodes, each with a passive skill that grows as often as it is trained. No hero has a tree
// with nodes yet; PassiveSkills already listens to them.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include "engine/text/Texts.h"
#include "game/hero/types.h"

struct PassiveSkill {
    LocalizedString Name, Description;
    SkillType Type = SkillType::PS_CRC_OBT;
    bool IsGlobal = false;    // it counts for every hero, once its own is unlocked
    std::vector<float> X, Y;  // at trained level 1, 2, ...
    FIELDS(PassiveSkill, NoBase, Name, Description, Type, IsGlobal, X, Y)
};

struct HeroNodeTraining {
    int TrainedAmount = 0;
    FIELDS(HeroNodeTraining, NoBase, TrainedAmount)
};

/// A node that may be trained, with what it gives at its present level.
struct ActivePassiveSkill {
    std::string NodeID;
    PassiveSkill Skill;
    std::shared_ptr<const HeroNodeTraining> SkillTraining;

    float GetX() const { return AtLevel(Skill.X); }
    float GetY() const { return AtLevel(Skill.Y); }
    Vector2 GetVector2Values() const { return {GetX(), GetY()}; }

private:
    float AtLevel(const std::vector<float>&) const;  // trained beyond the list: its last value
};

struct HeroTreeData {
    std::vector<ActivePassiveSkill> ActiveSkills;  // of all nodes that are unlocked
    Event<ActivePassiveSkill> OnActivePassiveSkill, OnTrainingPassiveSkill;
};

class HeroTree : public ConfigAsset {
public:
    std::shared_ptr<HeroTreeData> Data;  // made when the game starts
    FIELDS(HeroTree, ConfigAsset)
};
