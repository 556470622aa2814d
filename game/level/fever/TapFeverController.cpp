#include "game/level/fever/TapFeverController.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/level/BattleBoard.h"
#include "game/level/fever/UITapFever.h"
#include "game/level/speed/InputManager.h"

REGISTER(TapFeverConfiguration);
REGISTER(TapFeverController);

using State = TapFeverController::TapFeverState;

void TapFeverController::OnCreate() {
    uITapFever->ShowHide(false);
    TheRun().beforeLoadingLevel->Register(this, &TapFeverController::OnChangeLevel);
    for (auto* ending : {&TheRun().onLevelWin, &TheRun().onLevelLose, &TheBattle().challengeWin, &TheBattle().challengeLose})
        (*ending)->Register(this, &TapFeverController::OnLevelEnd);
    if (autoclickBoost) autoclickBoost->OnStart.Register(this, [this] { contBoostAutoclickActive = 0; });
}

void TapFeverController::OnChangeLevel() {
    uITapFever->ShowHideDPS(true);
    ResetFever();
}
void TapFeverController::OnLevelEnd() {
    uITapFever->ShowHideDPS(false);
    ResetFever();
}

bool TapFeverController::CanPlay() const {
    if (!TheRun().IsPlaying()) return false;
    if (tutorialStart.empty() || !tutorialCompleteds) return tutorialStart.empty();
    auto& steps = tutorialCompleteds->View();
    return Contains(steps, tutorialStart);
}
bool TapFeverController::IsBoosted() const { return autoclickBoost && autoclickBoost->Active(); }

/// Does nothing while a tutorial or a window pauses the battle: then taps are meant for that.
void TapFeverController::OnFrame() {
    float seconds = Time::Delta();
    if (!CanPlay() || seconds == 0) return;
    if (state != State::Active) {
        TapByItself(seconds);
        ReadTaps(seconds);
    }
    if (state == State::Filling) UpdateUsingFever();
    else if (state == State::Emptying) CoolDown(seconds);
    else if (state == State::Active) Burn(seconds);
    timerClick += seconds;
    if (timerClick > 1) {
        countClick = 0;
        timerClick = 0;
    }
}

void TapFeverController::TapByItself(float seconds) {
    if (!IsBoosted()) return;
    contBoostAutoclickActive += seconds;
    if (contBoostAutoclickActive < 1) return;
    contBoostAutoclickActive -= 1;
    contTimeNoClick = 0;  // or the bar would cool down until the next one
    Gain(configurationDefault->MaxFever * autoclickBoost->CurrentValue() / 100);
}

void TapFeverController::ReadTaps(float seconds) {
    if (state == State::Active || countClick >= configurationDefault->MaxClickPerSecond) return;
    if (InputManager::FindTap()) return Click();
    if (state != State::Filling) return;
    if (contTimeNoClick < (IsBoosted() ? 1.2f : configurationDefault->TimeToStartEmptying)) contTimeNoClick += seconds;
    else ChangeState(State::Emptying);
}

void TapFeverController::Click() {
    Gain(configurationDefault->ValueGainPerTap);
    ++countClick;
}

void TapFeverController::Gain(float amount) {
    ChangeState(State::Filling);
    fever = std::min(fever + amount, configurationDefault->MaxFever);
    if (fever >= configurationDefault->MaxFever) ChangeState(State::Active);
}

void TapFeverController::CoolDown(float seconds) {
    if (!TheBattle().inTutorial->GetValue()) {
        timeEmptying += seconds;
        fever -= configurationDefault->GetLoss(timeEmptying) * seconds;
        if (fever <= 0) {
            fever = 0;
            ChangeState(State::Disabled);
        }
    }
    UpdateUsingFever();
}

/// Empties the full bar, but not before the hero fights.
void TapFeverController::Burn(float seconds) {
    canEmptyingActive |= TheBattle().playerAttacking->GetValue();
    float most = configurationDefault->MaxFever;
    if (canEmptyingActive) contFeverActive -= seconds * most / configurationDefault->FeverDuration;
    uITapFever->UpdateFill(contFeverActive / most);
    if (contFeverActive <= 0) ResetFever();
}

void TapFeverController::UpdateUsingFever() { uITapFever->UpdateFill(fever / configurationDefault->MaxFever); }

void TapFeverController::ChangeState(TapFeverState to) {
    if (to == state) return;
    if (to != State::Disabled) uITapFever->ShowHide(true);
    countClick = 0;
    timerClick = contTimeNoClick = timeEmptying = 0;  // the last two only count while it fills, or empties
    state = to;
    if (to == State::Disabled || to == State::Active) {
        bool isActive = to == State::Active;
        uITapFever->ChangeVisual(isActive);
        if (isActive) {
            canEmptyingActive = false;
            contFeverActive = configurationDefault->MaxFever;
            KV_AudioHelper::Play(feverActivation);
        }
        TheBattle().feverActive->SetValue(isActive, true);
    }
}

void TapFeverController::ResetFever() {
    ChangeState(State::Disabled);
    uITapFever->ResetUI();
    fever = 0;
}
