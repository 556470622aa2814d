// The section with all weapons: the two that the hero carries, and every weapon by its rarity.
#pragma once
#include "game/hero/equipment/UIPanelWeapons.h"
#include "game/hero/equipment/UIWeaponInfo.h"
#include "game/hero/screens/UIRenderProtagonist.h"
#include "game/ui/tabs/Tab.h"

class CreateReferencesWeaponsEquipments;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class UIUpgradedWeapons;
class UIWeaponSelect;

class UIEquipments : public Tab {
public:
    Usual<EquippedWeapons> equipment;
    std::vector<Ref<UIPanelWeapons>> panels;  // one for each rarity
    Needed<UIWeaponInfo> primary, secondary;
    Needed<UIWeaponSelect> weaponSelect;
    Needed<UIUpgradedWeapons> upgraded;
    Needed<KV_SkeletalButton> upgradeAllButton;
    Ref<KV_SoundSet> upgradeSound, upgradeAllSound, equipSound;
    LocalizedString weaponLocked, allCardsMissing, chooseSecond;
    TextWith<1> cardsMissing;
    Ref<Label> noSecond;  // says how to carry a second weapon
    Ref<CreateReferencesWeaponsEquipments> references;
    TextWith<2> popupConfirmPrimary = "hero.EquipFirstTitle"_text, popupConfirmSecondary = "hero.EquipSecondTitle"_text;

    void Refresh();
    void UpgradeAll();
    void EquipWeapon(WeaponSet, bool isPrimary);
    UIWeaponEquipment* GetWeaponEquipment(WeaponSet) const;

    FIELDS(UIEquipments, Tab, equipment, panels, primary, secondary, weaponSelect, upgraded, upgradeAllButton, upgradeSound, upgradeAllSound,
           equipSound, weaponLocked, cardsMissing, allCardsMissing, chooseSecond, noSecond, references, popupConfirmPrimary, popupConfirmSecondary)
    OPERATIONS(UIEquipments, UpgradeAll)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OnClickWeapon(WeaponSet);
    void UpgradeWeapon(WeaponSet);
    void AskToEquip(WeaponSet, bool isPrimary);
};
