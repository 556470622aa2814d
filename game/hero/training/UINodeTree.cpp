#include "game/hero/training/UINodeTree.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/training/HeroAssets.h"
#include "game/hero/training/HeroTree.h"

REGISTER(UIBranch);
REGISTER(UINodeTree);

void UIBranch::SetIsCompleted(bool isCompleted, bool isOpen) {
    for (auto& part : image) part->SetSurface(isCompleted ? activeBranch : normalBranch);
    end->SetSurface(isOpen ? activeBranch : normalBranch);
}

const std::string& NodeLooks::Get(const HeroTree& tree, const std::string& id) const {
    if (tree.Data->Purchases.IsTraining(id)) return skillWorking;
    SkillState state = tree.Data->GetStateSkill(id);
    return state == SkillState::Locked ? skillLocked : state == SkillState::Maxed ? skillCompleted : skillUnlocked;
}

void UINodeTree::OnFirstFrame() {
    nodeButton->onClick.Register(this, [this] {
        GameBoxHelper::StartVibration(vibrationSelect);
        if (selectSkill) selectSkill();
    });
}

void UINodeTree::Show(const Ref<HeroTree>& of, const std::string& node, std::function<void()> onSelect) {
    tree = of;
    nodeID = node;
    selectSkill = std::move(onSelect);
    GetObject().SetActive(true);
    Select(false);
    UpdateVisual();
}

void UINodeTree::Select(bool to) { selected->SetActive(to); }

void UINodeTree::UpdateVisual() {
    const HeroTreeData& data = *tree->Data;
    const HeroTreeNode& node = data.Infos.Find(nodeID)->NodeTree;
    SkillState state = data.GetStateSkill(nodeID);
    int trained = data.Purchases.GetAmountTrained(nodeID);
    bool isTraining = data.Purchases.IsTraining(nodeID);
    nodeImage->SetSurface(looks.Get(*tree, nodeID));
    icon->SetSprite(heroAssets->PassiveSkillIcons.Get(node.PassiveSkill.Type).GetStateIcon(state));
    icon->Get<Element>()->SetAlpha(state == SkillState::Locked ? 0.4f : 1);
    lockedImage->SetActive(state == SkillState::Locked);
    trainingPanel->SetActive(isTraining);
    progressText->SetText(fmt::format("{}/{}", trained, node.TrainingsRequired));
    progressBar->SetFill(float(trained) / float(node.TrainingsRequired));
    progressBar->SetPictureSurface(state == SkillState::Maxed ? "emberBar" : "mossBar");
    ShowBranches();
    UpdateTime();
}

void UINodeTree::UpdateTime() {
    auto record = tree->Data->Purchases.Find(nodeID);
    if (record && record->Training) textTime->SetText(Utility::ShortTime(record->RemainingTrainingTime() * 60));
}

UIBranch& UINodeTree::GetBranch(BranchType type) const {
    switch (type) {
        case BranchType::LeftShort: return *branchShortLeft;
        case BranchType::RightShort: return *branchShortRight;
        case BranchType::Left: return *branchLeft;
        case BranchType::Right: return *branchRight;
        default: return *branchStraight;
    }
}

void UINodeTree::ShowBranches() {
    for (auto type : {BranchType::LeftShort, BranchType::RightShort, BranchType::Left, BranchType::Right, BranchType::Center})
        GetBranch(type).GetObject().SetActive(false);
    const HeroTreeData& data = *tree->Data;
    for (auto& child : data.Infos.Find(nodeID)->NodeTree.children) {
        UIBranch& branch = GetBranch(data.GetBrachType(nodeID, child));
        branch.GetObject().SetActive(true);
        branch.SetIsCompleted(data.IsMaxedSkill(nodeID), !data.IsLockedSkill(child));
    }
}
