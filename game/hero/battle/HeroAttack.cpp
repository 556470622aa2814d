#include "game/hero/battle/HeroAttack.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/KnackData.h"
#include "game/hero/battle/Companions.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(HeroAttack);

void HeroAttack::OnFirstFrame() {
    HoldWeapon();
    TheBattle().onHitByHero->Register(this, &HeroAttack::OnHit);
    TheHero().equippedWeapon->onChange.Register(this, [this] { changedWeapon = true; });
}

// ---- his weapon

void HeroAttack::HoldWeapon() {
    if (!TheHero().equippedWeapon->View()) return;
    if (heardWeapon) heardWeapon->OnAttack.Unregister(this, &HeroAttack::OnWeaponAttack);
    player->GetHero()->ChangeWeapon(TheHero().equippedWeapon->View()->Weapon);
    heardWeapon = player->GetHero()->CurrentWeapon();
    if (heardWeapon) heardWeapon->OnAttack.Register(this, &HeroAttack::OnWeaponAttack);
    skills->ps_AfterXAttacksHeal->ResetPassiveSkill();
    skills->ps_AttackXTimesEarnMoney->ResetPassiveSkill();
    skills->ps_KillXTimesToHeal->ResetCounter();
}

void HeroAttack::ApplyWeapon() {
    if (!changedWeapon || !TheHero().equippedWeapon->View()) return;
    changedWeapon = false;
    player->GetHero()->StopAttack();
    changingWeapon = true;
    changingWeaponDelay.Kill();
    changingWeaponDelay = After(this, 0.8f, Clock::Real, [this] { changingWeapon = false; });
    HoldWeapon();
    player->BeginAnew();
    if (!TheHero().changedWeaponButton->GetValue()) return;
    TheHero().changedWeaponButton->SetValue(false);
    if (Animator* animator = player->GetHero()->GetAnimator()) animator->SetTrigger("Swap");
}

void HeroAttack::OnWeaponAttack() {
    float multiplier = WeaponMultiplier();
    skills->ps_AfterXAttacksHeal->Attack(player->health->RealHealth(), player->health->TotalHealth(), multiplier);
    skills->ps_AttackXTimesEarnMoney->Attack(multiplier);
    skills->ps_EveryXAttacksOnBosses->Attack(target);
    skills->ps_ObtainSlowChance->Attack(multiplier);
}

/// Slows this enemy, if the last attack has drawn a slow for the first one that it hits, and may stun it.
void HeroAttack::OnHit(const Ref<EnemyController>& enemy) {
    auto& slow = *skills->ps_ObtainSlowChance;
    if (slow.GetSlow()) {
        enemy->ailments->ApplyMovementSlowPercent(slow.SlowPercentValue(), slow.SlowDuration());
        slow.ResetValues();
    }
    float seconds = 0;
    if (!enemy->IsBoss() && skills->ps_ObtainStunChance->GetStun(seconds)) enemy->ailments->StunFor(seconds);
}

float HeroAttack::WeaponMultiplier() const {
    auto weapon = player->GetHero()->CurrentWeapon();
    return weapon ? weapon->WeaponMultiplier() : 1;
}

float HeroAttack::StrokeMultiplier() const {
    auto weapon = player->GetHero()->CurrentWeapon();
    return weapon ? weapon->data->GetAttack(weapon->IndexMultipleAttack()).StrokeMultiplier() : 1;
}

// ---- whom he attacks

bool HeroAttack::TargetIsBoss() const { return target && target->IsBoss(); }

/// When the target is beaten, the attack ends, except with a weapon whose attacks follow each other in turn.
bool HeroAttack::ChooseTarget() {
    Ref<WeaponData> weapon = TheHero().equippedWeapon->GetValue();
    if (!weapon) return false;
    if (target && target->IsBeaten() && !weapon->MultipleAttack) Stop();
    float range = skills->GetSight(*weapon);
    TheBattle().heroReach->SetValue(range);
    Ref<EnemyTarget> nearest = FindNearestEnemy(GetObject().GetPosition(), range, target);
    if (target && !nearest) player->GetHero()->StopAttack();
    return std::exchange(target, nearest) != nearest && nearest;
}

void HeroAttack::Stop() {
    player->GetHero()->StopAttack();
    target = nullptr;
}

// ---- how hard he hits

LargeValue HeroAttack::TotalDamage() const { return skills->CalcTotalDamage(TheHero().heroDamage->GetValue()); }

/// The hero's damage with the boost. His weapon multiplies it by its own factor.
LargeValue HeroAttack::GetPresentDamage() const {
    return damageBoost->Active() ? TotalDamage() * (1 + damageBoost->CurrentValue() / 100) : TotalDamage();
}

/// Works out the damage only when the weapon is about to strike: that draws chances and uses up counters.
void HeroAttack::Strike() {
    if (changingWeapon || !target || !TheHero().equippedWeapon->View()) return;
    auto& hero = *player->GetHero();
    if (!hero.WillStrike()) return hero.Attack(*player->character, target, 0, false);
    LargeValue damage = GetPresentDamage() * WeaponManager::GetPlayerWeaponDamage(TheHero().equippedWeapon->View()->Weapon, hero.IndexMultipleAttack());
    bool isCritical = skills->ps_CriticalChance->DoCriticalHit(player->health->RealHealth(), player->health->TotalHealth());
    if (isCritical) damage = skills->ps_CriticalChance->GetCriticalHitDamage(damage);
    if (TargetIsBoss()) damage *= skills->PS_BSS_DMG_INR->GetMultiplierPercentX();
    if (skills->ps_EveryXAttacksOnBosses->IsMultiplierAttack(target)) damage = skills->ps_EveryXAttacksOnBosses->GetDamageValue(damage);
    hero.Attack(*player->character, target, damage, isCritical);
}

LargeValue HeroAttack::GetTotalDPSAttack() const {
    Ref<WeaponData> weapon = TheHero().equippedWeapon->GetValue();
    if (!weapon) return 0;
    auto& who = TheHero().equippedHero->View();
    LargeValue own = GetPresentDamage() * WeaponManager::GetPlayerDPS(weapon->Weapon);
    if (who && TheBattle().feverActive->GetValue()) own *= GetFactorInASecond(who->Knacks);
    return own + alliesController->GetAlliesNormalDPS();
}
