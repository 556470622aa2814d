// A switch for a shared value: {"use": "Toggle", "VariableToggle": {"variable": "@VibrationOn"}}
#pragma once
#include "engine/shared/SharedVariable.h"

class VariableToggle : public Component {
public:
    Needed<SharedBool> variable;
    FIELDS(VariableToggle, Component, variable)

protected:
    void OnFirstFrame() override;
    void OnEnable() override;
};
