// A picture that a camera draws for the interface, such as a hero that turns inside a window. Transparent where nothing stands.
// A still one has no camera of its own but a `stage`: it is drawn once, in the frame in which it comes into view. The renderer drops
// pictures that nothing has shown for long, so a still one may be drawn again.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class SceneObject;

class LivePicture : public ConfigAsset {
public:
    Vector2 size{512, 512};  // the units that it takes on the screen where it is largest
    Color background{0, 0, 0, 0};
    std::function<SceneObject&()> stage;  // builds what a still picture shows, asleep, with a Camera before it
    bool IsStill() const { return bool(stage); }

    Vector2Int GetPixels() const;  // the size at which it is drawn: follows from the window's
    /// The OpenGL texture, with premultiplied alpha, the lowest row first; 0 until something has been drawn.
    unsigned GetTexture() const { return texture; }
    /// The same for an element that shows the picture now. A still one that has to be drawn joins those that are Due.
    unsigned Show();
    std::int64_t GetLastUse() const { return lastUse; }  // the last frame in which the picture was shown or drawn

    /// The still pictures that the renderer has to draw in this frame. One may be there several times.
    struct Due {
        std::vector<Ref<LivePicture>> pictures;
    };
    bool IsDue() const;
    void SetTexture(unsigned to, Vector2Int pixels = {});  // called by the renderer

    void OnEnable() override { texture = 0; }
    FIELDS(LivePicture, ConfigAsset, size, background)

private:
    unsigned texture = 0;
    Vector2Int drawn{0};  // pixels
    std::int64_t lastUse = 0;
};
