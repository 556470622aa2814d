// One of the hero's parts: for X seconds after a supply was opened he gets Y percent of his health each second.
// Another supply begins those seconds anew.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class HealIncrease;
class PassiveSkillValues;
class PlayerController;

class HealAfterSupplyController : public Component {
public:
    Needed<PlayerController> playerController;
    Usual<PassiveSkillValues> PS_SPP_PUR_HLT_REG_OBT;
    Usual<HealIncrease> healIncrease;

    FIELDS(HealAfterSupplyController, Component, playerController, PS_SPP_PUR_HLT_REG_OBT, healIncrease)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void SupplyManager_OnOpenSupply();

    bool isHealing = false;
    float elapsed = 0;
    int heals = 0;
};
