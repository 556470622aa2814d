/*
 * Shows or hides the diaries' button by the map's lock, read when this component is enabled.
 */
#include "game/expeditions/diaries/UIButtonExpeditionDiaries.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(UIButtonExpeditionDiaries);

void UIButtonExpeditionDiaries::OnEnable() { button->SetActive(!mapLock->Locked()); }
