// The phases of a run, with the frame rate left to the quality controller.
#pragma once
#include "game/core/state/KV_GameManager.h"

class QualityGameManager : public KV_GameManager {
public:
    FIELDS(QualityGameManager, KV_GameManager)
protected:
    void OnCreate() override;
};
