// Computes the damage per second of the hero and his allies whenever it may have changed, and its average over the level. UITapFever writes
// it on the fever bar.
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
    std::vector<LargeValue> levelDPS;  // each value since the level began
};
