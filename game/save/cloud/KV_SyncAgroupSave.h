// The cloud gets the progress of this device, if the player is logged in and no other device has got on there: at the start-up,
// which goes on whatever happens, and then every minute, so that he finds it on his other devices.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "game/save/cloud/IKV_AuthService.h"

class KV_AgroupSave;
class SaveOthers;

class KV_SyncAgroupSave : public Component {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<SaveOthers> looseValues;
    Ref<DoneFlag> boolVariableInstancer;  // of the start-up
    float everySeconds = 0;               // 0: once

    FIELDS(KV_SyncAgroupSave, Component, cloudSave, looseValues, boolVariableInstancer, everySeconds)

protected:
    void OnFirstFrame() override { StartRoutine(everySeconds > 0 ? KeepUp() : LoadSaves()); }

private:
    Routine LoadSaves();
    Routine KeepUp();
    Routine Sync();

    KV_GameServicesAuthService auth;
};
