#include "game/progression/pass/SP_Missions.h"
#include "engine/data/Registry.h"
#include "game/core/library/Utility.h"
#include <algorithm>
#include <set>

REGISTER(SP_Mission);
REGISTER(SP_Missions);

void SP_MissionSave::AddProgress(float progress) {
    Progress += progress;
    OnChangeProgress.Raise();
}

SP_Missions::Pool SP_Missions::GetRandomMissions(int amountFree, int amountPremium) const {
    std::set<SP_MissionRequirement> asked;
    Pool drawn;
    auto draw = [&](const Pool& pool, int amount) {
        Pool chosen, repeated;
        for (auto& mission : Utility::RandomElements(pool, int(pool.size())))
            (int(chosen.size()) < amount && asked.insert(mission->missionRequirement).second ? chosen : repeated).push_back(mission);
        chosen.insert(chosen.end(), repeated.begin(), repeated.end());
        chosen.resize(std::min(chosen.size(), std::size_t(amount)));
        drawn.insert(drawn.end(), chosen.begin(), chosen.end());
    };
    draw(missionsFree, amountFree);
    draw(missionsPremium, amountPremium);
    return drawn;
}

Ref<SP_Mission> SP_Missions::GetMissionByMissionSave(const SP_MissionSave& save) const {
    auto& pool = PoolOf(save.MissionType);
    return save.Index >= 0 && std::size_t(save.Index) < pool.size() ? pool[save.Index] : nullptr;
}

int SP_Missions::GetIndexMission(const Ref<SP_Mission>& mission) const {
    auto& pool = PoolOf(mission->MissionType());
    auto found = std::ranges::find(pool, mission);
    return found == pool.end() ? -1 : int(found - pool.begin());
}

void SP_Missions::FindMistakes(Mistakes& mistakes) const {
    for (auto type : {SP_MissionType::Free, SP_MissionType::Premium})
        for (auto& mission : PoolOf(type))
            if (mission && mission->MissionType() != type)
                mistakes.Add(type == SP_MissionType::Free ? "missionsFree" : "missionsPremium", fmt::format("{} is of the other type", mission->name));
}
