#include "game/expeditions/diaries/UIDirariesExpedition.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIDirariesExpedition);

static constexpr float secondsBetweenTimes = 0.25f;

static Saved<Expedition> FindExpedition(int slot) {
    return ExpeditionManager::HasInstance() ? ExpeditionManager::Instance()->GetExpedition(slot) : nullptr;
}

void UIDirariesExpedition::OnCreate() { expeditionButton->onClick.Register(this, &UIDirariesExpedition::OnClickExpedition); }

void UIDirariesExpedition::OnClickExpedition() {
    if (!expedition) return;
    if (!TheExpeditions().mapTab->IsOpen()) TheExpeditions().closeDiaries->Raise();
    ExpeditionManager::Instance()->OpenWindow(expeditionIndex);
}

void UIDirariesExpedition::OnEnable() { Follow(FindExpedition(expeditionIndex)); }

void UIDirariesExpedition::Follow(const Saved<Expedition>& next) {
    if (expedition) {
        expedition->onCompleteExpedition.Unregister(this, &UIDirariesExpedition::UpdateCompleted);
        expedition->onUpdateAllies.Unregister(this, &UIDirariesExpedition::UpdateVisual);
        expedition->onUpdateLeader.Unregister(this, &UIDirariesExpedition::UpdateVisual);
        expedition->onStartExpedition.Unregister(this, &UIDirariesExpedition::UpdateVisual);
        expedition->onCollectExpedition.Unregister(this, &UIDirariesExpedition::OnCollectExpedition);
    }
    expedition = next;
    if (!expedition) return;
    expedition->onCompleteExpedition.Register(this, &UIDirariesExpedition::UpdateCompleted);
    expedition->onUpdateAllies.Register(this, &UIDirariesExpedition::UpdateVisual);
    expedition->onUpdateLeader.Register(this, &UIDirariesExpedition::UpdateVisual);
    expedition->onStartExpedition.Register(this, &UIDirariesExpedition::UpdateVisual);
    expedition->onCollectExpedition.Register(this, &UIDirariesExpedition::OnCollectExpedition);
    Init();
}

/// The manager heard of it first: another one has taken the slot.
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
    ShowLeader(expedition->HasLeader() ? expedition->HeroData() : nullptr);
    ShowAllies(expedition->IndexAllies);
    ShowFound(ExpeditionClaim::Count(*expedition));
    progressBar->SetActive(expedition->State() == ExpeditionState::InProgress);
    if (progressBar->IsActive()) UpdateRemainingTime();
}

void UIDirariesExpedition::OnFrame() {
    if (!expedition || expedition->State() != ExpeditionState::InProgress || (contTime += Time::UnscaledDelta()) <= secondsBetweenTimes) return;
    UpdateRemainingTime();
}

void UIDirariesExpedition::UpdateRemainingTime() {
    contTime = 0;
    progressionText->SetText(Utility::ShortTime(std::max(0., expedition->RemainingTime().TotalSeconds())));
    progressionBar->SetFill(expedition->Progress());
}
