// Writes the number of the level that was loaded, in the player's language.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"

class Label;

class KV_LevelLabelLocalized : public Component {
public:
    TextWith<1> labelText;  // {0}: the level
    KV_SharedBoolReference hideOnLevelEnd;
    Needed<Label> label;
    Ref<SharedVoidEvent> onGameplayEndEvent;

    FIELDS(KV_LevelLabelLocalized, Component, labelText, hideOnLevelEnd, label, onGameplayEndEvent)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowLabel();
    void HideLabel();
};
