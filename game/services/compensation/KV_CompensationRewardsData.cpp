/*
 * Holds the one compensation on offer, which SetCompensation replaces as a whole and Clear
 * empties.
 */
#include "game/services/compensation/KV_CompensationRewardsData.h"
#include "engine/data/Registry.h"
#include "engine/services/compensation/CompensationServer.h"
#include "game/core/library/Utility.h"

REGISTER(KV_CompensationRewardsData);

void KV_CompensationRewardsData::SetCompensation(const CompensationData& data) {
    // A blank id counts as no compensation, and no event is raised.
    if (Utility::IsBlank(data.compensationId)) return Clear();
    hasCompensation = true;
    compensationId = data.compensationId;
    title = data.title;
    message = data.message;
    rewards = KV_CompensationRewardMapper::ToRewards(data.rewards);
    // Comes last, because listeners may read the new values at once.
    OnPublish.Raise();
}

void KV_CompensationRewardsData::Clear() {
    hasCompensation = false;
    compensationId.clear();
    title.clear();
    message.clear();
    rewards.clear();
}
