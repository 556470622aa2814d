// Loads what all scenes share, the variables and events that wire them together, and then opens the loading screen.
#pragma once
#include "engine/data/Template.h"
#include "engine/data/Word.h"

class StreamedLabel;

class BootstrapLoader : public Component {
public:
    AssetWord<StreamedLabel> sharedEventsLabel = "SharedEvents";
    AssetWord<SceneTemplate> sceneToLoad = "Level_1";

    FIELDS(BootstrapLoader, Component, sharedEventsLabel, sceneToLoad)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
};
