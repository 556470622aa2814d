#include "game/allies/screens/AlliesTab.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(AlliesTab);

void AlliesTab::OnTabStart() {
    recruit->SetupOnClick([this] { Recruit(); });
    mergeAll->SetupOnClick([this] { alliesManager->MergeAllies(), UpdateVisual(); });
}

void AlliesTab::Recruit() {
    auto draw = [self = Ref<AlliesTab>(this)] { if (self) self->alliesManager->Recruit(1), self->UpdateVisual(); };
    if (IsOn(alliesManager->recruitsTutorial)) draw();
    else if (alliesManager->CanRecruit(1)) price.Buy(draw, "use", "allies_section", "recruit");
}

void AlliesTab::Tap(const SavedAlly& ally) {
    auto* formation = TheWorld().Find<AlliesController>();
    if (ally->InSlot()) alliesManager->MoveStorage(ally);
    else if (auto* slot = formation ? formation->FindFreeSlot() : nullptr) alliesManager->PutAllyInSlot(ally, slot->Index());
    UpdateVisual();
}

void AlliesTab::UpdateVisual() {
    TheWorld().DestroyChildren(*cards);
    for (auto& ally : alliesManager->AlliesSlot()) AddCard(ally);
    for (auto& ally : alliesManager->AlliesStorage()) AddCard(ally);
    count->SetText(fmt::format("{}/{}", alliesManager->AlliesStorage().size(), alliesManager->benchManager->AmountSlots()));
    bool isFree = IsOn(alliesManager->recruitsTutorial);
    recruit->UpdateTitleText(isFree ? "×10" : price.GetTextPrice());
    recruit->SetInteractable(isFree || (price.CanBuy() && alliesManager->CanRecruit(1)));
    mergeAll->SetInteractable(alliesManager->HasMergeAvailable());
}

void AlliesTab::AddCard(const SavedAlly& ally) {
    SceneObject& made = card->Instantiate(cards.Get());
    auto& kind = alliesManager->GetAllyData(*ally);
    made.FindDescendant("Icon")->Get<Picture>()->SetSprite(kind->AllyNormalIcon);
    made.FindDescendant("Name")->GetInChildren<Label>()->SetText(kind->Name);
    made.FindDescendant("Tier")->Get<Label>()->SetText(std::to_string(ally->Tier));
    made.FindDescendant("Placed")->SetActive(ally->InSlot());
    made.Get<Button>()->SetColour(std::string(EnumName(kind->Rarity)));
    made.Get<Button>()->onClick.Register(this, [this, ally] { Tap(ally); });
}
