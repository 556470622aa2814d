#include "game/camp/scene/Building.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/time/Tween.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampBoost.h"
#include "game/camp/model/Worker.h"
#include "game/camp/scene/BuildingReference.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/camp/scene/UIBuildingsInfoController.h"
#include "game/progression/LockAny.h"
#include "game/facade/GameBoxHelper.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(Building);

void Building::OnFirstFrame() {
    for (auto& look : buildingReferences) look->Hide();
    if ((currentBuilding = FindLook())) currentBuilding->Show();
    UpdateVisual();
    Listen();
    if (showBalloon) AddBar();
}

void Building::Listen() {
    data->onLevelUpgraded.Register(this, &Building::OnUpgrade);
    data->onFinishConstruction.Register(this, &Building::ShowChange);
    for (auto* event : {&data->onStartConstruction, &data->onFinishConstruction, &data->onStartUpgrade, &data->onLevelUpgraded, &data->onEndUpgraded})
        event->Register(this, &Building::UpdateVisual);
    data->onUpdateWorker.Register(this, &Building::UpdateVisual);
    TheCamp().campBoost->onStartBoost.Register(this, &Building::ChangeStateBoost);
    TheCamp().campBoost->onStopBoost.Register(this, &Building::ChangeStateBoost);
    if (data->Lock) data->Lock->Register(this, &Building::UpdateVisual);
}

void Building::AddBar() {
    auto* controller = UIBuildingsInfoController::Instance();
    UIBuildingInfo* bar = controller ? controller->AddBuildingInfo(data, GetObject(), offsetBuildingInfo) : nullptr;
    if (!bar) return;
    if (balloonReference) balloonReference->SetObject(&bar->GetObject());
    if (buildingReference) buildingReference->SetObject(bar->highlight);
}

/// The last look whose level the building has reached.
Ref<BuildingReference> Building::FindLook() const {
    Ref<BuildingReference> found = buildingReferences.empty() ? nullptr : buildingReferences.front();
    for (auto& look : buildingReferences) if (look->level <= data->Level()) found = look;
    return found;
}

void Building::OnUpgrade() {
    if (auto look = FindLook(); look != currentBuilding) {
        currentBuilding->Hide();
        currentBuilding = look;
        currentBuilding->Show();
    }
    ShowChange();
}

/// Lets the changed building rise out of a cloud of dust, a little too high at first.
void Building::ShowChange() {
    if (currentBuilding) {
        currentBuilding->TriggerAnimation("Feedback");
        Tween::Scale(currentBuilding->GetObject(), 1, 0.6f, Clock::Real).SetFrom({0.9f, 0.2f, 0.9f}).SetEase(Ease::OutBack);
    }
    if (changeFX) changeFX->Restart();
}

void Building::UpdateVisual() {
    BuildingState state = data->State();
    if (currentBuilding) currentBuilding->UpdateVisual(state);
    auto show = [](auto& part, bool isShown) { if (part) part->SetActive(isShown); };
    show(plot, state == BuildingState::Locked || state == BuildingState::Available);
    show(site, state == BuildingState::InConstruction);
    show(scaffold, state == BuildingState::Upgrading || state == BuildingState::UpgradeCompleted);
    ChangeStateBoost();
}

void Building::ChangeStateBoost() {
    if (data->BuildingType != BuildingType::Building) return;
    bool isOn = TheCamp().campBoost->BoostActive() && data->State() == BuildingState::Producing;
    if (boostFX) boostFX->SetActive(isOn);
    if (currentBuilding) currentBuilding->BoolAnimation("Boost", isOn);
}

void Building::OnClick() {
    switch (data->State()) {
    case BuildingState::Locked: return data->Lock->ShowWarn();
    case BuildingState::Available: return TheCamp().openBuildStructure->Raise(data);
    case BuildingState::InConstruction: return TheCamp().openConstructingStructure->Raise(data);
    case BuildingState::Upgrading: return TheCamp().openUpgradingStructure->Raise(data);
    case BuildingState::Waiting: case BuildingState::Producing: return TheCamp().openConstructedStructure->Raise(data);
    case BuildingState::UpgradeCompleted:
        GameBoxHelper::StartVibration(vibrationFeedback);
        data->UpgradeBuilding();
    }
}
