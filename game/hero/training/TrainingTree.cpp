#include "game/hero/training/TrainingTree.h"
#include "engine/system/Log.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Spend.h"
#include "game/economy/types.h"
#include "game/hero/training/HeroTreeData.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/toasts/UIWarnings.h"

void TrainingTree::Initialize(const Ref<KV_SaveGroup>& group) {
    save = group;
    if (save) Tree = save->Get("Tree", Records());
    Mend();
}

void TrainingTree::Mend() {
    std::string mended, unknown;
    std::erase_if(Tree.entries, [&](auto& entry) {
        auto& [id, record] = entry;
        if (!record) return true;
        const NodeInfo* known = heroTree.Infos.Find(id);
        if (!known) {
            unknown += " " + id;
            notThere[id] = record;
            return true;
        }
        record->Initialize(known->NodeTree);
        if (record->Mend()) mended += " " + id;
        return false;
    });
    if (!mended.empty()) Log::Warning("What was saved of {}'s training had mistakes, and is mended:{}", save->GroupName, mended);
    if (!unknown.empty()) Log::Warning("{} has trained what isn't in the tree; it stays saved:{}", save->GroupName, unknown);
}

void TrainingTree::Save() {
    if (!save) return;
    Records all = Tree;
    for (auto& [id, record] : notThere.entries) all[id] = record;
    save->Set("Tree", all);
}

HeroNodeTraining& TrainingTree::Add(const HeroTreeNode& node) {
    auto& record = Tree[node.id];
    if (!record) {
        record = std::make_shared<HeroNodeTraining>();
        record->Initialize(node);
    }
    return *record;
}

bool TrainingTree::CanTrain(const std::string& id) const {
    return IsAnyTraining().empty() && heroTree.GetStateSkill(id) == SkillState::Available;
}

bool TrainingTree::Purchase(const std::string& id) {
    if (!IsAnyTraining().empty()) {
        UIWarnings::ShowWarnTraining();
        return false;
    }
    if (!CanTrain(id)) return false;
    if (!Spend(Currency::Food, heroTree.GetFoodCost(id), "use", "training_tree", "node")) return false;
    auto record = Find(id);
    record->Begin();
    Save();
    heroTree.StartTraining(*record);
    return true;
}

void TrainingTree::OnPurchaseComplete(const std::string& id) { if (IsTraining(id)) Finish(*Find(id), true); }

bool TrainingTree::OnPurchaseRemoveMinutes(const std::string& id, int minutes) {
    CheckTrained();
    auto record = Find(id);
    if (!IsTraining(id) || record->InCooldown()) return false;
    record->RemovedMinutes += minutes;
    ++record->RVUsed;
    Save();
    CheckTrained();
    return true;
}

void TrainingTree::LetEndFree(const std::string& id) {
    if (IsTraining(id)) {
        Find(id)->EndsFree = true;
        Save();
    }
}

void TrainingTree::CheckTrained() {
    for (std::size_t i = 0, count = Tree.entries.size(); i < count; ++i)  // nodes that open meanwhile are appended, and not checked
        if (auto record = Tree.entries[i].second; record->IsOver()) Finish(*record, false);
}

void TrainingTree::Finish(HeroNodeTraining& record, bool forced) {
    record.End();
    heroTree.OnTraining(record.ID, forced);
}

int TrainingTree::AmountTrained() const {
    int sum = 0;
    for (auto& [id, record] : Tree.entries) sum += record->TrainedAmount;
    return sum;
}

std::string TrainingTree::IsAnyTraining() const {
    for (auto& [id, record] : Tree.entries) if (record->Training) return id;
    return "";
}
