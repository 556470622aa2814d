// Decides which graphics level this device can bear. It measures frame rates in windows of ten seconds, and after three slow
// ones in a row goes a level down; within a run it never goes up again. Level 0 is the best, 2 the cheapest.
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

    // What the player chose.
    void SetManualPreference(int quality);
    void SetAutomaticPreference(int baseline);

    void SetRequestedFrameRate(int);  // 0 or less: 60
    void SetLowFrameRateVariantEnabled(bool);
    void SetDisplayRefreshRate(double);
    /// The next seconds tell nothing. Slow windows still count as a row: the pause between two levels makes no device faster.
    void Interrupt();

    /// Tells it of a frame. True when it goes a level down.
    bool Observe(double seconds, bool isValid);

    QualityPreferenceMode GetMode() const { return mode; }
    int GetEffectiveQuality() const { return effectiveQuality; }
    int GetRequestedFrameRate() const { return requestedFrameRate; }
    bool IsLowFrameRateVariantEnabled() const { return lowFrameRateVariantEnabled; }
    int GetTargetFrameRate() const;
    double GetObservationFrameRate() const;  // what a healthy device reaches on this display

private:
    void ResetObservation();
    void BeginWindow();
    bool CloseWindow();

    bool lowCapacity;
    int requestedFrameRate = 60;
    bool lowFrameRateVariantEnabled = true;
    double displayRefreshRate = 0;  // 0: not known
    double elapsed = 0;             // of the present window
    int frames = 0;
    double cooldown = 0;
    bool slow = false;              // the last window was
    QualityPreferenceMode mode = QualityPreferenceMode::Automatic;
    int effectiveQuality = 0;
    int slowWindowCount = 0;
    double warmupSeconds = ResumeGraceSeconds;
};
