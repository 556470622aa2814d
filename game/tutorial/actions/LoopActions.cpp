/*
 * Decides in each Update whether the shared pointing hand or the request to tap should be visible,
 * and raises events only when that changes. The actions that use the hand share OwnerOfHand():
 * MayPoint admits one when the hand is free or already its own, and hiding frees it again. EndLoop
 * must therefore run when an action stops, or the hand stays taken and the banner hidden.
 */
#include "game/tutorial/actions/LoopActions.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "engine/time/Time.h"
#include "game/ads/AdsBoard.h"
#include "game/core/RunBoard.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/level/BattleBoard.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/TutorialReference.h"

REGISTER_AS(SharedEvent<TutorialPointerConfiguration>, TutorialPointerEvent);
REGISTER(LoopActionUpgrade);
REGISTER(LoopActionAnyUpgrade);
REGISTER(LoopActionClickQuest);
REGISTER(LoopShowQuestPointer);
REGISTER(LoopWheneverTappingScreen);

static bool IsQuestDone() { return QuestManager::IsCompletedQuest(QuestManager::CurrentQuest()); }

/// The loop action that uses the pointing hand. There is only one hand: its owner keeps it for as long as it has something to show.
struct HandOfHints {
    Ref<TutorialLoopAction> owner;
};
static Ref<TutorialLoopAction>& OwnerOfHand() { return Statics<HandOfHints>().owner; }

// Turns false for the owner too once a tutorial begins, so its next Update takes the hand away.
static bool MayPoint(TutorialLoopAction& hint) {
    return !TheBattle().inTutorial->GetValue() && (!OwnerOfHand() || OwnerOfHand() == Ref(&hint));
}

void PointingLoop::Update() {
    auto* target = MayPoint(*this) ? FindTarget() : nullptr;
    if (target && target->Target1 && !target->Target1->IsInReach(target->index1)) target = nullptr;
    // Compares addresses, so FindTarget has to return something that lasts, such as a member, and
    // not a fresh copy.
    if (target == shown) return;
    Hide();
    if (!target) return;
    shown = target;
    OwnerOfHand() = this;
    TheTutorial().forceTutorialPointer->Raise(*target);
    TheAds().changeBannerVisibility->Raise(false);
}

void PointingLoop::Hide() {
    // An action that shows nothing leaves here, before it could release a hand that belongs to
    // another.
    if (!std::exchange(shown, nullptr)) return;
    OwnerOfHand() = nullptr;
    TheTutorial().forceHideTutorialPointer->Raise();
    TheAds().changeBannerVisibility->Raise(true);
}

const TutorialPointerConfiguration* LoopActionUpgrade::FindTarget() {
    return UpgradeManager::CanPay(UpgradeType) ? &tutorialPointerConfiguration : nullptr;
}

void LoopActionAnyUpgrade::StartLoop() { UpgradeManager::Instance()->OnUpgrade.Register(this, &LoopActionAnyUpgrade::Instance_OnUpgrade); }

void LoopActionAnyUpgrade::EndLoop() {
    UpgradeManager::Instance()->OnUpgrade.Unregister(this, &LoopActionAnyUpgrade::Instance_OnUpgrade);
    currentUpgrade.reset();
    // This override replaces the base EndLoop, so it has to hide the hand itself.
    Hide();
}

const TutorialPointerConfiguration* LoopActionAnyUpgrade::FindTarget() {
    if (!TheRun().IsPlaying()) return nullptr;
    if (!currentUpgrade) currentUpgrade = UpgradeType(Random::Range(0, 3));
    // A payable pick is kept, so the hand doesn't jump about; one that can't be paid is dropped
    // and the next call draws again, which may take several frames to find a payable stat.
    if (!UpgradeManager::CanPay(*currentUpgrade)) currentUpgrade.reset();
    return currentUpgrade ? configurations.Find(*currentUpgrade) : nullptr;
}

const TutorialPointerConfiguration* LoopActionClickQuest::FindTarget() {
    return TheRun().IsPlaying() && IsQuestDone() ? &target : nullptr;
}

void LoopShowQuestPointer::Update() {
    bool isDue = TheRun().IsPlaying() && MayPoint(*this) && !IsQuestDone();
    if (isDue == showing) return;
    if (!isDue) return EndLoop();
    showing = true;
    OwnerOfHand() = this;
    TheAds().changeBannerVisibility->Raise(false);
    LoopShow();
}

void LoopShowQuestPointer::LoopShow() {
    TheProgression().forceShowPointerHelper->Raise();
    // Each call schedules the next, until EndLoop kills the timer.
    timeToShowAgain = After(this, 2, Clock::Real, [this] { LoopShow(); });
}

void LoopShowQuestPointer::EndLoop() {
    // Killed first, or a pending LoopShow would bring the pointer back after it was hidden.
    timeToShowAgain.Kill();
    if (!std::exchange(showing, false)) return;
    OwnerOfHand() = nullptr;
    TheProgression().forceHidePointerHelper->Raise();
    TheAds().changeBannerVisibility->Raise(true);
}

void LoopWheneverTappingScreen::Update() {
    bool isTapping = TheBattle().inputMode->GetValue() == InputMode::Fast;
    // One frame in Fast mode restarts the count, and the hint goes in the same Update.
    secondsIdle = isTapping ? 0 : secondsIdle + Time::UnscaledDelta();
    Show(secondsIdle > TimeNoClickingToShow);
}

void LoopWheneverTappingScreen::Show(bool isOn) {
    if (std::exchange(isShowing, isOn) != isOn) TheBattle().showTapHint->Raise(isOn);
}
