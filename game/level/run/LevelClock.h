// The clock of a level. It counts the time that the player has for a timed level, and holds the hero for three seconds before the end of a
// challenge.
#pragma once
#include "engine/object/Component.h"

class LevelConfiguration;

class LevelClock : public Component {
public:
    Event<> onTimeOver;

    void Begin(const LevelConfiguration&);
    void Stop();
    void Reset();  // to be called when another level begins
    void FinalChallenge();
    void Count();  // to be called in every frame

    FIELDS(LevelClock, Component)

protected:
    void OnCreate() override;

private:
    float timer = 0, contTimedGame = 0, contTimeFinalChallenge = 0;
    bool timedGamePlaying = false, inFinalChallenge = false;
};
