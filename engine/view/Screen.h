// The size of the picture that is drawn. Without a window it is that of a phone in portrait, so that the interface is laid out as
// usual.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/Event.h"

class Screen : public Object {
public:
    static constexpr Vector2Int usualSize{720, 1280};

    Vector2Int size = usualSize;  // in pixels
    double refreshRate = 0;  // of the display, in Hz; 0: unknown
    Event<Vector2Int> onResize;

    static Vector2 GetSize();
    void SetSize(Vector2Int);
};
