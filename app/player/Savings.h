// The scripted player saves half of his ingots until he can pay for another hero.
#pragma once
#include "engine/object/Ref.h"
#include <vector>

class HeroData;
class SceneObject;

class Savings : public Object {
public:
    Savings();
    bool AreNeededFor(const SceneObject& button);  // whether the button costs more ingots than he has left beside his savings

private:
    std::vector<HeroData*> heroes;
    double aside = 0;
};
