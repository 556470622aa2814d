/*
 * Shows or hides its own row according to the state of the expedition in its slot. The manager's
 * events trigger a full update, and OnFrame renews only the time. The expedition is fetched from
 * the manager for each update and not kept, so one that was replaced in the slot needs no change
 * of listeners.
 */
#include "game/expeditions/map/UIBonfireExpedition.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/AllyFaces.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"

REGISTER(UIBonfireExpedition);

void UIBonfireExpedition::OnCreate() {
    auto manager = ExpeditionManager::Instance();
    // Registered on creation and not on enabling: a row that has hidden itself must still hear
    // that its expedition starts.
    for (auto* event : {&manager->onStartExpedition, &manager->onCompleteExpedition}) event->Register(this, &UIBonfireExpedition::UpdateVisual);
    manager->onChangeSkill.Register(this, &UIBonfireExpedition::UpdateVisual);
    expeditionButton->onClick.Register(this, [this] { ExpeditionManager::Instance()->OpenWindow(expeditionIndex); });
}

void UIBonfireExpedition::UpdateVisual() {
    auto expedition = ExpeditionManager::Instance()->GetExpedition(expeditionIndex);
    bool isAway = expedition && expedition->State() != ExpeditionState::Available;
    // An empty slot hides the row just as an expedition that hasn't left does. Everything below
    // relies on an expedition being there.
    GetObject().SetActive(isAway);
    if (!isAway) return;
    progressBar->SetActive(!expedition->Completed);
    completedBar->SetActive(expedition->Completed);
    expeditionButton->SetColour(expedition->Completed ? "Orange" : "Blue");
    locationText->SetText(fmt::format("{} {}", GameBoxHelper::GetEmoji(expedition->Rank), GameBoxHelper::GetName(expedition->Place)));
    // Without a leader, the picture keeps what it showed before.
    if (auto leader = expedition->HeroData()) AllyFaces::Show(*leaderImage, leader->name, leader->RenderMenuData.Template);
    UpdateAllies(*expedition);
    UpdateRemainingTime(*expedition);
}

void UIBonfireExpedition::UpdateAllies(const Expedition& expedition) {
    auto workers = expedition.GetWorkers();
    while (allies.size() < workers.size()) allies.push_back(referenceAlly->Instantiate(contentAllies.Get()).Get<Picture>());
    // Pictures are reused and never removed. After a team of three, a team of one shows the first
    // picture and hides the other two.
    for (std::size_t i = 0; i < allies.size(); ++i) {
        allies[i]->GetObject().SetActive(i < workers.size());
        if (i < workers.size()) AllyFaces::Show(*allies[i], TheAllies().roster->allies[workers[i]->IndexAlly]);
    }
}

void UIBonfireExpedition::OnFrame() {
    // UpdateRemainingTime restarts the interval, so the text changes about every 0.25 s and not in
    // each frame.
    if (!contTime.IsDue()) return;
    if (auto expedition = ExpeditionManager::Instance()->GetExpedition(expeditionIndex)) UpdateRemainingTime(*expedition);
}

void UIBonfireExpedition::UpdateRemainingTime(const Expedition& expedition) {
    contTime.Restart();
    progressionText->SetText(Utility::ShortTime(std::max(0., expedition.RemainingTime().TotalSeconds())));
    progressionBar->SetFill(expedition.Progress());
}
