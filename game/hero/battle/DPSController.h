// Keeps the damage per second that the player sees, and its average over the level. UITapFever writes it on the fever bar.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/SharedLargeValue.h"

class BoostSO;
class PlayerController;

class DPSController : public Component {
public:
    Usual<BoostSO> damageBoost, alliesDamageBoost;
    Usual<SharedInt> averageDPS;

    void CalcDPS();
    void OnLevelStart();     // begins the average anew
    void SetAverageDPS();

    FIELDS(DPSController, Component, damageBoost, alliesDamageBoost, averageDPS)
    OPERATIONS(DPSController, CalcDPS)

protected:
    void OnFirstFrame() override;

private:
    Ref<PlayerController> playerController;
    std::vector<LargeValue> levelDPS;  // one for each time that it was worked out
};
