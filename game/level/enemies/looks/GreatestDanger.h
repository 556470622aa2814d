// Marks the most dangerous enemy of the battle, one at a time: it is red and has a skull over its head; a giant has the skull on his health
// bar. Only enemies whose figure is "outlined" can be marked: a giant before a brute, a brute before any other, and of equals the one that
// the player sees best in front of the hero.
#pragma once
#include "engine/object/Component.h"

class EnemyController;
class WorldLabel;

class GreatestDanger : public Component {
public:
    Needed<WorldLabel> skull;
    float ahead = 8;       // metres in front of the hero: of equals, the enemy nearest to there is marked, since the hero hides nearer ones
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
