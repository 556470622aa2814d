#include "game/camp/screens/people/UIWorker.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/AllyFaces.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIWorker);

void UIWorker::OnCreate() { button->onClick.Register(this, &UIWorker::OnClick); }

void UIWorker::Setup(const Ref<::Worker>& who, const std::string& place, SelectWorker select) {
    worker = who, currentPlace = place, selectWorker = std::move(select);
    auto& kind = alliesManager->allies[std::size_t(worker->IndexAlly)];
    auto strongest = alliesManager->GetHigherAllyTier(kind);
    AllyFaces::Show(*icon, kind, strongest ? strongest->Tier : 1);
    panel->SetSurface(std::string(EnumName(kind->Rarity)));
    nameText->SetText(kind->Name);
    ShowBonus();
    Unselect();
    UpdateVisual();
}

/// In short: the popup says it in words.
void UIWorker::ShowBonus() {
    static constexpr const char* icons[] = {"cog", "round-star", "stopwatch", "wooden-crate"};  // as in BonusCampType
    const WorkerBonus& bonus = *worker->Bonus;
    bonusPanel->SetVisible(worker->HasBonus(currentPlace));
    bonusIcon->SetIcon(icons[int(bonus.BonusCampType)]);
    bonusText->SetText(fmt::format("{}{:g}%", bonus.BonusCampType == BonusCampType::Pace ? "−" : "+", bonus.Amount));
}

void UIWorker::UpdateVisual() {
    bool isBusy = worker->InExpedition || (worker->InWorking && worker->Place != currentPlace);
    icon->SetGrey(isBusy);
    contentPanel->SetActive(isBusy);
    if (isBusy) usingText->SetText(worker->InExpedition ? expeditionLocalized.Get() : workingLocalized.Get(CampSectionManager::GetName(worker->Place)));
}

void UIWorker::WarnInExpedition() const { UIWarnings::ShowWarn(warnExpeditionLocalized.Get()); }

void UIWorker::OnClick() {
    if (!worker->InUse() || worker->Place == currentPlace) return selectWorker(*this);
    if (worker->InExpedition) return WarnInExpedition();
    UIWarnings::ShowWarn(warnWorkingLocalized.Get(CampSectionManager::GetName(worker->Place)));
}
