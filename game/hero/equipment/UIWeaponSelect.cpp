#include "game/hero/equipment/UIWeaponSelect.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"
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
    TheInterface().showWeapon->Raise({weapon});
    UpdateInfo();
    Open();
}

void UIWeaponSelect::OnClose() {
    popupProperties->Hide();
    TheInterface().endWeapon->Raise();
}

void UIWeaponSelect::OnUpgrade() {
    UpdateInfo();
    for (auto* grown : {&levelText->GetObject(), &dpsText->GetObject(), &damageText->GetObject()}) {
        Tween::CompleteAll(grown);
        Tween::PunchScale(*grown, Vector3(0.25f), 0.35f, Clock::Real);
    }
}

void UIWeaponSelect::Equip(bool isPrimary) {
    if (!isPrimary && !secondWeapon.IsOpen()) return secondWeapon.Warn();
    if (onEquip) onEquip(weaponSelected, isPrimary);
}

void UIWeaponSelect::UpdateInfo() {
    WeaponSet weapon = weaponSelected;
    auto data = WeaponManager::GetWeaponData(weapon);
    LargeValue damage = TheHero().heroDamage->GetValue() * WeaponManager::GetPlayerWeaponDamage(weapon, 0);
    panel->SetSurface(std::string(EnumName(data->Rarity)));
    nameText->SetText(WeaponManager::GetWeaponName(weapon));
    levelText->SetLocalized(LOC_Level, WeaponManager::GetWeaponLevel(weapon));
    rarityText->SetText(GameBoxHelper::GetName(data->Rarity));
    dpsText->SetText(assets->GetDps(weapon));
    damageText->SetText(KV_KiloFormat::FormatNumber(double(damage)));
    const AttackConfiguration& attack = data->GetAttack();
    rofText->SetText(LocalizedString{"Unit.Seconds"}.Get(fmt::format("{:.2g}", attack.DamageOverTime ? attack.TickInterval : attack.AttackCooldown)));
    rangeText->SetText(LocalizedString{"Unit.Metres"}.Get(fmt::format("{:.3g}", attack.RangeAttack ? attack.DistanceView : attack.Range)));
    Compare(againstPrimary, WeaponManager::Primary());
    Compare(againstSecondary, WeaponManager::SecondaryEquipped() ? WeaponManager::Secondary() : weapon);
    ShowButtons();
    ShowProperties(damage);
}

void UIWeaponSelect::Compare(const Ref<SceneObject>& arrows, WeaponSet with) const {
    if (!arrows) return;
    double times = double(WeaponManager::GetPlayerDPS(weaponSelected) / WeaponManager::GetPlayerDPS(with));
    arrows->SetActive(with != weaponSelected);
    arrows->FindDescendant("Carried")->Get<Picture>()->SetSprite(WeaponManager::GetWeaponIcon(with));
    for (auto [name, isSo] : {std::pair{"Better", times >= 1}, {"Worse", times < 1}}) {
        SceneObject& shown = *arrows->FindDescendant(name);
        shown.SetActive(isSo);
        shown.GetInChildren<Label>(true)->SetText(times >= 3 ? fmt::format("×{:.1f}", times) : fmt::format("{:+.0f}%", (times - 1) * 100));
    }
}

void UIWeaponSelect::ShowButtons() {
    bool isCarried = weaponSelected == WeaponManager::Primary() || (WeaponManager::SecondaryEquipped() && weaponSelected == WeaponManager::Secondary());
    upgradeButton->SetButtonColor(WeaponManager::CanUpgradeWeapon(weaponSelected) ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Grey);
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
        slot.FindDescendant("About")->Get<Label>()->SetText(properties[i].Desctiption);
    }
}
