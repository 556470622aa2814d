// How large the picture is. Without a window it is as large as a phone in portrait, so that everything has its place.
#pragma once
#include "engine/object/Math.h"
#include "engine/shared/Event.h"

class Screen : public Object {
public:
    static constexpr Vector2Int usualSize{720, 1280};

    Vector2Int size = usualSize;  // in pixels
    double refreshRate = 0;  // of the display; 0 while nobody knows
    Event<Vector2Int> onResize;

    static Vector2 GetSize();
    void SetSize(Vector2Int);
};
