// Decides which graphics level the device can handle. It measures frame rates in windows of ten seconds, and after three slow
// ones in a row lowers the level by one; within a run it never raises it again. Level 0 is the best, 2 the cheapest.
#pragma once
#include "engine/data/Fields.h"

enum class QualityPreferenceMode { Automatic, Manual };
NAMES(QualityPreferenceMode, Automatic, Manual)

class AutomaticQualityPolicy {
public:
    static constexpr double WindowSeconds = 10, ResumeGraceSeconds = 5, CooldownSeconds = 60;
    static constexpr int RequiredSlowWindows = 3, LowestQuality = 2;
    static constexpr double SlowRatio = 0.8, RecoveredRatio = 0.92;

    explicit AutomaticQualityPolicy(bool lowCapacity = false) : lowCapacity(lowCapacity) {}

    // ---- the player's settings, and the display
    void SetManualPreference(int quality);
    void SetAutomaticPreference(int baseline);

    void SetRequestedFrameRate(int);  // 0 or less: 60
    void SetLowFrameRateVariantEnabled(bool);
    void SetDisplayRefreshRate(double);
    /// Ignores the next seconds. Slow windows before and after them still form a row: a pause makes no device faster.
    void Interrupt();

    /// Reports a frame. Returns true if the level was lowered.
    bool Observe(double seconds, bool isValid);

    QualityPreferenceMode GetMode() const { return mode; }
    int GetEffectiveQuality() const { return effectiveQuality; }
    int GetRequestedFrameRate() const { return requestedFrameRate; }
    bool IsLowFrameRateVariantEnabled() const { return lowFrameRateVariantEnabled; }
    int GetTargetFrameRate() const;
    double GetObservationFrameRate() const;  // the highest rate that the display allows up to the target

private:
    void ResetObservation();
    void BeginWindow();
    bool CloseWindow();

    bool lowCapacity;
    int requestedFrameRate = 60;
    bool lowFrameRateVariantEnabled = true;
    double displayRefreshRate = 0;  // 0: unknown
    double elapsed = 0;             // seconds of the current window
    int frames = 0;
    double cooldown = 0;
    bool slow = false;              // whether the last window was slow
    QualityPreferenceMode mode = QualityPreferenceMode::Automatic;
    int effectiveQuality = 0;
    int slowWindowCount = 0;
    double warmupSeconds = ResumeGraceSeconds;
};
