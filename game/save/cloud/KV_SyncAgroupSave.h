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
    float patienceSeconds = 30;           // real ones, for each step of it

    FIELDS(KV_SyncAgroupSave, Component, cloudSave, looseValues, boolVariableInstancer, everySeconds, patienceSeconds)

protected:
    void OnFirstFrame() override { StartRoutine(everySeconds > 0 ? KeepUp() : LoadSaves()); }

private:
    Routine LoadSaves();
    Routine KeepUp();
    Routine Sync();

    double Deadline() const { return Time::SinceStart() + double(patienceSeconds); }

    std::shared_ptr<KV_GameServicesAuthService> auth = std::make_shared<KV_GameServicesAuthService>();
};
