// Tips on the loading screen: starts with a random one, and shows the next every few seconds.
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
