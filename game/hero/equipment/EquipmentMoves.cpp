// How the scripted player chooses his weapon: the one that hurts most.
#include "engine/object/World.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/hero/equipment/UIWeaponEquipment.h"
#include "game/hero/equipment/UIWeaponSelect.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static bool IsBetter(WeaponSet one, WeaponSet other) {
    return EquipmentsManager::HaveWeapon(one) && WeaponManager::GetPlayerDPS(one) > WeaponManager::GetPlayerDPS(other);
}

static bool LookAtBestWeapon(Hand& hand) {
    UIWeaponEquipment* best = nullptr;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (IsBetter(card->Weapon(), best ? best->Weapon() : WeaponManager::Primary())) best = card;
    return best && hand.Tap(best->button->GetObject());
}

/// He takes it, improves it, or goes on.
static bool DecideOnWeapon(Hand& hand) {
    auto* shown = TheWorld().Find<UIWeaponSelect>();
    if (!shown || !shown->IsOpen() || shown->popupProperties->IsOpen()) return false;
    Button *equip = shown->primaryButton->Get<Button>(), *upgrade = shown->upgradeButton->Get<Button>();
    bool lacksSecond = shown->secondWeapon.IsOpen() && !WeaponManager::SecondaryEquipped() && shown->Weapon() != WeaponManager::Primary();
    if (lacksSecond && EquipmentsManager::HaveWeapon(shown->Weapon()) && hand.Tap(shown->secondaryButton->GetObject())) return true;
    if (IsBetter(shown->Weapon(), WeaponManager::Primary()) && equip->IsInteractable() && hand.Tap(equip->GetObject())) return true;
    if (upgrade->IsInteractable() && hand.Tap(upgrade->GetObject())) return true;
    BackKey* wayOut = BackKey::FindTop();
    return wayOut && wayOut->GetObject().IsWithin(shown->GetObject()) && hand.Tap(wayOut->GetObject());
}

static const PlayerMove lookAtBestWeapon("looks at his best weapon", 20, LookAtBestWeapon);
static const PlayerMove decideOnWeapon("decides on a weapon", 0, DecideOnWeapon);
