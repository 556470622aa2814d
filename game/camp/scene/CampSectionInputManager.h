// What a finger reaches in the camp: a building, also by the name or the timer that floats over it, or the ground. Once the camera has
// moved, no building hears of this finger any more. It lies on the camera, which PanZoom moves.
#pragma once
#include "engine/ui/pointer/WorldReach.h"

class CampSectionInputManager : public WorldReach {
public:
    bool CanInteract() const;
    SceneObject* FindAt(Vector2 pixel) const override;

    FIELDS(CampSectionInputManager, WorldReach)
};
