// Updates the wheel of fortune once a second in the battle's scene, and schedules a notification for the next day's spins when
// the player leaves the game.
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
