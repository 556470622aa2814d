#include "game/hero/equipment/UIWeaponSelect.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIWeaponSelect);

void UIWeaponSelect::OnFirstFrame() {
    upgradeButton->SetupOnClick([this] { if (onUpgrade) onUpgrade(weaponSelected); });
    primaryButton->SetupOnClick([this] { Equip(true); });
    secondaryButton->SetupOnClick([this] { Equip(false); });
    for (std::size_t i = 0; i < propertySlots.size(); ++i)
        propertySlots[i]->onClick.Register(this, [this, i] { popupProperties->Show(properties[i]); });
}

void UIWeaponSelect::Show(WeaponSet weapon) {
    weaponSelected = weapon;
    UpdateInfo();
    Open();
}

void UIWeaponSelect::Equip(bool isPrimary) {
    if (!isPrimary && !secondWeapon.IsOpen()) return secondWeapon.Warn();
    if (onEquip) onEquip(weaponSelected, isPrimary);
}

void UIWeaponSelect::UpdateInfo() {
    WeaponSet weapon = weaponSelected;
    auto data = WeaponManager::GetWeaponData(weapon);
    LargeValue damage = assets->damageValue->GetValue() * WeaponManager::GetPlayerWeaponDamage(weapon, 0);
    card->Setup(weapon, {});
    nameText->SetText(WeaponManager::GetWeaponName(weapon));
    dpsText->SetText(assets->GetDpsText(weapon));
    damageText->SetText(KV_KiloFormat::FormatNumber(double(damage)));
    const AttackConfiguration& attack = data->GetAttack();
    rofText->SetText(fmt::format("{:.2g} s", attack.DamageOverTime ? attack.TickInterval : attack.AttackCooldown));
    rangeText->SetText(fmt::format("{:.3g} m", attack.RangeAttack ? attack.DistanceView : attack.Range));
    Compare(againstPrimary, WeaponManager::Primary());
    Compare(againstSecondary, WeaponManager::SecondaryEquipped() ? WeaponManager::Secondary() : weapon);
    ShowButtons();
    ShowProperties(damage);
}

void UIWeaponSelect::Compare(const Ref<SceneObject>& arrows, WeaponSet with) const {
    if (!arrows) return;
    auto difference = WeaponManager::GetPlayerDPS(weaponSelected) <=> WeaponManager::GetPlayerDPS(with);
    arrows->SetActive(difference != 0);
    arrows->FindDescendant("Better")->SetActive(difference > 0);
    arrows->FindDescendant("Worse")->SetActive(difference < 0);
}

void UIWeaponSelect::ShowButtons() {
    bool isCarried = weaponSelected == WeaponManager::Primary() || (WeaponManager::SecondaryEquipped() && weaponSelected == WeaponManager::Secondary());
    upgradeButton->SetInteractable(WeaponManager::CanUpgradeWeapon(weaponSelected));
    upgradeButton->UpdateTitleText(EquipmentsManager::GetCardsText(weaponSelected));
    primaryButton->SetInteractable(!isCarried);
    secondaryButton->SetInteractable(!isCarried || !WeaponManager::SecondaryEquipped());
    secondaryButton->SetButtonColor(secondWeapon.IsOpen() ? KV_SkeletalButton::ButtonColor::Blue : KV_SkeletalButton::ButtonColor::Grey);
}

void UIWeaponSelect::ShowProperties(const LargeValue& damage) {
    properties = weaponProperties->GetProperties(weaponSelected, damage, false);
    for (std::size_t i = 0; i < propertySlots.size(); ++i) {
        SceneObject& slot = propertySlots[i]->GetObject();
        slot.SetActive(i < properties.size());
        if (i >= properties.size()) continue;
        slot.FindDescendant("Icon")->Get<Picture>()->SetIcon(properties[i].Icon);
        slot.FindDescendant("Title")->Get<Label>()->SetText(properties[i].Title);
    }
}
