// A picture that a camera draws for the interface, such as a hero that turns inside a window. Transparent where nothing stands.
// The renderer drops pictures that nothing has shown for long. One that is drawn only once needs an `order`, which brings it back.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/time/Time.h"

class LivePicture : public ConfigAsset {
public:
    Vector2Int size{512, 512};  // pixels
    Color background{0, 0, 0, 0};
    std::function<void()> order;  // has the picture drawn soon; may be called again before that

    /// The OpenGL texture, with premultiplied alpha, the lowest row first; 0 until something has been drawn.
    unsigned GetTexture() const { return texture; }
    /// The same for an element that shows the picture now. Orders the picture if there is none.
    unsigned Show() {
        lastUse = Time::Frame();
        if (!texture && order) order();
        return texture;
    }
    std::int64_t GetLastUse() const { return lastUse; }  // the last frame in which the picture was shown or drawn

    /// Called by the renderer.
    void SetTexture(unsigned to) {
        lastUse = Time::Frame();
        texture = to;
    }

    void OnEnable() override { texture = 0; }
    FIELDS(LivePicture, ConfigAsset, size, background)

private:
    unsigned texture = 0;
    std::int64_t lastUse = 0;
};
