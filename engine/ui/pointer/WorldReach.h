// What fingers reach in the world, where no element lies: the first body on these layers that the camera sees there. It hears of
// them as an element does (PointerEvents.h); then the object that this component is on, such as a camera that a finger moves.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

class WorldReach : public Component {
public:
    LayerMask layers;

    static WorldReach* FindCurrent();                 // that of the scene which came last, or none
    virtual SceneObject* FindAt(Vector2 pixel) const;  // its own object, if nothing stands there

    FIELDS(WorldReach, Component, layers)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
