/*
 * Lets the player try out a choice of worker on two references before anything is written to the
 * building. A tap on a card moves selected; equipped follows at once if the place is empty,
 * otherwise only through Switch. Each change redraws the chosen worker and the buttons from these
 * two. Confirm hands the result to WorkersManager, while closing in another way drops it, since
 * the next Show starts again from the building's real worker.
 */
#include "game/camp/screens/buildings/UIBuildingManagement.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIPopupWorker.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIBuildingManagement);

void UIBuildingManagement::OnFirstFrame() {
    TheCamp().openBuildingManagement->Register(this, &UIBuildingManagement::Show);
    TheCamp().campTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    confirmButton->SetupOnClick([this] { Confirm(); });
    switchButton->SetupOnClick([this] { Switch(); });
    removeButton->SetupOnClick([this] { Remove(); });
}

void UIBuildingManagement::Show(const Ref<BuildingData>& building) {
    if (IsOpen()) return;
    data = building;
    selected = equipped = data->GetWorker();
    Open();
    titleText->SetText(buildingManagementLocalized.Get(data->Name.Get()));
    // The cards come first: the text for an empty place depends on whether there are any.
    ConfigureWorkers();
    UpdateCurrentWorker();
    UpdateButtonStatus();
}

// Reuses the cards of earlier openings and adds only those that are lacking: with 5 cards and 7
// workers, 2 are created. Every worker's card is set up again, since the building, and with it the
// place, may differ.
void UIBuildingManagement::ConfigureWorkers() {
    auto workers = WorkersManager::Instance()->GetUnlockedWorkers();
    while (uiWorkers.size() < workers.size()) uiWorkers.push_back(templateWorker->Instantiate(cards.Get()).Get<UIWorker>());
    for (std::size_t i = 0; i < workers.size(); ++i) uiWorkers[i]->Setup(workers[i], data->Place, [this](UIWorker& card) { SelectWorker(card); });
}

/// Chooses the tapped worker if nobody is chosen yet; otherwise shows what he would add, and offers to switch.
void UIBuildingManagement::SelectWorker(UIWorker& card) {
    GameBoxHelper::StartVibration(vibrationSelect);
    selected = card.Worker();
    // This must be asked before equipped changes below: the popup compares against a worker
    // already chosen, so the first choice for an empty place shows none.
    if (equipped && equipped != selected) uIPopupWorker->Show(card);
    else uIPopupWorker->Hide();
    if (!equipped) {
        equipped = selected;
        UpdateCurrentWorker();
    }
    UpdateButtonStatus();
    onSelectWorker->Raise();
}

void UIBuildingManagement::UpdateCurrentWorker() {
    bool isThere = bool(equipped), counts = isThere && equipped->HasBonus(data->Place);
    // The plain surface for an empty place; a worker's rarity replaces it below.
    workerPanel->SetSurface("well");
    if (isThere) {
        auto& kind = TheAllies().roster->allies[equipped->IndexAlly];
        AllyFaces::Show(*workerIcon, kind);
        workerPanel->SetSurface(std::string(EnumName(kind->Rarity)));
        workerName->SetText(kind->Name);
    }
    // The bonus is read only if it counts for this place; otherwise the label keeps its old text
    // but is hidden below.
    if (counts) allyBonusText->SetText(GameBoxHelper::BonusText(equipped->Bonus->BonusCampType, equipped->Bonus->Amount));
    workerIcon->GetObject().SetActive(isThere);
    workerName->GetObject().SetActive(isThere);
    allyBonusText->GetObject().SetActive(counts);
    noAllyBonusText->GetObject().SetActive(isThere && !counts);
    nobodyText->GetObject().SetActive(!isThere);
    nobodyText->SetText((uiWorkers.empty() ? recruitLocalized : chooseLocalized).Get());
    nobodyIcon->SetActive(!isThere);
}

// Shows either the switch or the remove button. With A chosen, a tap on B offers the switch; a tap
// on A brings the remove button back. With nobody chosen, the remove button stays visible in grey.
void UIBuildingManagement::UpdateButtonStatus() {
    bool canSwitch = equipped && selected && selected != equipped;
    switchButton->SetActive(canSwitch);
    removeButton->SetActive(!canSwitch);
    removeButton->SetButtonColor(equipped ? KV_SkeletalButton::ButtonColor::Red : KV_SkeletalButton::ButtonColor::Grey);
    for (auto& card : uiWorkers) selected && card->Worker() == selected ? card->Select() : card->Unselect();
}

void UIBuildingManagement::Switch() {
    equipped = selected;
    uIPopupWorker->Hide();
    UpdateCurrentWorker();
    UpdateButtonStatus();
}

// Clears selected as well, so that no card stays marked and the next tap fills the place directly.
void UIBuildingManagement::Remove() {
    selected = equipped = nullptr;
    UpdateCurrentWorker();
    UpdateButtonStatus();
}

void UIBuildingManagement::Confirm() {
    // An unchanged choice assigns nothing. After Remove, equipped is null, and that null is passed
    // on as the new choice.
    if (equipped != data->GetWorker()) WorkersManager::Instance()->Assign(equipped, *data);
    Close();
}

void UIBuildingManagement::OnOpen() {
    scrollRect->ScrollToTop();
}

void UIBuildingManagement::OnClose() {
    uIPopupWorker->Hide();
}
