#include "engine/services/CloudStore.h"
#include "engine/services/Accounts.h"

CloudStore& CloudStore::Instance() {
    PlayerAuthentication::Instance();
    return Statics<CloudStore>();
}

CloudStore::Values& CloudStore::Mine() {
    auto& account = PlayerAuthentication::Instance();
    if (!account.IsSignedIn()) throw ServiceFailure(ServiceError::Request, "nobody is signed in");
    return players[account.GetPlayerId()];
}

Task<> CloudStore::Save(Values values) {
    co_await Services::Reply("cloud.save");
    for (auto& [key, value] : values.entries) Mine()[key] = value;
    Services::Keep("cloud", players);
}

Task<CloudStore::Values> CloudStore::Load(std::vector<std::string> keys) {
    co_await Services::Reply("cloud.load");
    Values found;
    for (auto& key : keys)
        if (auto* value = Mine().Find(key)) found[key] = *value;
    co_return found;
}

Task<> CloudStore::Delete(std::string key) {
    co_await Services::Reply("cloud.delete");
    Mine().Remove(key);
    Services::Keep("cloud", players);
}

Task<std::vector<std::string>> CloudStore::ListKeys() {
    co_await Services::Reply("cloud.list");
    std::vector<std::string> keys;
    for (auto& [key, value] : Mine().entries) keys.push_back(key);
    co_return keys;
}

Task<> CloudStore::DeleteAll() {
    co_await Services::Reply("cloud.deleteAll");
    Mine().entries.clear();
    Services::Keep("cloud", players);
}
