#include "game/hero/equipment/UIEquipments.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/equipment/CreateReferencesWeaponsEquipments.h"
#include "game/hero/equipment/UIUpgradedWeapons.h"
#include "game/hero/equipment/UIWeaponSelect.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIEquipments);

void UIEquipments::OnTabStart() {
    for (auto& one : panels) one->Setup([this](WeaponSet weapon, UIWeaponEquipment&) { OnClickWeapon(weapon); });
    if (references) references->LoadReferences();
    EquipmentsManager::OnAddCards().Register(this, &UIEquipments::Refresh);
    EquipmentsManager::OnRemoveCards().Register(this, &UIEquipments::Refresh);
    for (auto* carried : {primary.Get(), secondary.Get()})
        carried->button->onClick.Register(this, [this, carried] { OnClickWeapon(carried->GetWeapon()); });
    weaponSelect->onUpgrade = [this](WeaponSet weapon) { UpgradeWeapon(weapon); };
    weaponSelect->onEquip = [this](WeaponSet weapon, bool isPrimary) { AskToEquip(weapon, isPrimary); };
    upgraded->onChoose = [this](WeaponSet weapon) { OnClickWeapon(weapon); };
    upgradeAllButton->SetupOnClick([this] { UpgradeAll(); });
}

void UIEquipments::OnOpen() {
    Statics<DesignEvents>().Design("equipment:open");
    Refresh();
}

void UIEquipments::OnClose() {
    for (UIWindow* window : std::initializer_list<UIWindow*>{weaponSelect.Get(), upgraded.Get()})
        if (window->IsOpen()) window->Close();
    TheInterface().endHeroPicture->Raise();
    KV_AlertManager::See("Hero/Weapon/Supply");
    KV_AlertManager::RemoveAlert("Hero/Weapon");  // but not those of new weapons that the player did not scroll to
}

void UIEquipments::Refresh() {
    if (!IsOpen()) return;
    equipment->secondWeaponEquipped->SetValue(WeaponManager::SecondaryEquipped());
    upgradeAllButton->SetButtonColor(WeaponManager::CanUpgradeAnyWeapon() ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Grey);
    primary->UpdatePanelInfo();
    secondary->UpdatePanelInfo();
    TheInterface().showHeroWith->Raise(WeaponManager::Primary());
    bool hasOther = std::ranges::count_if(WeaponManager::ProtagonistWeapons(), &EquipmentsManager::HaveWeapon) > 1;
    const Gate& second = weaponSelect->secondWeapon;
    if (noSecond) noSecond->SetText(!second.IsOpen() ? second.GetText() : hasOther ? chooseSecond.Get() : "hero.FindSecond"_text.Get());
    for (auto& one : panels) one->Refresh();
}

UIWeaponEquipment* UIEquipments::GetWeaponEquipment(WeaponSet weapon) const {
    for (auto& one : panels) if (auto* card = one->GetWeaponEquipment(weapon)) return card;
    return nullptr;
}

void UIEquipments::OnClickWeapon(WeaponSet weapon) {
    if (!EquipmentsManager::HaveWeapon(weapon)) return UIWarnings::ShowWarn(weaponLocked.Get());
    KV_AlertManager::RemoveAlert(fmt::format("Hero/Weapon/{}", EnumName(weapon)));
    weaponSelect->Show(weapon);
}

void UIEquipments::UpgradeWeapon(WeaponSet weapon) {
    if (!WeaponManager::CanUpgradeWeapon(weapon))
        return UIWarnings::ShowWarn(cardsMissing.Get(WeaponManager::GetUpgradeCost(weapon) - EquipmentsManager::GetAmountCards(weapon)));
    WeaponManager::UpgradeWeapon(weapon);
    KV_AudioHelper::Play(upgradeSound);
    if (auto* card = GetWeaponEquipment(weapon)) card->OnUpgrade();
    weaponSelect->OnUpgrade();
    Refresh();
}

/// Raises each weapon that has enough cards by one level.
void UIEquipments::UpgradeAll() {
    if (!WeaponManager::CanUpgradeAnyWeapon()) return UIWarnings::ShowWarn(allCardsMissing.Get());
    KV_AudioHelper::Play(upgradeAllSound);
    std::vector<UIUpgradedWeapons::Upgraded> stronger;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
        if (!WeaponManager::CanUpgradeWeapon(weapon)) continue;
        double before = double(equipment->GetDpsValue(weapon));
        WeaponManager::UpgradeWeapon(weapon);
        stronger.push_back({weapon, double(equipment->GetDpsValue(weapon)) - before});
    }
    Refresh();
    upgraded->Show(std::move(stronger));
}

void UIEquipments::AskToEquip(WeaponSet weapon, bool isPrimary) {
    auto& title = isPrimary ? popupConfirmPrimary : popupConfirmSecondary;
    TheInterface().openConfirm->Raise({.Title = title.Get(WeaponManager::GetWeaponName(weapon), TheRun().Level()),
                                       .Description = "hero.EquipAbout"_text.Get(),
                                       .PositiveButton = "hero.EquipFirst"_text.Get(),
                                       .NegativeButton = "hero.NotNow"_text.Get(),
                                       .PositiveAction = [self = Ref(this), weapon, isPrimary] { if (self) self->EquipWeapon(weapon, isPrimary); }});
}

void UIEquipments::EquipWeapon(WeaponSet weapon, bool isPrimary) {
    Statics<DesignEvents>().Design("equipment:equip");
    KV_AudioHelper::Play(equipSound);
    WeaponManager::SetEquippedWeapon(weapon, isPrimary);
    TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(weapon));
    equipment->TakeAlong();
    weaponSelect->Close();
    Refresh();
}
