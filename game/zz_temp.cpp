/*
 * Defines functions that do nothing; IsOverInterface() answers false for any position.
 */
#include "engine/ui/WorldBar.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/data/Registry.h"
void WorldBar::OnEnable() {}
void WorldBar::OnDisable() {}
SurfaceName::SurfaceName(std::string_view) {}
bool Pointer::IsOverInterface(Vector2) { return false; }
