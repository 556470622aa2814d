// Saves the progress of this device to the cloud by itself, if the player is logged in and no other device has got further there.
// One of these runs once during the start-up, which goes on even if it fails, another one every minute, for the player's other
// devices.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "game/save/cloud/IKV_AuthService.h"

class KV_AgroupSave;
class SaveOthers;

class KV_SyncAgroupSave : public Component {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<SaveOthers> looseValues;
    Ref<DoneFlag> boolVariableInstancer;  // set when the step of the start-up is done
    float everySeconds = 0;               // 0: only once
    float patienceSeconds = 30;           // time limit in real seconds, for each step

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
