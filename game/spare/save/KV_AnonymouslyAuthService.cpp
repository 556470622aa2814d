/*
 * Signs the player in and out anonymously and deletes the player's cloud data. Exceptions from the
 * services are caught here, logged and passed on as a call of onError, so callers learn the result
 * from the callbacks. DeleteAccount ends by running Logout, which then reports for both.
 */
#include "game/spare/save/KV_AnonymouslyAuthService.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Accounts.h"
#include "engine/services/Analytics.h"
#include "engine/services/CloudStore.h"
#include "engine/system/Log.h"
#include "engine/time/TimeLimit.h"
#include "game/core/state/Account.h"

static constexpr double authenticationSeconds = 45;

// The callback may be empty; then the result is only logged.
static void End(std::string_view what, const IKV_AuthService::Told& told) {
    Log::Info("[KV_AnonymouslyAuthService] {}", what);
    if (told) told();
}
static void Fail(const std::exception& failure, const IKV_AuthService::Told& told) {
    Log::Error("{}", failure.what());
    if (told) told();
}

Task<> KV_AnonymouslyAuthService::Login(Told onSuccessful, Told onError) {
    try {
        co_await WithTimeLimit(PlayerAuthentication::Instance().SignInAnonymously(), authenticationSeconds, "Anonymous sign in");
    } catch (const std::exception& failure) {
        Fail(failure, onError);
        co_return;
    }
    // Set before onSuccessful is called, so that the callback already finds the player logged in.
    SetLoggedIn(true);
    Statics<DesignEvents>().Design("cloud_save:account:created");
    End("Login is successful.", onSuccessful);
}

void KV_AnonymouslyAuthService::Logout(Told onSuccessful, Told onError) {
    try {
        PlayerAuthentication::Instance().SignOut();
    } catch (const std::exception& failure) {
        return Fail(failure, onError);
    }
    SetLoggedIn(false);
    End("Singout successful.", onSuccessful);
}

Task<> KV_AnonymouslyAuthService::DeleteAccount(Told onSuccessful, Told onError) {
    try {
        // Deleting comes before signing out: if it fails or takes too long, the player stays
        // logged in and can try again.
        co_await WithTimeLimit(CloudStore::Instance().DeleteAll(), authenticationSeconds, "Delete cloud data");
    } catch (const std::exception& failure) {
        Fail(std::runtime_error(fmt::format("Error deleting data in the cloud: {}", failure.what())), onError);
        co_return;
    }
    // No callback is passed here, or onSuccessful would be called twice. If signing out then
    // fails, the caller gets onError although the data is already gone.
    End("Cloud data deleted.", {});
    Logout(onSuccessful, onError);
}
