#include "game/hero/equipment/UIWeaponChange.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIWeaponChange);

void UIWeaponChange::OnFirstFrame() {
    button->onClick.Register(this, &UIWeaponChange::OnClickChange);
    TheHero().equippedWeapon->onChange.Register(this, &UIWeaponChange::UpdateVisual);
    equipment->secondWeaponEquipped->onChange.Register(this, &UIWeaponChange::UpdateVisual);
    UpdateVisual();
}

void UIWeaponChange::UpdateVisual() {
    shown->SetActive(WeaponManager::SecondaryEquipped());
    if (Ref<WeaponData> weapon = TheHero().equippedWeapon->GetValue()) {
        icon->SetSprite(weapon->Icon);
        button->SetColour(std::string(EnumName(weapon->Rarity)));
    }
}

void UIWeaponChange::OnClickChange() {
    if (Time::Unscaled() < nextChange) return;
    nextChange = Time::Unscaled() + 1;
    Ref<WeaponData> carried = TheHero().equippedWeapon->GetValue();
    bool isPrimary = carried && carried->Weapon == WeaponManager::Primary();
    TheHero().changedWeaponButton->SetValue(true);
    TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(isPrimary ? WeaponManager::Secondary() : WeaponManager::Primary()));
    KV_AudioHelper::Play(changeSound);
    TheHero().onSwitchWeapon->Raise();
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.15f), 0.3f, Clock::Real);
}
