/*
 * Brings up the service core, signs the player in, and makes and redeems the codes that tie an
 * account to the game services. PlayerAuthentication can be reached through Instance only once the
 * core is initialized. Its saved part holds the current and the linked player and is written as a
 * whole after each change. A code travels from RequestServerSideAccess through the caller to
 * LinkWithCode or SignInWithCode, where Redeem erases it.
 */
#include "engine/services/Accounts.h"
#include <random>

// A call that finds another under way looks again each frame. If that one fails, the state is
// NotInitialized again and the waiting call makes its own attempt.
Task<> ServiceCore::Initialize() {
    while (state == State::Initializing) co_await NextFrame{};
    if (state == State::Initialized) co_return;
    state = State::Initializing;
    try {
        co_await Services::Reply("core.initialize");
        state = State::Initialized;
    } catch (...) {
        state = State::NotInitialized;
        throw;
    }
}

// Reads the saved session only; the player counts as signed in after one of the sign-in requests.
PlayerAuthentication::PlayerAuthentication() { Services::Read("account", kept); }

PlayerAuthentication& PlayerAuthentication::Instance() {
    if (Statics<ServiceCore>().GetState() != ServiceCore::State::Initialized)
        throw ServiceFailure(ServiceError::NotInitialized, "the service core is not initialized");
    return Statics<PlayerAuthentication>();
}

static std::string MakePlayerId() {
    std::random_device random;  // not the game's Random: two devices must never get the same id
    std::string id;
    // The alphabet has 32 characters, without I, L, O and U. Each gives 5 bits, so 28 of them make
    // 140 bits.
    for (int i = 0; i < 28; ++i) id += "0123456789ABCDEFGHJKMNPQRSTVWXYZ"[random() % 32];
    return id;
}

void PlayerAuthentication::SignIn(std::string player) {
    kept.player = std::move(player);
    isSignedIn = true;
    Services::Keep("account", kept);
}

Task<> PlayerAuthentication::SignInAnonymously() {
    co_await Services::Reply("account.signIn");
    SignIn(kept.player.empty() ? MakePlayerId() : kept.player);
}

static void Redeem(const std::string& code) {
    if (!Statics<GameServicesSignIn>().Redeem(code)) throw ServiceFailure(ServiceError::Authentication, "the code is not valid");
}

Task<> PlayerAuthentication::LinkWithCode(std::string code) {
    co_await Services::Reply("account.link");
    Redeem(code);
    // The code is used up by now, even if the link is refused. Linking the same player again is
    // allowed.
    if (!kept.linkedPlayer.empty() && kept.linkedPlayer != kept.player)
        throw ServiceFailure(ServiceError::AlreadyLinked, "the game-services account belongs to another player");
    kept.linkedPlayer = kept.player;
    Services::Keep("account", kept);
}

Task<> PlayerAuthentication::SignInWithCode(std::string code) {
    co_await Services::Reply("account.signInWithCode");
    Redeem(code);
    // Without a link, a new player is made and linked; the player of the current session isn't
    // used.
    if (kept.linkedPlayer.empty()) kept.linkedPlayer = MakePlayerId();
    SignIn(kept.linkedPlayer);
}

void PlayerAuthentication::ClearSessionToken() {
    // The linked player stays, so SignInWithCode still finds it, while SignInAnonymously makes a
    // new one.
    kept.player.clear();
    Services::Keep("account", kept);
}

Task<> GameServicesSignIn::Authenticate(std::function<void(Status)> onEnd) {
    try {
        co_await Services::Reply("gameServices.authenticate");
        isAuthenticated = true;
    } catch (const ServiceFailure&) {
    }
    // Called after a refusal too, so the caller isn't left waiting.
    onEnd(isAuthenticated ? Status::Success : Status::Failed);
}

Task<> GameServicesSignIn::RequestServerSideAccess(bool, std::function<void(std::optional<std::string>)> onEnd) {
    std::optional<std::string> code;
    try {
        co_await Services::Reply("gameServices.code");
        // The counter keeps codes distinct even after earlier ones were erased: "code 1", then
        // "code 2".
        code = *codes.insert(fmt::format("code {}", ++codesMade)).first;
    } catch (const ServiceFailure&) {
    }
    onEnd(code);
}
