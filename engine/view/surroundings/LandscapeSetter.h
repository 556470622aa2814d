// Shows a place as soon as it is enabled, or when data call it: {"LandscapeSetter": {"shown": "@Woods"}}. One that "givesBack"
// is a guest: when it goes, the place that was there before returns.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/surroundings/Surroundings.h"

class LandscapeSetter : public Component {
public:
    Ref<Landscape> shown;
    float seconds = 0;  // that the change takes
    bool givesBack = false;

    void Show() { Surroundings::Show(shown, seconds); }

    FIELDS(LandscapeSetter, Component, shown, seconds, givesBack)
    OPERATIONS(LandscapeSetter, Show)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Landscape> before;
};
