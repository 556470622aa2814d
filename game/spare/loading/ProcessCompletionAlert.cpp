/*
 * Turns a set of done flags into one notification and a moving bar. ProcessCompletionAlert
 * recounts the flags in each step, and LoadProgressBar reads that count and starts an animation
 * when it has changed. LoadingAdsBar uses the same animation but runs on time alone.
 */
#include "game/spare/loading/ProcessCompletionAlert.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(ProcessCompletionAlert);
REGISTER(LoadProgressBar);
REGISTER(LoadingAdsBar);

void ProcessCompletionAlert::OnStep() {
    if (!check) return;
    amountProcessFinished = int(std::ranges::count_if(processesToWait, [](auto& flag) { return flag->GetValue(); }));
    // With an empty list this compares 0 with 0, so the calls are made in the first checked step.
    if (amountProcessFinished < AmountProcess()) return;
    check = false;
    OnAllProcessesFinish.Invoke();
}

static std::string PercentOf(const Picture& bar) { return std::to_string(int(bar.GetFill() * 100)) + "%"; }

/// Fills a bar gradually, and updates its text. A new call replaces the running animation.
static void FillBar(Picture& bar, const Ref<Label>& text, float to, float seconds) {
    Tween::KillAll(&bar);
    auto show = [&bar, text](float fill) {
        bar.SetFill(fill);
        if (text) text->SetText(PercentOf(bar));
    };
    Tween::Count(&bar, bar.GetFill(), to, seconds, Clock::Real, show).SetEase(Ease::Linear);
}

std::string LoadProgressBar::GetPerc() const { return PercentOf(*fillBar); }
void LoadProgressBar::OnFirstFrame() { fillBar->SetFill(0); }

void LoadProgressBar::OnStep() {
    int finished = processCompletion->AmountProcessFinished();
    // The count starts at 0 here too, so an empty list returns before the division by its size.
    if (std::exchange(oldAmountProcessFinished, finished) == finished) return;
    // With 1 of 4 flags set the bar moves to 0.25.
    FillBar(*fillBar, textPerc, float(finished) / float(processCompletion->AmountProcess()), 0.2f);
}

std::string LoadingAdsBar::GetPerc() const { return PercentOf(*fillBar); }

void LoadingAdsBar::OnEnable() {
    fillBar->SetFill(0);
    if (textPerc) textPerc->SetText(GetPerc());
    FillBar(*fillBar, textPerc, 1, timeAnimation);
}
