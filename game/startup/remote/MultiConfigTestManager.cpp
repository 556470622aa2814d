/*
 * Writes the values of the player's group, given as text, into shared variables. The group is read
 * once, in OnEnable(), so it must be set by then; a later change waits for the next OnEnable().
 */
#include "game/startup/remote/MultiConfigTestManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/startup/remote/VariableAdapters.h"

REGISTER(MultiConfig_Config);
REGISTER(MultiConfigTestManager);

void MultiConfig_Variable::Apply() const {
    auto adapter = variable ? AdaptVariable(*variable) : nullptr;
    if (!adapter) throw std::runtime_error("a variable is missing, or of no simple type");
    adapter->SetValue(value);
}

void MultiConfig_Variable::FindMistakes(Mistakes& mistakes) const {
    auto adapter = variable ? AdaptVariable(*variable) : nullptr;
    if (!adapter) return mistakes.Add("variable", "must be a variable of a simple type");
    try {
        // A trial write tests the value: if it throws, the variable is unchanged, and otherwise
        // the old text is put back.
        std::string before = adapter->GetValue();
        adapter->SetValue(value);
        adapter->SetValue(before);
    } catch (const std::exception& failure) {
        mistakes.Add("value", failure.what());
    }
}

void MultiConfig_Config::Apply(const std::string& group) const {
    if (configName.empty() || configName == "control" || configName != group) return;
    Log::Info("OVERRIDE VARIABLE VALUES WITH CONFIG: {}", configName);
    // Each variable has its own try, so a bad one is logged and the rest still apply.
    for (auto& one : variables) try {
        one.Apply();
    } catch (const std::exception& failure) {
        Log::Error("CONFIG_VARIABLE:SOMETHING GOES WRONG: {}", failure.what());
    }
}

void MultiConfigTestManager::OnEnable() {
    std::string group = MultiTestVariable->GetValue();
    for (auto& config : configs) config->Apply(group);
}
