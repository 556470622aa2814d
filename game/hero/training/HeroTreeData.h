// A hero's tree while the game runs: which nodes are open, how far each is trained, and where it stands on the screen.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include "game/hero/training/TrainingTree.h"
#include <map>

/// The skill of an open node, with its numbers at the present level.
struct ActivePassiveSkill {
    std::string NodeID;
    PassiveSkill Skill;
    std::shared_ptr<const HeroNodeTraining> SkillTraining;

    float GetX() const { return AtLevel(Skill.X); }
    float GetY() const { return AtLevel(Skill.Y); }
    Vector2 GetVector2Values() const { return {GetX(), GetY()}; }

private:
    float AtLevel(const std::vector<float>&) const;  // beyond the end of the list, its last value
};

struct NodeInfo {
    HeroTreeNode NodeTree;
    NodeType Type = NodeType::Normal;
    int Line = 0;  // the line of the tree that it is on, from 1; 0: no node leads to it
    std::vector<std::string> BranchsIn;  // the nodes that lead to it
    bool operator==(const NodeInfo&) const = default;
};

struct HeroTreeData {
    HeroTreeData() = default;
    explicit HeroTreeData(const std::vector<HeroTreeNode>&);  // the first one is the start
    void Init(const Ref<KV_SaveGroup>&);  // reads what was saved, and ends trainings whose time is over

    OrderedMap<std::string, NodeInfo> Infos;          // in the order of the data
    std::map<int, std::vector<std::string>> Tree;     // the nodes of each line
    std::string FirstNodeID;
    TrainingTree Purchases{*this};

    std::vector<ActivePassiveSkill> ActiveSkills;     // of all nodes that are open
    Event<ActivePassiveSkill> OnActivePassiveSkill, OnTrainingPassiveSkill;  // a node has opened; a node has finished a level
    Event<HeroNodeTraining> OnStartTraining;
    Event<std::string, bool> OnFinishTraining;        // the node, and whether its end was paid for

    SkillState GetStateSkill(const std::string& id) const;
    bool IsMaxedSkill(const std::string& id) const { return GetStateSkill(id) == SkillState::Maxed; }
    bool IsLockedSkill(const std::string& id) const { return GetStateSkill(id) == SkillState::Locked; }
    bool CanTrainAny(double food) const;  // whether no node is in training, and that much food is enough for one
    int AmountNodesFinished() const;
    bool HasMore() const { return AmountNodesFinished() < int(Infos.entries.size()); }
    std::string LastNodeTrained() const;
    float GetTrainingTime(const std::string& id) const;  // minutes of its next level
    int GetFoodCost(const std::string& id) const;

    // ---- how the tree is drawn
    bool HasLineCenter(int line) const;
    bool IsLineShot(int line) const;  // whether the line is short: it has two nodes, which stand closer together
    BranchType GetBrachType(const std::string& from, const std::string& to) const;

    // ---- for TrainingTree
    void StartTraining(const HeroNodeTraining&);
    void OnTraining(const std::string& id, bool forced);

private:
    void PutOnLine(const std::string& id, int line);
    void CheckActiveSkills();
    void Activate(const std::string& id, bool isNews);
    const ActivePassiveSkill* FindActive(const std::string& id) const;

    Ref<KV_SaveGroup> save;
};
