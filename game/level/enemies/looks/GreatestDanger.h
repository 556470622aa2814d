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
    float ahead = 4;     // metres before the hero, who hides whoever stands right before him
    float overHead = 1;  // metres

    static void Watch(EnemyController&);
    static void Forget(EnemyController&);

    FIELDS(GreatestDanger, Component, skull, ahead, overHead)

protected:
    void OnAfterFrame() override;

private:
    EnemyController* Find() const;
    void Mark(EnemyController*);

    Ref<EnemyController> marked;
    Ref<FigureModel> figure;
};
