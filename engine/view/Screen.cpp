#include "engine/view/Screen.h"
#include "engine/object/Statics.h"

Vector2 Screen::GetSize() { return Statics<Screen>().size; }

void Screen::SetSize(Vector2Int to) {
    to = glm::max(to, Vector2Int(1));
    if (to == size) return;
    size = to;
    onResize.Raise(size);
}
