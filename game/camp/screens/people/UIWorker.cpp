#include "game/camp/screens/people/UIWorker.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIWorker);

void UIWorker::OnCreate() { button->onClick.Register(this, &UIWorker::OnClick); }

static std::string Percent(bool isLess, float percent) { return fmt::format("{}{:g}%", isLess ? "−" : "+", percent); }

void UIWorker::Setup(const Ref<::Worker>& who, const std::string& place, SelectWorker select) {
    static constexpr const char* icons[] = {"cog", "round-star", "stopwatch", "wooden-crate"};  // as in BonusCampType
    const WorkerBonus& bonus = *who->Bonus;
    ShowWorker(who, place, std::move(select));
    std::string text = who->HasBonus(place) ? GameBoxHelper::BonusText(bonus.BonusCampType, bonus.Amount) : "";
    ShowBonus(text, icons[int(bonus.BonusCampType)], Percent(bonus.BonusCampType == BonusCampType::Pace, bonus.Amount));
}

void UIWorker::Setup(const Ref<::Worker>& who, ExpeditionPlace place, const ExpeditionReward& reward, SelectWorker select) {
    static constexpr const char* icons[] = {"stopwatch", "upgrade", "round-star", "Food", "Money", "StoreSupplies", "Ingot"};  // as in BonusExpeditionType
    const WorkerBonus& bonus = *who->Bonus;
    ShowWorker(who, std::string(EnumName(place)), std::move(select));
    if (bonus.AddsOnlyASupply(place, reward)) return ShowBonus("expeditions.OneSupply"_text.Get(), "StoreSupplies", "+1");
    ShowBonus(bonus.HasAnyBonus(place, reward) ? GameBoxHelper::GetExpeditionBonusText({bonus.BonusExpeditionType, bonus.AmountExpedition}) : "",
              icons[int(bonus.BonusExpeditionType)], Percent(bonus.BonusExpeditionType == BonusExpeditionType::Duration, bonus.AmountExpedition));
}

void UIWorker::ShowWorker(const Ref<::Worker>& who, const std::string& place, SelectWorker select) {
    worker = who;
    currentPlace = place;
    selectWorker = std::move(select);
    auto& kind = TheAllies().roster->allies[worker->IndexAlly];
    auto strongest = TheAllies().roster->GetHigherAllyTier(kind);
    AllyFaces::Show(*icon, kind, strongest ? strongest->Tier : 1);
    panel->SetSurface(std::string(EnumName(kind->Rarity)));
    nameText->SetText(kind->Name);
    Unselect();
    UpdateVisual();
}

/// The card shows the short text, the popup (UIPopupWorker) the words.
void UIWorker::ShowBonus(const std::string& inWords, const char* icon, const std::string& inShort) {
    bonus = inWords;
    bonusPanel->SetVisible(!bonus.empty());
    bonusIcon->SetIcon(icon);
    bonusText->SetText(inShort);
}

void UIWorker::UpdateVisual() {
    bool isBusy = worker->InExpedition || (worker->InWorking && worker->Place != currentPlace);
    icon->SetGrey(isBusy);
    contentPanel->SetActive(isBusy);
    usingText->SetText(worker->Place == currentPlace ? teamLocalized.Get() : worker->GetOccupation());
}

void UIWorker::OnClick() {
    if (worker->IsElsewhere(currentPlace)) UIWarnings::ShowWarn(worker->GetOccupation());
    else selectWorker(*this);
}
