#include "game/save/KV_IDGenerator.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/core/library/Utility.h"
#include <random>

REGISTER(KV_IDGenerator);

namespace {
struct PlayerIdentity {
    std::string id;
    bool isFirstSession = false;
};
}  // namespace

std::string KV_IDGenerator::KV_ID() { return Statics<PlayerIdentity>().id; }
bool KV_IDGenerator::FirstSession() { return Statics<PlayerIdentity>().isFirstSession; }

std::string KV_IDGenerator::NewId() {
    std::random_device random;  // not the game's own Random, whose seed two players may share
    std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& letter : guid)
        if (letter == 'x') letter = "0123456789abcdef"[random() % 16];
    return guid;
}

std::string KV_IDGenerator::GenerateID() const {
    auto& stored = Preferences::Hidden();
    bool isKnown = stored.Has("KV_UID"), isShared = !isKnown && stored.Has("KEY_playerID");  // "KEY_playerID" is from older versions
    Statics<PlayerIdentity>().isFirstSession = !isKnown;
    std::string id = stored.GetText("KV_UID", stored.GetText("KEY_playerID")), how = isShared ? "RESUMED:FROM STORED APP SHARE ID!" : "RESUMED!!!";
    if (Utility::IsBlank(id)) {
        id = NewId();
        how = isKnown ? "RESUMED EMPTY:CREATE A NEW ONE!!!" : isShared ? "RESUMED EMPTY FROM APP SHARE:CREATE A NEW ONE!!!" : "CREATED A NEW ONE!!!";
    }
    stored.SetText("KV_UID", id);
    if (!stored.Has("KV_WV_UserId")) stored.SetText("KV_WV_UserId", id);  // the first id on this device, never changed again
    if (debugOn) Log::Info("KV_ID:{}", how);
    if (debugOn) Log::Info("KV_ID = {}", id);
    return id;
}

void KV_IDGenerator::OnCreate() {
    auto& identity = Statics<PlayerIdentity>();
    if (!identity.id.empty()) return Destroy(GetObject());
    identity.id = GenerateID();
    playerId->SetValue(identity.id);
    Statics<Attribution>().SetCustomUserId(identity.id);
    TheWorld().Keep(GetObject());
}
