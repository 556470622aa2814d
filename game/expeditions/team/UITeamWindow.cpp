/*
 * Holds what the windows for choosing a team share: the buttons, the title, and texts about
 * bonuses and busy leaders. Buttons are wired once and call the virtual Remove(), Switch() and
 * Confirm() of the derived window. That window opens through OpenFor(), then reports its state
 * with ShowButtons() and ShowConfirm() whenever the choice changes.
 */
#include "game/expeditions/team/UITeamWindow.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/camp/model/Worker.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

void UITeamWindow::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    confirmButton->SetupOnClick([this] { Confirm(); });
    // The text is read at the tap, so the warning is the one that ShowConfirm() got last.
    confirmButton->Get<Button>()->onClickDisabled.Register(this, [this] { UIWarnings::ShowWarn(whoIsMissing); });
    removeButton->SetupOnClick([this] { Remove(); });
    // A window may do without this button, hence the null checks here and in ShowButtons().
    if (switchButton) switchButton->SetupOnClick([this] { Switch(); });
}

void UITeamWindow::OpenFor(const Saved<Expedition>& which) {
    expedition = which;
    titleText->SetText(fmt::format("{} ({})", GameBoxHelper::GetName(expedition->Place), GameBoxHelper::GetName(expedition->Rank)));
    Open();
}

void UITeamWindow::OnOpen() {
    scrollRect->ScrollToTop();
}

void UITeamWindow::ShowButtons(bool canRemove, bool canSwitch) {
    if (switchButton) switchButton->SetActive(canSwitch);
    // Both buttons are never shown together: when switching is possible, removing has to wait
    // until the player has switched.
    removeButton->SetActive(canRemove && !canSwitch);
    removeButton->SetInteractable(canRemove);
    removeButton->SetButtonColor(canRemove ? KV_SkeletalButton::ButtonColor::Red : KV_SkeletalButton::ButtonColor::Grey);
}

void UITeamWindow::ShowConfirm(bool isAnybody, std::string missing) {
    whoIsMissing = std::move(missing);
    confirmButton->SetInteractable(isAnybody);
    confirmButton->SetButtonColor(isAnybody ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Grey);
}

// Stores the enumeration's own name, such as "SaltLakeCity", not the spaced name that players see.
void UITeamWindow::SendAlong(Worker& worker) const { worker.SetUsing({worker.IndexAlly, true, false, std::string(EnumName(expedition->Place))}); }

std::string UITeamWindow::GetBonusesText(const Expedition& expedition, const std::vector<Ref<Worker>>& workers) {
    std::vector<GameBoxHelper::ExpeditionBonus> bonuses;
    bool isSupplyAdded = false;
    for (auto& worker : workers) {
        if (!worker || !worker->Bonus->HasAnyBonus(expedition.Place, expedition.ExpeditionReward())) continue;
        // Allies who add just a supply are kept out of the sums: two of them still give the supply
        // text once.
        if (worker->Bonus->AddsOnlyASupply(expedition.Place, expedition.ExpeditionReward())) isSupplyAdded = true;
        else bonuses.push_back({worker->Bonus->BonusExpeditionType, worker->Bonus->AmountExpedition});
    }
    std::string supply = isSupplyAdded ? "expeditions.OneSupply"_text.Get() : "";
    // Without this return, the empty list would put the text for "no bonus" in front of the
    // supply.
    if (isSupplyAdded && bonuses.empty()) return supply;
    return GameBoxHelper::GetExpeditionBonusesText(bonuses) + (isSupplyAdded ? " • " + supply : "");
}

std::string UITeamWindow::GetLeaderText(const Expedition& expedition) {
    switch (expedition.State()) {
        // This case reads the hero's name, so the expedition must have a leader. GetNoLeaderText()
        // checks that before it calls.
        case ExpeditionState::Available: return "expeditions.LeaderWaits"_text.Get(expedition.HeroData()->Name.Get(), GameBoxHelper::GetName(expedition.Place));
        case ExpeditionState::Completed: return "expeditions.LeadersAreBack"_text.Get();
        default: return "expeditions.LeadsThere"_text.Get(GameBoxHelper::GetName(expedition.Place));
    }
}

std::string UITeamWindow::GetNoLeaderText() {
    // The state is the outer loop, so an available expedition wins even if a completed one stands
    // before it in the list. If neither state has a leader, the general text below is used.
    for (auto state : {ExpeditionState::Available, ExpeditionState::Completed})  // what the player can change comes first
        for (auto& one : ExpeditionManager::Instance()->ActiveExpeditions())
            if (one->State() == state && one->HeroData()) return GetLeaderText(*one);
    return "expeditions.AllLeadersAway"_text.Get();
}
