// Writes over the battle which challenge is played, and how hard it is, where else the level stands.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Label;

class UIChallengeTitle : public Component {
public:
    Needed<Label> label;

    FIELDS(UIChallengeTitle, Component, label)

protected:
    void OnFirstFrame() override;  // the level's label is there before, and writes first

private:
    void Write();
};
