/*
 * Writes fetched values into the game's variables. The overloads for vectors look each value up by
 * the variable's name and skip it when its source is Static. A bad value has different effects by
 * type: for numbers the exception reaches the caller, while fallback Booleans and lists log an
 * error and keep what they had.
 */
#include "game/startup/remote/KV_ServiceSuiteRemoteVariables.h"
#include "engine/services/RemoteSuite.h"
#include "engine/system/Log.h"
#include "game/startup/remote/VariableAdapters.h"
#include <set>

// For these keys only a value of source Remote is written; any other source leaves the variable
// alone. The number overloads don't consult this set.
static const std::set<std::string_view> currentValueFallbackKeys = {
    "iae_slotmachine_active", "pn_buttons", "pn_coldstart", "pn_config", "pn_scheduled_active", "pn_triggers"};

bool KV_ServiceSuiteRemoteVariables::IsCurrentValueFallback(std::string_view key) { return currentValueFallbackKeys.contains(key); }

template <class T>
static void ApplyNumbers(const std::vector<Ref<SharedVariable<T>>>& variables) {
    // An exception ends the loop, so the variables after the failing one keep their old values.
    for (auto& variable : variables)
        if (RemoteValue value = Statics<RemoteSuite>().GetValue(variable->name); value.source != RemoteSource::Static)
            VariableAdapter<T>(variable).SetValue(fmt::format("{}", value.GetNumber()));
}
void KV_ServiceSuiteRemoteVariables::Apply(const std::vector<Ref<SharedInt>>& variables) { ApplyNumbers(variables); }
void KV_ServiceSuiteRemoteVariables::Apply(const std::vector<Ref<SharedFloat>>& variables) { ApplyNumbers(variables); }
void KV_ServiceSuiteRemoteVariables::Apply(const std::vector<Ref<SharedDouble>>& variables) { ApplyNumbers(variables); }

void KV_ServiceSuiteRemoteVariables::Apply(const std::vector<Ref<SharedBool>>& variables) {
    for (auto& variable : variables) {
        RemoteValue value = Statics<RemoteSuite>().GetValue(variable->name);
        if (value.source == RemoteSource::Static) continue;
        if (!IsCurrentValueFallback(variable->name)) variable->SetValue(value.GetBool());
        else if (value.source == RemoteSource::Remote) try {
            BoolVariableAdapter(variable).SetValue(value.text);
        } catch (const std::exception&) {
            Log::Error("Service suite remote '{}': invalid Boolean; keeping local value.", variable->name);
        }
    }
}

void KV_ServiceSuiteRemoteVariables::Apply(const std::vector<Ref<SharedString>>& variables) {
    for (auto& variable : variables) {
        RemoteValue value = Statics<RemoteSuite>().GetValue(variable->name);
        if (value.source == RemoteSource::Static) continue;
        // For a fallback key the adapter turns "null" into an empty text; other variables get the
        // text as it came.
        if (!IsCurrentValueFallback(variable->name)) variable->SetValue(value.text);
        else if (value.source == RemoteSource::Remote) StringVariableAdapter(variable).SetValue(value.text);
    }
}

void KV_ServiceSuiteRemoteVariables::Apply(SharedIntList& list, const std::string& text) {
    std::vector<int> numbers;
    // "3,4" gives "3" (start 0, end 1), then "4" (start 2, end 3), and start 4 ends the loop.
    // Because of <=, an empty text or a trailing comma still yields an empty part, which fails to
    // parse.
    for (std::size_t start = 0; start <= text.size();) {
        std::size_t end = std::min(text.find(',', start), text.size());
        std::string part = text.substr(start, end - start);
        SharedInt number;
        try {
            IntVariableAdapter(&number).SetValue(part);
        } catch (const std::exception&) {
            return Log::Error("KV_ServiceSuiteInit : REMOTE : INT LIST REMOTE: FAILED ON CONVERSION: NOT VALID INTEGER = {}", part);
        }
        numbers.push_back(number.GetValue());
        start = end + 1;
    }
    list.SetValue(std::move(numbers));
}
