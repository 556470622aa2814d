// Whoever looks up finds one danger first. Of all the dead that one should see coming (their figures are outlined) a single one
// has a red line and a skull over his head: a giant before a brute, a brute before the others, and of equals whoever is best seen
// before the hero.
#pragma once
#include "engine/object/Component.h"

class EnemyController;
class FigureModel;
class WorldLabel;

class GreatestDanger : public Component {
public:
    Needed<WorldLabel> skull;
    float ahead = 4;       // metres before the hero, who hides whoever stands right before him
    float overBar = 1.7f;  // metres over where an enemy's offsetBar ends: clear of his bar, and of the hero's

    static void Watch(EnemyController&);
    static void Forget(EnemyController&);

    FIELDS(GreatestDanger, Component, skull, ahead, overBar)

protected:
    void OnAfterFrame() override;

private:
    EnemyController* Find() const;
    void Mark(EnemyController*);

    Ref<EnemyController> marked;
    Ref<FigureModel> figure;
};
