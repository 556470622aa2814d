/*
 * Writes the chosen colour into the shared variable; an index outside the list changes nothing.
 */
#include "game/core/parts/ChangeColor.h"
#include "engine/data/Registry.h"

REGISTER(ChangeColor);

void ChangeColor::Change(int index) {
    if (damageColor && index >= 0 && index < int(colors.size())) damageColor->SetValue(colors[index]);
}
