// Stands in the battle's scene, lets the wheel's time pass, and tells who leaves when he may spin again.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class KV_NotificationData;

class WOF_Manager : public Component {
public:
    Usual<KV_NotificationData> wheelTurnsAgain;
    FIELDS(WOF_Manager, Component, wheelTurnsAgain)

protected:
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    Interval contUpdate = Interval::FromNowOn(1);
};
