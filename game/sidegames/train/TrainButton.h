// The button of the train defence. It looks disabled while no play is left today; a tap then says when the next one is available.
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
