// Logs the player in and out of an account for the cloud. At the end at most one of the two callbacks is called, and either may
// be empty. The tasks only say when it is over, not whether it worked.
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

/// Every device starts with an anonymous account. Login links it to the player's identity at the platform's game services, or
/// switches to the account that is already linked to that. If the owner may be destroyed before a login ends, hold this by a
/// shared_ptr.
class KV_GameServicesAuthService : public IKV_AuthService, public std::enable_shared_from_this<KV_GameServicesAuthService> {
public:
    Task<> Login(Told onSuccessful, Told onError) override;
    void Logout(Told onSuccessful, Told onError) override;
    /// Deletes the player's data in the cloud, and logs out.
    Task<> DeleteAccount(Told onSuccessful, Told onError) override;

private:
    Task<bool> LogIn();
    Task<bool> EnsureAnonymousLoginAsync();
    Task<bool> LoginGameServices();
    Task<std::string> RequestServerAuthCodeAsync();
    Task<bool> SwitchToLinkedPlayer();

    bool isLoggingIn = false;
};
