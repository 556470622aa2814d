// Keeps an enemy in a crowd from standing inside the others: it is pushed away smoothly, and never towards the hero.
#pragma once
#include "engine/object/Math.h"
#include "engine/physics/LayerMask.h"

class Collider;
class SceneObject;

class ElbowRoom {
public:
    void Begin(int number);  // any number that differs from enemy to enemy, so that not all of them look around in the same frame
    void Keep(SceneObject&, const Collider& body, LayerMask others);

private:
    Vector3 pushed{0};  // how far the others still push it
    int turnToLook = 0;
};
