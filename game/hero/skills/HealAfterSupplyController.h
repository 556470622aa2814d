// The passive skill PS_SPP_PUR_HLT_REG_OBT, as a component of the hero: for X seconds after the player has opened a supply, the hero gets Y
// percent of his health each second. Another supply begins those seconds anew.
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
