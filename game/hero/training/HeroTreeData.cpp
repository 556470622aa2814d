/*
 * Builds a tree from its nodes, decides which are open, and answers what they cost and how they
 * are drawn. The constructor lays the nodes out on lines and notes which lead to which. Init()
 * then adds the saved records and opens nodes by them. After a training, OnTraining() saves, opens
 * what has become due and tells the listeners. ActiveSkills holds the open nodes, and a node
 * without an entry there counts as locked.
 */
#include "game/hero/training/HeroTreeData.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"

float ActivePassiveSkill::AtLevel(const std::vector<float>& values) const {
    int trained = SkillTraining ? SkillTraining->TrainedAmount : 0;
    // Level 2 gives the second value, and levels past the end the last. Untrained gives 0, unlike
    // the texts of HeroTree, which show the first value.
    return trained <= 0 || values.empty() ? 0 : values[std::min(std::size_t(trained), values.size()) - 1];
}

HeroTreeData::HeroTreeData(const std::vector<HeroTreeNode>& nodes) {
    for (auto& node : nodes) Infos[node.id] = {node, node.children.empty() ? NodeType::End : NodeType::Normal, 0, {}};
    if (nodes.empty()) return;
    FirstNodeID = nodes.front().id;
    // Set after the loop, which marks the only node of a tree of one as End.
    Infos[FirstNodeID].Type = NodeType::Start;
    PutOnLine(FirstNodeID, 1);
}

/// Puts a node on its line, and all that follow it on the next ones. Where several lead to a node, it stays on the line found first.
void HeroTreeData::PutOnLine(const std::string& id, int line) {
    NodeInfo* info = Infos.Find(id);
    // This also ends the walk where nodes lead back to an earlier one.
    if (!info || info->Line > 0) return;
    info->Line = line;
    Tree[line].push_back(id);
    for (auto& child : info->NodeTree.children)
        if (NodeInfo* next = Infos.Find(child)) {
            // Noted before the call below, which returns at once if the child already has a line.
            // A second parent would be lost otherwise.
            next->BranchsIn.push_back(id);
            PutOnLine(child, line + 1);
        }
}

void HeroTreeData::Init(const Ref<KV_SaveGroup>& group) {
    save = group;
    Purchases.Initialize(group);
    // The first node and those with a saved record open without news. What CheckActiveSkills()
    // opens after that is announced.
    for (auto& [id, info] : Infos.entries)
        if (id == FirstNodeID || Purchases.Find(id)) Activate(id, false);
    CheckActiveSkills();
    Purchases.Save();
    Purchases.CheckTrained();
}

// ---- which nodes are open

const ActivePassiveSkill* HeroTreeData::FindActive(const std::string& id) const {
    auto found = std::ranges::find(ActiveSkills, id, &ActivePassiveSkill::NodeID);
    return found == ActiveSkills.end() ? nullptr : &*found;
}

void HeroTreeData::Activate(const std::string& id, bool isNews) {
    const HeroTreeNode& node = Infos.Find(id)->NodeTree;
    Purchases.Add(node);
    // Add() comes first, so that Find() has a record to return.
    ActiveSkills.push_back({id, node.PassiveSkill, Purchases.Find(id)});
    // Raises a copy, because a listener that opens further nodes could make ActiveSkills move its
    // entries.
    if (isNews) OnActivePassiveSkill.Raise(ActivePassiveSkill(ActiveSkills.back()));
}

/// A node opens when all that lead to it are trained to their end.
void HeroTreeData::CheckActiveSkills() {
    // all_of() holds for an empty list, so without the first test nodes that nothing leads to
    // would open.
    for (auto& [id, info] : Infos.entries)
        if (!info.BranchsIn.empty() && !FindActive(id) && std::ranges::all_of(info.BranchsIn, [&](auto& parent) { return IsMaxedSkill(parent); }))
            Activate(id, true);
}

SkillState HeroTreeData::GetStateSkill(const std::string& id) const {
    const ActivePassiveSkill* active = FindActive(id);
    if (!active) return SkillState::Locked;
    return active->SkillTraining->TrainedAmount < Infos.Find(id)->NodeTree.TrainingsRequired ? SkillState::Available : SkillState::Maxed;
}

bool HeroTreeData::CanTrainAny(double food) const {
    return std::ranges::any_of(ActiveSkills, [&](auto& skill) { return Purchases.CanTrain(skill.NodeID) && GetFoodCost(skill.NodeID) <= food; });
}

int HeroTreeData::AmountNodesFinished() const {
    return int(std::ranges::count_if(ActiveSkills, [&](auto& skill) {
        // Counts levels begun: with 5 required, 4 finished and the fifth running are enough, while
        // GetStateSkill() still says Available.
        return skill.SkillTraining->AmountPurchased >= Infos.Find(skill.NodeID)->NodeTree.TrainingsRequired;
    }));
}

std::string HeroTreeData::LastNodeTrained() const {
    std::string last = save ? save->Get("LastNodeTrained", FirstNodeID) : FirstNodeID;
    // The saved id may no longer be among the nodes.
    return Infos.Find(last) ? last : FirstNodeID;
}

/// A locked node shows the time and the price of its first level, without what skills save.
float HeroTreeData::GetTrainingTime(const std::string& id) const {
    if (auto record = Purchases.Find(id)) return record->GetTrainingTime();
    auto& times = Infos.Find(id)->NodeTree.TrainingTime;
    return times.empty() ? 0 : times.front().GetTotalMinutes();
}
int HeroTreeData::GetFoodCost(const std::string& id) const {
    if (auto record = Purchases.Find(id)) return record->GetFoodCost();
    auto& prices = Infos.Find(id)->NodeTree.FoodCoast;
    return prices.empty() ? 0 : prices.front();
}

// ---- levels begin and end

void HeroTreeData::StartTraining(const HeroNodeTraining& record) {
    OnStartTraining.Raise(record);
    Log::Info("Skill {} Start Training", record.ID);
}

/// Saves everything before any listener hears of it.
void HeroTreeData::OnTraining(const std::string& id, bool forced) {
    if (save) save->Set("LastNodeTrained", id, false);
    Purchases.Save();
    // Opening a node already raises an event, hence the save before this. The save after it keeps
    // the records that were added.
    CheckActiveSkills();
    Purchases.Save();
    OnFinishTraining.Raise(id, forced);
    if (auto* active = FindActive(id)) OnTrainingPassiveSkill.Raise(ActivePassiveSkill(*active));
    Log::Info("Skill {} Trained", id);
}

// ---- how the tree is drawn

bool HeroTreeData::HasLineCenter(int line) const {
    auto nodes = Tree.find(line);
    return nodes != Tree.end() && std::ranges::any_of(nodes->second, [&](auto& id) { return Infos.Find(id)->NodeTree.Position == NodePosition::Center; });
}
bool HeroTreeData::IsLineShot(int line) const {
    auto nodes = Tree.find(line);
    // Two nodes without one in the center stand closer together, each half a column from the
    // middle.
    return nodes != Tree.end() && nodes->second.size() == 2 && !HasLineCenter(line);
}

/// The node's place in steps of half a column from the middle.
static int GetColumn(const HeroTreeData& tree, const std::string& id) {
    const NodeInfo& info = *tree.Infos.Find(id);
    int wide = tree.IsLineShot(info.Line) ? 1 : 2;
    return info.NodeTree.Position == NodePosition::Left ? -wide : info.NodeTree.Position == NodePosition::Right ? wide : 0;
}

BranchType HeroTreeData::GetBrachType(const std::string& from, const std::string& to) const {
    // From Left on a line of two (-1) to Left on a wider line (-2) the way is -1, LeftShort. From
    // Center to Right on the wider line it is 2, Right.
    int way = GetColumn(*this, to) - GetColumn(*this, from);
    if (way == 0) return BranchType::Center;
    if (way < 0) return way == -1 ? BranchType::LeftShort : BranchType::Left;
    return way == 1 ? BranchType::RightShort : BranchType::Right;
}
