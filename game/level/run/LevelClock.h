// Times what a level times: how long the player has for all of it, and the moment that holds the hero before a challenge's end.
#pragma once
#include "game/core/state/KV_GameState.h"
#include "game/level/LevelShared.h"
#include "game/level/speed/GameSpeed.h"

class LevelConfiguration;

class LevelClock : public Component {
public:
    Usual<SharedFloat> timedGameValue{"TimeLeft"};
    Usual<SharedBool> showCounter, finalChallenge, stuckGame;
    Usual<KV_GameStateVariable> gameState;
    Usual<GameSpeed> gameSpeed{"BattleSpeed"};
    Usual<SharedVoidEvent> showTimer, hideCounter, forceFinishTime, requestFinalChallenge;

    Event<> onTimeOver;

    void Begin(const LevelConfiguration&);
    void Stop();
    void Reset();  // another level; the last one may have been left halfway
    void FinalChallenge();
    void Count();  // every frame

    FIELDS(LevelClock, Component, timedGameValue, showCounter, finalChallenge, stuckGame, gameState, gameSpeed, showTimer, hideCounter,
           forceFinishTime, requestFinalChallenge)

protected:
    void OnCreate() override;

private:
    float timer = 0, contTimedGame = 0, contTimeFinalChallenge = 0;
    bool timedGamePlaying = false, inFinalChallenge = false;
};
