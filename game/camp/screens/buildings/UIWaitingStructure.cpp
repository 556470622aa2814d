/*
 * Counts down a wait and offers to shorten it or to end it for a price. The shared part works
 * through a few virtual questions, such as which state it waits in and how much time is left,
 * which the construction and upgrade panels answer from the building. The building's state is the
 * authority: when it is no longer the expected one, Fill closes the panel. Ending the wait
 * therefore only changes the building, whose events lead back to Fill.
 */
#include "game/camp/screens/buildings/UIWaitingStructure.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingUpgradeData.h"
#include "game/camp/model/CampTimeReduction.h"
#include "game/core/library/Utility.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIWaitingStructure);
REGISTER(UIConstructingStructure);
REGISTER(UIUpdateStructure);

void UIWaitingStructure::OnFirstFrame() {
    UIStructurePanel::OnFirstFrame();
    completeButton->SetupOnClick([this] { CompleteButton(); });
}

/// The button's handler needs nothing of the panel, since a video may end after the panel has closed.
void UIWaitingStructure::OnOpen() {
    UIStructurePanel::OnOpen();
    // State and building are copied when the panel opens. The building is brought up to date
    // first, because the wait may have run out during a video; in that case the handler returns
    // false and removes no minutes.
    removeMinutesButton->Setup([building = data, state = GetState()] {
        building->UpdateBuilding();
        if (building->State() != state) return false;
        building->RemoveMinutes();
        return true;
    });
}

void UIWaitingStructure::OnFrame() {
    // Checked every frame, not just at each refresh, so that the building moves on as soon as the
    // time is up. The base call comes after it and does nothing if this has closed the panel.
    if (IsOpen() && GetRemaining() <= TimeSpan()) data->UpdateBuilding();
    UIStructurePanel::OnFrame();
}

void UIWaitingStructure::Fill() {
    // Must come first: once the state has changed, the remaining time no longer describes a
    // running wait.
    if (data->State() != GetState()) return Close();
    const CampTimeReduction& prices = *data->TimeReduction;
    double left = GetRemaining().TotalSeconds();
    nameText->SetText(GetTitle());
    timeText->SetText(Utility::ShortTime(left));
    // The share that has passed: with 150 of 600 seconds left, 1 - 0.25 = 0.75. A wait without
    // length counts as full, which avoids a division by zero.
    timeBar->SetFill(GetWhole() > 0 ? 1 - float(left) / GetWhole() : 1);
    removeLabel->SetText(removeMinutesLocalized.Get(prices.AmountReduction, BuildingData::maxSkips - data->RVUsed(), BuildingData::maxSkips));
    removeMinutesButton->SetUseful(!data->MaxRVUse());
    // The price is asked for in minutes: 90 seconds left are 1.5.
    completeButton->ShowPrice(prices.GetPurchaseToComplete(float(left / 60)));
    if (!IsFree()) return;
    // Comes after ShowPrice, to replace the price on the same button.
    completeButton->UpdateTitleText(freeLocalized.Get());
    completeButton->SetButtonColor(KV_SkeletalButton::ButtonColor::Blue);
}

void UIWaitingStructure::CompleteButton() {
    float minutes = float(GetRemaining().TotalMinutes());
    if (data->State() != GetState()) return Close();
    // If it is free, no purchase is tried at all; otherwise a failed one ends in the price's
    // refusal and the wait goes on.
    if (!IsFree() && !data->TimeReduction->PurchaseTimeComplete(minutes)) return data->TimeReduction->GetPurchaseToComplete(minutes).Refuse();
    Finish();  // the building's event closes the panel
}

void UIConstructingStructure::OnFirstFrame() {
    UIWaitingStructure::OnFirstFrame();
    TheCamp().openConstructingStructure->Register(this, &UIConstructingStructure::Show);
}
void UIConstructingStructure::OnClose() {
    UIWaitingStructure::OnClose();
    // The free ending is for one opening only, used or not.
    SetIfSet(freeComplete, false);
}
BuildingState UIConstructingStructure::GetState() const { return BuildingState::InConstruction; }
TimeSpan UIConstructingStructure::GetRemaining() const { return data->TimeRemainingConstruction(); }
std::string UIConstructingStructure::GetTitle() const { return data->Name.Get(); }
float UIConstructingStructure::GetWhole() const { return data->ConstructionTime.GetTotalSeconds(); }
// The events of FinishConstruction may close the panel, but data keeps its reference, so the sound
// can still be read from it.
void UIConstructingStructure::Finish() {
    data->FinishConstruction();
    KV_AudioHelper::Play(data->CompleteInstantly);
}

void UIUpdateStructure::OnFirstFrame() {
    UIWaitingStructure::OnFirstFrame();
    TheCamp().openUpgradingStructure->Register(this, &UIUpdateStructure::Show);
}
BuildingState UIUpdateStructure::GetState() const { return BuildingState::Upgrading; }
TimeSpan UIUpdateStructure::GetRemaining() const { return data->TimeRemainingUpgrade(); }
// The level rises only when the upgrade ends, so the present level still gives the duration of the
// one in progress.
float UIUpdateStructure::GetWhole() const { return data->Upgrade->GetTimeToUpgrade(data->Level()); }
std::string UIUpdateStructure::GetTitle() const { return GetNameAndLevel(); }
void UIUpdateStructure::Finish() { data->UpgradeCompleteInstantly(); }
