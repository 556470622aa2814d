/*
 * Fades the loading overlay in and out and reports to the quality controller while it is up.
 * Show() activates the overlay before its fade, and Hide() deactivates it only after its own.
 * Since fades can overlap, both raise visibilityVersion, by which a finished Hide() knows whether
 * it is still the latest call. Routines use Cover() and WaitFor() instead of callbacks.
 */
#include "game/startup/loading/LoadingManager.h"
#include "engine/text/NumberText.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(LoadingManager);

void LoadingManager::Show(std::function<void()> onFinish) {
    ++visibilityVersion;
    isLoading = true;
    QualityRuntimeController::EnsureInitialized()->SetLoading(*this, true);
    if (progressDownloadBarFill) progressDownloadBarFill->SetFill(0);
    ShowDownload(false);
    canvasGroup->GetObject().SetActive(true);
    Fade(1, std::move(onFinish));
}

void LoadingManager::Hide(std::function<void()> onFinish) {
    ShowDownload(false);
    Fade(0, [this, version = ++visibilityVersion, onFinish = std::move(onFinish)] {
        // If Hide() raised the version to 2 and Show() then made it 3, this is false and the
        // overlay stays active.
        if (version == visibilityVersion) {
            canvasGroup->GetObject().SetActive(false);
            EndLoading();
        }
        // Outside the check, so that a caller waiting for an outdated Hide() still gets its
        // answer.
        if (onFinish) onFinish();
    });
}

/// Fades that run at the same time end in their order, so the latest decides.
void LoadingManager::Fade(float to, std::function<void()> then) {
    auto fade = ElementTween::Fade(*canvasGroup->Get<Element>(), to, 0.35f, Clock::Real);
    fade.SetEase(Ease::Linear);
    if (then) fade.OnComplete(this, std::move(then));
}

void LoadingManager::UpdateDownloadProgress(float progress, float receivedMB, float totalMB) {
    ShowDownload(true);
    if (downloadProgressText) downloadProgressText->SetText(FillText("{0:0.0}MB / {1:0.0}MB", receivedMB, totalMB));
    if (progressDownloadBarFill) progressDownloadBarFill->SetFill(progress);
}

void LoadingManager::ShowDownload(bool isShown) {
    if (downloadObject) downloadObject->SetActive(isShown);
}

void LoadingManager::EndLoading() {
    isLoading = false;
    // Uses the controller only if there is one, while Show() makes sure that it exists.
    if (auto controller = QualityRuntimeController::Instance()) controller->SetLoading(*this, false);
}

// ---- for routines

SharedAnswer<> LoadingManager::Cover() {
    // Shared by the callback and the caller, so it lasts until both are done with it.
    auto isCovered = std::make_shared<Answer<>>();
    Instance()->Show([isCovered] { isCovered->Give(); });
    return isCovered;
}

Routine LoadingManager::WaitFor(std::shared_ptr<StreamedSceneOperations::Lease> lease) {
    while (!lease->Ready->IsHere()) {
        auto& scene = *lease->GetValue();
        // Without a known size the download display isn't touched. At progress 0.25 of 80 MB it
        // shows 20 MB.
        if (scene.TotalMB > 0) Instance()->UpdateDownloadProgress(scene.Progress(), scene.Progress() * scene.TotalMB, scene.TotalMB);
        co_await NextFrame{};
    }
}
