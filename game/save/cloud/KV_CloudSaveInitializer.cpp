#include "game/save/cloud/KV_CloudSaveInitializer.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Accounts.h"
#include "engine/system/Guarded.h"
#include "engine/time/TimeLimit.h"
#include "game/core/state/Account.h"
#include "game/save/KV_SaveService.h"

REGISTER(KV_CloudSaveInitializer);

static void Report(std::string_view what) { Log::Info("[KV_CloudSaveInitializer] {}", what); }

Task<> KV_CloudSaveInitializer::Initialize() {
    try {
        co_await Connect();  // the player stays logged in, even if this start has no connection
    } catch (const std::exception& error) {
        Log::Warning("[KV_CloudSaveInitializer] {}", error.what());
        Report("Cloud save initialization failed. Continuing with local save.");
    }
    Report("Initialize save Services!");
    Guarded("The save service", [this] { allSaveType ? KV_SaveService::Initialize() : KV_SaveService::Initialize(saveType); });
    SetIfSet(boolVariableInstancer, true);
}

Task<> KV_CloudSaveInitializer::Connect() {
    Report("Starting the service core.");
    double limit = double(servicesInitializationTimeout);
    co_await WithTimeLimit(Statics<ServiceCore>().Initialize(), limit, "The service core");
    Report("The service core is up.");
    if (!IsLoggedIn()) co_return;
    Report("Logging in for the cloud.");
    auto isIn = std::make_shared<bool>(false);
    co_await WithTimeLimit(auth->Login([isIn] { *isIn = true; }, {}), limit, "The login");  // a late one helps KV_SyncAgroupSave
    if (!*isIn) co_return Report("Login failed. Continuing without cloud sync.");
    Report("Login Successful!");
    Report("Player ID: " + PlayerAuthentication::Instance().GetPlayerId());
}
