// Lets fingers reach objects of the world where no element of the interface lies: the first collider on `layers` that the camera
// sees there. That object gets the events of PointerEvents.h as an element does, or else the object of this component, such as a
// camera that a finger moves. If there are several WorldReaches, the one that was enabled last is asked first.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

class WorldReach : public Component {
public:
    LayerMask layers;

    static const std::vector<WorldReach*>& GetAll();
    /// The object at a pixel, or the component's own if nothing stands there. If an override returns null, the next WorldReach is
    /// asked.
    virtual SceneObject* FindAt(Vector2 pixel) const;

    FIELDS(WorldReach, Component, layers)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
