#include "engine/ui/Spotlight.h"
#include "engine/object/Roster.h"
#include "engine/ui/draw/Brush.h"

REGISTER(Spotlight);
REGISTER(SpotlightHole);

static Roster<SpotlightHole>& AllHoles() { return Statics<Roster<SpotlightHole>>(); }
void SpotlightHole::OnEnable() { AllHoles().Enter(*this); }
void SpotlightHole::OnDisable() { AllHoles().Leave(*this); }

void Spotlight::Draw(Brush& brush, const Rect& room) {
    brush.BeginVeil();
    for (const SpotlightHole* hole : AllHoles().GetAll())
        if (Element* element = Element::Of(hole->GetObject())) {
            Rect rect = element->GetRect();
            Vector2 half = Vector2(rect.width, rect.height) * 0.5f;
            brush.AddHole(Vector2(rect.x, rect.y) + half, half + hole->reach * element->GetPixelsPerUnit());
        }
    brush.Veil(room, GetColor());
}
