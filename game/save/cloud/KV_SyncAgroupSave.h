// A step of the start-up: the cloud gets the progress of this device, if the player is logged in and the cloud's copy didn't
// get further. Whatever happens, the start-up goes on.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_AgroupSave;
class SaveOthers;

class KV_SyncAgroupSave : public Component {
public:
    Needed<KV_AgroupSave> agroupSave;
    Needed<SaveOthers> saveOthers;
    Needed<DoneFlag> boolVariableInstancer;

    FIELDS(KV_SyncAgroupSave, Component, agroupSave, saveOthers, boolVariableInstancer)

protected:
    void OnFirstFrame() override { StartRoutine(LoadSaves()); }

private:
    Routine LoadSaves();
    Routine Sync();
};
