// Writes the number of the level that was loaded, in the player's language.
#pragma once
#include "engine/text/Texts.h"
#include "engine/object/Component.h"

class Label;

class KV_LevelLabelLocalized : public Component {
public:
    LocalizedString labelText;  // {0}: the level
    Needed<Label> label;

    FIELDS(KV_LevelLabelLocalized, Component, labelText, label)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowLabel();
};
