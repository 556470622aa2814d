#include "game/hero/training/UIHeroTree.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/HeroTreesManager.h"
#include "game/hero/training/UINodePanel.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(UIHeroTree);

void UIHeroTree::OnTabStart() {
    nextButton->onClick.Register(this, [this] { ShowOther(1); });
    previousButton->onClick.Register(this, [this] { ShowOther(-1); });
}

void UIHeroTree::OnOpen() {
    auto wanted = TheHero().heroToTrain->GetValue();
    TheHero().heroToTrain->SetSilently(nullptr);
    ShowHero(wanted ? wanted : HeroTreesManager::GetTrainee());
}

void UIHeroTree::OnClose() {
    Forget();
    TheInterface().endHeroPreview->Raise();
    KV_AlertManager::See("Hero/Training");
}

// ---- whose tree

std::vector<Ref<HeroData>> UIHeroTree::GetTrainees() const {
    std::vector<Ref<HeroData>> trainees;
    for (auto& one : TheHero().heroes->View())
        if (!one->Locked() && one->TrainingTree && one->TrainingTree->Data) trainees.push_back(one);
    return trainees;
}

void UIHeroTree::ShowOther(int step) {
    auto trainees = GetTrainees();
    auto place = std::ranges::find(trainees, hero) - trainees.begin() + std::ptrdiff_t(trainees.size()) + step;
    ShowHero(trainees[std::size_t(place) % trainees.size()]);
}

void UIHeroTree::ShowHero(const Ref<HeroData>& whom) {
    if (!whom || !whom->TrainingTree || !whom->TrainingTree->Data) return;
    Forget();
    hero = whom;
    tree = whom->TrainingTree;
    heroNameText->SetLocalized(hero->Name);
    TheInterface().showHeroPreview->Raise(hero->RenderMenuData);
    for (auto* arrow : {&nextButton, &previousButton}) (*arrow)->GetObject().SetActive(GetTrainees().size() > 1);
    OnShowTree->Raise();
    ShowNodes();
    Listen(true);
    SelectSkill(GetFirstChoice());
}

/// The node to select first: the one in training, or the last trained one; if that is complete, the first that can be trained.
std::string UIHeroTree::GetFirstChoice() const {
    auto& purchases = tree->Data->Purchases;
    std::string training = purchases.IsAnyTraining(), last = tree->Data->LastNodeTrained();
    if (!training.empty() || purchases.CanTrain(last)) return training.empty() ? last : training;
    auto next = std::ranges::find_if(nodes, [&](auto& node) { return purchases.CanTrain(node->ID()); });
    return next == nodes.end() ? last : (*next)->ID();
}

void UIHeroTree::Listen(bool isOn) {
    Hear(tree->Data->OnStartTraining, isOn, this, &UIHeroTree::Refresh);
    Hear(tree->Data->OnActivePassiveSkill, isOn, this, &UIHeroTree::Refresh);
    Hear(tree->Data->OnFinishTraining, isOn, this, &UIHeroTree::Refresh);
}

void UIHeroTree::Forget() {
    if (tree && tree->Data) Listen(false);
    for (auto& node : nodes) node->GetObject().SetActive(false);
    nodes.clear();
}

// ---- its nodes

UINodeTree& UIHeroTree::GetNode(std::size_t place) {
    if (place == warmedUINode.size()) warmedUINode.emplace_back(templateNode->Instantiate(&nodesContent->GetObject()).Get<UINodeTree>());
    return *warmedUINode[place];
}

Vector2 UIHeroTree::GetUINodePosition(const std::string& id) const {
    const NodeInfo& node = *tree->Data->Infos.Find(id);
    float beside = tree->Data->IsLineShot(node.Line) ? xShotPos : xPos;
    float x = node.NodeTree.Position == NodePosition::Left ? -beside : node.NodeTree.Position == NodePosition::Right ? beside : 0;
    return {x, -paddingTop - yPos * float(node.Line - 1)};
}

void UIHeroTree::ShowNodes() {
    nodesTree->ResetReferences();
    for (auto& [line, ids] : tree->Data->Tree)
        for (auto& id : ids) {
            UINodeTree& node = GetNode(nodes.size());
            node.Show(tree, id, [this, id] { SelectSkill(id); });
            node.Get<Element>()->SetAnchoredPosition(GetUINodePosition(id));
            nodesTree->SetObject(&node.GetObject());
            nodes.emplace_back(&node);
        }
    nodesContent->SetSize({0, paddingTop + paddingDown + yPos * float(tree->Data->Tree.size())});
}

void UIHeroTree::SelectSkill(const std::string& id) {
    nodeIDSelected = id;
    for (auto& node : nodes) {
        node->Select(node->ID() == id);
        if (node->ID() == id) scrollRect->ScrollTo(*node->Get<Element>(), 0.5f);
    }
    uINodePanel->Select(tree, id);
    OnSelectNode->Raise();
}

void UIHeroTree::Refresh() {
    for (auto& node : nodes) node->UpdateVisual();
    uINodePanel->UpdateData();
}

/// Ends a finished training in the same frame, so that the next tap can't pay for a wait that is over.
void UIHeroTree::OnFrame() {
    if (!IsOpen() || !tree || !tree->Data) return;
    tree->Data->Purchases.CheckTrained();
    if (!contUpdate.IsDue()) return;
    for (auto& node : nodes) node->UpdateTime();
    uINodePanel->UpdateTime();
}
