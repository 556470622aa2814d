/*
 * Picks, of the BackKeys that a finger could reach, the one on the highest canvas, counting a
 * missing canvas as 0.
 */
#include "engine/ui/BackKey.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/Hand.h"

REGISTER(BackKey);

static int GetLayerOf(const BackKey& key) {
    Element* element = Element::Of(key.GetObject());
    Canvas* canvas = element ? element->GetCanvas() : nullptr;
    return canvas ? canvas->GetSortOrder() : 0;
}

bool BackKey::IsOn(const SceneObject& object) {
    auto* key = object.Get<BackKey>();
    return key && key->IsEnabled();
}

BackKey* BackKey::FindTop() {
    BackKey* top = nullptr;
    // Among equal layers the one found later wins. Hand is only asked about keys that could
    // replace `top`.
    for (BackKey* key : TheWorld().FindAll<BackKey>())
        if ((!top || GetLayerOf(*key) >= GetLayerOf(*top)) && Hand::FindPlace(key->GetObject())) top = key;
    return top;
}
