#include "game/services/alerts/KestrovAlertIdleUser.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(KestrovAlertIdleUser);

void KestrovAlertIdleUser::OnStart() {
    ResumeCheckIdle();
    if (autoInit && !Statics<GameClock>().IsSimulated()) checkIfUserIsIdle->SetValue(true);
}

void KestrovAlertIdleUser::ResumeCheckIdle() {
    isChecking = true;
    LastIdleTime = Time::Unscaled();
}

void KestrovAlertIdleUser::OnFrame() {
    CloseIfUnused();
    if (Input::IsInUse()) LastIdleTime = Time::Unscaled();
    if (isChecking && checkIfUserIsIdle->GetValue() && !IsOpen()) CheckIfIdle();
}

/// Closes other alerts first: nobody reads them either, and an open one would hold up the battle for hours.
void KestrovAlertIdleUser::OpenAlertDialog() {
    for (auto* other : TheWorld().FindAll<KestrovAlertDialog>()) if (other != this) other->CloseAlertDialog();
    LevelBreak::Ask(Occasion::Question, Moment::OverThis, {this, &UIWindow::Open});
}

void KestrovAlertIdleUser::CheckIfIdle() {
    if (Time::Unscaled() - LastIdleTime < double(secondIdleTimeToCatch.GetValue())) return;
    MessageToPrint("IDLE USER FOUND");
    OpenAlertDialog();
}

void KestrovAlertIdleUser::OnOpen() {
    KestrovAlertDialog::OnOpen();
    seconds = secondToKeepPopupActive.GetValue();
    ShowCounter();
}

void KestrovAlertIdleUser::ShowCounter() {
    counterTXT->SetText(std::to_string(seconds));
    nextSecond = After(this, 1, Clock::Real, [this] { UpdateCounter(); });
}

void KestrovAlertIdleUser::UpdateCounter() {
    if (--seconds < 0) return CloseTheApplication();  // below zero, so that the 0 is seen, too
    ShowCounter();
    Tween::Scale(counterTXT->GetObject(), 1.3f, 0.1f, Clock::Real).SetLoops(2, Loops::Yoyo).SetEase(Ease::OutBounce);
}

void KestrovAlertIdleUser::OnClose() {
    KestrovAlertDialog::OnClose();
    nextSecond.Kill();
    ResumeCheckIdle();
}

void KestrovAlertIdleUser::CloseTheApplication() {
    MessageToPrint("force quit the application!!!");
    CloseAlertDialog();
    Application::Get().Pause(true);  // as when a device hides the game: this schedules the notifications
    Application::Get().Quit();
}
