// What a camera draws for the interface: a hero that turns inside a window. It is transparent where nothing stands.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class LivePicture : public ConfigAsset {
public:
    Vector2Int size{512, 512};  // pixels
    Color background{0, 0, 0, 0};

    /// OpenGL's name of the texture, premultiplied, its lower left first; 0 as long as nothing has been drawn.
    unsigned GetTexture() const { return texture; }
    void SetTexture(unsigned to) { texture = to; }  // the renderer's

    void OnEnable() override { texture = 0; }
    FIELDS(LivePicture, ConfigAsset, size, background)

private:
    unsigned texture = 0;
};
