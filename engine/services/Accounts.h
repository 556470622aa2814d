// The player's identity for outside services: the service core, which all others need; the player's account; and the sign-in to the
// platform's game services, to which the account can be linked.
#pragma once
#include "engine/services/Service.h"

class ServiceCore {
public:
    enum class State { NotInitialized, Initializing, Initialized };
    State GetState() const { return state; }
    Task<> Initialize();  // a second call waits for the first

private:
    State state = State::NotInitialized;
};

/// The player's account. Its requests fail with ServiceError::Authentication, AlreadyLinked or Request.
class PlayerAuthentication {
public:
    PlayerAuthentication();
    static PlayerAuthentication& Instance();  // throws before the ServiceCore is initialized

    bool IsSignedIn() const { return isSignedIn; }
    std::string GetPlayerId() const { return isSignedIn ? kept.player : ""; }
    Task<> SignInAnonymously();                // the player of the saved session, or a new one
    Task<> LinkWithCode(std::string code);     // codes work once
    Task<> SignInWithCode(std::string code);
    void SignOut() { isSignedIn = false; }     // the saved session stays
    void ClearSessionToken();

private:
    struct Kept {
        std::string player, linkedPlayer;  // linkedPlayer: the one that is linked to the game services
        FIELDS(Kept, NoBase, player, linkedPlayer)
    };
    void SignIn(std::string player);
    Kept kept;
    bool isSignedIn = false;
};

class GameServicesSignIn {
public:
    enum class Status { Success, Failed, Canceled };
    bool isDebugLogOn = false;

    void Activate() {}
    bool IsAuthenticated() const { return isAuthenticated; }
    Task<> Authenticate(std::function<void(Status)> onEnd);
    /// A code that the player's account can be linked with; none if it was refused.
    Task<> RequestServerSideAccess(bool forcesRefresh, std::function<void(std::optional<std::string>)> onEnd);
    bool Redeem(const std::string& code) { return codes.erase(code) > 0; }

private:
    bool isAuthenticated = false;
    int codesMade = 0;
    std::set<std::string> codes;
};
