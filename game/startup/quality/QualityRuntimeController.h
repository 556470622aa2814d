// Keeps the graphics level and the frame rate during the whole run: either the player's choice, or what AutomaticQualityPolicy
// finds the device can handle. It applies changes only when nobody notices: not during a load, a change of scenes, an ad or a
// form, and after five steady seconds. Code that covers the screen reports it: SetLoading(*this, true).
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "game/startup/quality/AutomaticQualityPolicy.h"
#include <set>

class KV_GameManager;
class KV_SaveGroup;

class QualityRuntimeController : public Component {
public:
    Event<> Changed;  // the mode, the level or the frame rate

    static Ref<QualityRuntimeController> EnsureInitialized();  // creates it if necessary; nullptr once the game has ended
    static Ref<QualityRuntimeController> Instance();           // nullptr if it wasn't created

    // ---- the player's preferences
    /// Reads the saved preferences, as soon as the group is loaded.
    void ConfigurePreferences(const Ref<KV_SaveGroup>&);
    void SetManualPreference(const Ref<KV_SaveGroup>&, int level);
    void SetAutomaticPreference(const Ref<KV_SaveGroup>&);
    void SetRequestedFrameRate(int);
    void SetLowFrameRateVariantEnabled(bool);

    // ---- the state of the game
    void SetLoading(const Object& owner, bool isLoading);
    void SetGameplayReady(const Object& owner, bool isReady);
    void SetGameManager(KV_GameManager&);
    void ClearGameManager(const KV_GameManager&);

    QualityPreferenceMode Mode() const { return policy.GetMode(); }
    int EffectiveQuality() const { return policy.GetEffectiveQuality(); }
    int TargetFrameRate() const;
    bool PreferencesLoaded() const;
    int AppliedQuality() const { return appliedQuality; }
    bool IsLoading() const;

    /// In megahertz, cores and megabytes. 0 means unknown, which never counts as low.
    static bool IsLowCapacity(int clock, int cores, int memory, int shaderLevel);

    FIELDS(QualityRuntimeController, Component)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDestroy() override;
    void OnFocus(bool hasFocus) override;
    void OnPause(bool isPaused) override;
    int GetOrder() const override { return 1000; }  // after everything else in the frame

private:
    void ReadPreferences();
    void ApplyManualPreference(int level);
    void ApplyAutomaticPreference();
    void Store(bool isManual);
    void Change();  // schedules Apply() for the next safe moment
    void Invalidate();
    bool IsSafe() const;
    bool IsPlaying() const;
    void RefreshDisplayRate();
    void Apply();

    AutomaticQualityPolicy policy;
    std::vector<Ref<const Object>> loadingOwners;
    Ref<const Object> gameplayOwner;
    Ref<KV_GameManager> gameManager;
    Ref<KV_SaveGroup> configuredSave;
    std::optional<QualityPreferenceMode> pendingPreference;  // chosen before the save group was loaded
    int pendingManualQuality = 0;
    int baselineQuality = 0, appliedQuality = 0;
    bool applyPending = true, preferencesLoaded = false;
    bool focused = true, paused = false;
    bool wasEligible = false;   // whether the last frame was measured
    double stableSeconds = 0, secondsOfPicture = 0;
    double nextRefreshCheck = 0;
};
