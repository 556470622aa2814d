/*
 * Plays one sequence to show the popup and another to hide it.
 */
#include "game/ui/settings/SettingsPopup.h"
#include "game/core/animations/KV_Sequence.h"

REGISTER(SettingsPopup);

void SettingsPopup::Show() { showAnimation->Play(); }
void SettingsPopup::Hide() { hideAnimation->Play(); }
