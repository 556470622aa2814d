/*
 * Registers both components and sets the shared colour, ignoring an index outside the list.
 */
#include "game/core/parts/SharedSwitches.h"
#include "engine/data/Registry.h"

REGISTER(ChangeColor);
REGISTER(ObjectActiveBool);

void ChangeColor::Change(int index) {
    if (damageColor && index >= 0 && index < int(colors.size())) damageColor->SetValue(colors[index]);
}
