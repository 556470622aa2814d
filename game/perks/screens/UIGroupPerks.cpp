#include "game/perks/screens/UIGroupPerks.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(UIGroupPerks);

void UIGroupPerks::Setup(UIPerkEquipment::OnClickPerk onClick) {
    rarityText->SetText(GameBoxHelper::GetName(rarity));
    for (auto& perk : ThePerks().GetPerksByRarity(rarity)) {
        auto* made = card->Instantiate(content.Get()).Get<UIPerkEquipment>();
        made->Setup(perk, onClick);
        made->ShowAlert();
        perksEquipments.push_back(made);
    }
    CheckLocked();
}

bool UIGroupPerks::HasAny() const { return std::ranges::any_of(ThePerks().GetPerksByRarity(rarity), &PerkSO::Unlocked, &Ref<PerkSO>::operator*); }

void UIGroupPerks::CheckLocked() {
    int unlockRank = ThePerks().GetRankUnlockRarity(rarity);
    bool isLocked = ThePerks().Rank() < unlockRank && !HasAny();
    descriptionText->SetLocalized(LOC_Unlock, unlockRank);
    lockedContent->SetActive(isLocked);
    content->SetActive(!isLocked);
}

void UIGroupPerks::Refresh() {
    CheckLocked();
    for (auto& one : perksEquipments) one->UpdateInfo();
}
