// How much of what the dead lose his allies take, and how much he himself with weapon and perks. For the diary.
#pragma once
#include "engine/object/Component.h"
#include <map>

class EnemyController;

class AlliesShare {
public:
    void Look(Component& listener);  // now and then: whoever has come since is counted from now on
    double TakePercent();            // since the last time

private:
    struct Met {
        Ref<EnemyController> who;
        double left = 0;  // of his health: more than that nobody can take
    };
    std::map<const EnemyController*, Met> enemies;
    double byAllies = 0, all = 0;
};
