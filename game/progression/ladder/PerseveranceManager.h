// The perseverance ladder: rewards that the player takes one after the other. When a cycle ends, the ladder begins again at the
// bottom. There is one, "@PerseveranceManager" in content/missions/ladder.json; it opens with a quest.
#pragma once
#include "engine/data/Filled.h"
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Time.h"

class IAPItemData;
class KV_SaveGroup;
class KV_SoundSet;
class Period;
class PerseveranceSteps;
class SceneObject;
struct Gate;

class PerseveranceManager : public ConfigAsset {
public:
    Filled<Ref<PerseveranceSteps>> Steps;
    KV_Time RefreshTimer;      // how long a cycle lasts
    Usual<KV_SaveGroup> perseveranceSave;
    int QuestToUnlock = 0;     // counts from 1
    Ref<KV_SoundSet> SFX_Reward;

    KV_ObserverEvent<> OnRefresh, OnCompleteStep, OnUnlock;  // a new cycle; a step was taken; the ladder has opened

    void Init();
    bool Unlocked() const;
    TimeSpan GetTimeLeft() const;
    void CheckCycle();         // begins the next cycle if this one is over
    void Refresh();            // begins the next cycle now

    int CurrentStepIndex() const;           // from 0; also how many steps were taken
    Ref<PerseveranceSteps> CurrentStep() const;  // none once all steps were taken
    bool IsCompleted(const Ref<PerseveranceSteps>&) const;
    bool IsCurrent(const Ref<PerseveranceSteps>& step) const { return step && CurrentStep() == step; }
    bool IsUnlocked(const Ref<PerseveranceSteps>& step) const { return IsCompleted(step) || IsCurrent(step); }

    /// Pays the step and moves on to the next, but only if it is the current one.
    void ReceiveRewardStep(const Ref<PerseveranceSteps>&, const Ref<SceneObject>& target = {}, bool byCoupon = false);
    /// Pays a step that the player has given a video or money for, even if the ladder has moved on meanwhile.
    void ReceivePaidStep(const Ref<PerseveranceSteps>&, const Ref<SceneObject>& target = {}, bool byCoupon = false);
    void ReceivePurchasedStep(const Ref<IAPItemData>&);

    FIELDS(PerseveranceManager, ConfigAsset, Steps, RefreshTimer, perseveranceSave, QuestToUnlock, SFX_Reward)

protected:

private:
    Gate GetGate() const;
    int GetIndex(const Ref<PerseveranceSteps>&) const;
    void OnChangeQuest();
    Period GetCycle() const;

};
