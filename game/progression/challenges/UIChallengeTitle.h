// Writes the name and the difficulty of the current challenge over the battle, into the label that shows the level on the road.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Label;

class UIChallengeTitle : public Component {
public:
    Needed<Label> label;

    FIELDS(UIChallengeTitle, Component, label)

protected:
    void OnFirstFrame() override;  // registers after the component that writes the level, and so writes last

private:
    void Write();
};
