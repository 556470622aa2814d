/*
 * Turns two wired events into display updates. The size has to arrive first, because the progress
 * text multiplies the stored size.
 */
#include "game/spare/loading/StreamedAssetsLoaderUI.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(StreamedAssetsLoaderUI);

void StreamedAssetsLoaderUI::OnDownloadSizeFetched(std::int64_t bytes) {
    // 52,400,000 bytes become 52.4, written as "52.4MB".
    size = double(bytes) / 1e6;
    if (alertPanelText && !alertPanelString.IsEmpty()) alertPanelText->SetLocalized(alertPanelString, fmt::format("{:.1f}MB", size));
    // Without a download the bar is left alone, though the question has already got its "0.0MB".
    if (bytes <= 0) return;
    OnDownloadProgressUpdate(0);
    for (auto& part : {progressBar, text}) if (part) part->SetActive(true);
}

void StreamedAssetsLoaderUI::OnDownloadProgressUpdate(float progress) {
    if (progressText) progressText->SetText(fmt::format("{:.1f}MB / {:.1f}MB", size * double(progress), size));
    if (progressBarFill) progressBarFill->SetFill(progress);
    Log::Info("{}", progress);
}
