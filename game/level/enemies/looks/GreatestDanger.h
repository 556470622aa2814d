// Whoever looks up finds one danger first. Of all the dead that one should see coming (their figures are outlined) a single one
// is red and has a skull over his head, or a giant on his health bar: a giant before a brute, a brute before those who burst or
// call others, and of equals whoever is best seen before the hero.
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
