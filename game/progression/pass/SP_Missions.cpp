/*
 * Draws random missions from the two pools and translates between a mission and the index that
 * saves keep. GetIndexMission and GetMissionByMissionSave undo each other, and both choose the
 * pool by the mission's type.
 */
#include "game/progression/pass/SP_Missions.h"
#include "engine/data/Registry.h"
#include "game/core/library/Utility.h"
#include <algorithm>

REGISTER(SP_Mission);
REGISTER(SP_Missions);

void SP_MissionSave::AddProgress(float progress) {
    // The sum is updated before the event, so handlers read the new value.
    Progress += progress;
    OnChangeProgress.Raise();
}

SP_Missions::Pool SP_Missions::GetRandomMissions(int amountFree, int amountPremium) const {
    Pool drawn = GetRandomMissionsFree(amountFree), premium = GetRandomMissionsPremium(amountPremium);
    drawn.insert(drawn.end(), premium.begin(), premium.end());
    return drawn;
}
SP_Missions::Pool SP_Missions::GetRandomMissionsFree(int amount) const { return Utility::RandomElements(missionsFree, amount); }
SP_Missions::Pool SP_Missions::GetRandomMissionsPremium(int amount) const { return Utility::RandomElements(missionsPremium, amount); }

Ref<SP_Mission> SP_Missions::GetMissionByMissionSave(const SP_MissionSave& save) const {
    auto& pool = PoolOf(save.MissionType);
    // A pool of 4 accepts the indices 0 to 3. Anything else gives null, which the caller has to
    // test for.
    return save.Index >= 0 && std::size_t(save.Index) < pool.size() ? pool[save.Index] : nullptr;
}

int SP_Missions::GetIndexMission(const Ref<SP_Mission>& mission) const {
    auto& pool = PoolOf(mission->MissionType());
    auto found = std::ranges::find(pool, mission);
    return found == pool.end() ? -1 : int(found - pool.begin());
}

// A mission in the wrong pool could be drawn, but GetIndexMission would look for it in the pool of
// its own type and return -1. Empty entries are passed over.
void SP_Missions::FindMistakes(Mistakes& mistakes) const {
    for (auto type : {SP_MissionType::Free, SP_MissionType::Premium})
        for (auto& mission : PoolOf(type))
            if (mission && mission->MissionType() != type)
                mistakes.Add(type == SP_MissionType::Free ? "missionsFree" : "missionsPremium", fmt::format("{} is of the other type", mission->name));
}
