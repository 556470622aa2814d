// Tells the QualityRuntimeController what the game is doing, since frames are only measured while a level runs.
#pragma once
#include "engine/object/Component.h"

class KV_GameManager;
class KV_SaveGroup;

class QualityAutoSetter : public Component {
public:
    Usual<KV_SaveGroup> playerConfigs;

    FIELDS(QualityAutoSetter, Component, playerConfigs)

protected:
    void OnCreate() override;
    void OnEnable() override { Update(); }
    void OnFrame() override { Update(); }
    void OnDisable() override;
    void OnDestroy() override;

private:
    void OnStart();
    void Update();

    bool gameplayStarted = false;
    Ref<KV_GameManager> gameManager;
};
