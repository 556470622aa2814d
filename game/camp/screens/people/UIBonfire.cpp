/*
 * Fills a window with two pages, a row for each building and one for each unlocked worker, and
 * switches between them. Opening it always starts with the buildings; the workers are read when
 * their page is opened. Rows of both kinds are kept and used again.
 */
#include "game/camp/screens/people/UIBonfire.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIBonfireBuilding.h"
#include "game/camp/screens/people/UIBonfireMember.h"

REGISTER(UIBonfire);

void UIBonfire::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    openBonfire->Register(this, &UIBonfire::Open);
    overviewButton->onClick.Register(this, &UIBonfire::OpenOverview);
    populationButton->onClick.Register(this, &UIBonfire::OpenPopulation);
}

void UIBonfire::OnOpen() {
    ShowBuildings();
    OpenOverview();
}

// The one place that switches pages, so that exactly one panel is active and the tabs match it.
// The tabs are set silently because they only follow the page here.
void UIBonfire::SetPage(bool isOverview) {
    overviewPanel->SetActive(isOverview);
    populationPanel->SetActive(!isOverview);
    overviewTab->SetSilently(isOverview);
    populationTab->SetSilently(!isOverview);
    scrollRect->ScrollToTop();
}

void UIBonfire::ShowBuildings() {
    // The rows are made once, from the buildings listed at the first opening. After that they
    // redraw themselves.
    if (!buildings.empty()) return;
    auto camp = CampSectionManager::Instance();
    for (auto* list : {&camp->buildings, &camp->others})
        for (auto& building : *list) {
            buildings.push_back(templateBuilding->Instantiate(overviewPanel.Get()).Get<UIBonfireBuilding>());
            buildings.back()->Setup(building);
        }
}

/// Refreshes the page of workers, who never get fewer. Their work may have changed since the window opened: its buildings lead to that.
void UIBonfire::UpdateWorkers() {
    auto workers = WorkersManager::Instance()->GetUnlockedWorkers();
    while (members.size() < workers.size()) members.push_back(templateMember->Instantiate(populationPanel.Get()).Get<UIBonfireMember>());
    // Row i always takes worker i of the present list, so old rows are set up again too. With 3
    // rows and 5 workers, two are created and all five set up.
    for (std::size_t i = 0; i < workers.size(); ++i) members[i]->Setup(*workers[i]);
}
