// Stands in the battle's scene: for X seconds after a supply was opened the hero gets Y percent of his health each second.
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

    void StopHeal() { isHealing = false; }

    FIELDS(HealAfterSupplyController, Component, playerController, PS_SPP_PUR_HLT_REG_OBT, healIncrease)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void SupplyManager_OnOpenSupply();

    bool isHealing = false;
    float elapsed = 0, sinceHeal = 0;
};
