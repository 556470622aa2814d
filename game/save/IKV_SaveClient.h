// Where save groups are kept: a place that holds a JSON text under each key.
#pragma once
#include "engine/time/Routine.h"

class Preferences;

class IKV_SaveClient {
public:
    virtual ~IKV_SaveClient() = default;
    virtual Task<> Save(std::string key, std::string json) = 0;
    virtual Task<std::string> Load(std::string key) = 0;  // empty if there is none
    virtual Task<> Delete(std::string key) = 0;
    virtual Task<> DeleteAll() = 0;
};

/// One of this device's stores: it has done everything when the call returns.
class KV_PrefsClient : public IKV_SaveClient {
public:
    explicit KV_PrefsClient(Preferences& store) : store(store) {}
    Task<> Save(std::string key, std::string json) override;
    Task<std::string> Load(std::string key) override;
    Task<> Delete(std::string key) override;
    Task<> DeleteAll() override;

private:
    Preferences& store;
};
struct KV_ObfuscatedPrefsClient : KV_PrefsClient {
    KV_ObfuscatedPrefsClient();
};
struct KV_PlainPrefsClient : KV_PrefsClient {
    KV_PlainPrefsClient();
};

/// The signed-in player's place in the cloud. It logs each failure once and passes it on; whoever asks sets time limits.
class KV_CloudSaveClient : public IKV_SaveClient {
public:
    Task<> Save(std::string key, std::string json) override;
    Task<std::string> Load(std::string key) override;
    Task<> Delete(std::string key) override;
    Task<> DeleteAll() override;
};
