// The scripted player puts half of his ingots aside until he can pay for another hero.
#pragma once
#include "engine/object/Ref.h"
#include <vector>

class HeroData;
class SceneObject;

class Savings : public Object {
public:
    Savings();
    bool AreNeededFor(const SceneObject& button);  // it asks for more than he has left for anything else

private:
    std::vector<HeroData*> heroes;
    double aside = 0;
};
