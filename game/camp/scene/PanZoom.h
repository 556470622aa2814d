// Moves and zooms the camera that looks down on the camp, by one or two fingers, or by a mouse and its wheel. The touched place stays
// under the finger. A gesture that has moved or zoomed the camera is no tap: ActionDid() is true until all fingers are up.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/time/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"

class Camera;
struct Touch;

class PanZoom : public Component, public PointerPressed, public PointerDragged {
public:
    HapticType vibrationFeedback = HapticType::SoftImpact;
    float zoomOutMin = 1, zoomOutMax = 8;  // half the height of the view, in metres
    float across = 0;                     // metres that the farthest view shows at least, however narrow the window is
    float maxX = 40, minX = -40, maxZ = 40, minZ = -40;  // limits of the camera, in metres from where it started

    bool ActionDid() const { return wasZooming || wasMoved; }
    float Zoom() const;
    float ZoomOutMin() const { return zoomOutMin; }
    float ZoomOutMax() const { return zoomOutMax; }
    Camera* GetCamera() const;
    void SetCameraPosition(Vector3);  // local position; takes a second, in which touches are ignored
    void StopInputs();                // ignores the fingers that touch now, until all are up

    FIELDS(PanZoom, Component, vibrationFeedback, zoomOutMin, zoomOutMax, across, maxX, minX, maxZ, minZ)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDestroy() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { Vibrate(); }
    void OnDragBegin(const PointerEvent&) override {}
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override {}

private:
    Vector3 GetGround(Vector2 pixel) const;
    void Vibrate() const;
    void Pinch(const Touch&, const Touch&);
    bool IsStopped() const;
    void ZoomBy(float metres);
    float GetFarthest() const;

    Vector3 startPosition{0}, touchStart{0};
    mutable Ref<Camera> cam;
    bool isHeld = false, wasZooming = false, wasMoved = false, stopInput = false;
    Tween autoMove;
};
