// The loading screen that never keeps the player out: if a step of the start-up takes too long, it logs that and goes on.
#pragma once
#include "game/startup/loading/LoadingScreen.h"

class KV_LoadManager : public LoadingScreen {
public:
    CallList<> onFinishLoading;  // just before the next scene loads

    void LoadMainScene();

    FIELDS(KV_LoadManager, LoadingScreen, onFinishLoading)
    OPERATIONS(KV_LoadManager, LoadMainScene)

protected:
    bool GivesUp() const override { return true; }
    void Finish() override { LoadMainScene(); }
};
