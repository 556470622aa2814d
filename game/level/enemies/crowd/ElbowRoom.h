// Keeps one of a crowd out of the others. He gives way smoothly, and never towards the hero.
#pragma once
#include "engine/object/Math.h"
#include "engine/physics/LayerMask.h"

class Collider;
class SceneObject;

class ElbowRoom {
public:
    void Begin(int number);  // of his place among them: not everybody looks around in the same frame
    void Keep(SceneObject&, const Collider& body, LayerMask others);

private:
    Vector3 pushed{0};  // what his neighbours still move him by
    int turnToLook = 0;
};
