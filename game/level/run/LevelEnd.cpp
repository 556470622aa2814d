#include "game/level/run/LevelEnd.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/analytics/tracking/LevelInfoTrackSO.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/hero/data/HeroData.h"
#include "game/level/run/LevelClock.h"
#include "game/level/run/LevelManager.h"
#include "game/level/speed/InputConfiguration.h"
#include "game/progression/challenges/ChallengeConfiguration.h"

REGISTER(LevelEnd);

void LevelEnd::OnCreate() {
    onBossDie->Register(this, &LevelEnd::OnBossDie);
    onPlayerDie->Register(this, &LevelEnd::LoseGame);
    clock->onTimeOver.Register(this, &LevelEnd::LoseGame);
    completeChallenge->Register(this, &LevelEnd::CompleteChallenge);
}

void LevelEnd::Reset() {
    ++run;
    dontDestroy->SetValue(false);
    missBoss->SetValue(false);
    inputConfiguration->SetSpeedOne(false);
    changeCamera->Raise(GameCameras::Playing);
}

// ---- won

void LevelEnd::OnBossDie() {
    level->levelInfoTrackSO->MarkBossDefeated();
    inputConfiguration->SetSpeedOne(true);
    delayWinGame = levelIndex->GetValue() % 5 == 0 ? delayWinGameBigBossOriginal : delayWinOriginal;
    dontDestroy->SetValue(true);
    Celebrate(delayWinGame);
    clock->Stop();
    missBoss->SetValue(false);
    endSlot->Raise();
    levelWin->Raise();
}

/// Of a level on the road it is the vault's end.
void LevelEnd::CompleteChallenge() {
    if (!level->InChallenge()) return OnBossDie();
    bool isBank = level->Challenge() && level->Challenge()->Type == ChallengeType::BankStorm;
    if (!isBank) dontDestroy->SetValue(true);
    Celebrate(isBank ? 0 : delayWinGame);
    clock->Stop();
    missBoss->SetValue(false);
    inputConfiguration->SetSpeedOne(true);
    challengeWin->Raise();
    challengeMode->SetValue(false);
}

void LevelEnd::Celebrate(float secondsToCamera) {
    AfterEnd(secondsToCamera, [this] { changeCamera->Raise(GameCameras::Win); });
    AfterEnd(timeToPlayWinAudio, [this] {
        if (Ref<HeroData> hero = heroData->GetValue()) KV_AudioHelper::Play(hero->SFX_Win);
    });
}

/// Unless the next level has begun before.
void LevelEnd::AfterEnd(float seconds, std::function<void()> act) {
    After(this, seconds, Clock::Real, [this, act = std::move(act), ended = run] { if (run == ended) act(); });
}

// ---- lost

void LevelEnd::LoseGame() {
    clock->Stop();
    if (boosSpawned->GetValue()) missBoss->SetValue(true);
    level->InChallenge() ? ChallengeLose() : levelLose->Raise();
}

void LevelEnd::ChallengeLose() {
    inputConfiguration->SetSpeedOne(true);
    changeCamera->Raise(GameCameras::Dead);
    challengeLose->Raise();
    challengeMode->SetValue(false);
}
