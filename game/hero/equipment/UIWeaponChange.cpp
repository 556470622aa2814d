#include "game/hero/equipment/UIWeaponChange.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIWeaponChange);

void UIWeaponChange::OnFirstFrame() {
    button->onClick.Register(this, &UIWeaponChange::OnClickChange);
    assets->weaponData->onChange.Register(this, &UIWeaponChange::UpdateVisual);
    assets->secondaryWeaponEquipped->onChange.Register(this, &UIWeaponChange::UpdateVisual);
    UpdateVisual();
}

void UIWeaponChange::UpdateVisual() {
    shown->SetActive(WeaponManager::SecondaryEquipped());
    if (Ref<WeaponData> weapon = assets->weaponData->GetValue()) {
        icon->SetSprite(weapon->Icon);
        button->SetColour(std::string(EnumName(weapon->Rarity)));
    }
}

void UIWeaponChange::OnClickChange() {
    if (Time::Unscaled() < nextChange) return;
    nextChange = Time::Unscaled() + 1;
    Ref<WeaponData> carried = assets->weaponData->GetValue();
    bool isPrimary = carried && carried->Weapon == WeaponManager::Primary();
    SetIfSet(changedWeaponButton, true);
    assets->weaponData->SetValue(WeaponManager::GetWeaponData(isPrimary ? WeaponManager::Secondary() : WeaponManager::Primary()));
    KV_AudioHelper::Play(changeSound);
    RaiseIfSet(onSwitchWeapon);
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.15f), 0.3f, Clock::Real);
}
