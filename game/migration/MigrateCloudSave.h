// Versions before the save groups kept a player's progress under loose keys, and his allies in two rosters. At the start, once
// on each device, every step brings its part to where the game looks for it now. A step that fails is tried again with the next
// start, and so are those after it. Who never played such a version has nothing to bring along, and nothing changes for him.
#pragma once
#include "engine/shared/SceneLocal.h"

class MigrateCloudSave : public Component {
public:
    Ref<DoneFlag> boolVariableInstancer;

    static bool IsGroupMigrated(std::string_view step);
    static void SetGroupMigrated(std::string_view step);

    FIELDS(MigrateCloudSave, Component, boolVariableInstancer)

protected:
    void OnCreate() override;

private:
    static void Run();
};
