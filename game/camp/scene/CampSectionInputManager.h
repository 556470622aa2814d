// Finds the building that a finger taps: it comes down and goes up on the same one, and has not moved the camera meanwhile.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

class Building;
class Camera;
class PanZoom;

class CampSectionInputManager : public Component {
public:
    LayerMask layers;
    Needed<Camera> camera;

    bool CanInteract() const;
    Building* TryGetBuilding(Vector2 pixel) const;  // none if nothing stands there

    FIELDS(CampSectionInputManager, Component, layers, camera)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<PanZoom> panZoom;
    Ref<Building> building;  // where the finger came down
};
