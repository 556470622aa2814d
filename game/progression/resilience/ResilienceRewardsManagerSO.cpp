#include "game/progression/Gate.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/time/Period.h"
#include "game/progression/resilience/ResilienceSteps.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(ResilienceRewardsManagerSO);

void ResilienceRewardsManagerSO::OnEnable() {
    initialized = claiming = false;
    stepLevel = level = 1;
}

// ---- beginning

void ResilienceRewardsManagerSO::Initialize() {
    if (initialized || levelUnlock.GetValue() <= 0) return;
    if (!Gate{.level = levelUnlock}.Await({this, &ResilienceRewardsManagerSO::Initialize})) return;
    Load();
    if (!GetWait().HasBegun()) StartClaim();
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {
        mark("Main/ResilienceReward", stepLevel == 1, level);  // a new level of gifts
        mark("Main/ResilienceReward/Ready", !claiming);
    });
    initialized = true;
    OnInitialize.Raise();
}

/// EndLevel() is for a saved step that its level no longer has: a new version may have a shorter list.
void ResilienceRewardsManagerSO::Load() {
    level = std::max(1, save->Get("Level", 1));
    stepLevel = std::max(1, save->Get("StepLevel", 1));
    EndLevel();
    claiming = save->Get("Claiming", false);
}

bool ResilienceRewardsManagerSO::EndLevel() {
    if (stepLevel <= int(CurrentSteps().steps.size())) return false;
    ++level;
    stepLevel = 1;
    return true;
}

// ---- where the player is

const RR_ListSteps& ResilienceRewardsManagerSO::CurrentSteps() const { return *steps[std::min(std::size_t(level), steps.size()) - 1]; }
const RR_Step& ResilienceRewardsManagerSO::CurrentStep() const { return *CurrentSteps().steps[stepLevel - 1]; }
Period ResilienceRewardsManagerSO::GetWait() const { return {*save, "TimeStartStep", CurrentStep().unlockTimer.GetTimeSpan()}; }
TimeSpan ResilienceRewardsManagerSO::TimeLeftStep() const { return GetWait().GetLeft(); }

void ResilienceRewardsManagerSO::StartClaim() {
    GetWait().Begin();
    save->Set("Claiming", claiming = true);
    OnStartClaim.Raise();
}

void ResilienceRewardsManagerSO::CheckEndClaim() {
    if (!claiming || !GetWait().IsOver()) return;
    save->Set("Claiming", claiming = false);
    OnEndClaim.Raise();
}

/// Saves the step and its level in one write, so that no save ever holds a step that its level lacks.
void ResilienceRewardsManagerSO::ClaimRewardStep(Vector3 position, int index) {
    if (!initialized || claiming || index != stepLevel) return;
    CurrentStep().Claim(position, index);
    KV_AudioHelper::Play(SFX_Reward);
    ++stepLevel;
    const bool isLast = EndLevel();
    save->Set("Level", level, false);
    save->Set("StepLevel", stepLevel);
    claiming = true;  // listeners of OnClaim see the next step unlocking
    OnClaim.Raise();
    if (isLast) OnResilienceLevelUpgrade.Raise();
    StartClaim();
}
