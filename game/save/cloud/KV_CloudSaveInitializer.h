// A step of the start-up: connects to the cloud's services, and logs the player in again if he was logged in last time. If that
// fails, the game goes on without the cloud.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "game/save/cloud/IKV_AuthService.h"
#include "game/save/types.h"

class KV_CloudSaveInitializer : public Component {
public:
    bool allSaveType = true;
    KV_SaveType saveType = KV_SaveType::ObfuscatedPrefs;  // the only one, if allSaveType is false
    float servicesInitializationTimeout = 30;             // real seconds for the services, and again for the login
    Ref<DoneFlag> boolVariableInstancer;

    FIELDS(KV_CloudSaveInitializer, Component, allSaveType, saveType, servicesInitializationTimeout, boolVariableInstancer)

protected:
    void OnCreate() override { Initialize(); }

private:
    Task<> Initialize();
    Task<> Connect();

    std::shared_ptr<KV_GameServicesAuthService> auth = std::make_shared<KV_GameServicesAuthService>();
};
