// Who the player is for services outside: the core that all others need, the player's account, and the sign-in of the
// platform's game services that an account can be linked to.
#pragma once
#include "engine/services/Service.h"

class ServiceCore {
public:
    enum class State { NotInitialized, Initializing, Initialized };
    State GetState() const { return state; }
    Task<> Initialize();  // also for who comes while somebody else has it begin

private:
    State state = State::NotInitialized;
};

/// It fails with ServiceError::Authentication, AlreadyLinked or Request.
class PlayerAuthentication {
public:
    PlayerAuthentication();
    static PlayerAuthentication& Instance();  // throws before the core is up

    bool IsSignedIn() const { return isSignedIn; }
    std::string GetPlayerId() const { return isSignedIn ? kept.player : ""; }
    Task<> SignInAnonymously();                // the player of the kept session, or a new one
    Task<> LinkWithCode(std::string code);     // codes work once
    Task<> SignInWithCode(std::string code);
    void SignOut() { isSignedIn = false; }     // the session is kept
    void ClearSessionToken();

private:
    struct Kept {
        std::string player, linkedPlayer;  // the latter belongs to the game-services identity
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
