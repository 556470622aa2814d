/*
 * Plays the sign's animations and counts as a loading owner in the QualityRuntimeController from
 * Show until the hide animation has ended or the component is disabled.
 */
#include "game/startup/loading/UIGenericlLoading.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/startup/quality/QualityRuntimeController.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIGenericlLoading);

void UIGenericlLoading::OnFirstFrame() {
    TheInterface().showLoading->Register(this, &UIGenericlLoading::Show);
    TheInterface().hideLoading->Register(this, &UIGenericlLoading::Hide);
}

void UIGenericlLoading::Show() {
    // A hide still in progress would otherwise reach EndLoading and withdraw the loading report
    // while the sign is up again.
    StopHiding();
    QualityRuntimeController::EnsureInitialized()->SetLoading(*this, true);
    showAnimation->Play();
    if (!wayOut) return;
    wayOut->SetActive(false);
    patience.Kill();
    patience = After(this, secondsUntilWayOut, Clock::Real, [this] { wayOut->SetActive(true); });
}

void UIGenericlLoading::Hide() {
    patience.Kill();
    if (!IsRoutineRunning(hideRoutine)) hideRoutine = StartRoutine(PlayHide());
}

Routine UIGenericlLoading::PlayHide() {
    hideAnimation->Play();
    while (hideAnimation->IsPlaying()) co_await NextFrame{};
    EndLoading();
}

void UIGenericlLoading::StopHiding() {
    if (!IsRoutineRunning(hideRoutine)) return;
    StopRoutine(hideRoutine);
    hideAnimation->Stop();
}

void UIGenericlLoading::OnDisable() {
    // StopHiding ends the routine before it can call EndLoading, so the report is withdrawn
    // separately here.
    StopHiding();
    EndLoading();
}

void UIGenericlLoading::EndLoading() {
    if (auto controller = QualityRuntimeController::Instance()) controller->SetLoading(*this, false);
}
