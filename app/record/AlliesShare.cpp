/*
 * Each Look refreshes the health of the enemies and hooks a damage listener onto new ones; the
 * listeners fill two sums, which TakePercent reads and empties.
 */
#include "app/record/AlliesShare.h"
#include "engine/object/World.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include <utility>

void AlliesShare::Look(Component& listener) {
    for (auto* one : TheWorld().FindAll<EnemyController>()) {
        Met& met = enemies[one];
        met.left = one->Died() ? 0 : double(one->Health());
        if (met.who || !one->Get<DamageController>()) continue;
        met.who = one;
        // The listener keeps a reference into the map, which holds because std::map doesn't move
        // its elements.
        one->Get<DamageController>()->Register(&listener, [this, &met](const DamageInfo& hit) {
            // A hit of 50 on an enemy with 20 left counts as 20.
            double taken = std::min(double(hit.Damage()), met.left);
            met.left -= taken;
            all += taken;
            if (hit.Origin() == DamageOrigin::Ally) byAllies += taken;
        });
    }
}

double AlliesShare::TakePercent() {
    double sum = std::exchange(all, 0), theirs = std::exchange(byAllies, 0);
    return sum > 0 ? theirs / sum * 100 : 0;
}
