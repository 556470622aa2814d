/*
 * Marks the selected place by switching one object on or off.
 */
#include "game/expeditions/team/UICurrentAlly.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"

REGISTER(UICurrentAlly);

void UICurrentAlly::SetSelected(bool to) { selected->SetActive(to); }
