/*
 * Moves an element over the length of one tile again and again, computing its place from the
 * clock.
 */
#include "game/spare/screens/UIInfiniteScroll.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"

REGISTER(UIInfiniteScroll);

void UIInfiniteScroll::OnFrame() {
    double time = unscaledTime ? Time::Unscaled() : Time::Scaled();
    Vector2 place = Get<Element>()->GetAnchoredPosition();
    // At 0.25 tiles a second and a tile of 100, 6 seconds give 1.5, so 50 units. An axis without
    // positive speed keeps its place.
    for (int axis : {0, 1})
        if (scrollSpeed[axis] > 0) place[axis] = float(glm::fract(time * double(scrollSpeed[axis]))) * tile[axis];
    Get<Element>()->SetAnchoredPosition(place);
}
