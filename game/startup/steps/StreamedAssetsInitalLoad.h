// A step of the start-up: whole labels of content, one after the other, which stay in memory for the whole run. What fails is
// loaded later, when somebody needs it.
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
