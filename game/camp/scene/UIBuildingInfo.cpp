/*
 * Setup binds the bar to one building, registers for its events and draws it for the first time.
 * After that there are two paths: events call UpdateVisual, which chooses the visible parts by the
 * building's state, while OnFrame places the canvases in each frame and calls StateUpdate at
 * intervals for what changes without an event. UpdateVisual ends in StateUpdate, so both paths
 * share it. Gathering goes through CampSectionManager first, and only then come the drops and the
 * sound.
 */
#include "game/camp/scene/UIBuildingInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/BuildingUpgradeData.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/scene/Building.h"
#include "game/core/library/Utility.h"
#include "game/camp/scene/CampResourceDrop.h"
#include "game/camp/scene/PanZoom.h"
#include "game/camp/scene/ProductionBallon.h"
#include "game/progression/LockAny.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/widgets/GrowthFlash.h"

REGISTER(UIBuildingInfo);

// The data and the place must be stored before the rest, since Listen, UpdateVisual and
// UpdateBarPosition all read them.
void UIBuildingInfo::Setup(const Ref<BuildingData>& what, const Ref<SceneObject>& where, Vector3 beside, float scale) {
    data = what;
    building = where;
    offset = beside;
    GetObject().SetPosition(building->GetPosition());
    for (auto& part : {Ref<Canvas>(bar), Ref<Canvas>(feet)}) part->GetObject().SetLocalScale(Vector3(scale));
    nameText->SetLocalized(data->Name);
    priceText->SetText(data->ConstructionCost.GetTextPrice());
    gatherButton->onClick.Register(this, &UIBuildingInfo::GatherResources);
    if (nobody) nobody->onClick.Register(this, [this] { TheCamp().openBuildingManagement->Raise(data); });
    for (auto& button : structureButtons) button->onClick.Register(this, &UIBuildingInfo::OpenBuildStructure);
    Listen();
    UpdateVisual();
    UpdateBarPosition();
}

void UIBuildingInfo::Listen() {
    for (auto* event : {&data->onStartConstruction, &data->onFinishConstruction, &data->onStartUpgrade, &data->onLevelUpgraded, &data->onEndUpgraded})
        event->Register(this, &UIBuildingInfo::UpdateVisual);
    // A second listener for the same event: the one above redraws the level, this one adds the
    // flash.
    data->onLevelUpgraded.Register(this, [this] { GrowthFlash::Show(*levelText->GetObject().GetParent(), "+1"); });
    data->onUpdateWorker.Register(this, &UIBuildingInfo::UpdateVisual);
    if (data->Lock) data->Lock->Register(this, &UIBuildingInfo::UpdateVisual);
}

void UIBuildingInfo::OnFrame() {
    // Until Setup has run there is no building to follow.
    if (!data) return;
    UpdateBarPosition();
    if (contTime.IsDue()) StateUpdate();
}

/// Raises the bar as the camera zooms out, so that it keeps clear of the roof.
void UIBuildingInfo::UpdateBarPosition() {
    // Only the height depends on the zoom: 35 gives a factor of 1, so the offset applies as set,
    // and 7 gives 0.6. Without a PanZoom the factor is 1 too.
    float zoom = panZoom ? panZoom->Zoom() : 35;
    bar->SetOffset(offset * Vector3(1, 0.5f + zoom / 70, 1));
    feet->SetOffset(data->BuildingNameOffset);
}

void UIBuildingInfo::UpdateVisual() {
    BuildingState state = data->State();
    // These parts are optional, so a bar may lack some of them.
    auto show = [](auto& part, bool isShown) { if (part) part->SetActive(isShown); };
    show(locked, state == BuildingState::Locked);
    show(available, state == BuildingState::Available);
    show(construction, state == BuildingState::InConstruction);
    show(upgrading, state == BuildingState::Upgrading);
    show(upgraded, state == BuildingState::UpgradeCompleted);
    if (nobody) nobody->GetObject().SetActive(data->BuildingType == BuildingType::Building && state == BuildingState::Waiting);
    feet->GetObject().SetActive(state == BuildingState::Waiting || state == BuildingState::Producing);
    levelText->SetText(std::to_string(data->Level()));
    if (state == BuildingState::Locked) textLocked->SetText(data->Lock->GetLockedText());
    // Refreshes times and amounts at once, or a part just shown would keep old values until the
    // interval is due.
    StateUpdate();
}

void UIBuildingInfo::StateUpdate() {
    BuildingState state = data->State();
    bool isGatherable = data->BuildingType == BuildingType::Building && state == BuildingState::Producing && data->HasResourceToGather();
    // The bubble is hidden in all other cases, so it also goes away once its resources are
    // gathered.
    if (!isGatherable) production->Hide();
    else {
        production->Show(data->ResourceProduction->Resource);
        producedText->SetText(data->GetAmountText(data->Produced()));
        if (alertFull) alertFull->SetActive(data->Full());
    }
    alertUpgrade->SetActive(data->CanUpgrade());
    // The colour depends on what the player can pay, and the bar registers for no event about
    // that, so it is checked here.
    if (state == BuildingState::Available && available) available->Get<Button>()->SetColour(data->ConstructionCost.CanBuy() ? "Green" : "Grey");
    if (state == BuildingState::InConstruction)
        ShowWait(*constructionTime, *constructionFill, data->TimeRemainingConstruction(), data->ConstructionTime.GetTotalSeconds());
    if (state == BuildingState::Upgrading)
        ShowWait(*upgradingTime, *upgradingFill, data->TimeRemainingUpgrade(), data->Upgrade->GetTimeToUpgrade(data->Level()));
}

void UIBuildingInfo::ShowWait(Label& time, Picture& fill, TimeSpan remaining, float seconds) {
    time.SetText(Utility::ShortTime(remaining.TotalSeconds()));
    // With 30 of 120 seconds left the picture is filled to 0.75. The minimum of 1 prevents a
    // division by zero when the total is 0.
    fill.SetFill(1 - float(remaining.TotalSeconds()) / std::max(seconds, 1.f));
}

bool UIBuildingInfo::HasSignAt(Vector2 pixel) const {
    return std::ranges::any_of(signs, [&](auto& sign) { return sign && sign->IsActiveAndEnabled() && sign->Contains(pixel); });
}

// Goes through the building's own OnClick, so that button and building can't come to differ.
void UIBuildingInfo::OpenBuildStructure() { if (auto* stands = building->Get<Building>()) stands->OnClick(); }

/// Keeps gatherScreenOpened true for a moment, so that the level-up window waits until the drops have flown. The timer belongs to the
/// flag, not to this bar: it also ends if the player leaves the camp at once.
void UIBuildingInfo::GatherResources() {
    auto camp = CampSectionManager::Instance();
    // With nothing to gather the bar is only redrawn: no vibration, no drops, and the flag stays
    // as it is.
    if (!camp->HasResourceToGather()) return UpdateVisual();
    GameBoxHelper::StartVibration(vibrationGather);
    // Must be set before the resources are gathered, since that yields the experience that can
    // raise the level.
    TheCamp().gatherScreenOpened->SetValue(true);
    CampSectionManager::Gathered resources;
    float exp = 0;
    camp->GatherResources(data, resources, exp);
    // One starting point for all drops, taken from the bubble before the redraw below can hide it.
    Vector3 here(production->Get<Element>()->GetMiddle(), 0);
    for (auto& [currency, amount] : resources.entries) campDrops->Drop(currency, here);
    // The star rounds down, so 0.6 would read as +0. At the highest level no star flies.
    if (exp >= 1 && !TheCamp().campLevel->IsMaxed()) campDrops->DropExperience(exp, here);
    KV_AudioHelper::Play(data->Gather);
    // Restarts the wait on a second tap: if it comes after 0.3 seconds, the flag falls at 0.7, not
    // at 0.4 while the new drops still fly.
    delayToCall.Kill();
    delayToCall = After(TheCamp().gatherScreenOpened.Get(), 0.4f, Clock::Real, [] { TheCamp().gatherScreenOpened->SetValue(false); });
    UpdateVisual();
}
