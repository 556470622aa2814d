// Loads what all scenes share, the variables and events that wire them together, and then opens the loading screen.
#pragma once
#include "engine/object/Component.h"

class BootstrapLoader : public Component {
public:
    std::string sharedEventsLabel = "SharedEvents";
    std::string sceneToLoad = "Level_1";

    FIELDS(BootstrapLoader, Component, sharedEventsLabel, sceneToLoad)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
};
