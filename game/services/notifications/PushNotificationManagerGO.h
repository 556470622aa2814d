// Asks the player to allow notifications when he has just begun to wait for something, such as a building or new keys. It asks in
// the next break between two levels, after the first such moment, and once in the life of an installation.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"

class KV_MissionsManagerSO;
class PushNotificationManagerSO;
class ResilienceRewardsManagerSO;
class SurvivorPassManager;
class TabData;

class PushNotificationManagerGO : public Component {
public:
    Usual<PushNotificationManagerSO> pushNotificationManager{"PushNotifications"};
    Usual<KV_MissionsManagerSO> dailyMissions;
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};
    Usual<TabData> campTab{"CampSection"};
    Usual<SharedVoidEvent> onWheelClaimed;
    LocalizedString LOC_WheelSpin, LOC_KeyFinished, LOC_CampExit, LOC_CampConstruction, LOC_DailyMission, LOC_PassMission, LOC_ResilienceRewards,
        LOC_TrainingStart;

    FIELDS(PushNotificationManagerGO, Component, pushNotificationManager, dailyMissions, survivorPassManager, resilienceRewardsManager,
           campTab, onWheelClaimed, LOC_WheelSpin, LOC_KeyFinished, LOC_CampExit, LOC_CampConstruction,
           LOC_DailyMission, LOC_PassMission, LOC_ResilienceRewards, LOC_TrainingStart)

protected:
    void OnFirstFrame() override;

private:
    void EnableTriggers();
    void Ask(const char* method, const LocalizedString& text);
    bool IsCalledForKeys() const;
    bool IsCalledForStorages() const;
    bool IsCalledForBuilding() const;
    bool HasClaimedPassMissions() const;
    bool WaitsLongForGift() const;

    bool areTriggersEnabled = false;
};
