// What fingers reach in the world, where no element lies: the first body on these layers that the camera sees there. It hears of
// them as an element does (PointerEvents.h); then the object that this component is on, such as a camera that a finger moves.
// Of several, the one that came last is asked first.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

class WorldReach : public Component {
public:
    LayerMask layers;

    static const std::vector<WorldReach*>& GetAll();
    /// Its own object, if nothing stands there; none, and the next one is asked.
    virtual SceneObject* FindAt(Vector2 pixel) const;

    FIELDS(WorldReach, Component, layers)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
