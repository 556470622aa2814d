// What is seen of a step, and how it is taken back.
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Spotlight.h"
#include "game/level/BattleBoard.h"
#include "game/tutorial/data/TutorialCondition.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/player/TutorialPlayer.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/windows/PauseManager.h"

static constexpr float patience = 0.4f;          // seconds: what moves or fades in is soon in reach again
static constexpr float longestOpening = 1;      // of a page on which the next step goes on
static constexpr float longest = 15, rest = 25;  // nobody stands still for ever because he looks elsewhere
static constexpr float readingTime = 1.2f;       // so that a tap that was under way waves nothing away
static constexpr float wholeSentence = 2.5f, longEnough = 6;  // until a hint was read by whoever taps, and by whoever doesn't

static Ref<TutorialScreen> FindScreen() { return TutorialScreen::HasInstance() ? TutorialScreen::Instance() : nullptr; }

bool TutorialPlayer::MaySpeak() {
    auto screen = FindScreen();
    return !screen || screen->IsFreeFor(*this);
}

void TutorialPlayer::KeepShown(const TutorialStep& step) {
    float seconds = Time::UnscaledDelta();
    if ((secondsToLook -= seconds) <= 0) isInReach = step.IsInReach(), secondsToLook = 0.1f;  // it takes some searching
    secondsOutOfReach = isInReach && MaySpeak() ? 0 : secondsOutOfReach + seconds;
    secondsAstray = isShown || isInReach ? 0 : secondsAstray + seconds;
    if (isShown) {
        secondsShown += seconds;
        if (step.BlockInput && secondsShown > readingTime) FindScreen()->Block(false);
        Tap tap = ReadTap(step);
        if (auto screen = FindScreen(); screen && step.ShowsAnything())
            screen->Tell(tap == Tap::Lit || (tap == Tap::Meant && secondsShown > wholeSentence) || secondsShown > longEnough);
        if (Slot{step.EndConditionType, step.EndCondition}.Holds()) return;
        if (secondsOutOfReach > patience) hasTappedBeside ? (Refuse(), Rest(step, rest)) : Rest(step, 0);  // he opened something else
        else if (IsTurningAway(step, tap)) Refuse(), Rest(step, rest);
        else if (secondsShown > longest && step.ShowsAnything()) Ignore(step);
    } else if ((secondsToRest -= seconds) <= 0 && secondsOutOfReach == 0 && Slot{step.StartConditionType, step.StartCondition}.Holds()) {
        if (!StandsStill(step)) return;
        secondsShown = 0, hasTappedBeside = false;
        isShown = true, Hold(step), Speak(step);
    } else if (secondsOutOfReach > longestOpening) LeaveScreen();  // the battle doesn't wait for what can't be seen
}

/// He is away. Whoever never follows isn't asked at each start for ever.
void TutorialPlayer::Ignore(const TutorialStep& step) {
    if (++timesIgnored == 1) Refuse();
    Rest(step, rest * float(timesIgnored * timesIgnored));
}

static Vector2 MiddleOf(const Rect& rect) { return {rect.x + rect.width / 2, rect.y + rect.height / 2}; }

/// What slides in isn't pointed at yet.
bool TutorialPlayer::StandsStill(const TutorialStep& step) {
    Vector2 place{0};
    for (auto& target : step.GetTargets()) place += MiddleOf(TutorialScreen::FindRect(*target));
    return glm::distance(std::exchange(lastPlace, place), place) < 2;
}

void TutorialPlayer::Rest(const TutorialStep& step, float seconds) {
    secondsToRest = seconds;
    Withdraw(step);
    LeaveScreen();  // the battle goes on
}

/// Whoever has been tapping the road all the time has not looked yet; but he won't be ignored for long.
TutorialPlayer::Tap TutorialPlayer::ReadTap(const TutorialStep& step) {
    constexpr float pause = 0.7f, longestStorm = 3;
    Tap tap = Tap::None;
    for (auto& touch : Input::GetTouches())
        if (touch.phase == TouchPhase::Began) tap = step.Highlight && Spotlight::IsBright(touch.position) ? Tap::Lit : Tap::Beside;
    float quiet = std::exchange(secondsQuiet, tap == Tap::Beside ? 0 : secondsQuiet + Time::UnscaledDelta());
    return tap == Tap::Beside && (quiet > pause || secondsShown > longestStorm) ? Tap::Meant : tap;
}

bool TutorialPlayer::IsTurningAway(const TutorialStep& step, Tap tap) {
    if (!step.Highlight || tap < Tap::Beside || secondsShown <= readingTime) return false;
    hasTappedBeside = true;
    return tap == Tap::Meant;
}

void TutorialPlayer::Hold(const TutorialStep& step) {
    if (step.PauseGame) SafeExecute("pause game for tutorial", [&] { PauseManager::PauseGame(GetObject(), true); });
    if (step.StuckGame) SafeExecute("set tutorial stuck state", [&] { TheBattle().stuckGame->SetValue(true); });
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

/// Each part by itself: whatever fails, the game isn't left paused, dimmed or blocked.
void TutorialPlayer::Withdraw(const TutorialStep& step) {
    if (!std::exchange(isShown, false)) return;
    if (step.PauseGame) SafeExecute("resume game after tutorial", [&] { PauseManager::PauseGame(GetObject(), false); });
    if (step.StuckGame) SafeExecute("clear tutorial stuck state", [&] { TheBattle().stuckGame->SetValue(false); });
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

/// Others may have their say.
void TutorialPlayer::LeaveScreen() {
    if (auto screen = FindScreen()) screen->Leave(*this);
}
