// A hero's tree as designers write it: its nodes, what each teaches, and what the training costs.
#pragma once
#include "engine/text/Texts.h"
#include "game/core/library/KV_Time.h"
#include "game/hero/types.h"

/// Where a node stands on its line, and which way leads from it to the next.
enum class NodeType { Start, Normal, End };
enum class NodePosition { Left, Right, Center };
NAMES(NodePosition, Left, Right, Center)
enum class BranchType { LeftShort, RightShort, Left, Right, Center };

struct PassiveSkill {
    LocalizedString Name, Description;  // {x} and {y} are its values
    SkillType Type = SkillType::PS_CRC_OBT;
    bool IsGlobal = false;    // it counts for all heroes, once the hero of this tree is unlocked
    std::vector<float> X, Y;  // at trained level 1, 2, ...
    bool operator==(const PassiveSkill&) const = default;
    FIELDS(PassiveSkill, NoBase, Name, Description, Type, IsGlobal, X, Y)
};

struct HeroTreeNode {
    std::string id;                      // its name in saves and events; no other hero has a node of that name
    NodePosition Position = NodePosition::Center;
    std::vector<std::string> children;   // on the next line; a node opens once all that lead to it are trained
    int TrainingsRequired = 1;
    std::vector<KV_Time> TrainingTime;   // of each level; the last one also holds for all later levels
    std::vector<int> FoodCoast;          // the cost of each level in food; likewise
    ::PassiveSkill PassiveSkill;
    bool operator==(const HeroTreeNode&) const = default;
    FIELDS(HeroTreeNode, NoBase, id, Position, children, TrainingsRequired, TrainingTime, FoodCoast, PassiveSkill)
};
