// What developers may do to a running game: --command "5 load_level 30, 6 add_money 1000000". Players never reach it.
#pragma once
#include "engine/object/Component.h"

class AllCommands {
public:
    static bool Run(const std::string& text);  // false if there is no such command
};

/// F3, F4 and F5 raise income, health and attack for nothing; F6 kills the hero.
class HandleHotkeys : public Component {
public:
    std::string keyUpgradeIncome = "F3", keyUpgradeHealth = "F4", keyUpgradeAttack = "F5", keyKillProtagonist = "F6";
    static void Begin();

protected:
    void OnFrame() override;
};
