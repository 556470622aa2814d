// A step of the start-up: the groups that the game needs are loaded, and whoever listens to them hears of it.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_SaveGroup;

class KV_LoadSaves : public Component {
public:
    std::vector<Ref<KV_SaveGroup>> saveGroups;
    Needed<DoneFlag> boolVariableInstancer;
    Needed<DoneFlag> cloudSaveInitializer;  // it waits for this one

    FIELDS(KV_LoadSaves, Component, saveGroups, boolVariableInstancer, cloudSaveInitializer)

protected:
    void OnFirstFrame() override { StartRoutine(LoadSaves()); }

private:
    Routine LoadSaves();
};
