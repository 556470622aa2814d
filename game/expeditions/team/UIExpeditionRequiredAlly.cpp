/*
 * Fills place 0 of a team with the one ally whom the expedition requires. Show() looks up that
 * ally and whoever holds the place now, and shows either his card or a text for a player who
 * doesn't own him. A tap on the card or on the place sets or clears "equipped", and Refresh()
 * redraws the window. Confirm() frees a replaced worker and writes the place.
 */
#include "game/expeditions/team/UIExpeditionRequiredAlly.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIExpeditionRequiredAlly);

void UIExpeditionRequiredAlly::OnFirstFrame() {
    UITeamWindow::OnFirstFrame();
    TheExpeditions().openUIExpeditionRequiredAlly->Register(this, &UIExpeditionRequiredAlly::Show);
}

bool UIExpeditionRequiredAlly::IsOwned() const { return required && WorkersManager::Instance()->IsUnlockedWorker(required); }

void UIExpeditionRequiredAlly::Show(const Saved<Expedition>& which) {
    if (IsOpen()) return;
    OpenFor(which);
    auto kind = expedition->SpecificAllyRequired();
    // The expedition names a kind of ally; the roster turns it into an index, by which the worker
    // is found.
    required = WorkersManager::Instance()->GetSpecifWorker(TheAllies().roster->GetIndexAlly(kind));
    equipped = WorkersManager::Instance()->GetWorker(expedition->IndexAllies[0]);
    // The card is set up just for an owned ally, since "required" may be null otherwise.
    if (IsOwned()) uIWorker->Setup(required, expedition->Place, expedition->ExpeditionReward(), [this](UIWorker&) { OnSelectWorker(); });
    uIWorker->GetObject().SetActive(IsOwned());
    notOwned->GetObject().SetActive(!IsOwned());
    notOwned->SetText(notOwnedLocalized.Get(kind->Name));
    Refresh();
}

void UIExpeditionRequiredAlly::OnSelectWorker() {
    GameBoxHelper::StartVibration(vibrationSelect);
    equipped = required;
    SendAlong(*required);
    Refresh();
}

void UIExpeditionRequiredAlly::Remove() {
    if (equipped) equipped->SetNoUsing();
    equipped = nullptr;
    Refresh();
}

void UIExpeditionRequiredAlly::Confirm() {
    auto& manager = *WorkersManager::Instance();
    auto before = manager.GetWorker(expedition->IndexAllies[0]);
    if (before && before != equipped) manager.StopUseWorker(before);
    // If the places hold {-1, 7, 4} and ally 7 is confirmed, place 1 is emptied here and place 0
    // gets him below. With nobody equipped the loop doesn't run.
    for (int i = 1; equipped && i < int(expedition->IndexAllies.size()); ++i)  // he can have only one place
        if (expedition->IndexAllies[i] == equipped->IndexAlly) expedition->SetAlly(i, nullptr);
    if (equipped) {
        // He has to be marked before StartUseWorker(), which saves the mark.
        SendAlong(*equipped);
        manager.StartUseWorker(equipped);
    }
    expedition->SetAlly(0, equipped);
    Close();
}

void UIExpeditionRequiredAlly::Refresh() {
    auto kind = expedition->SpecificAllyRequired();
    // A tap on the filled place removes the ally; on the empty one it presses his card's button,
    // so that both ways run through OnSelectWorker().
    currentWorker->Setup(equipped, kind, [this] {
        if (equipped) Remove();
        else if (IsOwned()) uIWorker->button->Click();
    });
    currentWorker->SetNext(!equipped && IsOwned());
    if (IsOwned()) uIWorker->UpdateVisual();
    ShowButtons(bool(equipped), false);
    // An index of 0 or more means that the place was taken, so its removal can be confirmed too.
    ShowConfirm(equipped || expedition->IndexAllies[0] >= 0, (IsOwned() ? keptLocalized : notOwnedLocalized).Get(kind->Name));
    alliesBonusesText->SetText(equipped ? GetBonusesText(*expedition, {equipped}) : keptLocalized.Get(kind->Name));
}
