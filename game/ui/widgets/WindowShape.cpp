#include "game/ui/widgets/WindowShape.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"

REGISTER(WindowShape);

/// Content describes the tall window, so there is nothing to do in one.
void WindowShape::OnFirstFrame() {
    Statics<Screen>().onResize.Register(this, &WindowShape::Check);
    Check();
}

void WindowShape::Check() {
    Vector2 window = Screen::GetSize();
    bool isNowWide = window.x >= wideFrom * window.y;
    if (std::exchange(isWide, isNowWide) == isNowWide) return;
    for (auto& one : larger) one->SetLocalScale(Vector3(isWide ? scale : 1));
    (isWide ? onWide : onTall).Invoke();
}
