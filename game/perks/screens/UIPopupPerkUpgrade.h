// The popup that upgrades perks with enough cards, for materials: a single one, or as many as the player picks.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Tween.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/ui/windows/UIWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;

class UIPopupPerkUpgrade : public UIWindow {
public:
    using Perks = std::vector<Ref<PerkSO>>;

    Needed<Template> card;
    Needed<SceneObject> contentPerks;
    Needed<KV_SkeletalButton> upgradeSelected, autoSelect, upgradeAll;  // for a single perk only upgradeAll is shown
    LocalizedString LOC_NotEnoughMaterials, LOC_Upgrade = "hero.Upgrade"_text, LOC_UpgradeAll = "hero.UpgradeAll"_text;
    Ref<KV_SoundSet> upgradeSound;
    float secondsToShow = 1;

    void Show(const Perks&);

    FIELDS(UIPopupPerkUpgrade, UIWindow, card, contentPerks, upgradeSelected, autoSelect, upgradeAll, LOC_NotEnoughMaterials, LOC_Upgrade, LOC_UpgradeAll,
           upgradeSound, secondsToShow)

protected:
    void OnFirstFrame() override;
    void OnClose() override { showing.Kill(); }  // else the last upgrade would still change the popup when it is opened again

private:
    void ShowCards();
    void UpdateButtons();
    void Select(const Perks&);
    void SelectBest();
    void OnClickPerk(const Ref<PerkSO>&);
    void Upgrade(const Perks&);
    void OnUpgraded();

    Perks perkList, selectedPerks;
    std::vector<Ref<UIPerkEquipment>> cards;
    Tween showing;
};
