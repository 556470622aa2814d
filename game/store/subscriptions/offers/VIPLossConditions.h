// Offer the subscriptions after several defeats, in the same level or within a week in the same challenge. The offer comes at the
// next start of a level, followed by a pause.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"

class VIPLoseLevelCondition : public VIPOpenOfferCondition {
public:
    int amountLoses = 3;
    KV_Time cooldown;

    void Initialize() override;
    bool CheckCondition() override;
    void DoAction() override;
    FIELDS(VIPLoseLevelCondition, VIPOpenOfferCondition, amountLoses, cooldown)

private:
    void OnLose();
    void OnLevelStart();
    int levelLossCount = 0, lastLevel = 0;
};

class VIPChallengeWeeklyLossCondition : public VIPOpenOfferCondition {
public:
    int amountLoses = 3;
    KV_Time cooldown;

    void Initialize() override;
    bool CheckCondition() override;
    void DoAction() override;
    FIELDS(VIPChallengeWeeklyLossCondition, VIPOpenOfferCondition, amountLoses, cooldown)

private:
    void CheckWeek();
    void OnLose();
    void OnLevelStart();
    KV_Dictionary<std::string, int> challengeLossCount;  // defeats this week, by the challenge's name
};
