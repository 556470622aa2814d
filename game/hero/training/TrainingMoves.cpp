// How the scripted player trains heroes: he chooses the cheapest node that he can pay for, and turns to the next hero who could train.
// Whatever is lit he taps anyway, as Autoplay does on every page.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/HeroTreesManager.h"
#include "game/hero/training/UIHeroTree.h"
#include "game/hero/training/UINodePanel.h"

static double Food() { return GameBoxHelper::GetCurrency(Currency::Food)->Value(); }

static bool GoOn(Hand& hand) {
    auto* page = TheWorld().Find<UIHeroTree>();
    if (!page || !page->IsOpen() || !page->ShownTree() || page->ShownTree()->Data->Purchases.IsAnyTraining().empty()) return false;
    auto next = HeroTreesManager::GetTrainee();
    bool isAnother = next && next->TrainingTree && next->TrainingTree != page->ShownTree();
    return isAnother && next->TrainingTree->Data->CanTrainAny(Food()) && hand.Tap(page->nextButton->GetObject());
}

static bool ChooseNode(Hand& hand) {
    auto* page = TheWorld().Find<UIHeroTree>();
    if (!page || !page->IsOpen() || !page->ShownTree()) return false;
    const HeroTreeData& tree = *page->ShownTree()->Data;
    UINodeTree* best = nullptr;
    for (auto& node : page->Nodes())
        if (tree.Purchases.CanTrain(node->ID()) && (!best || tree.GetFoodCost(node->ID()) < tree.GetFoodCost(best->ID()))) best = node.Get();
    if (!best || tree.GetFoodCost(best->ID()) > Food()) return false;
    bool isChosen = page->uINodePanel->ID() == best->ID();
    return hand.Tap(isChosen ? page->uINodePanel->trainButton->GetObject() : best->GetObject());
}

static const PlayerMove goOn("goes on to another hero's training", 0.5f, GoOn);
static const PlayerMove chooseNode("trains his hero", 3, ChooseNode);
