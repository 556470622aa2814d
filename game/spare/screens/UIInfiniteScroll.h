// A background that scrolls for ever. Its element repeats a tile, and must extend one tile beyond the visible part to the left
// and below; a parent clips it.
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
