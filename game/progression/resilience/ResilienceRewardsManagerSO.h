// The resilience rewards: gifts that unlock one after the other as time passes, also while the player is away. Claiming a
// gift starts the wait for the next. After a level's last gift comes the next level; the last level's list repeats. There is
// one, "@ResilienceRewards".
#pragma once
#include "engine/data/Filled.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/events/KV_SharedReference.h"

class KV_SaveGroup;
class KV_SoundSet;
class Period;
class RR_ListSteps;
class RR_Step;

class ResilienceRewardsManagerSO : public ConfigAsset {
public:
    KV_SharedIntReference levelUnlock;     // 0: never
    Filled<Ref<RR_ListSteps>> steps;       // by level
    Usual<KV_SaveGroup> save{"ResilienceSave"};
    Ref<KV_SoundSet> SFX_Reward;

    KV_ObserverEvent<> OnResilienceLevelUpgrade, OnEndClaim, OnStartClaim, OnClaim, OnInitialize;

    void OnEnable() override;
    void Initialize();
    bool Initialized() const { return initialized; }

    int Level() const { return level; }          // counts from 1
    int StepLevel() const { return stepLevel; }  // the current gift of the level, from 1
    const RR_ListSteps& CurrentSteps() const;
    const RR_Step& CurrentStep() const;
    bool Claiming() const { return claiming; }   // the current step is still unlocking
    TimeSpan TimeLeftStep() const;               // below zero once the gift is ready

    void StartClaim();
    void CheckEndClaim();
    void ClaimRewardStep(Vector3 position, int index);

    FIELDS(ResilienceRewardsManagerSO, ConfigAsset, levelUnlock, steps, save, SFX_Reward)

private:
    void Load();
    bool EndLevel();         // moves to the next level if all steps are done; else false
    Period GetWait() const;  // how long the current step unlocks

    bool initialized = false, claiming = false;
    int stepLevel = 1, level = 1;
};
