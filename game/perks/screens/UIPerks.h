// The section with all perks: the slots that the hero carries into battle, crates with new cards, and every perk by its rarity.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/ui/tabs/Tab.h"

class KV_SkeletalButton;
class KV_SoundSet;
class PerkSlotSO;
class PerkSO;
class UIGroupPerks;
class UIPerkPropeties;
class UIPerksEquip;

class UIPerks : public Tab {
public:
    std::vector<Ref<UIGroupPerks>> groupPerks;
    Needed<KV_SkeletalButton> upgradeAllButton;
    Needed<SceneObject> alertUpgradeAll;
    Needed<UIPerkPropeties> uIPerkPropeties;
    Needed<UIPerksEquip> uIPerksEquip;
    LocalizedString perkLocked, LOC_NotEnoughDuplicates, LOC_NotEnoughMaterials = "perks.NeedMaterials"_text;
    Ref<KV_SoundSet> upgradeAllSFX, equipSound, notEnoughSFX;
    TextWith<2> LOC_ConfirmTitle = "hero.EquipFirstTitle"_text;  // {0}: the perk, {1}: the level
    LocalizedString LOC_ConfirmDescription = "perks.EquipAbout"_text;
    LocalizedString LOC_ConfirmPositiveButton = "perks.Equip"_text, LOC_ConfirmNegativeButton = "hero.NotNow"_text;

    void UpgradeAll();

    FIELDS(UIPerks, Tab, groupPerks, upgradeAllButton, alertUpgradeAll, uIPerkPropeties, uIPerksEquip,
           perkLocked, LOC_NotEnoughDuplicates, LOC_NotEnoughMaterials, upgradeAllSFX, equipSound, notEnoughSFX,
           LOC_ConfirmTitle, LOC_ConfirmDescription, LOC_ConfirmPositiveButton, LOC_ConfirmNegativeButton)
    OPERATIONS(UIPerks, UpgradeAll)

protected:
    void OnTabStart() override;
    void OnOpen() override { Refresh(); }
    void OnClose() override;

private:
    void Refresh();
    void OnClickPerk(const Ref<PerkSO>&);
    void OnClickInfo(const Ref<PerkSlotSO>&);
    void AskToEquip(const Ref<PerkSO>&, const Ref<PerkSlotSO>&);
    void Equip(const Ref<PerkSO>&, const Ref<PerkSlotSO>&);
    void CancelEquip();
};
