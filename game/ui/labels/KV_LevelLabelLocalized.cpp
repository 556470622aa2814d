#include "game/ui/labels/KV_LevelLabelLocalized.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"

REGISTER(KV_LevelLabelLocalized);

void KV_LevelLabelLocalized::OnEnable() {
    TheRun().afterLoadingLevel->Register(this, &KV_LevelLabelLocalized::ShowLabel);
}
void KV_LevelLabelLocalized::OnDisable() {
    TheRun().afterLoadingLevel->Unregister(this, &KV_LevelLabelLocalized::ShowLabel);
}

void KV_LevelLabelLocalized::ShowLabel() { label->SetLocalized(labelText, TheRun().currentLevel->GetValue()); }
