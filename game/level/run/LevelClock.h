// The clock of a level: the time that the player has for a timed one, and the moment for which the hero is held before a challenge's end.
#pragma once
#include "engine/object/Component.h"

class LevelConfiguration;

class LevelClock : public Component {
public:
    Event<> onTimeOver;

    void Begin(const LevelConfiguration&);
    void Stop();
    void Reset();  // another level begins; the last one may have been left halfway
    void FinalChallenge();
    void Count();  // every frame

    FIELDS(LevelClock, Component)

protected:
    void OnCreate() override;

private:
    float timer = 0, contTimedGame = 0, contTimeFinalChallenge = 0;
    bool timedGamePlaying = false, inFinalChallenge = false;
};
