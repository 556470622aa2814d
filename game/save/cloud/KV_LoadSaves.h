// A step of the start-up: loads the save groups that the game needs, which raises their OnLoadSave.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_SaveGroup;

class KV_LoadSaves : public Component {
public:
    std::vector<Ref<KV_SaveGroup>> saveGroups;
    Needed<DoneFlag> boolVariableInstancer;  // set when all groups are loaded, or have had 30 seconds
    Needed<DoneFlag> cloudSaveInitializer;  // waits until this is set

    FIELDS(KV_LoadSaves, Component, saveGroups, boolVariableInstancer, cloudSaveInitializer)

protected:
    void OnFirstFrame() override { StartRoutine(LoadSaves()); }

private:
    Routine LoadSaves();
};
