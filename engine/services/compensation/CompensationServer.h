// The web service for compensations: rewards that it owes to single players, after an incident for example. The stand-in reads them
// from its file, "services/compensations.json" in the player's data folder, and notes there what was claimed:
//   {"compensations": [{"compensationId": "fair-7", "title": "Sorry!", "message": "Saturday's fair closed too early.",
//                       "rewards": [{"rewardType": "Currency", "rewardId": "Ingot", "amount": 50}]}]}
// A claim that is repeated gets the same answer, because the first one may have been lost on the way.
#pragma once
#include "engine/services/Service.h"

struct CompensationRewardData {
    std::string rewardType;  // "Currency", "Supply" or "Crate"
    std::string rewardId;    // for a currency, its name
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

struct CompensationCheckResponse {
    bool success = false;
    bool hasCompensation = false;
    std::vector<CompensationData> compensations;
    std::string error, message;
    bool HasValidCompensations() const { return success && hasCompensation && !compensations.empty(); }
    FIELDS(CompensationCheckResponse, NoBase, success, hasCompensation, compensations, error, message)
};

struct CompensationClaimResponse {
    bool success = false;
    std::string compensationId, title, message, claimedAt;
    std::vector<CompensationRewardData> claimedRewards;
    std::string error;
    FIELDS(CompensationClaimResponse, NoBase, success, compensationId, title, message, claimedAt, claimedRewards, error)
};

class CompensationServer {
public:
    static constexpr std::string_view address = "local://compensations";

    CompensationServer() { Services::Read("compensations", kept); }
    void Owe(CompensationData);

    CompensationCheckResponse Check() const;
    CompensationClaimResponse Claim(const std::string& compensationId);

private:
    struct Kept {
        std::vector<CompensationData> compensations;
        std::vector<std::string> claimed;
        FIELDS(Kept, NoBase, compensations, claimed)
    };
    bool IsClaimed(const CompensationData& one) const { return std::ranges::find(kept.claimed, one.compensationId) != kept.claimed.end(); }
    Kept kept;
};
