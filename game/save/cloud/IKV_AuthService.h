// How the player gets an account for the cloud. An end is told by at most one of the two calls, either of which may be left
// out; the task only says that it is over.
#pragma once
#include "engine/time/Routine.h"

class IKV_AuthService {
public:
    using Told = std::function<void()>;

    virtual ~IKV_AuthService() = default;
    virtual Task<> Login(Told onSuccessful, Told onError) = 0;
    virtual void Logout(Told onSuccessful, Told onError) = 0;
    virtual Task<> DeleteAccount(Told onSuccessful, Told onError) = 0;
};

/// Every device begins with a player without a name. This links him to the identity of the platform's game services, or
/// changes to the player who has it already. Whoever may be gone before a login ends shares it.
class KV_GameServicesAuthService : public IKV_AuthService, public std::enable_shared_from_this<KV_GameServicesAuthService> {
public:
    Task<> Login(Told onSuccessful, Told onError) override;
    void Logout(Told onSuccessful, Told onError) override;
    /// Deletes what lies in the cloud, and logs out.
    Task<> DeleteAccount(Told onSuccessful, Told onError) override;

private:
    Task<bool> LogIn();
    Task<bool> EnsureAnonymousLoginAsync();
    Task<bool> LoginGameServices();
    Task<std::string> RequestServerAuthCodeAsync();
    Task<bool> SwitchToLinkedPlayer();

    bool isLoggingIn = false;
};
