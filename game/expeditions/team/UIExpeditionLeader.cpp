/*
 * Lets the player pick the hero who leads an expedition. An event opens the window through Show(),
 * which fills the cards and starts from the expedition's present leader. Taps on cards, removing
 * and switching change just the pair "equipped" and "selected", then call Refresh(), which redraws
 * the window from that pair. Confirm() hands the result to WorkersManager and the expedition.
 */
#include "game/expeditions/team/UIExpeditionLeader.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/camp/model/WorkersManager.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/expeditions/team/UILeader.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIExpeditionLeader);

void UIExpeditionLeader::OnFirstFrame() {
    UITeamWindow::OnFirstFrame();
    TheExpeditions().openUIExpeditionLeader->Register(this, &UIExpeditionLeader::Show);
}

void UIExpeditionLeader::Show(const Saved<Expedition>& which) {
    // A second request while the window is open would swap the expedition and drop the unconfirmed
    // choice.
    if (IsOpen()) return;
    OpenFor(which);
    // The cards have to exist before Choose(), because Refresh() marks the selected one and
    // GetAbout() asks them who is free.
    ConfigureLeaders();
    Choose(expedition->HeroData());
}

void UIExpeditionLeader::ConfigureLeaders() {
    // Cards from earlier openings are reused: with 3 cards and 5 heroes, two more are created.
    auto heroes = WorkersManager::Instance()->GetUnlockedLeaders();
    while (uiLeaders.size() < heroes.size()) uiLeaders.push_back(templateLeader->Instantiate(leaderContent.Get()).Get<UILeader>());
    for (std::size_t i = 0; i < heroes.size(); ++i) uiLeaders[i]->Setup(heroes[i], expedition->Place, [this](UILeader& card) { SelectLeader(card); });
}

/// Selects a hero. If the expedition has no leader yet, he also becomes the leader; else the player has to press "switch".
void UIExpeditionLeader::SelectLeader(UILeader& card) {
    GameBoxHelper::StartVibration(vibrationSelect);
    selected = card.Leader();
    if (!equipped) equipped = selected;
    Refresh();
    RaiseIfSet(onSelectLeader);
}

void UIExpeditionLeader::Choose(const Ref<HeroData>& hero) {
    equipped = selected = hero;
    Refresh();
}
void UIExpeditionLeader::Remove() { Choose(nullptr); }
void UIExpeditionLeader::Switch() { Choose(selected); }

void UIExpeditionLeader::Confirm() {
    auto& manager = *WorkersManager::Instance();
    // The old leader is released before SetLeader() overwrites him. If he stays, he isn't
    // released.
    if (expedition->HasLeader() && expedition->HeroData() != equipped) manager.StopUseLeader(expedition->Leader);
    if (equipped) manager.StartUseLeader(equipped, expedition->Place);
    expedition->SetLeader(equipped);
    Close();
    RaiseIfSet(onConfirmLeader);
}

std::string UIExpeditionLeader::GetAbout() const {
    if (equipped) return equipped->Background.Get();
    bool isAnyFree = std::ranges::any_of(uiLeaders, [](auto& card) { return card->IsFree(); });
    return isAnyFree ? chooseLocalized.Get() : GetNoLeaderText();
}

void UIExpeditionLeader::Refresh() {
    iconCurrentLeader->Setup(equipped, [this] { equipped ? Choose(equipped) : UIWarnings::ShowWarn(GetAbout()); });
    iconCurrentLeader->SetNext(!equipped);
    aboutText->SetText(GetAbout());
    for (auto& card : uiLeaders) card->SetSelected(card->Leader() == selected);
    // With A equipped and B selected, the player is offered to switch; after that both are B, and
    // he can remove B.
    ShowButtons(bool(equipped), equipped && selected != equipped);
    // Also enabled when the expedition had a leader and he was removed, so that an empty choice
    // can be confirmed.
    ShowConfirm(equipped || expedition->HasLeader(), GetAbout());
}
