// How the scripted player chooses his weapons: first the one that hurts most.
#include "engine/object/World.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/hero/equipment/UIUpgradedWeapons.h"
#include "game/hero/equipment/UIWeaponEquipment.h"
#include "game/hero/equipment/UIWeaponSelect.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static bool IsBetter(WeaponSet one, WeaponSet other) {
    return EquipmentsManager::HaveWeapon(one) && WeaponManager::Compare(one, other) > 1;
}

static bool IsSecond(WeaponSet weapon) { return WeaponManager::SecondaryEquipped() && weapon == WeaponManager::Secondary(); }

static bool LookAtBestWeapon(Hand& hand) {
    UIWeaponEquipment* best = nullptr;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (IsBetter(card->Weapon(), best ? best->Weapon() : WeaponManager::Primary()) && !IsSecond(card->Weapon())) best = card;
    return best && hand.Tap(best->button->GetObject());
}

static bool LacksSecondWeapon() {
    auto* select = TheWorld().Find<UIWeaponSelect>();
    return select && select->secondWeapon.IsOpen() && !WeaponManager::SecondaryEquipped();
}

/// Takes the first weapon that he owns as his second one: he can change it later.
static bool LookAtSecondWeapon(Hand& hand) {
    if (!LacksSecondWeapon()) return false;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (card->Weapon() != WeaponManager::Primary() && EquipmentsManager::HaveWeapon(card->Weapon())) return hand.Tap(card->button->GetObject());
    return false;
}

/// On a weapon's page: carries the weapon, raises its level, or leaves.
static bool DecideOnWeapon(Hand& hand) {
    auto* shown = TheWorld().Find<UIWeaponSelect>();
    if (!shown || !shown->IsOpen() || shown->popupProperties->IsOpen()) return false;
    Button *equip = shown->primaryButton->Get<Button>(), *second = shown->secondaryButton->Get<Button>(), *upgrade = shown->upgradeButton->Get<Button>();
    if (IsBetter(shown->Weapon(), WeaponManager::Primary()) && equip->IsInteractable() && hand.Tap(equip->GetObject())) return true;
    if (LacksSecondWeapon() && shown->Weapon() != WeaponManager::Primary() && hand.Tap(second->GetObject())) return true;
    if (WeaponManager::CanUpgradeWeapon(shown->Weapon()) && hand.Tap(upgrade->GetObject())) return true;
    BackKey* wayOut = BackKey::FindTop();
    return wayOut && wayOut->GetObject().IsWithin(shown->GetObject()) && hand.Tap(wayOut->GetObject());
}

static bool LeaveUpgraded(Hand& hand) {
    auto* shown = TheWorld().Find<UIUpgradedWeapons>();
    return shown && shown->IsOpen() && hand.Tap(shown->closeButton->GetObject());
}

static const PlayerMove leaveUpgraded("sees which weapons have become stronger", 0, LeaveUpgraded);
static const PlayerMove lookAtBestWeapon("looks at his best weapon", 20, LookAtBestWeapon);
static const PlayerMove lookAtSecondWeapon("looks for a second weapon", 20, LookAtSecondWeapon);
static const PlayerMove decideOnWeapon("decides on a weapon", 0, DecideOnWeapon);
