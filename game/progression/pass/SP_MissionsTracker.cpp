#include "game/progression/pass/SP_MissionsTracker.h"
#include "engine/data/Registry.h"
#include "game/ads/AdsBoard.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/economy/EconomyBoard.h"
#include "game/level/BattleBoard.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/store/supplies/TimedSupply.h"

REGISTER(SP_MissionsTracker);

void SP_MissionsTracker::Initialize() {
    if (!std::exchange(initialized, true)) Listen(true);
}

void SP_MissionsTracker::Shutdown() {
    if (std::exchange(initialized, false)) Listen(false);
    ClearMissionTrackers();
}

void SP_MissionsTracker::Listen(bool isOn) {
    using enum SP_MissionRequirement;
    auto hear = [&](auto&& event, auto count) {
        event->Unregister(this, count);
        if (isOn) event->Register(this, count);
    };
    hear(&TheAllies().roster->OnRecruit, &SP_MissionsTracker::Count<RecruitAllies>);
    hear(&TheAllies().roster->OnMerge, &SP_MissionsTracker::Count<MergeAllies>);
    if (timedSupply) hear(&timedSupply->OnCollect, &SP_MissionsTracker::Count<OpenTimedSupplies>);
    hear(TheBattle().onBossDie, &SP_MissionsTracker::Count<KillBosses>);
    hear(TheBattle().onCommonBossDie, &SP_MissionsTracker::Count<KillBosses>);
    hear(TheEconomy().onOpenSupply, &SP_MissionsTracker::Count<OpenSupplies>);
    hear(TheBattle().onZombieDie, &SP_MissionsTracker::Count<KillZombies>);
    hear(TheAds().videoWatched, &SP_MissionsTracker::Count<WatchAds>);
}

void SP_MissionsTracker::Tracker(SP_MissionRequirement requirement, float progress) {
    if (auto event = events.find(requirement); event != events.end()) event->second.Raise(progress);
}

void SP_MissionsTracker::ClearMissionTrackers() {
    for (auto& [requirement, event] : events) event.Reset();
    events.clear();
}

SP_MissionState SP_MissionsTracker::GetMissionState(const SP_MissionSave& save) const {
    if (save.Claimed) return SP_MissionState::Claimed;
    return IsMissionCompleted(save) ? SP_MissionState::Ready : SP_MissionState::Available;
}

bool SP_MissionsTracker::IsMissionCompleted(const SP_MissionSave& save) const {
    auto mission = missions->GetMissionByMissionSave(save);
    return mission && save.Progress >= mission->Goal();
}
