/*
 * Gives out the current touches until someone calls MarkUsed, then none until the clock shows
 * another time. Each clock has its own mark, so a touch used by one reader is still seen by the
 * other.
 */
#include "game/core/library/KV_InputHelper.h"
#include "engine/object/Statics.h"
#include "engine/ui/pointer/Pointer.h"

template <double (*Now)()>
std::vector<Touch> TouchReader<Now>::GetTouches() {
    if (Statics<Mark>().lastUsed == Now()) return {};
    return Input::GetTouches();
}

template <double (*Now)()>
auto TouchReader<Now>::GetTouch() -> std::optional<First> {
    auto touches = GetTouches();
    if (touches.empty()) return {};
    return First{touches[0], IsOverUIObject(touches[0].position)};
}

template <double (*Now)()>
bool TouchReader<Now>::IsOverUIObject(Vector2 pixel) { return Pointer::IsOverInterface(pixel); }

template <double (*Now)()>
void TouchReader<Now>::MarkUsed() { Statics<Mark>().lastUsed = Now(); }

// The members are defined in this file and not in the header, so each clock in use needs a line
// here, or its callers won't link.
template class TouchReader<&Time::Scaled>;
template class TouchReader<&Time::Unscaled>;
