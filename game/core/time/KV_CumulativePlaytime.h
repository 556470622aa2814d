// For how long the player has played, over all runs. Reports tell it; a copy of it goes into the cloud.
#pragma once
#include "engine/object/Component.h"

class KV_CumulativePlaytime : public Component {
public:
    static float GetCumulativeTime();  // seconds, with this run
    FIELDS(KV_CumulativePlaytime, Component)

protected:
    void OnPause(bool isPaused) override { if (isPaused) SaveCumulativeTimer(); }
    void OnQuit() override { SaveCumulativeTimer(); }

private:
    static void SaveCumulativeTimer();
};
