// What the services outside the game are asked about, and compensations as their service writes them.
#pragma once
#include "engine/data/Fields.h"
#include <string>
#include <vector>

enum class KV_CompensationType { Currency, Supply, Crate };
NAMES(KV_CompensationType, Currency, Supply, Crate)

struct CompensationRewardData {
    std::string rewardType;  // the name of a KV_CompensationType
    std::string rewardId;    // of a currency its name
    double amount = 0;
    FIELDS(CompensationRewardData, NoBase, rewardType, rewardId, amount)
};

struct CompensationData {
    std::string compensationId;
    std::string title;
    std::string message;
    std::vector<CompensationRewardData> rewards;
    FIELDS(CompensationData, NoBase, compensationId, title, message, rewards)
};
