// Stands in the battle's scene, lets the wheel's time pass, and tells who leaves when he may spin again.
#pragma once
#include "engine/object/Component.h"

class KV_NotificationData;
class WheelOfFortuneManager;

class WOF_Manager : public Component {
public:
    Usual<WheelOfFortuneManager> wheelOfFortuneManager{"Wheel"};
    Ref<KV_NotificationData> spinsNotification;
    FIELDS(WOF_Manager, Component, wheelOfFortuneManager, spinsNotification)

protected:
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    float contUpdate = 1;  // seconds since the last look
};
