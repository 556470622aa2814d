#include "game/save/IKV_SaveClient.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/CloudStore.h"
#include "engine/system/Log.h"

KV_ObfuscatedPrefsClient::KV_ObfuscatedPrefsClient() : KV_PrefsClient(Preferences::Hidden()) {}
KV_PlainPrefsClient::KV_PlainPrefsClient() : KV_PrefsClient(Preferences::Plain()) {}

Task<> KV_PrefsClient::Save(std::string key, std::string json) {
    store.SetText(key, std::move(json));
    co_return;
}
Task<std::string> KV_PrefsClient::Load(std::string key) { co_return store.GetText(key); }
Task<> KV_PrefsClient::Delete(std::string key) {
    store.Delete(key);
    co_return;
}
Task<> KV_PrefsClient::DeleteAll() {
    store.DeleteAll();
    co_return;
}

template <class T>
static Task<T> Reported(Task<T> action) {
    try {
        if constexpr (std::is_void_v<T>) co_await action;
        else co_return co_await action;
    } catch (const ServiceFailure& failure) {
        Log::Error("[KV_CloudSaveClient] {}", failure.what());
        throw;
    } catch (const std::exception& failure) {
        Log::Error("[KV_CloudSaveClient] Unexpected error: {}", failure.what());
        throw;
    }
}

Task<> KV_CloudSaveClient::Save(std::string key, std::string json) {
    CloudStore::Values values;
    values[key] = std::move(json);
    return Reported(CloudStore::Instance().Save(std::move(values)));
}
Task<std::string> KV_CloudSaveClient::Load(std::string key) {
    auto values = co_await Reported(CloudStore::Instance().Load({key}));
    co_return values[key];
}
Task<> KV_CloudSaveClient::Delete(std::string key) { return Reported(CloudStore::Instance().Delete(std::move(key))); }
Task<> KV_CloudSaveClient::DeleteAll() { return Reported(CloudStore::Instance().DeleteAll()); }
