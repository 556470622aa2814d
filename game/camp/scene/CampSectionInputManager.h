// Finds what a finger touches in the camp: a building, also by the name or the timer that floats over it, or the ground. Once a finger
// has moved the camera, no building receives its tap. Stands on the camera, beside PanZoom.
#pragma once
#include "engine/ui/pointer/WorldReach.h"

class CampSectionInputManager : public WorldReach {
public:
    bool CanInteract() const;
    SceneObject* FindAt(Vector2 pixel) const override;

    FIELDS(CampSectionInputManager, WorldReach)
};
