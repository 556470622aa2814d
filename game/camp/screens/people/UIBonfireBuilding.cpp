/*
 * Draws one building as a row: its name, status and worker, and a button whose icon and colour
 * tell what can be done. Setup has to supply the building first; until then OnEnable and OnFrame
 * do nothing. After that UpdateVisual reads the building anew when the row is enabled, at each
 * interval and after a tap. GetStatus and GetAction each choose by the building's state, so a new
 * state has to be considered in both.
 */
#include "game/camp/screens/people/UIBonfireBuilding.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/ProductionBonus.h"
#include "game/camp/model/Worker.h"
#include "game/camp/scene/Building.h"
#include "game/core/economy/KV_Currency.h"
#include "game/progression/LockAny.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIBonfireBuilding);

void UIBonfireBuilding::OnCreate() { buttonManageBuilding->onClick.Register(this, &UIBonfireBuilding::OnClickManageBuilding); }

void UIBonfireBuilding::Setup(const Ref<BuildingData>& which) {
    building = which;
    // A building without a production has no goods whose icon could stand for it, so it gets a
    // fixed picture.
    if (building->ResourceProduction) buildingImage->SetSprite(GameBoxHelper::GetCurrency(building->ResourceProduction->Resource)->Icon());
    else buildingImage->SetIcon("palisade");
    UpdateVisual();
}

void UIBonfireBuilding::OnEnable() {
    // The row can be enabled before Setup has given it a building.
    if (building) UpdateVisual();
}

void UIBonfireBuilding::OnFrame() {
    if (building && cont.IsDue()) UpdateVisual();
}

void UIBonfireBuilding::UpdateVisual() {
    cont.Restart();
    std::string name = building->Name.Get();
    // The level is added only once the building stands.
    nameText->SetText(building->IsBuilt() ? fmt::format("{} · {}", name, levelLocalized.Get(building->Level())) : name);
    statusText->SetText(GetStatus());
    Action action = GetAction();
    actionImage->SetIcon(action.icon);
    buttonManageBuilding->SetColour(action.colour);
    ShowWorker();
}

void UIBonfireBuilding::ShowWorker() {
    auto worker = building->GetWorker();
    // Switched before the return below, so that a worker who has left doesn't stay in view.
    workerPanel->GetObject().SetActive(bool(worker));
    if (!worker) return;
    // The worker holds only an index into the roster's allies, so it must be looked up in that
    // same list.
    auto& kind = TheAllies().roster->allies[worker->IndexAlly];
    AllyFaces::Show(*workerImage, kind);
    // The name of the rarity's enum value is also the name of the surface, so renaming one means
    // renaming the other.
    workerPanel->SetSurface(std::string(EnumName(kind->Rarity)));
}

std::string UIBonfireBuilding::GetStatus() const {
    switch (building->State()) {
    case BuildingState::Locked: return building->Lock->GetLockedText();
    case BuildingState::Available: return freeLocalized.Get(building->ConstructionCost.GetTextPrice());
    case BuildingState::InConstruction: return Utility::ShortTime(building->TimeRemainingConstruction().TotalSeconds());
    case BuildingState::Upgrading: return Utility::ShortTime(building->TimeRemainingUpgrade().TotalSeconds());
    case BuildingState::UpgradeCompleted: return doneLocalized.Get();
    // What is left are the states of a finished building with no work on it, such as Waiting and
    // Producing.
    default: return GetWorkStatus();
    }
}

std::string UIBonfireBuilding::GetWorkStatus() const {
    // Other structures leave here, before a worker is asked for: they show their bonus instead of
    // a store.
    if (building->BuildingType == BuildingType::OtherStructure) return structureLocalized.Get(building->ProductionBonus->GetBonusText(building->Level()));
    auto worker = building->GetWorker();
    if (!worker) return nobodyLocalized.Get();
    // The worker's bonus is read only if it counts at this building's place; otherwise a text says
    // that there is none.
    bool helps = worker->HasBonus(building->Place);
    return fmt::format("{}/{} · {}", building->GetAmountText(building->Produced()), building->GetAmountText(building->GetStorageLimit()),
                       helps ? GameBoxHelper::BonusText(worker->Bonus->BonusCampType, worker->Bonus->Amount) : noBonusesLocalized.Get());
}

// The order of the cases decides what the player is pointed to. A place that can be built on is
// green only if its cost can be paid.
UIBonfireBuilding::Action UIBonfireBuilding::GetAction() const {
    BuildingState state = building->State();
    switch (state) {
    case BuildingState::Locked: return {"plain-padlock", "Grey"};
    case BuildingState::Available: return {"hammer-nails", building->ConstructionCost.CanBuy() ? "Green" : "Grey"};
    case BuildingState::InConstruction: case BuildingState::Upgrading: return {"stopwatch", "Blue"};
    case BuildingState::UpgradeCompleted: return {"check-mark", "Orange"};
    default:
        // An upgrade goes before a missing worker: a waiting building that can be upgraded shows
        // "upgrade", and "person" only when it can't. Waiting buildings of another type get the
        // cog.
        if (building->CanUpgrade()) return {"upgrade", "Green"};
        if (state == BuildingState::Waiting && building->BuildingType == BuildingType::Building) return {"person", "Orange"};
        return {"cog", "Blue"};
    }
}

void UIBonfireBuilding::OnClickManageBuilding() {
    // The row knows only the data, so it looks for the Building in the world that holds the very
    // same data and passes the tap on. If none does, the row is merely redrawn.
    for (auto* stands : TheWorld().FindAll<Building>())
        if (stands->data == building) stands->OnClick();
    // Shows the result of the tap at once, not only at the next interval.
    UpdateVisual();
}
