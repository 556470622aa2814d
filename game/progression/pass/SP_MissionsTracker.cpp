/*
 * Turns events from the game's boards into progress for pass missions. Listen connects each source
 * to a Count handler, which calls Tracker, and Tracker raises the event of that requirement for
 * whoever registered through TrackMission. The state of a mission is worked out from its record
 * and its goal and is not stored here.
 */
#include "game/progression/pass/SP_MissionsTracker.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
#include "game/ads/AdsBoard.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/economy/EconomyBoard.h"
#include "game/level/BattleBoard.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/store/supplies/TimedSupply.h"

REGISTER(SP_MissionsTracker);

void SP_MissionsTracker::Initialize() {
    // Setting the flag makes a second call do nothing, so the sources are connected once.
    if (!std::exchange(initialized, true)) Listen(true);
}

void SP_MissionsTracker::Shutdown() {
    if (std::exchange(initialized, false)) Listen(false);
    // Runs even if Initialize never did, since TrackMission doesn't ask for it.
    ClearMissionTrackers();
}

// One list serves for connecting and disconnecting, so a source added here is also let go at
// Shutdown.
void SP_MissionsTracker::Listen(bool isOn) {
    using enum SP_MissionRequirement;
    Hear(TheAllies().roster->OnRecruit, isOn, this, &SP_MissionsTracker::Count<RecruitAllies>);
    Hear(TheAllies().roster->OnMerge, isOn, this, &SP_MissionsTracker::Count<MergeAllies>);
    if (dailyWeapons) Hear(dailyWeapons->OnCollect, isOn, this, &SP_MissionsTracker::Count<OpenTimedSupplies>);
    Hear(TheBattle().onBossDie, isOn, this, &SP_MissionsTracker::Count<KillBosses>);
    Hear(TheBattle().onCommonBossDie, isOn, this, &SP_MissionsTracker::Count<KillBosses>);
    Hear(TheEconomy().onOpenSupply, isOn, this, &SP_MissionsTracker::Count<OpenSupplies>);
    Hear(TheBattle().onZombieDie, isOn, this, &SP_MissionsTracker::Count<KillZombies>);
    Hear(TheAds().videoWatched, isOn, this, &SP_MissionsTracker::Count<WatchAds>);
    Hear(TheAds().videoSpared, isOn, this, &SP_MissionsTracker::Count<WatchAds>);  // for players who have paid to see no videos
}

void SP_MissionsTracker::Tracker(SP_MissionRequirement requirement, float progress) {
    // Uses find and not the index operator, so that an event nobody follows leaves no empty entry
    // in the map.
    if (auto event = events.find(requirement); event != events.end()) event->second.Raise(progress);
}

void SP_MissionsTracker::ClearMissionTrackers() {
    for (auto& [requirement, event] : events) event.Reset();
    events.clear();
}

SP_MissionState SP_MissionsTracker::GetMissionState(const SP_MissionSave& save) const {
    // Comes first so that a claimed record stays claimed even if its mission can no longer be
    // found.
    if (save.Claimed) return SP_MissionState::Claimed;
    return IsMissionCompleted(save) ? SP_MissionState::Ready : SP_MissionState::Available;
}

bool SP_MissionsTracker::IsMissionCompleted(const SP_MissionSave& save) const {
    auto mission = missions->GetMissionByMissionSave(save);
    // A record whose mission is gone is never complete; it stays Available and can't be claimed.
    return mission && save.Progress >= mission->Goal();
}
