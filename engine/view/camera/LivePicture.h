// A picture that a camera draws for the interface, such as a hero that turns inside a window. Transparent where nothing stands.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class LivePicture : public ConfigAsset {
public:
    Vector2Int size{512, 512};  // pixels
    Color background{0, 0, 0, 0};

    /// The OpenGL texture, with premultiplied alpha, the lowest row first; 0 until something has been drawn.
    unsigned GetTexture() const { return texture; }
    void SetTexture(unsigned to) { texture = to; }  // called by the renderer

    void OnEnable() override { texture = 0; }
    FIELDS(LivePicture, ConfigAsset, size, background)

private:
    unsigned texture = 0;
};
