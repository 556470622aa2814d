// All about one weapon, and what the player can do with it: raise its level, carry it as his first or second one.
#pragma once
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/equipment/UIPopupProperties.h"
#include "game/hero/equipment/UIWeaponEquipment.h"
#include "game/core/gates/Gate.h"
#include "game/ui/windows/UIWindow.h"

class KV_SkeletalButton;

class UIWeaponSelect : public UIWindow {
public:
    Needed<EquippedWeapons> assets;
    Needed<WeaponProperties> weaponProperties;
    Needed<UIWeaponEquipment> card;
    Needed<Label> nameText, dpsText, damageText, rofText, rangeText;
    Ref<SceneObject> againstPrimary, againstSecondary;  // each with the arrows Better and Worse
    Needed<KV_SkeletalButton> upgradeButton, primaryButton, secondaryButton;
    std::vector<Ref<Button>> propertySlots;  // each with a Title and an Icon
    Needed<UIPopupProperties> popupProperties;
    Gate secondWeapon;  // until when only one can be carried

    std::function<void(WeaponSet)> onUpgrade;
    std::function<void(WeaponSet, bool isPrimary)> onEquip;

    void Show(WeaponSet);
    void UpdateInfo();

    FIELDS(UIWeaponSelect, UIWindow, assets, weaponProperties, card, nameText, dpsText, damageText, rofText, rangeText, againstPrimary,
           againstSecondary, upgradeButton, primaryButton, secondaryButton, propertySlots, popupProperties, secondWeapon)

protected:
    void OnFirstFrame() override;
    void OnClose() override { popupProperties->Hide(); }

private:
    void Compare(const Ref<SceneObject>& arrows, WeaponSet with) const;
    void ShowProperties(const LargeValue& damage);
    void ShowButtons();
    void Equip(bool isPrimary);

    WeaponSet weaponSelected = WeaponSet::Knife;
    std::vector<WeaponPropety> properties;
};
