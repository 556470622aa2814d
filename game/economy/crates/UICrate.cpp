/*
 * Takes a tappable crate through a cycle of real-time tweens: it pops in, bobs and wanders, and
 * after staysSeconds flies upwards out of view. isThere stays true until the tap, so a change of
 * slot can bring the same crate back; the tap clears it, pays, and hides the crate a second later.
 * The steps share three tween handles, and a step that takes over the crate first kills those that
 * would still move it.
 */
#include "game/economy/crates/UICrate.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/view/Screen.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"

REGISTER(UICrate);

void UICrate::OnFirstFrame() {
    button->onClick.Register(this, &UICrate::OnClickCreate);
    TheRun().gameState->onChange.Register(this, &UICrate::GiveWay);
    TheBattle().bossSpawned->onChange.Register(this, &UICrate::GiveWay);
    TheBattle().currentSlot->onChange.Register(this, &UICrate::ComeAgain);
}

void UICrate::GiveWay() {
    crate->SetVisible(!TheRun().HasLevelEnded() && !TheBattle().bossSpawned->GetValue());
}

void UICrate::StartCrate() {
    isThere = true;
    for (auto* way : {&bobbing, &wandering, &rising}) way->Kill();
    // This handle holds first the wait and later the flight itself, so killing it stops the
    // departure in either phase.
    rising = After(this, staysSeconds, Clock::Real, [this] { Rise(); });
    stage->SetActive(true);
    SceneObject& shown = crate->GetObject();
    shown.SetActive(true);
    // The crate starts at the second point, so contentPoints needs at least two children.
    shown.SetPosition(contentPoints->GetChildren()[1]->GetPosition());
    shown.SetLocalScale(Vector3(0));
    Tween::Scale(shown, 1, 0.5f, Clock::Real).SetEase(Ease::OutBounce).OnComplete(this, &UICrate::Bob);
}

void UICrate::Bob() {
    // The pop-in is held by no handle and still completes after an early tap; without this test a
    // crate already paid would begin to move.
    if (!isThere) return;
    TweenSequence steps(this, Clock::Real);
    float middle = crate->GetAnchoredPosition().y;
    // Heights are relative to where the crate stands now: from 200, the defaults lead through 260,
    // 200, 140 and 200. Only Y is moved here and only X in Wander, so both can run at once.
    for (float height : variationYAnimation)
        steps.Append(ElementTween::Slide(*crate, {0, middle + height}, frequencyRateVariation, Clock::Real).SetAxes(Axes::Y).SetEase(Ease::Linear));
    bobbing = steps.Run().SetLoops(-1, Loops::Yoyo);
    Wander();
}

void UICrate::Wander() {
    TweenSequence steps(this, Clock::Real);
    for (auto& point : contentPoints->GetChildren())
        steps.Append(Tween::Move(crate->GetObject(), point->GetPosition(), timeToMove, Clock::Real).SetAxes(Axes::X).SetEase(Ease::Linear));
    wandering = steps.Run().SetLoops(-1, Loops::Yoyo);
}

void UICrate::Rise() {
    bobbing.Kill();
    wandering.Kill();
    SceneObject& shown = crate->GetObject();
    rising = Tween::Move(shown, shown.GetPosition() + Vector3(0, Screen::GetSize().y, 0), 1.6f, Clock::Real).SetEase(Ease::InQuad)
                 .OnComplete(this, [this] { crate->GetObject().SetActive(false); stage->SetActive(false); });
}

void UICrate::ComeAgain() {
    // An inactive crate that is still untapped has flown away; one still on its way carries on
    // undisturbed.
    if (isThere && !crate->GetObject().IsActiveSelf()) StartCrate();
}

/// Pays the crate. A second quick tap does nothing.
void UICrate::OnClickCreate() {
    if (!std::exchange(isThere, false)) return;
    for (auto* way : {&bobbing, &wandering, &rising}) way->Kill();
    stage->GetInChildren<Animator>()->SetTrigger("Open");
    GameBoxHelper::GetCurrency(currency)->EarnInDrops(amountDrops * valueDrop, amountDrops, crate->GetObject().GetPosition());
    GameBoxHelper::SendInfoEarn(currency, amountDrops * valueDrop, "crate_drop", "game_play", "reward");
    airdropCaught->Raise();
    After(this, 1, Clock::Real, [this] { HideCrate(); });
}

// Reads isThere again instead of simply hiding, so a crate started during the second after the tap
// stays on show.
void UICrate::HideCrate() { for (auto* shown : {&crate->GetObject(), stage.Get()}) shown->SetActive(isThere); }
