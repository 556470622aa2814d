#include "game/level/run/LevelClock.h"
#include "engine/data/Registry.h"
#include "game/level/run/LevelConfiguration.h"

REGISTER(LevelClock);

void LevelClock::OnCreate() {
    forceFinishTime->Register(this, &LevelClock::Stop);
    requestFinalChallenge->Register(this, &LevelClock::FinalChallenge);
}

void LevelClock::Begin(const LevelConfiguration& level) {
    finalChallenge->SetValue(false);
    timedGamePlaying = level.GameMode == GameMode::Timed;
    if (!timedGamePlaying) return;
    showCounter->SetValue(level.ShowCounter);
    contTimedGame = 0;
    timedGameValue->SetValue(timer = level.Timer);
    showTimer->Raise();
}

void LevelClock::Stop() {
    timedGamePlaying = false;
    hideCounter->Raise();
}

void LevelClock::Reset() {
    Stop();
    inFinalChallenge = false;
    stuckGame->SetValue(false);
}

void LevelClock::FinalChallenge() {
    stuckGame->SetValue(true);
    finalChallenge->SetValue(true);
    contTimeFinalChallenge = 0;
    inFinalChallenge = true;
}

void LevelClock::Count() {
    if (timedGamePlaying && gameState->GetValue() == KV_GameState::Playing) {
        contTimedGame += Time::Delta();
        timedGameValue->SetValue(std::max(0.f, timer - contTimedGame));
        if (contTimedGame >= timer) onTimeOver.Raise();
    }
    if (!inFinalChallenge) return;
    contTimeFinalChallenge += BattleDelta(gameSpeed);
    if (contTimeFinalChallenge < 3) return;
    inFinalChallenge = false;
    stuckGame->SetValue(false);
}
