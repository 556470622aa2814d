// The way to the train defence. It rests while no play is left today; who taps it then hears when the next train leaves.
#pragma once
#include "engine/object/Component.h"

class Button;

class TrainButton : public Component {
public:
    Needed<Button> button;
    FIELDS(TrainButton, Component, button)

protected:
    void OnFrame() override;

private:
    bool isResting = false;
};
