// A step of the start-up that loads AssetsBox::i(), the registry of assets that the whole game shares.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/SceneLocal.h"

class LoadAssetsBox : public Component {
public:
    Needed<StreamedRef<Template>> assetsBox;
    Ref<DoneFlag> boolVariableInstancer;
    float maxWaitTime = 30;  // real seconds

    FIELDS(LoadAssetsBox, Component, assetsBox, boolVariableInstancer, maxWaitTime)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
};
