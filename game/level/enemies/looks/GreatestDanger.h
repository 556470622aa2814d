// Marks the greatest danger in a battle, one enemy at a time: it is red and has a skull over its head, or a giant on his health bar.
// Only enemies whose figures are outlined count: a giant before a brute, a brute before those who burst or call others, and of equals
// the one that is best seen before the hero.
#pragma once
#include "engine/object/Component.h"

class EnemyController;
class WorldLabel;

class GreatestDanger : public Component {
public:
    Needed<WorldLabel> skull;
    float ahead = 8;       // metres before the hero, who hides whoever stands right before him
    float overBar = 1.7f;  // metres over where an enemy's offsetBar ends: clear of his bar, and of the hero's

    static void Watch(EnemyController&);
    static void Forget(EnemyController&);

    FIELDS(GreatestDanger, Component, skull, ahead, overBar)

protected:
    void OnAfterFrame() override;

private:
    EnemyController* Find() const;

    Ref<EnemyController> marked;
};
