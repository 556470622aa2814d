// Starts a set of missions when the battle's scene starts, and begins the next set in time.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class KV_MissionsManagerSO;
class KV_NotificationData;

class KV_MissionsManager : public Component {
public:
    Needed<KV_MissionsManagerSO> missionsManager;
    Usual<KV_NotificationData> dailyMissionnotification{"NewMissions"};  // scheduled for the next set when the player leaves the game
    FIELDS(KV_MissionsManager, Component, missionsManager, dailyMissionnotification)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    Interval contUpdate{0.5f};
};
