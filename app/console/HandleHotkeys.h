// The keys of --developer: F3, F4 and F5 raise income, health and attack for free, F6 kills the hero. Begin() also adds the
// console.
#pragma once
#include "engine/object/Component.h"
#include <string>

class HandleHotkeys : public Component {
public:
    std::string keyUpgradeIncome = "F3", keyUpgradeHealth = "F4", keyUpgradeAttack = "F5", keyKillProtagonist = "F6";
    static void Begin();

protected:
    void OnFrame() override;
};
