// The compensation that the player can collect now, for the popup UICompensation.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/services/compensation/KV_CompensationReward.h"

struct CompensationData;

class KV_CompensationRewardsData : public ConfigAsset {
public:
    Event<> OnPublish;  // there is a compensation now, or another one

    bool HasCompensation() const { return hasCompensation; }
    const std::string& CompensationId() const { return compensationId; }
    const std::string& Title() const { return title; }
    const std::string& Message() const { return message; }
    const std::vector<KV_CompensationReward>& Rewards() const { return rewards; }

    void SetCompensation(const CompensationData&);
    void Clear();

    FIELDS(KV_CompensationRewardsData, ConfigAsset)

protected:
    void OnEnable() override { Clear(); }

private:
    bool hasCompensation = false;
    std::string compensationId, title, message;
    std::vector<KV_CompensationReward> rewards;
};
