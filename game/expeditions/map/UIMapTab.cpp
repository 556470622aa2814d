/*
 * Keeps one list entry in step with its expedition, by events for its state and by a timer for the
 * time left. Listen() ties changes of state and leader to UpdateVisual(), which ends in
 * ShowTime(); between events OnFrame() repeats ShowTime() about four times a second. Setup() must
 * come first, as UpdateVisual() and ShowTime() use the expedition without a null check.
 */
#include "game/expeditions/map/UIMapTab.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AllyFaces.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"

REGISTER(UIMapTab);

void UIMapTab::Setup(const Saved<Expedition>& to) {
    button->onClick.Register(this, &UIMapTab::OnClick);
    UpdateExpedition(to);
}

void UIMapTab::UpdateExpedition(const Saved<Expedition>& to) {
    if (expedition) Listen(false);
    expedition = to;
    Listen(true);
    GetObject().name = EnumName(to->Place);
    locationName->SetText(GameBoxHelper::GetName(to->Place));
    rankText->SetText(GameBoxHelper::GetEmoji(to->Rank));
    UpdateVisual();
}

void UIMapTab::Listen(bool isOn) {
    Hear(expedition->onCompleteExpedition, isOn, this, &UIMapTab::UpdateVisual);
    Hear(expedition->onStartExpedition, isOn, this, &UIMapTab::UpdateVisual);
    Hear(expedition->onStopExpedition, isOn, this, &UIMapTab::UpdateVisual);
    Hear(expedition->onUpdateLeader, isOn, this, &UIMapTab::UpdateVisual);
}

void UIMapTab::UpdateVisual() {
    ExpeditionState state = expedition->State();
    bool isAvailable = state == ExpeditionState::Available, isOut = state == ExpeditionState::InProgress, isBack = state == ExpeditionState::Completed;
    button->SetColour(isAvailable ? availablePanel : isOut ? inProgressPanel : completedPanel);
    panelProgress->SetActive(isOut);
    check->SetActive(isBack);
    auto leader = expedition->HeroData();  // also shown before he leaves, so that the player finds him
    // An available entry shows either the danger or the leader's face, so choosing a leader has to
    // refresh it: hence onUpdateLeader in Listen().
    rankText->GetObject().SetActive(isAvailable && !leader);
    allyIcon->GetObject().SetActive(bool(leader));
    if (leader) AllyFaces::Show(*allyIcon, leader->name, leader->RenderMenuData.Template);
    ShowTime();
}

void UIMapTab::OnFrame() {
    if (expedition && contTime.IsDue()) ShowTime();
}

void UIMapTab::ShowTime() {
    // Restarted here and not in OnFrame(), so that a refresh by an event also puts off the next
    // one by the timer.
    contTime.Restart();
    // A team that is back calls for attention until its reward is claimed, one at home if it could
    // be staffed and sent. While it is away IsWaiting() is false.
    alert->SetActive(expedition->Completed ? !expedition->Collected : ExpeditionManager::Instance()->IsWaiting(*expedition));
    if (expedition->Completed) return expeditionTime->SetLocalized(backLocalized);
    if (!expedition->InExpedition) return expeditionTime->SetText(GameBoxHelper::SimpleTimeText(expedition->Duration()));
    // The time can drop below zero before the manager's next check marks the expedition as
    // completed.
    expeditionTime->SetText(Utility::ShortTime(std::max(0., expedition->RemainingTime().TotalSeconds())));
    fillBar->SetFill(expedition->Progress());
}

void UIMapTab::OnClick() {
    TheExpeditions().expeditionTargetPosition->SetValue(GetObject().GetPosition());
    TheExpeditions().openUIExpedition->Raise(expedition);
}
