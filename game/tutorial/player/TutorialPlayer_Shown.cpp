// The part of TutorialPlayer that shows a step on the TutorialScreen, and hides it again.
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Spotlight.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/data/TutorialCondition.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/player/TutorialPlayer.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"

static bool BeginsNow(const Touch& touch) { return touch.phase == TouchPhase::Began; }
static Ref<TutorialScreen> FindScreen() { return TutorialScreen::HasInstance() ? TutorialScreen::Instance() : nullptr; }

bool TutorialPlayer::MaySpeak() {
    auto screen = FindScreen();
    return !screen || screen->IsFreeFor(*this);
}

void TutorialPlayer::KeepShown(const TutorialStep& step) {
    LookForTargets(step);
    isShown ? Follow(step) : Await(step);
    secondsUntouched = Input::IsInUse() ? 0 : secondsUntouched + Time::UnscaledDelta();
}

/// Shows the step at its moment, unless the player has seen it and left: then finds out whether he has declined.
void TutorialPlayer::Await(const TutorialStep& step) {
    constexpr float longestOpening = 1;  // seconds that a page with the step's target may take to open
    bool isItsMoment = Slot{step.StartConditionType, step.StartCondition}.Holds();
    if (HasFoundTarget(step)) {
        TakeScreen();  // else other hidden steps would also count as read
        return FindScreen()->Tell(true);
    }
    if (isItsMoment && !step.Demands()) wasLeft = false;  // a hand holds nobody, and the player may have tapped what he is to pull
    if (wasLeft && HasDeclined()) return Decline();
    bool mayCome = isItsMoment && !wasLeft && !IsAlone() && !IsUnwanted(step) && secondsOutOfReach <= longestOpening;
    if (!mayCome) LeaveScreen();  // neither the battle nor another tutorial waits for a step that can't be seen
    else if (secondsOutOfReach == 0 && StandsStill(step)) Show(step);
}

void TutorialPlayer::LookForTargets(const TutorialStep& step) {
    float seconds = Time::UnscaledDelta();
    if ((secondsToLook -= seconds) <= 0) {  // not in every frame: the search is slow
        isInReach = step.IsInReach();
        secondsToLook = 0.1f;
    }
    secondsOutOfReach = isInReach && MaySpeak() ? 0 : secondsOutOfReach + seconds;
    secondsAstray = isShown || isInReach ? 0 : secondsAstray + seconds;
}

// ---- who declines is left alone

static std::string RestKeyOf(const std::string& stepsKey) { return stepsKey + "_RESTS_UNTIL"; }

void TutorialPlayer::LoadRest(TutorialSet& tutorial, const std::string& stepsKey) const {
    tutorial.restsUntil = tutorialSave->Get(RestKeyOf(stepsKey), 0);
}

/// Whether the player has declined this tutorial lately, or any other one just now. That doesn't matter for a step that demands nothing.
bool TutorialPlayer::IsUnwanted(const TutorialStep& step) const {
    auto screen = FindScreen();
    return step.Demands() && (TheRun().Level() < currentTutorial->restsUntil || (screen && screen->WantsSilence()));
}

/// Whether the player, who has left the step, won't do what it asks for: he has gone elsewhere, or has closed the window to which the
/// step had led him. A window that he opens over the road, such as the settings, says nothing about the step.
bool TutorialPlayer::HasDeclined() {
    constexpr float change = 1;  // seconds that it may take from one page to another
    if (IsCovered()) {
        secondsElsewhere = 0;
        wasLeft = !isOnRoad;
    }
    return (secondsElsewhere += Time::UnscaledDelta()) > change;
}

void TutorialPlayer::RestUntil(int level) {
    currentTutorial->restsUntil = level;
    tutorialSave->Set(RestKeyOf(GetStepsKey()), level);
}

/// The player has done what the step asks for. If he had turned away from it, that was no refusal.
void TutorialPlayer::ForgetRefusal() {
    if (auto screen = FindScreen(); screen && std::exchange(wasLeft, false)) screen->ForgetRefusal();
    if (currentTutorial->restsUntil) RestUntil(0);
}

/// The tutorial comes back after some levels, and ever later each time that the player declines.
void TutorialPlayer::Decline() {
    wasLeft = false;
    int level = TheRun().Level();
    RestUntil(level + std::max(3, level / 2));
    if (auto screen = FindScreen()) screen->NoteRefusal(isOnRoad);
    LeaveScreen();
}

/// The step was shown on the road, and the player has opened a page since. A tab that it points at is still in reach there, but the
/// whole page would lie in the dark.
bool TutorialPlayer::HasLeftRoad() const { return isOnRoad && TheInterface().anySectionIsOpen->GetValue(); }

/// Nobody has touched the screen for a minute, so nobody would read the step.
bool TutorialPlayer::IsAlone() const { return secondsUntouched > 60; }

void TutorialPlayer::Show(const TutorialStep& step) {
    isShown = true;
    isOnRoad = !TheInterface().anySectionIsOpen->GetValue();
    secondsShown = 0;
    Hold(step);
    Speak(step);
}

void TutorialPlayer::Follow(const TutorialStep& step) {
    constexpr float patience = 0.4f;  // seconds: a target that moves or fades in is soon in reach again
    secondsShown += Time::UnscaledDelta();
    if (auto screen = FindScreen(); screen && step.ShowsAnything()) screen->Tell(HasRead(step));
    bool hasLeft = secondsOutOfReach > patience || HasLeftRoad() || HasRefused(step);
    if (!(hasLeft || IsAlone()) || Slot{step.EndConditionType, step.EndCondition}.Holds()) return;
    wasLeft = hasLeft;
    secondsElsewhere = 0;
    if (auto screen = FindScreen(); screen && hasLeft) screen->NoteRefusal(isOnRoad);
    Withdraw(step);
    LeaveScreen();  // lets the battle go on
}

bool TutorialPlayer::HasHadTime() const { return secondsShown > 2.5f; }

/// Whether a touch begins now: on something bright, or anywhere once the player has had the time to read. The back key is an answer, too.
bool TutorialPlayer::HasRead(const TutorialStep& step) const {
    return Input::WasPressed("Escape") || std::ranges::any_of(Input::GetTouches(), [&](auto& touch) {
        return BeginsNow(touch) && (HasHadTime() || (step.Highlight && Spotlight::IsBright(touch.position)));
    });
}

/// Whether the player touches by himself what the step, which is hidden and only has to be read, would point at.
bool TutorialPlayer::HasFoundTarget(const TutorialStep& step) {
    bool isTouched = std::ranges::any_of(Input::GetTouches(), BeginsNow);
    if (!isTouched || !step.TextBoxConfiguration.TapToContinue || !FindScreen() || !MaySpeak() || !step.IsInReach()) return false;
    return std::ranges::any_of(step.GetTargets(), [](auto& target) {
        Rect place = TutorialScreen::FindRect(*target);
        return std::ranges::any_of(Input::GetTouches(), [&](auto& touch) { return BeginsNow(touch) && place.Contains(touch.position); });
    });
}

/// Whether the player presses the back key or, if he has had the time to read, touches something dark. A tap in a quick row
/// doesn't count, as it was meant for the fight.
bool TutorialPlayer::HasRefused(const TutorialStep& step) const {
    constexpr float pause = 0.6f;  // seconds
    if (Input::WasPressed("Escape")) return true;
    return step.Highlight && HasHadTime() && secondsUntouched > pause && std::ranges::any_of(Input::GetTouches(), [](auto& touch) {
        return BeginsNow(touch) && !Spotlight::IsBright(touch.position);
    });
}

static Vector2 MiddleOf(const Rect& rect) { return {rect.x + rect.width / 2, rect.y + rect.height / 2}; }

/// Whether the step's targets have stopped moving: the hand doesn't point at what still slides in.
bool TutorialPlayer::StandsStill(const TutorialStep& step) {
    Vector2 place{0};
    for (auto& target : step.GetTargets()) place += MiddleOf(TutorialScreen::FindRect(*target));
    return glm::distance(std::exchange(lastPlace, place), place) < 2;
}

void TutorialPlayer::Hold(const TutorialStep& step) {
    if (step.PauseGame) PauseManager::PauseGame(GetObject(), true);
    if (step.StuckGame) TheBattle().stuckGame->SetValue(true);
    auto screen = FindScreen();
    if (!screen) return;
    if (step.ShowsAnything()) TakeScreen();
    SafeExecute("set tutorial input block", [&] { screen->Block(step.BlockInput); });
    if (step.Highlight) SafeExecute("show tutorial highlight", [&] { screen->Highlight(step.HighlightConfiguration); });
}

void TutorialPlayer::Speak(const TutorialStep& step) {
    auto screen = FindScreen();
    if (screen && step.TextBox) SafeExecute("show tutorial text box", [&] { screen->Say(step); });
    if (!step.Pointer) return;
    if (screen) SafeExecute("show tutorial pointer", [&] { screen->tutorialPointer->Show(step.PointerConfiguration); });
    SafeExecute("hide banner for tutorial pointer", [&] { OnPointer(true); });
}

/// Hides the step, each part guarded by itself: whatever fails, the game isn't left paused, dimmed or blocked.
void TutorialPlayer::Withdraw(const TutorialStep& step) {
    if (!std::exchange(isShown, false)) return;
    if (step.PauseGame) PauseManager::PauseGame(GetObject(), false);
    if (step.StuckGame) TheBattle().stuckGame->SetValue(false);
    if (step.Pointer) SafeExecute("show banner after tutorial pointer", [&] { OnPointer(false); });
    auto screen = FindScreen();
    if (!screen) return;
    if (step.Highlight) SafeExecute("hide tutorial highlight", [&] { screen->Unhighlight(step.HighlightConfiguration); });
    SafeExecute("clear tutorial input block", [&] { screen->Block(false); });
    if (step.TextBox) SafeExecute("hide tutorial text box", [&] { screen->tutorialPanel->Hide(); });
    if (step.Pointer) SafeExecute("hide tutorial pointer", [&] { screen->tutorialPointer->Hide(); });
}

void TutorialPlayer::TakeScreen() {
    if (auto screen = FindScreen()) screen->Take(*this);
}

/// Leaves the TutorialScreen to other tutorials.
void TutorialPlayer::LeaveScreen() {
    if (auto screen = FindScreen()) screen->Leave(*this);
}
