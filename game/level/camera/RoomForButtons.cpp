#include "game/level/camera/RoomForButtons.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/VirtualCamera.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "game/ui/widgets/WindowShape.h"
#include <algorithm>

REGISTER(RoomForButtons);

float RoomForButtons::GetShortness(float aspect) { return aspect >= WindowShape::usuallyWideFrom ? 0.5f : std::clamp((aspect - 0.45f) / 0.1125f, 0.f, 1.f); }

void RoomForButtons::OnFirstFrame() {
    if (row->Locked()) row->Register(this, &RoomForButtons::Make);
    else Make();
    Statics<Screen>().onResize.Register(this, [this] { if (!row->Locked()) Make(); });
}

void RoomForButtons::Make() {
    Vector2 screen = Screen::GetSize();
    float before = std::exchange(made, nearer * GetShortness(screen.x / screen.y));
    Get<VirtualCamera>()->trackedOffset.z += before - made;
}
