// The boost that doubles the battle's speed. A rewarded run lasts some minutes of playing time; a bought one lasts whole days by
// the trusted clock (InternetTimeHelper), or for ever. The player can pause it, and the open allies section does so, too.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_SharedReference.h"

class KV_SaveGroup;
class KV_SoundSet;
class Speed2XBoost;

/// An item of the store that gives the double speed for some days or for ever.
class Speed2XIAP : public ConfigAsset {
public:
    enum class Duration { Day, Week, Month, Everlasting };

    Duration DurationType = Duration::Day;
    int DurationAmount = 1;
    Usual<::Speed2XBoost> Speed2XBoost;

    void ReceiveItem();
    bool IsOfUse() const;  // false if the player has the double speed anyway

    FIELDS(Speed2XIAP, ConfigAsset, DurationType, DurationAmount, Speed2XBoost)
    OPERATIONS(Speed2XIAP, ReceiveItem)
};
NAMES(Speed2XIAP::Duration, Day, Week, Month, Everlasting)

class Speed2XBoost : public ConfigAsset {
public:
    struct Save {
        bool Active = false, Paused = false;
        int Duration = 0;     // seconds of a rewarded run
        float TimeUsing = 0;  // seconds of Duration that have passed
        bool IAP = false;
        std::string StartIAPDate;
        Speed2XIAP::Duration DurationIAP{};  // the last bought item: DurationAmount times this
        int DurationAmount = 0;
        double HoursStorage = 0;             // bought hours that were left before that item
        bool Waits = false;                  // bought time stands still while a subscription gives the same speed
        FIELDS(Save, NoBase, Active, Paused, Duration, TimeUsing, IAP, StartIAPDate, DurationIAP, DurationAmount, HoursStorage, Waits)
    };

    Usual<KV_SaveGroup> BoostSave{"BoostsSave"};
    Usual<KV_SoundSet> SFX_OnActive{"SFX_Boost"}, SFX_OnDeActivated{"SFX_BoostOver"};
    KV_SharedIntReference Duration = 300;  // seconds of one rewarded run
    KV_SharedIntReference MinLevelToShow = 0;

    Event<Ref<Speed2XBoost>> OnLoad, OnStart, OnChangePause, OnCompleted;
    Event<Ref<Speed2XBoost>, Ref<Speed2XIAP>> OnPurchasedIAP;

    void Load();  // continues a run that was saved when the game ended
    void StartBoost() { StartBoost(Duration.GetValue()); }
    void StartAgain() { StartBoost(); }  // for calls in content, which can't choose between the overloads of StartBoost
    void StartBoost(int seconds);  // extends the boost by that if it already runs
    void OnPurchaseIAP(const Ref<Speed2XIAP>&);
    void PauseBoost() { SetPaused(true); }
    void UnpauseBoost() { SetPaused(false); }
    void StopBoost();
    void UpdateBoost();  // called each frame
    void SaveBoost() const;

    bool BoostOn() const { return run.Active && !run.Paused; }
    bool Active() const { return run.Active; }
    bool Paused() const { return run.Paused; }
    bool IsIAPBoost() const { return run.IAP; }
    bool Everlasting() const { return run.IAP && run.DurationIAP == Speed2XIAP::Duration::Everlasting; }
    bool Available() const;
    float Progress() const;       // 0 to 1; always 0 for an everlasting boost
    double TimeRemaining() const;  // seconds
    int Starts() const { return starts; }  // how often it was started or extended since the program was started

    FIELDS(Speed2XBoost, ConfigAsset, BoostSave, SFX_OnActive, SFX_OnDeActivated, Duration, MinLevelToShow)
    OPERATIONS(Speed2XBoost, StartAgain, StopBoost, PauseBoost, UnpauseBoost)

protected:
    void OnEnable() override;

private:
    void ForgetIfOver();
    void WaitForSubscription();
    void SetPaused(bool);
    void OnEnterExitAlliesSection(bool isInside);
    double BoughtHours() const;
    DateTime EndIAPDate() const;
    bool IsBoughtOver() const;

    Save run;
    int starts = 0;
    bool loaded = false;        // until then nothing is saved, since that would overwrite a saved run that hasn't been read yet
    bool needUnpaused = false;  // the allies section has paused the boost and will resume it
};
