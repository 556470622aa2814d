// Changes the landscape when it is enabled, or when content calls Show: {"LandscapeSetter": {"shown": "@Woods"}}. With
// "givesBack" the place is only visited: when the component is disabled, the landscape before it returns.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/surroundings/Surroundings.h"

class LandscapeSetter : public Component {
public:
    Ref<Landscape> shown;
    float seconds = 0;  // how long the change takes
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
