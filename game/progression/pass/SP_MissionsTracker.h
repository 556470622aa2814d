// Tells the season pass's missions what happens in the game. A listener registers for one kind of requirement with TrackMission.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "game/allies/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/progression/types.h"
#include <map>

class SP_MissionSave;
class SP_Missions;
class TimedSupply;

// Keeps one event for each requirement, made when the first listener registers. Registering works
// before Initialize, but the game's events count only after it. Disabling the asset lets go of
// both the sources and the listeners.
class SP_MissionsTracker : public ConfigAsset {
public:
    Usual<SP_Missions> missions{"PassMissions"};
    // May be left unset; Listen then skips this source.
    Usual<TimedSupply> dailyWeapons;

    void Initialize();
    void Shutdown();
    template <class T, class Does> void TrackMission(SP_MissionRequirement requirement, T* receiver, Does does) {
        // Removes an earlier registration of the same receiver and method, so that tracking twice
        // doesn't count each step twice.
        UntrackMission(requirement, receiver, does);
        events[requirement].Register(receiver, does);
    }
    template <class T, class Does> void UntrackMission(SP_MissionRequirement requirement, T* receiver, Does does) {
        if (auto event = events.find(requirement); event != events.end()) event->second.Unregister(receiver, does);
    }
    void Tracker(SP_MissionRequirement requirement) { Tracker(requirement, 1); }
    void Tracker(SP_MissionRequirement, float progress);
    void ClearMissionTrackers();

    SP_MissionState GetMissionState(const SP_MissionSave&) const;
    bool IsMissionCompleted(const SP_MissionSave&) const;

    FIELDS(SP_MissionsTracker, ConfigAsset, missions, dailyWeapons)

protected:
    void OnDisable() override { Shutdown(); }

private:
    // The requirement is a template argument, so each one yields a handler without parameters that
    // Listen can pass on.
    template <SP_MissionRequirement requirement> void Count() { Tracker(requirement); }
    void Listen(bool isOn);

    std::map<SP_MissionRequirement, KV_ObserverEvent<float>> events;
    bool initialized = false;
};
