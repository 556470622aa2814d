// Gives a pooled object back once its level is gone.
#pragma once
#include "engine/object/Component.h"
#include "game/core/RunBoard.h"

class ReleaseAfterEndGame : public Component {
public:
    void ReleaseObject();
    FIELDS(ReleaseAfterEndGame, Component)

protected:
    void OnEnable() override { TheRun().afterUnloadingLevel->Register(this, &ReleaseAfterEndGame::ReleaseObject); }
    void OnDisable() override { TheRun().afterUnloadingLevel->Unregister(this, &ReleaseAfterEndGame::ReleaseObject); }
};
