// Brings progress of older versions into today's form: mostly what was saved before save groups existed, under loose keys and with the
// allies in two rosters. Runs when the game starts, each step once on a device. A step that fails is tried again at the next start, together
// with those after it. A player who never had such a version has nothing to move, and nothing changes for him.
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
