/*
 * Keeps one entry in step with the expedition of its slot by listening to that expedition's own
 * events. Enabling, disabling and collecting all go through Follow, which drops the listeners of
 * the old expedition, takes the next one and fills the entry anew. Between events, OnFrame
 * refreshes only the remaining time.
 */
#include "game/expeditions/diaries/UIDirariesExpedition.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIDirariesExpedition);

// Gives null without a manager, which Follow treats like an empty slot: the entry then listens to
// nothing.
static Saved<Expedition> FindExpedition(int slot) {
    return ExpeditionManager::HasInstance() ? ExpeditionManager::Instance()->GetExpedition(slot) : nullptr;
}

void UIDirariesExpedition::OnCreate() { expeditionButton->onClick.Register(this, &UIDirariesExpedition::OnClickExpedition); }

void UIDirariesExpedition::OnClickExpedition() {
    if (!expedition) return;
    // UIExpeditionDiaries hears this event and closes its window.
    if (!TheExpeditions().mapTab->IsOpen()) TheExpeditions().closeDiaries->Raise();
    ExpeditionManager::Instance()->OpenWindow(expeditionIndex);
}

void UIDirariesExpedition::OnEnable() { Follow(FindExpedition(expeditionIndex)); }

void UIDirariesExpedition::Follow(const Saved<Expedition>& next) {
    // Must come before the assignment: Listen works on the member, so afterwards the old
    // expedition would keep calling this entry.
    if (expedition) Listen(false);
    expedition = next;
    if (!expedition) return;
    Listen(true);
    Init();
}

void UIDirariesExpedition::Listen(bool isOn) {
    Hear(expedition->onCompleteExpedition, isOn, this, &UIDirariesExpedition::UpdateCompleted);
    Hear(expedition->onUpdateAllies, isOn, this, &UIDirariesExpedition::UpdateVisual);
    Hear(expedition->onUpdateLeader, isOn, this, &UIDirariesExpedition::UpdateVisual);
    Hear(expedition->onStartExpedition, isOn, this, &UIDirariesExpedition::UpdateVisual);
    Hear(expedition->onCollectExpedition, isOn, this, &UIDirariesExpedition::OnCollectExpedition);
}

/// Shows the next expedition: ExpeditionManager hears of the event first and has replaced the claimed one.
void UIDirariesExpedition::OnCollectExpedition() { Follow(FindExpedition(expeditionIndex)); }

void UIDirariesExpedition::Init() {
    ShowPlace(expedition->Rank, expedition->Place);
    UpdateCompleted();
    UpdateVisual();
}

void UIDirariesExpedition::UpdateCompleted() {
    bool isBack = expedition->State() == ExpeditionState::Completed;
    progressBar->SetActive(expedition->State() == ExpeditionState::InProgress);
    completedBar->SetActive(isBack);
    expeditionButton->SetColour(isBack ? completedExpedition : inProgressExpedition);
}

void UIDirariesExpedition::UpdateVisual() {
    ShowFound(ExpeditionClaim::Count(*expedition));
    ShowLeader(expedition->HasLeader() ? expedition->HeroData() : nullptr);
    ShowAllies(expedition->IndexAllies);
    progressBar->SetActive(expedition->State() == ExpeditionState::InProgress);
    if (progressBar->IsActive()) UpdateRemainingTime();
}

void UIDirariesExpedition::OnFrame() {
    // The interval of 0.25 s limits this to about four refreshes a second. UpdateRemainingTime
    // restarts it, so a refresh caused by an event also puts off the next one.
    if (expedition && expedition->State() == ExpeditionState::InProgress && contTime.IsDue()) UpdateRemainingTime();
}

void UIDirariesExpedition::UpdateRemainingTime() {
    contTime.Restart();
    // The time can run out while the state is still InProgress. It then shows zero, not a negative
    // time.
    progressionText->SetText(Utility::ShortTime(std::max(0., expedition->RemainingTime().TotalSeconds())));
    progressionBar->SetFill(expedition->Progress());
}
