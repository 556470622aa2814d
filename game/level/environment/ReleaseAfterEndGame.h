// Gives a pooled object back once its level is gone.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class ReleaseAfterEndGame : public Component {
public:
    Needed<SharedVoidEvent> afterUnloadingLevel;
    void ReleaseObject();
    FIELDS(ReleaseAfterEndGame, Component, afterUnloadingLevel)

protected:
    void OnEnable() override { afterUnloadingLevel->Register(this, &ReleaseAfterEndGame::ReleaseObject); }
    void OnDisable() override { afterUnloadingLevel->Unregister(this, &ReleaseAfterEndGame::ReleaseObject); }
};
