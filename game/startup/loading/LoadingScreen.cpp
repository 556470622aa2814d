/*
 * Runs the loading screen frame by frame. OnFrame() counts the finished steps, sets Progress as
 * the target, and lets the bar follow at a limited speed. The screen ends after minLoadingTime,
 * once all steps are done and the bar is full, or without either if the derived class gives up
 * after maxLoadingTime.
 */
#include "game/startup/loading/LoadingScreen.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include <limits>

static bool IsFinished(const Ref<DoneFlag>& flag) { return !flag || flag->GetValue(); }

bool LoadingScreen::GetProcessesCompletion(int& processes, int& complete) const {
    processes = int(processesToWait.size());
    complete = int(std::ranges::count_if(processesToWait, IsFinished));
    return complete == processes;
}

std::string LoadingScreen::GetPendingProcesses() const {
    std::string names;
    for (auto& flag : processesToWait)
        if (!IsOn(flag)) names += (names.empty() ? "" : ", ") + (flag ? flag->GetName() : "Missing reference");
    return names.empty() ? "none" : names;
}

bool LoadingScreen::IsBarComplete() const {
    if (!barFill) return true;
    float fill = barFill->GetFill();
    // The bar reaches 1 in float steps, so a gap below about 0.000001 counts as full.
    return std::abs(1 - fill) < std::max(1e-6f * std::max(std::abs(fill), 1.f), 8 * std::numeric_limits<float>::denorm_min());
}

void LoadingScreen::OnFirstFrame() {
    Progress = time = 0;
    if (barFill) barFill->SetFill(0);
    if (percentageText) percentageText->SetText("0%");
}

void LoadingScreen::OnFrame() {
    int processes = 0, complete = 0;
    bool isReady = GetProcessesCompletion(processes, complete);
    bool isLate = maxLoadingTime > 0 && time >= maxLoadingTime, givesUp = isLate && GivesUp();
    if (isLate) LogTimeout();
    bool ends = time >= minLoadingTime && (isReady || givesUp);
    Progress = ends ? 1 : MeasureProgress();
    // Giving up doesn't wait for the bar. Otherwise Progress is already 1 here, and the bar needs
    // some more frames to get there.
    if (ends && (givesUp || IsBarComplete())) {
        Finish();
        // Keeps later frames from calling Finish() again; the rest of this frame still runs.
        SetEnabled(false);
    }
    MoveBar();
    ShowPercentage();
    time += Time::UnscaledDelta();
    if (wait && time > 0.5f) wait->SetActive(true);
}

float LoadingScreen::MeasureProgress() const {
    int processes = 0, complete = 0;
    GetProcessesCompletion(processes, complete);
    float done = processes > 0 ? float(complete) / float(processes) : 1;
    // Steps count for 90% and time for 10%: with 3 of 4 steps done after 3.5 of 7 seconds this is
    // 0.675 + 0.05 = 0.725.
    return std::clamp(0.9f * done + 0.1f * std::clamp(time / minLoadingTime, 0.f, 1.f), 0.f, 1.f);
}

void LoadingScreen::LogTimeout() {
    // Logs once, though OnFrame() calls this in each late frame.
    if (std::exchange(timeoutLogged, true)) return;
    Log::Error("[{}] Loading timed out after {}s. Pending processes: {}", NameOfType(*this), NumberText(double(maxLoadingTime), "0.#"), GetPendingProcesses());
}

void LoadingScreen::MoveBar() {
    if (!barFill) return;
    float step = Time::UnscaledDelta() * barSpeed, fill = barFill->GetFill();
    // The clamp prevents overshooting: at barSpeed 0.5 a frame of 0.02 seconds moves the bar by at
    // most 0.01.
    barFill->SetFill(fill + std::clamp(Progress - fill, -step, step));
}

void LoadingScreen::ShowPercentage() {
    if (!percentageText) return;
    // Follows the visible bar rather than its target, so that number and picture agree.
    float shown = barFill ? barFill->GetFill() : Progress;
    percentageText->SetText(NumberText(double(shown * 100), "0") + "%");
}
