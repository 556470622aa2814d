/*
 * Shows a hero as a card and passes a tap on it to the callback given to Setup(). Whether he is
 * free depends on the place of the expedition for which the window is open, so Setup() has to run
 * before the card is asked or tapped. A busy hero answers a tap with the reason instead.
 */
#include "game/expeditions/team/UILeader.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/model/WorkersManager.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/expeditions/team/UITeamWindow.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UILeader);

void UILeader::OnCreate() { button->onClick.Register(this, &UILeader::OnClick); }

void UILeader::Setup(const Ref<HeroData>& hero, ExpeditionPlace place, SelectLeader select) {
    // Hero and place are stored first because IsFree() below reads them.
    leader = hero;
    currentPlace = place;
    selectLeader = std::move(select);
    AllyFaces::Show(*icon, hero->name, hero->RenderMenuData.Template);
    panel->SetSurface(UIAddAllyButton::GetSurface(*hero));
    nameText->SetText(hero->Name.Get());
    icon->SetGrey(!IsFree());
    contentPanel->SetActive(!IsFree());
    usingText->SetText(expeditionLocalized.Get(GameBoxHelper::GetName(WorkersManager::Instance()->GetExpeditionLeader(leader))));
}

bool UILeader::IsFree() const {
    auto& manager = *WorkersManager::Instance();
    // The leader of the expedition in Boise is free on a card set up for Boise, but busy on one
    // for Chicago.
    return !manager.IsLeaderWorking(leader) || manager.GetExpeditionLeader(leader) == currentPlace;
}

void UILeader::SetSelected(bool to) { selected->SetActive(to); }

void UILeader::OnClick() {
    if (IsFree()) return selectLeader(*this);
    // Finds the expedition he leads, since the warning depends on its state.
    for (auto& expedition : ExpeditionManager::Instance()->ActiveExpeditions())
        if (expedition->HeroData() == leader) return UIWarnings::ShowWarn(UITeamWindow::GetLeaderText(*expedition));
}
