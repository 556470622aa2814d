// Returns its object to the pool when the level is unloaded.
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
