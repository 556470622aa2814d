// Downloads the streamed content of some labels: asks before a large download, checks the free space, and retries after failures.
// Its events are wired to what the player sees, such as a StreamedAssetsLoaderUI.
#pragma once
#include "engine/data/Streaming.h"
#include "engine/shared/CallList.h"
#include "game/core/events/KV_SharedReference.h"

class StreamedAssetsLoader : public Component {
public:
    std::vector<std::string> labels;
    bool startAutomatically = true;
    KV_SharedBoolReference awaitConfirmationBeforeDownload{true};
    std::int64_t minSizeForConfirmation = 1'000'000;
    bool retryOnFailure = true;
    int maxRetryAttempts = 3;
    float retryDelaySeconds = 2;
    bool exponentialBackoff = true;
    std::int64_t extraRequiredFreeSpaceBytes = 100 << 20;

    CallList<std::int64_t> onDownloadSizeFetched;
    CallList<> onRequestDownloadConfirm;  // the download waits for ProceedWithDownload()
    CallList<> onDownloadStart;
    CallList<float> onCompletionUpdate;
    CallList<> onDownloadEnd;
    CallList<bool> onComplete;
    CallList<std::string> onErrorMessage;
    CallList<std::int64_t, std::int64_t> onInsufficientStorage;  // required, available
    CallList<int> onRetry;

    void StartDownload();
    void ProceedWithDownload() { canDownload = true; }
    void StopDownload();
    bool IsExecuting() const { return IsRoutineRunning(loadRoutine); }

    static std::int64_t GetAvailableDiskSpace();  // -1 if unknown
    static std::string FormatBytes(std::int64_t);

    FIELDS(StreamedAssetsLoader, Component, labels, startAutomatically, awaitConfirmationBeforeDownload, minSizeForConfirmation,
           retryOnFailure, maxRetryAttempts, retryDelaySeconds, exponentialBackoff, extraRequiredFreeSpaceBytes,
           onDownloadSizeFetched, onRequestDownloadConfirm, onDownloadStart, onCompletionUpdate, onDownloadEnd, onComplete,
           onErrorMessage, onInsufficientStorage, onRetry)
    OPERATIONS(StreamedAssetsLoader, StartDownload, ProceedWithDownload, StopDownload)

protected:
    void OnFirstFrame() override;

private:
    Routine LoadRoutine();
    // Each leaves its outcome in hasSucceeded.
    Routine ExecuteSingleAttempt();
    Routine UpdateCatalogues();
    Routine Download();
    Routine End(StreamedWork, std::string failure);
    bool HasSpaceFor(std::int64_t bytes);
    void Fail(const std::string& message);

    Routines::Id loadRoutine = 0;
    bool canDownload = false, hasSucceeded = false;
};

/// Lists the whole catalogue in the log.
class StreamedAssetsCatalogScanner : public Component {
public:
    bool autoScanOnStart = true;
    Task<> ScanCatalog();
    FIELDS(StreamedAssetsCatalogScanner, Component, autoScanOnStart)

protected:
    void OnFirstFrame() override { if (autoScanOnStart) ScanCatalog(); }
};
