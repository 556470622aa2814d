// The window about one perk, in which the player can raise its level, put it into one of his slots or take it out again.
#pragma once
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/ui/windows/UIWindow.h"

class KV_SkeletalButton;
class PerkSlotSO;
class UIPerkInfo;

class UIPerkPropeties : public UIWindow {
public:
    Needed<UIPerkEquipment> uiPerk;
    Needed<Label> nameText, descriptionText, upgradeValue, duration, cooldown;
    Needed<KV_SkeletalButton> upgrade, equip, cancelButton;
    Needed<SceneObject> mainPerkInfo, panelEquip;  // what the player can do with the perk; the slots to choose from
    LocalizedString LOC_Equip, LOC_Unequip, LOC_NotEnoughDuplicates, LOC_NotEnoughMaterials, LOC_NotEnoughDuplicatesMaterials, LOC_LevelMaxReach, LOC_Instant;
    TextWith<1> LOC_Sec;

    std::function<void(const Ref<PerkSO>&, const Ref<PerkSlotSO>&)> onChoose;
    void Setup(const Ref<PerkSO>&);
    void SetChoosing(bool);  // shows or hides the slots to choose from

    FIELDS(UIPerkPropeties, UIWindow, uiPerk, nameText, descriptionText, upgradeValue, duration, cooldown, upgrade, equip, cancelButton,
           mainPerkInfo, panelEquip, LOC_Equip, LOC_Unequip, LOC_NotEnoughDuplicates, LOC_NotEnoughMaterials, LOC_NotEnoughDuplicatesMaterials,
           LOC_LevelMaxReach, LOC_Sec, LOC_Instant)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    void UpdateInfo();
    void OnClickUpgrade();
    void OnClickEquip();
    void OnClickSlot(const Ref<PerkSlotSO>&);

    Ref<PerkSO> perk;
};
