// A prize of the slot machine: three equal pictures in a row win the jackpot, two win less. Also the missions that pay tokens for
// more spins.
#pragma once
#include "game/economy/Reward.h"
#include "game/progression/Gate.h"
#include "game/progression/missions/KV_MissionSO.h"

class SM_Reward : public ConfigAsset {
public:
    std::string id;  // for analytics
    Reward twoThirdsReward, jackpotReward;
    Gate opens;

    const Reward& GetReward(bool isJackpot) const { return isJackpot ? jackpotReward : twoThirdsReward; }
    bool IsLocked() const { return !opens.IsOpen(); }
    bool IsWhole() const { return twoThirdsReward != Reward{} && jackpotReward != Reward{}; }  // only a reward with both prizes can be won
    void FindMistakes(Mistakes& mistakes) const { if (!IsWhole()) mistakes.Add("jackpotReward", "it needs both rewards: else nobody ever wins it"); }
    FIELDS(SM_Reward, ConfigAsset, id, twoThirdsReward, jackpotReward, opens)
};

class SM_MissionSO : public KV_MissionSO {
public:
    int amountTokenReward = 1;
    FIELDS(SM_MissionSO, KV_MissionSO, amountTokenReward)
};
