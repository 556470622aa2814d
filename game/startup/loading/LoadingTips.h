// Something worth knowing while the player waits: one text by lot, and another one every few seconds.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Label;

class LoadingTips : public Component {
public:
    Needed<Label> label;
    std::vector<LocalizedString> tips;
    float seconds = 5;

    FIELDS(LoadingTips, Component, label, tips, seconds)

protected:
    void OnEnable() override { StartRoutine(Show()); }

private:
    Routine Show();
};
