/*
 * Registers WorldBar and gives its OnEnable and OnDisable empty bodies.
 */
#include "engine/ui/WorldBar.h"
#include "engine/data/Registry.h"

REGISTER(WorldBar);

void WorldBar::OnEnable() {}
void WorldBar::OnDisable() {}
