#include "engine/prefs/Preferences.h"
#include "engine/services/Accounts.h"
#include "engine/services/Analytics.h"
#include "engine/services/CloudStore.h"
#include "engine/system/Log.h"
#include "engine/time/TimeLimit.h"
#include "game/core/state/Account.h"
#include "game/save/cloud/IKV_AuthService.h"

static constexpr double gameServicesSeconds = 30, authenticationSeconds = 45;

static void Say(std::string_view what) { Log::Info("[KV_GameServicesAuthService] {}", what); }
static void SayFailure(std::string_view what) { Log::Error("[KV_GameServicesAuthService] {}", what); }
static void Tell(const IKV_AuthService::Told& told) { if (told) told(); }

static constexpr const char* linkedPlayerKey = "KV_LinkedPlayer";

static void SetLinked(bool isLinked) {
    SetLoggedIn(isLinked);
    Preferences::Hidden().SetBool("IsLinkedV2", isLinked);
    Preferences::Hidden().SetText(linkedPlayerKey, isLinked ? PlayerAuthentication::Instance().GetPlayerId() : "");
}
/// Whether the session is that of the linked account. If that session was lost, there is a new anonymous account, and nobody
/// would find again what is saved there.
static bool IsLinkedPlayer() {
    std::string linked = Preferences::Hidden().GetText(linkedPlayerKey);
    return linked.empty() || linked == PlayerAuthentication::Instance().GetPlayerId();
}

Task<> KV_GameServicesAuthService::Login(Told onSuccessful, Told onError) {
    if (std::exchange(isLoggingIn, true)) {
        Say("Login request ignored because another login is already in progress.");
        co_return;
    }
    bool isIn = false;
    try {
        isIn = co_await LogIn();
    } catch (const std::exception& error) {
        SayFailure(error.what());
    }
    isLoggingIn = false;
    Tell(isIn ? onSuccessful : onError);
}

Task<bool> KV_GameServicesAuthService::LogIn() {
    auto& stored = Preferences::Hidden();
    bool wasLinked = IsLoggedIn() && stored.GetBool("IsLinkedV2");  // read now, in case the player logs out meanwhile
    if (!co_await EnsureAnonymousLoginAsync()) co_return false;
    if (wasLinked) Say("The player is linked already; the game services' session is made active.");
    if (!co_await LoginGameServices()) co_return false;
    if (wasLinked && IsLinkedPlayer()) co_return true;

    std::string code = co_await RequestServerAuthCodeAsync();
    if (code.empty()) co_return false;
    ServiceError refused = ServiceError::None;
    try {
        co_await WithTimeLimit(PlayerAuthentication::Instance().LinkWithCode(code), authenticationSeconds, "Linking the account");
    } catch (const ServiceFailure& failure) {
        if (failure.code != ServiceError::AlreadyLinked) throw;
        refused = failure.code;
    }
    if (refused == ServiceError::AlreadyLinked) co_return co_await SwitchToLinkedPlayer();
    SetLinked(true);
    Say("The account was linked.");
    Statics<DesignEvents>().Design("cloud_save:account:created");
    co_return true;
}

/// Signs in anonymously if there is no session, as after a start without a connection.
Task<bool> KV_GameServicesAuthService::EnsureAnonymousLoginAsync() {
    co_await WithTimeLimit(Statics<ServiceCore>().Initialize(), authenticationSeconds, "The service core");
    auto& account = PlayerAuthentication::Instance();
    if (account.IsSignedIn()) {
        Say("There is a session already; no anonymous one is needed.");
        co_return true;
    }
    co_await WithTimeLimit(account.SignInAnonymously(), authenticationSeconds, "Anonymous sign in");
    Say("Anonymous login completed successfully.");
    co_return true;
}

Task<bool> KV_GameServicesAuthService::LoginGameServices() {
    auto& platform = Statics<GameServicesSignIn>();
    platform.isDebugLogOn = false;
    platform.Activate();
    if (platform.IsAuthenticated()) co_return true;
    auto status = std::make_shared<GameServicesSignIn::Status>(GameServicesSignIn::Status::Failed);
    co_await WithTimeLimit(platform.Authenticate([status](auto told) { *status = told; }), gameServicesSeconds, "Game services login");
    bool isIn = *status == GameServicesSignIn::Status::Success;
    isIn ? Say("The game services' login completed.") : SayFailure("The game services refused the login.");
    co_return isIn;
}

/// Requests the code for a login, which works only once. Returns "" if there is none, which is logged.
Task<std::string> KV_GameServicesAuthService::RequestServerAuthCodeAsync() {
    auto code = std::make_shared<std::string>();
    auto take = [code](std::optional<std::string> given) { *code = given.value_or(""); };
    co_await WithTimeLimit(Statics<GameServicesSignIn>().RequestServerSideAccess(true, take), gameServicesSeconds, "Server auth code");
    if (code->empty()) SayFailure("No server auth code was obtained.");
    co_return *code;
}

Task<bool> KV_GameServicesAuthService::SwitchToLinkedPlayer() {
    Say("The identity is linked to another player; changing to him.");
    auto& account = PlayerAuthentication::Instance();
    account.SignOut();
    account.ClearSessionToken();
    std::string code = co_await RequestServerAuthCodeAsync();
    if (code.empty()) {
        SayFailure("Failed to get a fresh server auth code for sign-in.");
        co_return false;
    }
    co_await WithTimeLimit(account.SignInWithCode(code), authenticationSeconds, "Sign in");
    SetLinked(true);
    Say("Signed in as the linked player.");
    co_return true;
}

void KV_GameServicesAuthService::Logout(Told onSuccessful, Told onError) {
    try {
        auto& account = PlayerAuthentication::Instance();
        if (account.IsSignedIn()) account.SignOut();
        SetLinked(false);
        account.ClearSessionToken();
    } catch (const std::exception& error) {
        SayFailure(error.what());
        return Tell(onError);
    }
    Say("Logout completed successfully.");
    Tell(onSuccessful);
}

Task<> KV_GameServicesAuthService::DeleteAccount(Told onSuccessful, Told onError) {
    try {
        if (!IsLinkedPlayer()) throw std::runtime_error("the session is another player's");  // which would lose its data instead
        co_await WithTimeLimit(CloudStore::Instance().DeleteAll(), authenticationSeconds, "Delete cloud data");
    } catch (const std::exception& error) {
        SayFailure(fmt::format("Error deleting cloud data: {}", error.what()));
        Tell(onError);
        co_return;
    }
    Say("Cloud data deleted successfully.");
    Logout(onSuccessful, onError);
}
