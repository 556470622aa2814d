// Moves and zooms the expeditions' map. One finger drags it, two fingers or the mouse wheel zoom it, and the point touched stays
// under them. Zoomed out, all of its "home" area is in view, whatever the window's shape. Each corner of the map can be reached.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"

class Element;

class MapPanZoom : public Component, public PointerPressed, public PointerDragged {
public:
    Needed<Element> map;
    Needed<Element> room;              // the part of the screen that the controls leave free
    Vector2 home{4000}, homeMiddle{0};  // size and middle of that area, in units from the map's middle, y up
    float nearest = 2.8f;              // the largest zoom, relative to the smallest
    Usual<SharedEvent<Vector3>> setMapPosition;
    HapticType vibrationFeedback = HapticType::SoftImpact;

    void Reset();                      // zooms out, as when the map opens
    float ZoomOutMin() const;
    float ZoomOutMax() const { return ZoomOutMin() * nearest; }
    float GetNearness() const;         // 0 when zoomed out, 1 when zoomed in
    void SetMapPosition(Vector3);      // slides there; the place of the map's middle, in units from the screen's middle, y up
    void ZoomTo(float zoom, Vector2 fixedPixel);
    bool ActionDid() const { return wasZooming || wasMoved; }

    FIELDS(MapPanZoom, Component, map, room, home, homeMiddle, nearest, setMapPosition, vibrationFeedback)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override {}
    void OnDragBegin(const PointerEvent&) override {}
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override {}

private:
    struct Room {
        Vector2 middle, size;          // in units from the screen's middle, y up
        bool operator==(const Room&) const = default;
    };
    Room GetRoom() const;
    Vector2 FromMiddle(Vector2 pixel) const;
    bool IsStopped() const;
    void Place(Vector2);
    void Pinch();

    Room shownIn;
    bool wasZooming = false, wasMoved = false;
    Tween glide;
};
