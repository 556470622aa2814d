// An anonymous account, bound to this device: a player who loses the device loses the account, too.
#pragma once
#include "game/save/cloud/IKV_AuthService.h"

class KV_AnonymouslyAuthService : public IKV_AuthService {
public:
    Task<> Login(Told onSuccessful, Told onError) override;
    void Logout(Told onSuccessful, Told onError) override;
    Task<> DeleteAccount(Told onSuccessful, Told onError) override;
};
