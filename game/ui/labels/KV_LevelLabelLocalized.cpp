/*
 * Shows the number of the current level whenever a level has loaded, and can empty the label when
 * play ends. Both listeners are held only from OnEnable to OnDisable, so while disabled the label
 * keeps its last text.
 */
#include "game/ui/labels/KV_LevelLabelLocalized.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"

REGISTER(KV_LevelLabelLocalized);

void KV_LevelLabelLocalized::OnEnable() {
    TheRun().afterLoadingLevel->Register(this, &KV_LevelLabelLocalized::ShowLabel);
    if (onGameplayEndEvent) onGameplayEndEvent->Register(this, &KV_LevelLabelLocalized::HideLabel);
}
void KV_LevelLabelLocalized::OnDisable() {
    TheRun().afterLoadingLevel->Unregister(this, &KV_LevelLabelLocalized::ShowLabel);
    if (onGameplayEndEvent) onGameplayEndEvent->Unregister(this, &KV_LevelLabelLocalized::HideLabel);
}

void KV_LevelLabelLocalized::ShowLabel() { label->SetLocalized(labelText, TheRun().Level()); }
void KV_LevelLabelLocalized::HideLabel() {
    if (hideOnLevelEnd.GetValue()) label->SetText("");
}
