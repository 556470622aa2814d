// The game manager of a run, which leaves the frame rate to the QualityRuntimeController.
#pragma once
#include "game/core/state/KV_GameManager.h"

class QualityGameManager : public KV_GameManager {
public:
    FIELDS(QualityGameManager, KV_GameManager)
protected:
    void OnCreate() override;
};
