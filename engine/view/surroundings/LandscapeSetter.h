// Shows a place as soon as it is enabled, or when data call it: {"LandscapeSetter": {"shown": "@Woods"}}.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/surroundings/Surroundings.h"

class LandscapeSetter : public Component {
public:
    Ref<Landscape> shown;
    float seconds = 0;  // that the change takes

    void Show() { Surroundings::Show(shown, seconds); }

    FIELDS(LandscapeSetter, Component, shown, seconds)
    OPERATIONS(LandscapeSetter, Show)

protected:
    void OnEnable() override { Show(); }
};
