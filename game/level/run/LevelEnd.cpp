#include "game/level/run/LevelEnd.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/hero/HeroData.h"
#include "game/level/run/LevelInfoTrackSO.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/LevelClock.h"
#include "game/level/run/LevelManager.h"
#include "game/level/speed/InputConfiguration.h"

REGISTER(LevelEnd);

void LevelEnd::OnCreate() {
    TheBattle().onBossDie->Register(this, &LevelEnd::OnBossDie);
    TheBattle().onPlayerDie->Register(this, &LevelEnd::LoseGame);
    clock->onTimeOver.Register(this, &LevelEnd::LoseGame);
    TheBattle().completeChallenge->Register(this, &LevelEnd::CompleteChallenge);
}

void LevelEnd::Reset() {
    ++run;
    TheBattle().missBoss->SetValue(false);
    inputConfiguration->SetSpeedOne(false);
    TheBattle().changeCamera->Raise(GameCameras::Playing);
}

// ---- won

void LevelEnd::OnBossDie() {
    level->levelRun->MarkBossDefeated();
    Celebrate(TheRun().Level() % 5 == 0 ? delayWinGameBigBossOriginal : delayWinOriginal);
    TheBattle().onEndSlot->Raise();
    TheRun().requestLevelWin->Raise();
}

/// Wins a challenge. On the road it is called when a bank's vault is done, and wins the level.
void LevelEnd::CompleteChallenge() {
    if (!level->InChallenge()) return OnBossDie();
    auto challenge = ChallengeLevel::Current();
    bool isBank = challenge && challenge->Type == ChallengeType::BankStorm;
    Celebrate(isBank ? 0 : delayWinGameBigBossOriginal);  // a giant needs time to fall
    TheBattle().challengeWin->Raise();
    TheBattle().challengeMode->SetValue(false);
}

void LevelEnd::Celebrate(float secondsToCamera) {
    clock->Stop();
    inputConfiguration->SetSpeedOne(true);
    AfterEnd(secondsToCamera, [] { TheBattle().changeCamera->Raise(GameCameras::Win); });
    AfterEnd(timeToPlayWinAudio, [] {
        if (Ref<HeroData> hero = TheHero().equippedHero->GetValue()) KV_AudioHelper::Play(hero->SFX_Win);
    });
}

/// Calls `act` so many seconds later, unless the next level has begun before.
void LevelEnd::AfterEnd(float seconds, std::function<void()> act) {
    After(this, seconds, Clock::Real, [this, act = std::move(act), ended = run] { if (run == ended) act(); });
}

// ---- lost

void LevelEnd::LoseGame() {
    clock->Stop();
    if (TheBattle().bossSpawned->GetValue()) TheBattle().missBoss->SetValue(true);
    TheBattle().changeCamera->Raise(GameCameras::Dead);
    level->InChallenge() ? ChallengeLose() : TheRun().requestLevelLose->Raise();
}

void LevelEnd::ChallengeLose() {
    inputConfiguration->SetSpeedOne(true);
    TheBattle().challengeLose->Raise();
    TheBattle().challengeMode->SetValue(false);
}
