/*
 * Runs a download as nested routines: LoadRoutine repeats ExecuteSingleAttempt, which updates the
 * catalogues, fetches the size, checks the space, may wait for a confirmation and then downloads.
 * Each stage leaves its outcome in hasSucceeded, and the next one starts only if that is true.
 * Errors are reported for each attempt, but onComplete is invoked once, after the last.
 */
#include "game/spare/loading/StreamedAssetsLoader.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"

REGISTER(StreamedAssetsLoader);
REGISTER(StreamedAssetsCatalogScanner);

void StreamedAssetsLoader::OnFirstFrame() { if (startAutomatically) StartDownload(); }

void StreamedAssetsLoader::StartDownload() {
    // A call during a running download is ignored, so two routines never share hasSucceeded and
    // canDownload.
    if (!IsExecuting()) loadRoutine = StartRoutine(LoadRoutine());
}
void StreamedAssetsLoader::StopDownload() {
    StopRoutine(loadRoutine);
    canDownload = false;
}

Routine StreamedAssetsLoader::LoadRoutine() {
    for (int attempt = 1;; ++attempt) {
        co_await ExecuteSingleAttempt();
        // The first try counts as an attempt: a maximum of 3 allows two retries. Missing labels
        // and lack of space are retried like any other failure.
        if (hasSucceeded || !retryOnFailure || attempt >= maxRetryAttempts) break;
        onRetry.Invoke(attempt);
        // The exponent starts at 0, so a delay of 2 seconds gives waits of 2, then 4, then 8.
        // Without the backoff each wait is 2.
        co_await Seconds{double(retryDelaySeconds) * (exponentialBackoff ? std::exp2(attempt - 1) : 1)};
    }
    loadRoutine = 0;  // a listener may start the next one
    onComplete.Invoke(hasSucceeded);
}

void StreamedAssetsLoader::Fail(const std::string& message) {
    hasSucceeded = false;
    onErrorMessage.Invoke(message);
}

/// Waits for a piece of work. If it failed, reports its own error, or "failure" if it has none.
Routine StreamedAssetsLoader::End(StreamedWork work, std::string failure) {
    co_await work.GetEnd();
    hasSucceeded = work.HasSucceeded();
    // The error is read before the work is released.
    if (!hasSucceeded) Fail(work.GetError().empty() ? failure : work.GetError());
    work.Release();
}

Routine StreamedAssetsLoader::ExecuteSingleAttempt() {
    if (labels.empty()) {
        Fail("No streamed-asset labels configured for download.");
        co_return;
    }
    // Its first check overwrites the outcome that an earlier attempt left behind.
    co_await UpdateCatalogues();
    if (!hasSucceeded) co_return;
    auto size = Streaming::GetDownloadSize(labels);
    co_await End(size, "Failed to get streamed-asset download size.");
    if (!hasSucceeded) co_return;
    std::int64_t bytes = size.GetResult();
    onDownloadSizeFetched.Invoke(bytes);
    // Nothing to download is a success, because hasSucceeded is still true from the size request;
    // onDownloadStart and onDownloadEnd aren't invoked then. HasSpaceFor sets the failure itself.
    if (bytes <= 0 || !HasSpaceFor(bytes)) co_return;
    if (awaitConfirmationBeforeDownload.GetValue() && bytes >= minSizeForConfirmation) {
        // Reset before the event, so that an earlier confirmation doesn't count, while a listener
        // may confirm at once from within the call.
        canDownload = false;
        onRequestDownloadConfirm.Invoke();
        while (!canDownload) co_await NextFrame{};
    }
    co_await Download();
}

Routine StreamedAssetsLoader::UpdateCatalogues() {
    auto check = Streaming::CheckCatalogues();
    co_await End(check, "Failed to check catalog updates.");
    if (hasSucceeded && !check.GetResult().empty())
        co_await End(Streaming::UpdateCatalogues(check.GetResult()), "Failed to update streamed-asset catalogs.");
}

Routine StreamedAssetsLoader::Download() {
    auto download = Streaming::Download(labels);
    onDownloadStart.Invoke();
    while (!download.IsDone()) {
        co_await NextFrame{};
        onCompletionUpdate.Invoke(download.GetFraction());
    }
    co_await End(download, "Failed to download streamed-asset dependencies.");
    // Also invoked after a failed download; onComplete tells the outcome.
    onDownloadEnd.Invoke();
}

bool StreamedAssetsLoader::HasSpaceFor(std::int64_t bytes) {
    std::int64_t required = bytes + extraRequiredFreeSpaceBytes, available = GetAvailableDiskSpace();
    // An unknown amount, -1, doesn't block the download. With the default reserve of 100 MB, a
    // download of 50 MB needs 150 MB free.
    if (available < 0 || available >= required) return true;
    onInsufficientStorage.Invoke(required, available);
    Fail(fmt::format("Not enough free storage. Required: {}, Available: {}", FormatBytes(required), FormatBytes(available)));
    return false;
}

std::int64_t StreamedAssetsLoader::GetAvailableDiskSpace() {
    auto& data = Application::Get().GetOptions().data;
    std::error_code problem;
    auto space = std::filesystem::space(data.empty() ? std::filesystem::temp_directory_path() : data, problem);
    if (!problem) return std::int64_t(space.available);
    Log::Warning("[StreamedAssetsLoader] Failed to read available disk space. {}", problem.message());
    return -1;
}

std::string StreamedAssetsLoader::FormatBytes(std::int64_t bytes) {
    // The units are powers of 1024: 1536 bytes give "1.50 KB", and 1023 stay "1023 B".
    if (bytes >= 1 << 30) return fmt::format("{:.2f} GB", double(bytes) / (1 << 30));
    if (bytes >= 1 << 20) return fmt::format("{:.2f} MB", double(bytes) / (1 << 20));
    if (bytes >= 1 << 10) return fmt::format("{:.2f} KB", double(bytes) / (1 << 10));
    return fmt::format("{} B", bytes);
}

Task<> StreamedAssetsCatalogScanner::ScanCatalog() {
    Log::Info("Scanning streamed-asset catalog...");
    auto scan = Streaming::FindLocations("");
    co_await scan.GetEnd();
    // Ends here after a failure, so the result is read only from a successful scan.
    if (!scan.HasSucceeded()) {
        Log::Error("Failed to load streamed-asset catalog.");
        co_return;
    }
    Log::Info("Catalog Loaded. Found {} entries.", scan.GetResult().size());
    for (auto& [key, type, internalId] : scan.GetResult()) Log::Info("Key: {} | Type: {} | InternalId: {}", key, type, internalId);
}
