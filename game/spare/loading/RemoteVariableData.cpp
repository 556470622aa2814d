/*
 * Reads and writes a shared variable as text, through an adapter made anew for each call.
 * TrySetValue checks the key, then the adapter, and then writes, so that a refused call leaves the
 * variable untouched.
 */
#include "game/spare/loading/RemoteVariableData.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/startup/remote/VariableAdapters.h"

REGISTER(RemoteVariableData);
REGISTER(RemoteVariableDatabase);

std::string RemoteVariableData::GetValue() const {
    auto adapter = sharedVariable ? AdaptVariable(*sharedVariable) : nullptr;
    // An empty text can also mean that there is no variable, or no adapter for it.
    return adapter ? adapter->GetValue() : "";
}

bool RemoteVariableData::TrySetValue(const std::string& key, const std::string& value, bool isVerbose) {
    if (key != remoteKey) {
        Log::Error("[RemoteVariableData] Key mismatch. Expected '{}' but got '{}'.", remoteKey, key);
        return false;
    }
    auto adapter = sharedVariable ? AdaptVariable(*sharedVariable) : nullptr;
    if (!adapter) {
        Log::Error("[RemoteVariableData] Variable is null for key '{}'.", remoteKey);
        return false;
    }
    std::string before = adapter->GetValue();
    try {
        // The texts are compared, not the values: if the adapter gives "1", then "1.0" is still
        // written. An equal text skips SetValue and counts as success.
        if (before != value) adapter->SetValue(value);
    } catch (const std::exception& failure) {
        Log::Error("[RemoteVariableData] ERROR setting '{}' to '{}'. Exception: {}", key, value, failure.what());
        return false;
    }
    if (isVerbose && before == value) Log::Info("[RemoteVariableData] '{}' unchanged (value: {}).", key, before);
    else if (isVerbose) Log::Info("[RemoteVariableData] SUCCESS '{}' changed from '{}' to '{}'.", key, before, adapter->GetValue());
    return true;
}
