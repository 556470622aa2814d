// An account that only this device has: whoever loses the device loses it, too.
#pragma once
#include "game/save/cloud/IKV_AuthService.h"

class KV_AnonymouslyAuthService : public IKV_AuthService {
public:
    Task<> Login(Told onSuccessful, Told onError) override;
    void Logout(Told onSuccessful, Told onError) override;
    Task<> DeleteAccount(Told onSuccessful, Told onError) override;
};
