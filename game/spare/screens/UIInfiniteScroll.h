// A background that moves for ever. Its element shows the same tile again and again, and reaches one tile beyond what is
// seen of it to the left and below; whatever is above it clips.
#pragma once
#include "engine/object/Component.h"

class UIInfiniteScroll : public Component {
public:
    Vector2 scrollSpeed{0};  // tiles a second
    bool unscaledTime = false;
    Vector2 tile{100};       // units

    FIELDS(UIInfiniteScroll, Component, scrollSpeed, unscaledTime, tile)

protected:
    void OnFrame() override;
};
