/*
 * Draws a veil with openings around the enabled SpotlightHoles. The holes enter and leave a shared
 * roster by themselves, and both Draw and IsBright read it, so what looks bright and what counts
 * as bright follow the same rectangles.
 */
#include "engine/ui/Spotlight.h"
#include "engine/object/Roster.h"
#include "engine/ui/draw/Brush.h"

REGISTER(Spotlight);
REGISTER(SpotlightHole);

static Roster<SpotlightHole>& AllHoles() { return Statics<Roster<SpotlightHole>>(); }
void SpotlightHole::OnEnable() { AllHoles().Enter(*this); }
void SpotlightHole::OnDisable() { AllHoles().Leave(*this); }

Rect SpotlightHole::GetRect() const {
    Element* element = Element::Of(GetObject());
    if (!element) return {};
    Rect rect = element->GetRect();
    // A reach of 24 units at 2 pixels per unit adds 48 pixels on each side.
    float beyond = reach * element->GetPixelsPerUnit();
    return {rect.x - beyond, rect.y - beyond, rect.width + 2 * beyond, rect.height + 2 * beyond};
}

bool Spotlight::IsBright(Vector2 pixel) {
    return std::ranges::any_of(AllHoles().GetAll(), [&](const SpotlightHole* hole) { return hole->GetRect().Contains(pixel); });
}

void Spotlight::Draw(Brush& brush, const Rect& room) {
    brush.BeginVeil();
    for (const SpotlightHole* hole : AllHoles().GetAll()) {
        Rect rect = hole->GetRect();
        Vector2 half = Vector2(rect.width, rect.height) * 0.5f;
        // AddHole gets the middle and half the size, not a corner.
        if (rect.width > 0) brush.AddHole(Vector2(rect.x, rect.y) + half, half);
    }
    brush.Veil(room, GetColor());
}
