#include "engine/view/camera/LivePicture.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"
#include "engine/time/Time.h"
#include "engine/ui/layout/Layout.h"

REGISTER(LivePicture);

Vector2Int LivePicture::GetPixels() const {
    constexpr float smoothness = 1.4f;  // more pixels than are seen, for smooth edges
    return glm::max(Vector2Int(size * smoothness * Layout::Get().GetPixelsPerUnit()), Vector2Int(1));
}

/// Also true after the window has grown.
bool LivePicture::IsDue() const { return stage && (!texture || drawn.x < GetPixels().x); }

unsigned LivePicture::Show() {
    lastUse = Time::Frame();
    if (IsDue()) Statics<Due>().pictures.emplace_back(this);
    return texture;
}

void LivePicture::SetTexture(unsigned to, Vector2Int pixels) {
    lastUse = Time::Frame();
    texture = to;
    drawn = pixels;
}
