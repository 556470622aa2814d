/*
 * Writes each change of the Toggle to the shared variable, and reads the variable back silently
 * when enabled.
 */
#include "game/ui/settings/VariableToggle.h"
#include "engine/data/Registry.h"
#include "engine/ui/Toggle.h"

REGISTER(VariableToggle);

void VariableToggle::OnFirstFrame() {
    Get<Toggle>()->onChange.Register(this, [this](bool isOn) { variable->SetValue(isOn); });
}
void VariableToggle::OnEnable() { Get<Toggle>()->SetSilently(variable->GetValue()); }
