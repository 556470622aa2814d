// Runs the slot machine's event in the battle's scene: checks every minute whether the fair is in town, and invites the player
// between two levels: at every third level's start, after a lost challenge, a visit to camp or store, or a week's reward.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/Interval.h"
#include "game/core/library/KV_Time.h"

class KV_MissionsManagerSO;
class TabData;
class UIWindow;

class SlotMachineManager : public Component {
public:
    Usual<KV_MissionsManagerSO> weeklyMissions;
    Needed<UIWindow> incentivePopupSlotMachine;
    KV_Time incentivePopupCooldown{24, 0, 0};
    FIELDS(SlotMachineManager, Component, weeklyMissions, incentivePopupSlotMachine, incentivePopupCooldown)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override { if (!isPaused) RefreshEvent(); }

private:
    void RefreshEvent();
    void OnLevelStart();
    void TryToOpenIncentivePopup();
    void OpenPopupIncentive();
    bool CanOpenIncentivePopup() const;

    Interval timeToCheck{60};
    int contLevelStarts = 0;
    bool hasLostChallenge = false;  // since the last level start
};
