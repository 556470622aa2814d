// Moves and zooms the paper map below the controls that lie over it. One finger drags it, two or a mouse wheel zoom it, and what
// was touched stays under them. From afar all of its "home" is in view, whatever the window's shape; each corner can be reached.
#pragma once
#include "engine/services/Haptics.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"

class Element;

class MapPanZoom : public Component, public PointerPressed, public PointerDragged {
public:
    Needed<Element> map;
    Needed<Element> room;              // what the controls leave free of the screen
    Vector2 home{4000}, homeMiddle{0};  // units of the map, from its middle, y up
    float nearest = 2.8f;              // so many times larger than from afar
    Usual<SharedBool> expeditionOpened, stopMapInput;  // fingers count for nothing
    Usual<SharedEvent<Vector3>> setMapPosition;
    HapticType vibrationFeedback = HapticType::SoftImpact;

    void Reset();                      // as it opens
    float ZoomOutMin() const;
    float ZoomOutMax() const { return ZoomOutMin() * nearest; }
    float GetNearness() const;         // 0 from afar, 1 from the nearest
    void SetMapPosition(Vector3);      // glides there; from the screen's middle to the map's, units, y up
    void ZoomTo(float zoom, Vector2 fixedPixel);
    bool ActionDid() const { return wasZooming || wasMoved; }

    FIELDS(MapPanZoom, Component, map, room, home, homeMiddle, nearest, expeditionOpened, stopMapInput, setMapPosition, vibrationFeedback)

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
        Vector2 middle, size;          // units, from the screen's middle, y up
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
