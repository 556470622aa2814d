// The boost that doubles the battle's speed. A rewarded run lasts some minutes in the game; one that was bought lasts whole days by
// the trusted clock, or for ever. The player pauses it, and so does the allies section.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_SharedReference.h"

class KV_SaveGroup;
class KV_SoundSet;
class Speed2XBoost;

/// What the store sells of it.
class Speed2XIAP : public ConfigAsset {
public:
    enum class Duration { Day, Week, Month, Everlasting };

    Duration DurationType = Duration::Day;
    int DurationAmount = 1;
    Usual<::Speed2XBoost> Speed2XBoost;

    void ReceiveItem();
    bool IsOfUse() const;  // he isn't as fast anyway

    FIELDS(Speed2XIAP, ConfigAsset, DurationType, DurationAmount, Speed2XBoost)
    OPERATIONS(Speed2XIAP, ReceiveItem)
};
NAMES(Speed2XIAP::Duration, Day, Week, Month, Everlasting)

class Speed2XBoost : public ConfigAsset {
public:
    struct Save {
        bool Active = false, Paused = false;
        int Duration = 0;     // seconds of a rewarded run
        float TimeUsing = 0;  // of which so many have passed
        bool IAP = false;
        std::string StartIAPDate;
        Speed2XIAP::Duration DurationIAP{};  // what was bought last
        int DurationAmount = 0;
        double HoursStorage = 0;             // what was left before that
        bool Waits = false;                  // until a subscription that is as fast has ended
        FIELDS(Save, NoBase, Active, Paused, Duration, TimeUsing, IAP, StartIAPDate, DurationIAP, DurationAmount, HoursStorage, Waits)
    };

    Usual<KV_SaveGroup> BoostSave{"BoostsSave"};
    Usual<KV_SoundSet> SFX_OnActive{"SFX_Boost"}, SFX_OnDeActivated{"SFX_BoostOver"};
    KV_SharedIntReference Duration = 300;  // seconds of one rewarded run
    KV_SharedIntReference MinLevelToShow = 0;

    Event<Ref<Speed2XBoost>> OnLoad, OnStart, OnChangePause, OnCompleted;
    Event<Ref<Speed2XBoost>, Ref<Speed2XIAP>> OnPurchasedIAP;

    void Load();  // goes on with the run of an earlier start
    void StartBoost() { StartBoost(Duration.GetValue()); }
    void StartAgain() { StartBoost(); }  // for content, which can't tell the two apart
    void StartBoost(int seconds);  // or so much longer, if it runs already
    void OnPurchaseIAP(const Ref<Speed2XIAP>&);
    void PauseBoost() { SetPaused(true); }
    void UnpauseBoost() { SetPaused(false); }
    void StopBoost();
    void UpdateBoost();  // one frame of its run
    void SaveBoost() const;

    bool BoostOn() const { return run.Active && !run.Paused; }
    bool Active() const { return run.Active; }
    bool Paused() const { return run.Paused; }
    bool IsIAPBoost() const { return run.IAP; }
    bool Everlasting() const { return run.IAP && run.DurationIAP == Speed2XIAP::Duration::Everlasting; }
    bool Available() const;
    float Progress() const;       // 0 for one that lasts for ever
    double TimeRemaining() const;  // seconds
    int Starts() const { return starts; }  // and times it was made longer, since the game began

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
    bool loaded = false;        // until then there may be a record that nobody has read
    bool needUnpaused = false;  // the allies section has paused it
};
