// Stands in the battle's scene: looks every minute whether the fair is in town, shows its button, and invites the player now and
// then, between two levels.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/library/KV_Time.h"

class KV_SaveGroup;
class SlotMachineManagerSO;
class UIWindow;

class SlotMachineManager : public Component {
public:
    Usual<SlotMachineManagerSO> slotMachineManager{"SlotMachine"};
    Usual<SharedVoidEvent> onLevelStart;
    Needed<UIWindow> incentivePopupSlotMachine;
    KV_Time incentivePopupCooldown{24, 0, 0};
    FIELDS(SlotMachineManager, Component, slotMachineManager, onLevelStart, incentivePopupSlotMachine, incentivePopupCooldown)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override { if (!isPaused) RefreshEvent(); }

private:
    void RefreshEvent();
    void OnLevelStart();
    void Invite();
    bool CanOpenIncentivePopup() const;

    float timeToCheck = 0;
    int contLevelStarts = 0;
};
