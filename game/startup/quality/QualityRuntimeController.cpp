/*
 * Feeds the time between pictures to an AutomaticQualityPolicy and writes the outcome to
 * GraphicsQuality. Setters change the policy at once, but Change only marks the result as pending;
 * OnAfterFrame calls Apply when the game has been steady for long enough. Changes of focus, pause,
 * loading and gameplay go through Invalidate, which restarts both the steady time and the policy's
 * warm-up. A preference chosen before the save group is loaded waits in pendingPreference until
 * ReadPreferences takes it.
 */
#include "game/startup/quality/QualityRuntimeController.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/Screen.h"
#include "game/core/state/KV_GameManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/scenes/SceneTransitionTracker.h"
#include <unistd.h>
#include <thread>

REGISTER(QualityRuntimeController);

namespace {
struct KnownController {
    Ref<QualityRuntimeController> instance;
};

int CountMemoryMegabytes() {
    // Widened before the multiplication, as the bytes may not fit 32 bits: 786432 pages of 4096
    // bytes give 3072. If the system can't tell one of the numbers, the result is negative, which
    // IsLowCapacity takes as unknown.
    return int(std::int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE) >> 20);
}
}  // namespace

Ref<QualityRuntimeController> QualityRuntimeController::Instance() { return Statics<KnownController>().instance; }

Ref<QualityRuntimeController> QualityRuntimeController::EnsureInitialized() {
    if (!Instance() && !Application::Get().HasEnded()) TheWorld().Create("QualityRuntimeController").Add<QualityRuntimeController>();
    return Instance();
}

bool QualityRuntimeController::IsLowCapacity(int clock, int cores, int memory, int shaderLevel) {
    auto isKnownBelow = [](int value, int most) { return value > 0 && value <= most; };
    bool hasFewCores = isKnownBelow(cores, 4);
    // Four cores with 3072 MB are low. Eight cores with 2048 MB and an unknown clock are not,
    // because little memory alone doesn't suffice.
    return ((isKnownBelow(clock, 1800) || hasFewCores) && isKnownBelow(memory, 3072)) || (hasFewCores && isKnownBelow(shaderLevel, 34));
}

// ---- creation and end

void QualityRuntimeController::OnCreate() {
    auto& known = Statics<KnownController>().instance;
    // A second controller leaves before it registers anything. The comparison in OnDestroy keeps
    // it from clearing the first one's entry.
    if (known) return Destroy(GetObject());
    known = this;
    TheWorld().Keep(GetObject());
    baselineQuality = appliedQuality = Statics<GraphicsQuality>().GetLevel();
    // Clock and shader level are given as unknown, so only the first rule can apply: at most 4
    // cores together with at most 3072 MB.
    policy = AutomaticQualityPolicy(IsLowCapacity(0, int(std::thread::hardware_concurrency()), CountMemoryMegabytes(), 0));
    policy.SetAutomaticPreference(baselineQuality);
    RefreshDisplayRate();
    SceneTransitionTracker::Stable().Register(this, &QualityRuntimeController::Invalidate);
}

void QualityRuntimeController::OnDestroy() {
    auto& known = Statics<KnownController>().instance;
    if (known == this) known = nullptr;
}

void QualityRuntimeController::OnFocus(bool hasFocus) {
    focused = hasFocus;
    Invalidate();
    RefreshDisplayRate();
}

void QualityRuntimeController::OnPause(bool isPaused) {
    paused = isPaused;
    Invalidate();
    if (!isPaused) RefreshDisplayRate();
}

void QualityRuntimeController::RefreshDisplayRate() {
    policy.SetDisplayRefreshRate(Statics<Screen>().refreshRate);
    // The rate is read again every second. The policy ignores an unchanged rate, so this doesn't
    // disturb a measurement.
    nextRefreshCheck = Time::Unscaled() + 1;
}

// ---- the player's preferences

bool QualityRuntimeController::PreferencesLoaded() const { return preferencesLoaded && (!configuredSave || configuredSave->Loaded()); }

int QualityRuntimeController::TargetFrameRate() const {
    // Until the preferences are loaded, the policy's mode is only a default, so its limit of 30
    // for weak devices isn't used yet.
    return PreferencesLoaded() ? policy.GetTargetFrameRate() : policy.GetRequestedFrameRate();
}

void QualityRuntimeController::ConfigurePreferences(const Ref<KV_SaveGroup>& group) {
    // The same group again changes nothing. The first call without a group must still pass,
    // although configuredSave is null as well, because it is what sets preferencesLoaded.
    if (group == configuredSave && (group || preferencesLoaded)) return;
    if (configuredSave) configuredSave->OnLoadSave.Unregister(this, &QualityRuntimeController::ReadPreferences);
    configuredSave = group;
    preferencesLoaded = !group;
    if (!group) {
        applyPending = true;
        return Invalidate();
    }
    group->OnLoadSave.Register(this, &QualityRuntimeController::ReadPreferences);
    if (group->Loaded()) ReadPreferences();
}

void QualityRuntimeController::ReadPreferences() {
    std::string mode = configuredSave->Get("QualityMode", "");
    // A saved "Automatic" wins over QualityChanged. Without a known mode, QualityChanged alone
    // decides.
    bool isManual = mode != "Automatic" && (mode == "Manual" || configuredSave->Get("QualityChanged", false));
    if (isManual) policy.SetManualPreference(configuredSave->Get("QualityLevel", baselineQuality));
    else policy.SetAutomaticPreference(baselineQuality);
    preferencesLoaded = true;
    // A choice made before the load beats the saved one and is stored over it. Taking it out here
    // keeps a later load from applying it again. Both Apply methods end in Change through Store,
    // so the last line is for the case without such a choice.
    auto pending = std::exchange(pendingPreference, {});
    if (pending == QualityPreferenceMode::Manual) return ApplyManualPreference(pendingManualQuality);
    if (pending) return ApplyAutomaticPreference();
    Change();
}

void QualityRuntimeController::SetManualPreference(const Ref<KV_SaveGroup>& group, int level) {
    ConfigurePreferences(group);
    pendingManualQuality = std::clamp(level, 0, Statics<GraphicsQuality>().CountLevels() - 1);
    if (PreferencesLoaded()) ApplyManualPreference(pendingManualQuality);
    else pendingPreference = QualityPreferenceMode::Manual;
}

void QualityRuntimeController::SetAutomaticPreference(const Ref<KV_SaveGroup>& group) {
    ConfigurePreferences(group);
    if (PreferencesLoaded()) ApplyAutomaticPreference();
    else pendingPreference = QualityPreferenceMode::Automatic;
}

void QualityRuntimeController::ApplyManualPreference(int level) {
    policy.SetManualPreference(level);
    if (configuredSave) configuredSave->Set("QualityLevel", level, false);
    Store(true);
}

void QualityRuntimeController::ApplyAutomaticPreference() {
    policy.SetAutomaticPreference(baselineQuality);
    Store(false);
}

void QualityRuntimeController::Store(bool isManual) {
    if (configuredSave) {
        configuredSave->Set("QualityChanged", isManual, false);
        configuredSave->Set("QualityMode", isManual ? "Manual" : "Automatic", false);
        configuredSave->SaveDataAsync();
    }
    Change();
}

void QualityRuntimeController::SetRequestedFrameRate(int to) {
    // Compares in the policy's terms, where 0 or less means 60. Asking for 0 when 60 is set
    // therefore doesn't restart the measurement.
    if ((to > 0 ? to : 60) == policy.GetRequestedFrameRate()) return;
    policy.SetRequestedFrameRate(to);
    Change();
}

void QualityRuntimeController::SetLowFrameRateVariantEnabled(bool to) {
    if (to == policy.IsLowFrameRateVariantEnabled()) return;
    policy.SetLowFrameRateVariantEnabled(to);
    Change();
}

void QualityRuntimeController::Change() {
    applyPending = true;
    Invalidate();
    Changed.Raise();
}

// ---- the state of the game

void QualityRuntimeController::Invalidate() {
    stableSeconds = 0;
    wasEligible = false;
    policy.Interrupt();
}

bool QualityRuntimeController::IsLoading() const {
    // Looks at the references and not at the size of the list: an owner whose reference has become
    // empty no longer counts as loading.
    return std::ranges::any_of(loadingOwners, [](auto& owner) { return bool(owner); });
}

void QualityRuntimeController::SetLoading(const Object& owner, bool isLoading) {
    auto known = std::ranges::find(loadingOwners, Ref(&owner));
    // Repeated reports must end here. QualityAutoSetter reports in each frame, and if each report
    // reached Invalidate, the steady time would never grow.
    if ((known != loadingOwners.end()) == isLoading) return;
    if (isLoading) loadingOwners.emplace_back(&owner);
    else loadingOwners.erase(known);
    Invalidate();
}

void QualityRuntimeController::SetGameplayReady(const Object& owner, bool isReady) {
    // Only the current owner can withdraw its report; false from another object changes nothing.
    // True from another object takes the place over.
    bool wasReady = gameplayOwner == Ref(&owner);
    if (wasReady == isReady) return;
    gameplayOwner = isReady ? &owner : nullptr;
    Invalidate();
}

void QualityRuntimeController::SetGameManager(KV_GameManager& manager) {
    if (gameManager == Ref(&manager)) return;
    gameManager = &manager;
    Invalidate();
}

void QualityRuntimeController::ClearGameManager(const KV_GameManager& manager) {
    // If another manager has been set in the meantime, the late farewell of the old one must not
    // remove it.
    if (gameManager.GetId() != manager.id) return;
    gameManager = nullptr;
    Invalidate();
}

// ---- each frame

bool QualityRuntimeController::IsSafe() const {
    return focused && !paused && !IsLoading() && SceneTransitionTracker::IsStable() && !(gameManager && gameManager->IsLoading());
}

/// Whether frames can be measured. Those of a simulated game say nothing about the device.
bool QualityRuntimeController::IsPlaying() const {
    if (Application::Get().GetOptions().simulated || !PreferencesLoaded() || !gameplayOwner || Time::GetScale() <= 0) return false;
    return !gameManager || gameManager->GameState() == KV_GameState::Playing;
}

void QualityRuntimeController::OnFrame() {
    if (Time::Unscaled() >= nextRefreshCheck) RefreshDisplayRate();
    secondsOfPicture += double(Time::UnscaledDelta());
    if (!Application::Get().EndsWithPicture()) return;
    // Frames without a picture add their time to the next one that has one: three frames of 1/60 s
    // with a picture only in the last are reported as 0.05 s.
    double seconds = std::exchange(secondsOfPicture, 0);
    bool isSafe = IsSafe(), isSample = isSafe && IsPlaying();
    // A gap of more than half a second starts the steady time anew, as does any moment that isn't
    // safe.
    stableSeconds = isSafe && seconds > 0 && seconds <= 0.5 ? stableSeconds + seconds : 0;
    // Starting or ceasing to measure begins a new window, so that no window spans both kinds of
    // frames.
    if (std::exchange(wasEligible, isSample) != isSample) policy.Interrupt();
    if (!policy.Observe(seconds, isSample)) return;
    // Set without Change, whose Invalidate would restart the steady time. The window that has just
    // closed was steady for ten seconds, so OnAfterFrame can apply the lower level in this very
    // frame.
    applyPending = true;
    Log::Info("[QualityPolicy] Sustained frame deficit: quality={}, target={}, expected={} FPS", policy.GetEffectiveQuality(), policy.GetTargetFrameRate(),
              NumberText(policy.GetObservationFrameRate(), "0.#"));
    Changed.Raise();
}

void QualityRuntimeController::OnAfterFrame() {
    if (applyPending && IsSafe() && stableSeconds >= AutomaticQualityPolicy::ResumeGraceSeconds) Apply();
}

/// Applies the level and the frame rate. Until the preferences are loaded, the level stays as it is.
void QualityRuntimeController::Apply() {
    auto& quality = Statics<GraphicsQuality>();
    if (PreferencesLoaded()) {
        quality.SetLevel(policy.GetEffectiveQuality());
        // Read back from GraphicsQuality, so that AppliedQuality tells the level in use and not
        // the one asked for.
        appliedQuality = quality.GetLevel();
    }
    quality.targetFrameRate = TargetFrameRate();
    applyPending = false;
}
