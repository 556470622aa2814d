#include "game/hero/equipment/UIWeaponChange.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIWeaponChange);

static constexpr float changeSeconds = 0.3f;

void UIWeaponChange::OnFirstFrame() {
    button->onClick.Register(this, &UIWeaponChange::OnClickChange);
    TheHero().equippedWeapon->onChange.Register(this, &UIWeaponChange::OnEquipWeapon);
    equipment->onEquipWeapon->Register(this, &UIWeaponChange::OnEquipWeapon);
    equipment->secondWeaponEquipped->onChange.Register(this, &UIWeaponChange::UpdateVisual);
    AnimationChange(true);
    OnEquipWeapon();
}

void UIWeaponChange::OnEquipWeapon() {
    Ref<WeaponData> weapon = TheHero().equippedWeapon->GetValue();
    if (!weapon) return;
    if (bool isPrimary = weapon->Weapon == WeaponManager::Primary(); isPrimary != primary) AnimationChange(isPrimary);
    UpdateVisual();
}

void UIWeaponChange::UpdateVisual() {
    shown->SetActive(WeaponManager::SecondaryEquipped());
    for (auto [side, weapon] : {std::pair{primarySide.Get(), WeaponManager::Primary()}, {secondarySide.Get(), WeaponManager::Secondary()}}) {
        side->SetSurface(std::string(EnumName(WeaponManager::GetRarityWeapon(weapon))));
        side->GetObject().FindDescendant("Icon")->Get<Picture>()->SetSprite(WeaponManager::GetWeaponIcon(weapon));
    }
}

void UIWeaponChange::OnClickChange() {
    if (Time::Unscaled() < nextChange) return;
    nextChange = Time::Unscaled() + 1;
    GameBoxHelper::StartVibration(vibrationChange);
    AnimationChange(!primary);
    TheHero().changedWeaponButton->SetValue(true);
    TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(primary ? WeaponManager::Primary() : WeaponManager::Secondary()));
    KV_AudioHelper::Play(changeSound);
    TheHero().onSwitchWeapon->Raise();
}

void UIWeaponChange::AnimationChange(bool isPrimary) {
    primary = isPrimary;
    Tween::CompleteAll(this);
    for (SceneObject* moved : {arrows.Get(), &primarySide->GetObject(), &secondarySide->GetObject()}) Tween::KillAll(moved);
    arrows->SetDegrees({0, 0, -1});
    Tween::Turn(*arrows, {0, 0, -361}, changeSeconds, Clock::Real).SetEase(Ease::Linear);
    After(this, changeSeconds / 2, Clock::Real, [this] { (primary ? primarySide : secondarySide)->GetObject().MoveToFront(); });
    MoveSide(*primarySide, isPrimary);
    MoveSide(*secondarySide, !isPrimary);
}

void UIWeaponChange::MoveSide(Element& side, bool isEquipped) {
    Tween::Scale(side.GetObject(), isEquipped ? 1 : 0.5f, changeSeconds, Clock::Real).SetEase(Ease::Linear);
    Tween::To(&side.GetObject(), [&side] { return side.GetAnchoredPosition(); }, [&side](Vector2 at) { side.SetAnchoredPosition(at); },
              isEquipped ? positionEquipped : positionUnequipped, changeSeconds, Clock::Real).SetEase(Ease::Linear);
}
