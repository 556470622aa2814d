// A step of the start-up that loads whole labels of content, one after the other. They stay in memory for the whole run. Assets
// that fail are loaded later, when they are first needed.
#pragma once
#include "engine/shared/SceneLocal.h"

class StreamedAssetsInitalLoad : public Component {
public:
    Ref<DoneFlag> boolVariableInstancer;
    std::vector<std::string> environments;
    std::string survivorCamp, audios, ui;

    FIELDS(StreamedAssetsInitalLoad, Component, boolVariableInstancer, environments, survivorCamp, audios, ui)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
};
