#include "game/hero/battle/Hero.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Log.h"
#include "game/core/parts/AuraFX.h"
#include "game/hero/HeroData.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(Hero);

void Hero::OnCreate() {
    animator = GetInChildren<Animator>(true);
    figure = GetInChildren<FigureModel>(true);
    if (figure) {
        figure->SetPaint(Paint::OutlineColor, rim);
        figure->SetPaint(Paint::Outline, 1);
    }
    for (WeaponController* weapon : GetObject().GetAllInChildren<WeaponController>(true)) {
        weapon->SetCarrier(animator, figure, true);
        weapon->GetObject().SetActive(false);
        weapons.emplace_back(weapon);
    }
}

void Hero::ChangeWeapon(WeaponSet kind) {
    if (currentWeapon && currentWeapon->Weapon() == kind && currentWeapon->IsOpen()) return;
    if (currentWeapon) currentWeapon->Hide();
    auto found = std::ranges::find(weapons, kind, [](auto& weapon) { return weapon->Weapon(); });
    currentWeapon = found == weapons.end() ? nullptr : *found;
    if (!currentWeapon) return Log::Error("{} has no weapon of kind {}", Describe(), int(kind));
    ApplyFever();
    currentWeapon->Show();
    OnChangeWeapon.Raise(currentWeapon);
}

void Hero::OnEnable() {
    TheBattle().battleSpeed->Register(this, &Hero::OnGameSpeed);
    TheBattle().feverActive->onChange.Register(this, &Hero::ApplyFever);
    ApplyFever();
}
void Hero::OnDisable() {
    TheBattle().battleSpeed->Unregister(this, &Hero::OnGameSpeed);
    TheBattle().feverActive->onChange.Unregister(this, &Hero::ApplyFever);
}

void Hero::OnGameSpeed(float speed) { if (animator) animator->SetSpeed(speed); }

void Hero::Glow(bool isFeverish) {
    if (!feverAura) return;
    if (isFeverish && heroData && figure) feverAura->Show(heroData->FeverBarColor, *figure);
    else feverAura->Hide();
}

void Hero::ApplyFever() {
    Glow(TheBattle().feverActive->GetValue());
    if (!currentWeapon) return;
    if (TheBattle().feverActive->GetValue() && heroData) currentWeapon->EnableFever(heroData->Knacks);
    else currentWeapon->DisableFever();
}

void Hero::ShowWeapon() { if (currentWeapon && !currentWeapon->IsOpen()) currentWeapon->Show(); }
void Hero::HideWeapon() {
    if (currentWeapon) currentWeapon->Hide();
    if (figure) {
        figure->Hold("handR", "");
        figure->Hold("handL", "");
    }
}
void Hero::WeaponUpdate() { if (currentWeapon) currentWeapon->WeaponUpdate(); }
void Hero::Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit) {
    if (currentWeapon) currentWeapon->Attack(character, target, damage, criticalHit);
}
void Hero::StopAttack() { if (currentWeapon) currentWeapon->StopAttack(); }
bool Hero::WillStrike() const { return currentWeapon && currentWeapon->WillStrike(); }
bool Hero::InAttack() const { return currentWeapon && currentWeapon->InAttack(); }
int Hero::IndexMultipleAttack() const { return currentWeapon ? currentWeapon->IndexMultipleAttack() : 0; }

void Hero::Die() {
    if (animator) animator->SetTrigger("Die");
    if (deathEffect) deathEffect->SetActive(true);
}

void Hero::ResetState() {
    if (deathEffect) deathEffect->SetActive(false);
    ResetHitEffect();
}

void Hero::SetHeadLookAtCamera(bool isOn) { if (figure) figure->TurnJoint("head", {isOn ? -18.f : 0.f, 0, 0}); }

void Hero::Flash(float seconds) {
    flash = std::max(0.f, seconds);
    if (figure) figure->SetPaint(Paint::Highlight, 1.5f * flash);
}

void Hero::OnFrame() {
    if (flash > 0) Flash(flash - Time::Delta());
}
