// Storage for save groups: holds a JSON text under each key, on this device or in the cloud.
#pragma once
#include "engine/time/Routine.h"

class Preferences;

class IKV_SaveClient {
public:
    virtual ~IKV_SaveClient() = default;
    virtual Task<> Save(std::string key, std::string json) = 0;
    virtual Task<std::string> Load(std::string key) = 0;  // "" if the key doesn't exist
    virtual Task<> Delete(std::string key) = 0;
    virtual Task<> DeleteAll() = 0;
};

/// Stores in one of this device's Preferences. Everything is done when a call returns, without waiting.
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

/// Stores in the cloud, for the player who is signed in. Failures are logged and thrown again; callers have to set time limits.
class KV_CloudSaveClient : public IKV_SaveClient {
public:
    Task<> Save(std::string key, std::string json) override;
    Task<std::string> Load(std::string key) override;
    Task<> Delete(std::string key) override;
    Task<> DeleteAll() override;
};
