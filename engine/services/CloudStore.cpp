/*
 * Keeps a table of values for each player id and lets the signed-in player read or change its own.
 * Each request first awaits Services::Reply and only then asks who is signed in, so the player who
 * counts is the one at the time of the reply. Writes go through Change, which saves the whole
 * table of players before it replaces the one in memory.
 */
#include "engine/services/CloudStore.h"
#include "engine/services/Accounts.h"

CloudStore& CloudStore::Instance() {
    PlayerAuthentication::Instance();
    return Statics<CloudStore>();
}

std::string CloudStore::GetPlayer() {
    auto& account = PlayerAuthentication::Instance();
    if (!account.IsSignedIn()) throw ServiceFailure(ServiceError::Request, "nobody is signed in");
    return account.GetPlayerId();
}

/// Changes the values of the signed-in player. If they can't be saved it throws, and nothing has changed.
void CloudStore::Change(const std::function<void(Values&)>& change) {
    // The copy holds all players, not just this one, because Keep writes them as one value.
    auto changed = players;
    change(changed[GetPlayer()]);
    if (!Services::Keep("cloud", changed)) throw ServiceFailure(ServiceError::Refused, "the cloud can't keep anything");
    players = std::move(changed);
}

Task<> CloudStore::Save(Values values) {
    co_await Services::Reply("cloud.save");
    // Merges: a key that is not among the given values keeps what it had.
    Change([&](Values& mine) { for (auto& [key, value] : values.entries) mine[key] = value; });
}

Task<CloudStore::Values> CloudStore::Load(std::vector<std::string> keys) {
    co_await Services::Reply("cloud.load");
    Values& mine = players[GetPlayer()];
    Values found;
    for (auto& key : keys)
        if (auto* value = mine.Find(key)) found[key] = *value;
    co_return found;
}

Task<> CloudStore::Delete(std::string key) {
    co_await Services::Reply("cloud.delete");
    Change([&](Values& mine) { mine.Remove(key); });
}

Task<std::vector<std::string>> CloudStore::ListKeys() {
    co_await Services::Reply("cloud.list");
    std::vector<std::string> keys;
    for (auto& [key, value] : players[GetPlayer()].entries) keys.push_back(key);
    co_return keys;
}

Task<> CloudStore::DeleteAll() {
    co_await Services::Reply("cloud.deleteAll");
    Change([](Values& mine) { mine.entries.clear(); });
}
