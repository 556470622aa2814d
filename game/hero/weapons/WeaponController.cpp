#include "game/hero/weapons/WeaponController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/FigureModel.h"
#include "engine/figure/JointFollower.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/hero/KnackData.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/ThrownBlade.h"
#include "game/level/BattleBoard.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/FieldView.h"
#include "game/level/GameSpeed.h"

REGISTER(WeaponController);

/// Finds a flash that starts at a joint which neither the weapon's model nor the carrier's body has.
void WeaponController::FindMistakes(Mistakes& mistakes) const {
    auto* held = Figures().Find(figure);
    auto* flash = attackEffect ? attackEffect->Get<JointFollower>() : nullptr;
    if (!held || !flash || !Figures().JudgeJoint(flash->joint, false).empty() || !Figures().CanBeHeld(flash->joint)) return;
    if (held->Find(flash->joint) < 0)
        mistakes.Add("figure", fmt::format("\"{}\" has no joint \"{}\", where its flash begins: say \"from\": \"hips\", or one of its own",
                                           figure, flash->joint));
}

// ---- in the hand

void WeaponController::SetCarrier(const Ref<Animator>& whose, const Ref<FigureModel>& look, bool isHero) {
    animator = whose;
    carrierFigure = look;
    isProtagonist = isHero;
}

void WeaponController::Show() {
    GetObject().SetActive(true);
    TakeInHand(figure);
    if (animator) animator->SetController(animationController);
    isOpen = true;
    indexMultipleAttack = 0;
    contCooldown = GetAttack().AttackCooldown;
    contTick = contFrenzy = decreaseCooldown = 0;
    if (fieldView && GetAttack().RangeAttack) fieldView->Setup(GetAttack().DistanceView, GetAttack().AngleView);
    SetState(GetAttack().LoadingIntro ? AttackState::WaitIntro : AttackState::Ready);
}

void WeaponController::Hide() {
    if (attackEffect) attackEffect->Stop();
    GetObject().SetActive(false);
}

void WeaponController::SetHueActive(bool isOn, const Color& colour) {
    if (!carrierFigure) return;
    carrierFigure->SetPaint(Paint::HeldHueColor, colour);
    carrierFigure->SetPaint(Paint::HeldHue, isOn);
}

void WeaponController::OnDisable() {
    isOpen = inAttack = isStriking = false;
    throwing = Throwing::No;
    stateSound.Stop();
}

/// A weapon that was thrown already still comes back by itself.
void WeaponController::StopAttack() {
    isStriking &= throwing != Throwing::No;
    if (attackEffect) attackEffect->Stop();
    if (!isOpen) return;
    if (!GetAttack().LoadingIntro) return SetState(AttackState::Cooldown);
    SetState(AttackState::WaitIntro);
    if (animator) animator->SetTrigger("ExitAttack");
}

void WeaponController::SetState(AttackState state) {
    if (attackState == state) return;
    attackState = state;
    contIntro = 0;
    if (stateSoundEffect.entries.empty()) return;
    stateSound.Stop();
    stateSound = KV_AudioHelper::PlayLooped(stateSoundEffect.Get(state), true);
}

void WeaponController::EnableFever(const std::vector<Ref<KnackData>>& ofHero) { knacks = ofHero; }
const KnackData* WeaponController::FindKnack(KnackType type) const { return ::FindKnack(knacks, type); }

// ---- time

/// Calls `act` with each bonus to the attack speed, as a share. Each of them shortens the waits; their sum speeds up the movement.
template <class Act>
void WeaponController::EachHaste(Act act) const {
    if (!isProtagonist) act(PS_ALL_ATS_INR->GetPercentX());
    else {
        for (float share : skills->GetHaste(data->Type)) act(share);
        if (auto& low = ps_WhenBelowXIncreaseAttackSpeed; low && low->AttackSpeedUp()) act(low->GetPercentY());
    }
    act(externalAttackSpeedAdd);
    act(adrenalineAttackSpeed);
}

float WeaponController::Quicken(float wait) const {
    if (auto* knack = FindKnack(KnackType::AttackSpeed)) wait *= knack->GetCalcPercent();
    EachHaste([&](float share) { wait = WeaponData::Shorten(wait, share); });
    return wait;
}

/// The wait with all bonuses, but never less than the longest frame, 1/30 s: thirty attacks a second are enough.
float WeaponController::CalcValueDelay(float wait) const { return std::max(1.f / 30, Quicken(wait)); }

float WeaponController::CalcSpeedAnimation() const {
    auto* knack = FindKnack(KnackType::AttackSpeed);
    float speed = knack ? knack->Percent : 1;
    EachHaste([&](float share) { speed += share; });
    return speed;
}

void WeaponController::WeaponUpdate() {
    const AttackConfiguration& attack = GetAttack();
    if (attack.DamageOverTime) {
        if (attackState == AttackState::Cooldown) SetState(AttackState::Ready);  // the attack was stopped, and may go on at once
        return;
    }
    float seconds = BattleDelta();
    if (attack.ComboAttack) {
        if (contFrenzy >= CalcValueDelay(attack.FrenzyTimer + attack.AttackCooldown - decreaseCooldown)) decreaseCooldown = 0;
        contFrenzy += seconds;  // after the check above: the next attack may come in this same frame
    }
    if (attackState != AttackState::Cooldown) return;
    contCooldown += seconds;
    if (contCooldown < CalcValueDelay(attack.AttackCooldown - decreaseCooldown)) return;
    SetState(attack.LoadingIntro ? AttackState::Intro : AttackState::Ready);
    if (isStriking) Release();  // the wait ended before the blow fell: deliver it now, since the next attack may have other values
}

// ---- attacks

bool WeaponController::WillStrike() const {
    if (!isOpen || inAttack || attackState != AttackState::Ready) return false;
    return !GetAttack().DamageOverTime || contTick + BattleDelta() >= CalcValueDelay(GetAttack().TickInterval);
}

void WeaponController::Attack(SceneObject& character, const Ref<EnemyTarget>& target, const LargeValue& damage, bool criticalHit) {
    if (!target || !isOpen || inAttack) return;
    if (attackState == AttackState::WaitIntro || attackState == AttackState::Intro) return Intro();
    auto* knack = FindKnack(KnackType::ImprovedAttack);
    Strike given{target, knack ? damage * knack->Percent : damage, criticalHit};
    if (GetAttack().DamageOverTime) Tick(character, given);
    else BeginAttack(character, given);
}

void WeaponController::Intro() {
    if (attackState == AttackState::WaitIntro) {
        if (animator) animator->SetTrigger("IntroAttack");
        SetState(AttackState::Intro);
    }
    contIntro += BattleDelta();
    if (contIntro < CalcValueDelay(GetAttack().TimeLoadingIntro - decreaseCooldown)) return;
    SetState(AttackState::Ready);
}

static void LookAt(SceneObject& character, const SceneObject& target, float share = 1) {
    Vector3 way = (target.GetPosition() - character.GetPosition()) * Vector3(1, 0, 1);
    if (glm::dot(way, way) > 1e-6f) character.SetTurn(glm::slerp(character.GetTurn(), TurnTowards(way), share));
}

void WeaponController::BeginAttack(SceneObject& character, const Strike& given) {
    LookAt(character, given.target->GetObject());
    if (attackState != AttackState::Ready) return;
    const AttackConfiguration& attack = GetAttack();
    const float late = contCooldown - CalcValueDelay(attack.AttackCooldown - decreaseCooldown);
    contCooldown = std::clamp(late, 0.f, BattleDelta());  // if the last wait was too long, the next one is shorter by as much
    SetState(AttackState::Cooldown);
    float pace = CalcSpeedAnimation();
    if (attack.ComboAttack) {
        contFrenzy = 0;
        decreaseCooldown = std::min(decreaseCooldown + attack.AttackCooldownDecrease, attack.AttackCooldownMaximumReduction);
        pace += decreaseCooldown;
    }
    if (animator) {
        animator->SetFloat("SpeedAttack", pace);
        animator->SetInteger("MultipleAttack", indexMultipleAttack);
        if (!KicksWithShot()) animator->SetTrigger("Attack");
    }
    strike = given;
    isStriking = true;
    strikeDelay = Quicken(attack.AttackDelay);
    if (attack.Throw) {
        inAttack = true;
        throwing = Throwing::Out;
        thrownAhead = character.GetAhead();
    }
}

void WeaponController::OnFrame() {
    if (isStriking && (strikeDelay -= BattleDelta()) <= 0) Release();
    else if (throwing != Throwing::No && !isStriking) WaitForThrown();
}

void WeaponController::Release() {
    isStriking = false;
    if (animator && KicksWithShot()) animator->SetTrigger("Attack");
    Announce();
    if (throwing == Throwing::Out) return Throw(strike);
    Deliver(strike);
    NextAttack();
}

/// The hand stays empty until the thrown weapon is back; the next attack may begin secondsToCatch later.
void WeaponController::WaitForThrown() {
    if (throwing == Throwing::Out) {
        if (thrown && !thrown->IsBack()) return;
        throwing = Throwing::Caught;
        sinceCaught = 0;
        TakeInHand(figure);
        if (animator) animator->SetTrigger("BackAttack");
        NextAttack();
    } else if ((sinceCaught += Time::Delta()) >= AttackConfiguration::secondsToCatch) {
        throwing = Throwing::No;
        inAttack = false;
    }
}

void WeaponController::Tick(SceneObject& character, const Strike& given) {
    LookAt(character, given.target->GetObject(), std::min(1.f, 10 * Time::Delta()));  // a flame swings over to its next target
    if (attackState != AttackState::Ready) return;
    if (attackEffect) attackEffect->PlayIfNotPlaying();
    float interval = CalcValueDelay(GetAttack().TickInterval);
    contTick += BattleDelta();
    if (contTick < interval) return;
    LargeValue damage = given.damage * (contTick / interval);  // a tick that comes late does more damage
    contTick = 0;
    if (animator) {
        animator->SetFloat("SpeedAttack", CalcSpeedAnimation());
        animator->SetTrigger("Attack");
    }
    Announce();
    HitAtOnce(given, damage);
    NextAttack();
}

void WeaponController::Announce() {
    if (attackEffect && !GetAttack().DamageOverTime) attackEffect->Restart();
    if (isProtagonist && ps_DuringFeverObtainMoneyPerAttack) ps_DuringFeverObtainMoneyPerAttack->Attack(WeaponMultiplier());
    OnAttack.Raise();
    if (Time::SinceStart() < nextSoundTime) return;
    nextSoundTime = Time::SinceStart() + GetAttack().TimeBetweenSounds;
    if (isProtagonist) KV_AudioHelper::Play(GetAttack().AttackSFX);
    else KV_AudioHelper::PlayBeside(GetAttack().AttackSFX);
}

void WeaponController::NextAttack() {
    int count = data->MultipleAttack ? int(data->AttackConfigurations.size()) : 1;
    indexMultipleAttack = (indexMultipleAttack + 1) % std::max(1, count);
}
