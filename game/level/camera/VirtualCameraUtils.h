// Shakes the camera on its object, and zooms it. A new shake or zoom replaces the running one, and begins from where that has brought it.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class VirtualCamera;

class VirtualCameraUtils : public Component {
public:
    void ShakeHard() { ShakeCustom(1.2f, 1, {}, 1.2f); }
    void ShakeWarn() { ShakeCustom(0.8f, 1, {}, 1); }
    void ShakeLight() { ShakeCustom(0.8f, 1, {}, 0.6f); }
    void ShakeCustom(float amplitude, float frequency, Vector3 pivot, float seconds);

    void ZoomIn(float degrees, float offsetY, float seconds);  // degrees less than the usual field of view
    void ZoomOut(float seconds);
    void ZoomInOut(float degrees, float offsetY, float holdSeconds);

    FIELDS(VirtualCameraUtils, Component)
    OPERATIONS(VirtualCameraUtils, ShakeHard, ShakeWarn, ShakeLight, ShakeCustom, ZoomIn, ZoomOut, ZoomInOut)

protected:
    void OnCreate() override;

private:
    void TakeLens();
    Routine HoldZoom(float degrees, float offsetY, float holdSeconds);
    void Sway(float way);
    void ZoomTo(float fieldOfView, float offsetY, float seconds);

    Ref<VirtualCamera> virtualCamera;
    float originalFieldOfView = 60, originalTrackedOffsetY = 0;
    float shakeFrom = 0, shakeTo = 0;
    Tween shake, zoomField, zoomOffset;
    Routines::Id zoomInOut{};
};
