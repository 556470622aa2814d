// The window about one weapon, in which the player can upgrade it, or choose it as the hero's first or second weapon.
#pragma once
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/equipment/UIPopupProperties.h"
#include "game/hero/equipment/WeaponFigures.h"
#include "game/progression/Gate.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_SkeletalButton;
class UIRarity;

class UIWeaponSelect : public UIWindow {
public:
    Usual<EquippedWeapons> equipment;
    Usual<WeaponProperties> weaponFeatures;
    Needed<UIRarity> rarity;
    Needed<Label> nameText, levelText;
    Needed<WeaponFigures> figures;
    Ref<DpsArrows> againstPrimary, againstSecondary;
    Needed<KV_SkeletalButton> upgradeButton, primaryButton, secondaryButton;
    std::vector<Ref<Button>> propertySlots;  // each with a Title, an Icon, and a sentence About it
    Needed<UIPopupProperties> popupProperties;
    TextWith<1> LOC_Level;
    Gate secondWeapon;  // opens when the player may carry a second weapon

    std::function<void(WeaponSet)> onUpgrade;
    std::function<void(WeaponSet, bool isPrimary)> onEquip;

    void Show(WeaponSet);
    void UpdateInfo();
    void OnUpgrade();
    WeaponSet Weapon() const { return weaponSelected; }

    FIELDS(UIWeaponSelect, UIWindow, equipment, weaponFeatures, rarity, nameText, levelText, figures, againstPrimary, againstSecondary,
           upgradeButton, primaryButton, secondaryButton, propertySlots, popupProperties, LOC_Level, secondWeapon)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    void ShowProperties();
    void ShowButtons();
    void Equip(bool isPrimary);

    WeaponSet weaponSelected = WeaponSet::Knife;
    std::vector<WeaponProperty> properties;
};
