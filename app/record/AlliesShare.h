// Measures which share of the damage to enemies the allies do; the rest is the hero's, by weapon and perks. For the Diary.
#pragma once
#include "engine/object/Component.h"
#include <map>

class EnemyController;

class AlliesShare {
public:
    void Look(Component& listener);  // to be called regularly: starts to count the damage to new enemies
    double TakePercent();            // the allies' share since the last call

private:
    struct Met {
        Ref<EnemyController> who;
        double left = 0;  // the enemy's health: a hit can't take more than that
    };
    std::map<const EnemyController*, Met> enemies;
    double byAllies = 0, all = 0;
};
