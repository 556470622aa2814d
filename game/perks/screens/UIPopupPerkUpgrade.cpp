#include "game/perks/screens/UIPopupPerkUpgrade.h"
#include "engine/object/Contains.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPopupPerkUpgrade);

void UIPopupPerkUpgrade::OnFirstFrame() {
    ThePerks().StartUpgradePerks.Register(this, &UIPopupPerkUpgrade::Show);
    upgradeAll->SetupOnClick([this] { Upgrade(perkList); });
    upgradeSelected->SetupOnClick([this] { Upgrade(selectedPerks); });
    autoSelect->SetupOnClick([this] { SelectBest(); });
    GameBoxHelper::GetCurrency(Currency::Material)->AmountChangedEvent.Register(this, &UIPopupPerkUpgrade::UpdateButtons);
}

void UIPopupPerkUpgrade::Show(const Perks& perks) {
    if (perks.empty()) return;
    showing.Kill();
    perkList = perks;
    ShowCards();
    Select({});
    Open();
}

void UIPopupPerkUpgrade::ShowCards() {
    while (cards.size() < perkList.size()) cards.push_back(card->Instantiate(contentPerks.Get()).Get<UIPerkEquipment>());
    for (std::size_t i = 0; i < cards.size(); ++i) {
        cards[i]->GetObject().SetActive(i < perkList.size());
        if (i < perkList.size()) cards[i]->Setup(perkList[i], [this](const Ref<PerkSO>& perk) { OnClickPerk(perk); });
    }
}

void UIPopupPerkUpgrade::OnClickPerk(const Ref<PerkSO>& perk) {
    if (perkList.size() < 2) return;
    Perks chosen = selectedPerks;
    if (std::erase(chosen, perk) == 0) chosen.push_back(perk);
    Select(chosen);
}

void UIPopupPerkUpgrade::Select(const Perks& perks) {
    selectedPerks = perks;
    for (auto& one : cards) one->SetSelected(Contains(selectedPerks, one->Perk()));
    UpdateButtons();
}

void UIPopupPerkUpgrade::SelectBest() {
    if (!ThePerks().CanUpgradeAny()) return UIWarnings::ShowWarn(LOC_NotEnoughMaterials.Get());
    Select(ThePerks().GetAutoSelectedPerks());
}

void UIPopupPerkUpgrade::UpdateButtons() {
    if (showing.IsRunning()) return;
    using Colour = KV_SkeletalButton::ButtonColor;
    auto price = [&](const Perks& perks) {
        int materials = Saturate<int>(ThePerks().GetTotalUpgradeCost(perks));
        return Purchase{.Currency = Currency::Material, .Value = materials}.GetTextPrice();
    };
    bool isSingle = perkList.size() < 2, canAll = ThePerks().CanUpgradeAll(perkList);
    upgradeAll->SetActive(isSingle || canAll);
    upgradeAll->UpdateLabelText((isSingle ? LOC_Upgrade : LOC_UpgradeAll).Get());
    upgradeAll->UpdateTitleText(price(perkList));
    upgradeAll->SetButtonColor(canAll ? Colour::Orange : Colour::Grey);
    autoSelect->SetActive(!isSingle && !canAll);
    autoSelect->SetButtonColor(ThePerks().CanUpgradeAny() ? Colour::Blue : Colour::Grey);
    upgradeSelected->SetActive(!isSingle);
    upgradeSelected->UpdateTitleText(price(selectedPerks));
    upgradeSelected->SetButtonColor(ThePerks().CanUpgradeAll(selectedPerks) ? Colour::Green : Colour::Grey);
}

/// Upgrades the perks, and goes on after secondsToShow, in which their cards show what they gained.
void UIPopupPerkUpgrade::Upgrade(const Perks& perks) {
    if (showing.IsRunning()) return;
    if (ThePerks().CanUpgradeAll(perks)) {
        showing = After(this, secondsToShow, Clock::Real, [this] {
            showing = {};
            OnUpgraded();
        });
        ThePerks().UpgradeAll(perks);
        KV_AudioHelper::Play(upgradeSound);
    } else if (!perks.empty()) UIWarnings::ShowWarn(LOC_NotEnoughMaterials.Get());
}

/// Shows the perks that can be upgraded once more, or closes.
void UIPopupPerkUpgrade::OnUpgraded() {
    bool wasSingle = perkList.size() < 2;
    Perks left = ThePerks().GetUpgradablePerks();
    if (wasSingle || left.empty()) return Close();
    Show(left);
}
