#include "game/level/run/LevelClock.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/level/GameSpeed.h"

REGISTER(LevelClock);

void LevelClock::OnCreate() {
    TheBattle().forceFinishTime->Register(this, &LevelClock::Stop);
    TheBattle().requestFinalChallenge->Register(this, &LevelClock::FinalChallenge);
}

void LevelClock::Begin(const LevelConfiguration& level) {
    TheBattle().finalChallenge->SetValue(false);
    timedGamePlaying = level.GameMode == GameMode::Timed;
    if (!timedGamePlaying) return;
    TheBattle().showCounter->SetValue(level.ShowCounter);
    contTimedGame = 0;
    TheBattle().timeLeft->SetValue(timer = level.Timer);
    TheBattle().showTimer->Raise();
}

void LevelClock::Stop() {
    timedGamePlaying = false;
    TheBattle().hideCounter->Raise();
}

void LevelClock::Reset() {
    Stop();
    inFinalChallenge = false;
    TheBattle().stuckGame->SetValue(false);
}

void LevelClock::FinalChallenge() {
    TheBattle().stuckGame->SetValue(true);
    TheBattle().finalChallenge->SetValue(true);
    contTimeFinalChallenge = 0;
    inFinalChallenge = true;
}

void LevelClock::Count() {
    if (timedGamePlaying && TheRun().IsPlaying() && !TheBattle().inTutorial->GetValue()) {  // nobody fights during a tutorial
        contTimedGame += Time::Delta();
        TheBattle().timeLeft->SetValue(std::max(0.f, timer - contTimedGame));
        if (contTimedGame >= timer) onTimeOver.Raise();
    }
    if (!inFinalChallenge) return;
    contTimeFinalChallenge += BattleDelta();
    if (contTimeFinalChallenge < 3) return;
    inFinalChallenge = false;
    TheBattle().stuckGame->SetValue(false);
}
