// Counts how long the player has played, over all runs of the game. Analytics report it, and the cloud has a copy.
#pragma once
#include "engine/object/Component.h"

class KV_CumulativePlaytime : public Component {
public:
    static float GetCumulativeTime();  // seconds, including this run
    FIELDS(KV_CumulativePlaytime, Component)

protected:
    void OnPause(bool isPaused) override { if (isPaused) SaveCumulativeTimer(); }
    void OnQuit() override { SaveCumulativeTimer(); }

private:
    static void SaveCumulativeTimer();
};
