/*
 * Turns a stream of frame times into decisions to lower the graphics level. Observe drops unusable
 * frames, waits out the warm-up and the cooldown, and counts the rest into a window, which
 * CloseWindow compares with the frame rate to be expected. New settings go through
 * ResetObservation, which also forgets the series of slow windows, while Interrupt drops only the
 * current window.
 */
#include "game/startup/quality/AutomaticQualityPolicy.h"
#include <algorithm>
#include <cmath>

void AutomaticQualityPolicy::SetManualPreference(int quality) {
    mode = QualityPreferenceMode::Manual;
    effectiveQuality = std::clamp(quality, 0, LowestQuality);
    cooldown = 0;
    ResetObservation();
}

void AutomaticQualityPolicy::SetAutomaticPreference(int baseline) {
    mode = QualityPreferenceMode::Automatic;
    effectiveQuality = lowCapacity ? LowestQuality : std::clamp(baseline, 0, LowestQuality);
    cooldown = 0;
    ResetObservation();
}

void AutomaticQualityPolicy::SetRequestedFrameRate(int to) {
    requestedFrameRate = to > 0 ? to : 60;
    ResetObservation();
}

void AutomaticQualityPolicy::SetLowFrameRateVariantEnabled(bool to) {
    lowFrameRateVariantEnabled = to;
    ResetObservation();
}

void AutomaticQualityPolicy::SetDisplayRefreshRate(double to) {
    // Rounding makes 59.94 and 60 the same rate, so that small differences between readings don't
    // discard the slow windows.
    double whole = std::isfinite(to) && to >= 1 ? std::nearbyint(to) : 0;
    if (std::exchange(displayRefreshRate, whole) != whole) ResetObservation();
}

void AutomaticQualityPolicy::BeginWindow() {
    elapsed = 0;
    frames = 0;
}

void AutomaticQualityPolicy::Interrupt() {
    BeginWindow();
    warmupSeconds = ResumeGraceSeconds;
}

void AutomaticQualityPolicy::ResetObservation() {
    Interrupt();
    slow = false;
    slowWindowCount = 0;
}

int AutomaticQualityPolicy::GetTargetFrameRate() const {
    bool isWeak = lowCapacity || effectiveQuality == LowestQuality;
    return mode == QualityPreferenceMode::Automatic && lowFrameRateVariantEnabled && isWeak ? std::min(requestedFrameRate, 30) : requestedFrameRate;
}

double AutomaticQualityPolicy::GetObservationFrameRate() const {
    double target = GetTargetFrameRate();
    // At 90 Hz with a target of 60, a picture can stay for two refreshes: 90 / ceil(1.5) = 45.
    // Measured against 60, a steady 45 would count as slow.
    return displayRefreshRate > 0 ? displayRefreshRate / std::ceil(displayRefreshRate / target) : target;
}

bool AutomaticQualityPolicy::Observe(double seconds, bool isValid) {
    if (!isValid || !std::isfinite(seconds) || seconds > 0.5 || seconds <= 0) {
        Interrupt();
        return false;
    }
    if (mode == QualityPreferenceMode::Manual) return false;
    cooldown = std::max(0.0, cooldown - seconds);
    if (warmupSeconds > 0) {
        warmupSeconds = std::max(0.0, warmupSeconds - seconds);
        return false;
    }
    if (cooldown > 0 || effectiveQuality >= LowestQuality) return false;
    ++frames;
    elapsed += seconds;
    return elapsed >= WindowSeconds && CloseWindow();
}

/// Ends a window. Between SlowRatio and RecoveredRatio, it continues a series of slow windows, but doesn't begin one.
bool AutomaticQualityPolicy::CloseWindow() {
    // With 60 expected, 480 frames in 10 seconds give 0.8, which is slow. 500 frames (0.83) only
    // continue a series, and 560 (0.93) end it.
    double ratio = double(frames) / elapsed / GetObservationFrameRate();
    BeginWindow();
    slow = ratio <= SlowRatio || (slow && ratio < RecoveredRatio);
    slowWindowCount = slow ? slowWindowCount + 1 : 0;
    if (slowWindowCount < RequiredSlowWindows) return false;
    ++effectiveQuality;
    ResetObservation();
    // The cooldown and the new warm-up run down together, so the next lowering takes at least 60 +
    // 3 * 10 seconds of valid frames.
    cooldown = CooldownSeconds;
    return true;
}
