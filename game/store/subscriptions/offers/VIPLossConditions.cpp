/*
 * Counts defeats and turns enough of them into an offer. A defeat only raises a count; the check
 * and the offer follow at a later onLevelStart. The level count lives in memory, while the
 * challenge counts are written to the subscription save.
 */
#include "game/store/subscriptions/offers/VIPLossConditions.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"

REGISTER(VIPLoseLevelCondition);
REGISTER(VIPChallengeWeeklyLossCondition);

static const char* levelRestKey = "VIP_LevelLossCooldown";
static const char* challengeRestKey = "VIP_WeeklyChallengeCooldown";
static const char* lossesKey = "VIP_WeeklyChallengeLoses";

// ---- levels

void VIPLoseLevelCondition::Initialize() {
    // With a subscription nothing is registered, so no defeat is counted.
    if (IsVip()) return;
    levelLossCount = 0;
    lastLevel = TheRun().Level();
    TheRun().onLevelLose->Register(this, &VIPLoseLevelCondition::OnLose);
    TheRun().onLevelStart->Register(this, &VIPLoseLevelCondition::OnLevelStart);
}

void VIPLoseLevelCondition::OnLose() {
    // Defeats during the pause don't count, so after it the player needs amountLoses new ones.
    if (GetRest(levelRestKey, cooldown).IsOver()) ++levelLossCount;
}

void VIPLoseLevelCondition::OnLevelStart() {
    // std::exchange stores the new level and returns the old one. With amountLoses 3, three
    // defeats in level 7 and another start of 7 make an offer; a start of 8 instead sets the count
    // to 0.
    if (std::exchange(lastLevel, TheRun().Level()) != TheRun().Level()) levelLossCount = 0;
    else if (CheckCondition()) DoAction();
}

bool VIPLoseLevelCondition::CheckCondition() {
    return !IsVip() && levelLossCount >= amountLoses && GetRest(levelRestKey, cooldown).IsOver();
}

void VIPLoseLevelCondition::DoAction() {
    GetRest(levelRestKey, cooldown).Begin();
    levelLossCount = 0;
    OnTriggerCondition.Raise();
}

// ---- challenges

void VIPChallengeWeeklyLossCondition::Initialize() {
    if (IsVip() || !GetRest(challengeRestKey, cooldown).IsOver()) return;
    // Must come before the counts are read, or those of a finished week would be loaded.
    CheckWeek();
    challengeLossCount = TheStore().subscriptionSave->Get<KV_Dictionary<std::string, int>>(lossesKey);
    TheBattle().challengeLose->Register(this, &VIPChallengeWeeklyLossCondition::OnLose);
    TheRun().onLevelStart->Register(this, &VIPChallengeWeeklyLossCondition::OnLevelStart);
}

void VIPChallengeWeeklyLossCondition::CheckWeek() {
    Period week(*TheStore().subscriptionSave, "VIP_WeeklyStart", TimeSpan::FromDays(7));
    if (!week.IsOver()) return;
    week.Begin();
    TheStore().subscriptionSave->Set(lossesKey, KV_Dictionary<std::string, int>());
}

void VIPChallengeWeeklyLossCondition::OnLose() {
    auto challenge = TheBattle().currentChallenge->GetValue();
    if (!challenge) return;
    ++challengeLossCount[challenge->Name];
    // Saved at each defeat, so the count goes on after a restart within the week.
    TheStore().subscriptionSave->Set(lossesKey, challengeLossCount);
}

void VIPChallengeWeeklyLossCondition::OnLevelStart() {
    if (CheckCondition()) DoAction();
}

bool VIPChallengeWeeklyLossCondition::CheckCondition() {
    // One challenge must reach amountLoses by itself: with 3, two defeats in each of two
    // challenges aren't enough.
    bool hasLost = std::ranges::any_of(challengeLossCount.entries, [this](auto& entry) { return entry.second >= amountLoses; });
    return hasLost && !IsVip() && GetRest(challengeRestKey, cooldown).IsOver();
}

void VIPChallengeWeeklyLossCondition::DoAction() {
    GetRest(challengeRestKey, cooldown).Begin();
    OnTriggerCondition.Raise();
}
