#include "game/ui/labels/KV_LevelLabelLocalized.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"

REGISTER(KV_LevelLabelLocalized);

void KV_LevelLabelLocalized::OnEnable() {
    if (onLevelLoadedEvent) onLevelLoadedEvent->Register(this, &KV_LevelLabelLocalized::ShowLabel);
    if (onGameplayEndEvent) onGameplayEndEvent->Register(this, &KV_LevelLabelLocalized::HideLabel);
}
void KV_LevelLabelLocalized::OnDisable() {
    if (onLevelLoadedEvent) onLevelLoadedEvent->Unregister(this, &KV_LevelLabelLocalized::ShowLabel);
    if (onGameplayEndEvent) onGameplayEndEvent->Unregister(this, &KV_LevelLabelLocalized::HideLabel);
}

void KV_LevelLabelLocalized::ShowLabel() { label->SetLocalized(labelText, currentLevel->GetValue()); }
void KV_LevelLabelLocalized::HideLabel() {
    if (hideOnLevelEnd.GetValue()) label->SetText("");
}
