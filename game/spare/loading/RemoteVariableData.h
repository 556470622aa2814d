// Maps a remote key to the variable that it sets, for code that loads remote values one by one.
#pragma once
#include "engine/shared/SharedVariable.h"

class RemoteVariableData : public ConfigAsset {
public:
    std::string remoteKey;
    Needed<SharedVariableBase> sharedVariable;

    const std::string& RemoteKey() const { return remoteKey; }
    std::string GetValue() const;
    /// False if the key isn't remoteKey, or the value doesn't fit the variable; the log says why.
    bool TrySetValue(const std::string& key, const std::string& value, bool isVerbose = false);

    FIELDS(RemoteVariableData, ConfigAsset, remoteKey, sharedVariable)
};

class RemoteVariableDatabase : public ConfigAsset {
public:
    std::vector<Ref<RemoteVariableData>> variables;
    const std::vector<Ref<RemoteVariableData>>& Variables() const { return variables; }
    FIELDS(RemoteVariableDatabase, ConfigAsset, variables)
};
