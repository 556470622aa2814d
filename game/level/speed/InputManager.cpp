#include "game/level/speed/InputManager.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/camp/CampBoard.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/level/BattleBoard.h"
#include "game/level/earnings/SkillMoney.h"

REGISTER(InputManager);

std::optional<Vector2> InputManager::FindTap() {
    auto& touches = Input::GetTouches();
    if (touches.empty() || touches[0].phase != TouchPhase::Began || Pointer::IsTaken(touches[0].id)) return {};
    return touches[0].position;
}

void InputManager::OnCreate() { inputConfiguration->Initialize(); }

void InputManager::OnFirstFrame() {
    TheRun().onLevelStart->Register(this, &InputManager::OnNewLevel);
    TheRun().onLevelWin->Register(this, &InputManager::StopHints);
    TheRun().onLevelLose->Register(this, &InputManager::StopHints);
}

void InputManager::OnNewLevel() {
    counterAutomatic = inputConfiguration->TimeIdleToShowTutorial - inputConfiguration->TimeToShowTutorial;
    ChangeInputMode(InputMode::Automatic);
}

void InputManager::StopHints() {
    canStartCount = false;
    TheBattle().showTapHint->Raise(false);
}

/// In the camp and in a minigame the battle waits, and taps are meant for those.
bool InputManager::IsElsewhere() const { return TheCamp().inSurvivorCamp->GetValue() || TheBattle().onMinigame->GetValue(); }

void InputManager::OnFrame() {
    if (TheRun().Level() < inputConfiguration->StartLevelInputMode || IsElsewhere()) return;
    if (autoclickBoost && autoclickBoost->Active()) {
        if (TheBattle().inputMode->GetValue() != InputMode::Fast) ChangeInputMode(InputMode::Fast);
        counterClick = 0;
        if (FindTap()) TheBattle().onTapDid->Raise();
        return;
    }
    CountIdleTime();
    ReadTap();
}

void InputManager::CountIdleTime() {
    auto& rules = *inputConfiguration;
    if (TheBattle().inputMode->GetValue() == InputMode::Fast) {
        counterClick += Time::Delta();
        if (counterClick < rules.TimeNoInput) return;
        ChangeInputMode(InputMode::Automatic);
        counterAutomatic = 0;
        return;
    }
    int level = TheRun().Level();
    if (!canStartCount || level < rules.startShowTutorial || level > rules.levelsTutorial) return;
    counterAutomatic += Time::Delta();
    if (counterAutomatic < rules.TimeIdleToShowTutorial) return;
    TheBattle().showTapHint->Raise(true);
    counterAutomatic = 0;
}

void InputManager::ReadTap() {
    auto tap = FindTap();
    if (!tap) return;
    if (TheBattle().inputMode->GetValue() == InputMode::Automatic) ChangeInputMode(InputMode::Fast);
    counterClick = 0;
    TheBattle().onBattleTap->Raise();
    TheBattle().onTapDid->Raise();
    if (ps_TapsMoneyAward) ps_TapsMoneyAward->Tap({*tap, 0});
}

void InputManager::ChangeInputMode(InputMode mode) {
    TheBattle().inputMode->SetValue(mode, true);
    inputConfiguration->UpdateSpeed();
    if (mode == InputMode::Automatic) canStartCount = true;
    else TheBattle().showTapHint->Raise(false);
}
