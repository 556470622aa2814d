#include "game/core/state/KV_GameManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/input/Input.h"
#include "engine/system/Log.h"
#include "game/core/state/KV_LevelManager.h"

REGISTER(KV_GameManager);

using State = KV_GameState;

bool KV_GameManager::IsIn(std::initializer_list<State> states) const {
    return Contains(states, GameState());
}

void KV_GameManager::Enter(State state, const char* why) {
    gameState->SetValue(state);
    if (showLogs) Log::Info("[KV] GameManager - Entered {} State{}", EnumName(state), why);
}

// ---- requests

void KV_GameManager::StartGame() {
    if (!IsIn({State::Unloaded})) return;
    Enter(State::Loading, " (Game Start)");
    OnGameStart();
    onGameStartEvent->Raise();
    levelManager->LoadLevel(levelManager->LevelIndexSecured());
}

void KV_GameManager::StopGame() {
    if (!IsLevelLoaded()) return;
    Enter(State::Unloaded, " (Game Stop)");
    OnGameStop();
    RaiseIfSet(onGameStopEvent);
    levelManager->UnloadLevel();
}

/// The level has been loaded, whatever went before.
void KV_GameManager::Idle() {
    Time::SetScale(this, 1);
    if (!skipIdleState) return Enter(State::Idle);
    gameState->SetValue(State::Idle);
    StartGameplay();
}

void KV_GameManager::StartGameplay() {
    if (!IsIn({State::Idle})) return;
    Enter(State::Playing);
    OnStartGameplay();
    RaiseIfSet(onGameplayStartEvent);
}

void KV_GameManager::LevelWin() {
    if (!IsIn({State::Idle, State::Playing, State::Paused})) return;
    levelManager->UnlockNextLevel();
    Enter(State::GameOver, " (Win)");
    OnLevelWin();
    RaiseIfSet(onGameplayEndEvent);
    RaiseIfSet(onLevelWinEvent);
}

void KV_GameManager::LevelLose() {
    if (!IsIn({State::Idle, State::Playing, State::Paused})) return;
    Enter(State::GameOver, " (Lose)");
    OnLevelLose();
    RaiseIfSet(onGameplayEndEvent);
    RaiseIfSet(onLevelLoseEvent);
}

void KV_GameManager::LevelContinue() {
    if (!IsIn({State::GameOver})) return;
    Enter(State::Playing, " (Continue)");
    OnLevelContinue();
    RaiseIfSet(onLevelContinueEvent);
}

void KV_GameManager::EndGameplay(State before) {
    if (before == State::Playing || before == State::Paused) RaiseIfSet(onGameplayEndEvent);
}

void KV_GameManager::NextLevel() {
    if (IsLoading()) return;
    EndGameplay(GameState());
    Enter(State::Loading, " (NextLevel)");
    OnLoadNextLevel();
    RaiseIfSet(onLoadNextLevelEvent);
    levelManager->LoadLevel(levelManager->LevelIndexSecured() + 1);
}

void KV_GameManager::RestartLevel() {
    if (!IsLevelLoaded()) return;
    EndGameplay(GameState());
    Enter(State::Loading, " (Restart)");
    OnRestartLevel();
    RaiseIfSet(onLevelRestartEvent);
    levelManager->LoadLevel(levelManager->LevelIndexSecured());
}

void KV_GameManager::Pause(bool isPaused) {
    State target = isPaused ? State::Paused : State::Playing;
    if (!IsIn({State::Playing, State::Paused}) || GameState() == target) return;
    Time::SetScale(this, isPaused ? 0.f : 1.f);
    Enter(target);
    OnPauseGame(isPaused);
    RaiseIfSet(onGamePauseEvent, isPaused);
}

// ---- lifecycle

template <class Act>
void KV_GameManager::EachRequest(Act act) {
    act(requestGameStartEvent, &KV_GameManager::StartGame);
    act(requestGameStopEvent, &KV_GameManager::StopGame);
    act(requestGameplayStartEvent, &KV_GameManager::StartGameplay);
    act(requestLevelWinEvent, &KV_GameManager::LevelWin);
    act(requestLevelLoseEvent, &KV_GameManager::LevelLose);
    act(requestLevelContinueEvent, &KV_GameManager::LevelContinue);
    act(requestRestartLevelEvent, &KV_GameManager::RestartLevel);
    act(requestNextLevelEvent, &KV_GameManager::NextLevel);
    act(requestPauseEvent, &KV_GameManager::Pause);
    act(onLevelChangeEndEvent, &KV_GameManager::Idle);
}

void KV_GameManager::OnCreate() { Input::SetMultiTouch(false); }

void KV_GameManager::OnEnable() {
    gameState->SetValue(State::Unloaded);
    EachRequest([this](auto& event, auto handler) { if (event) event->Register(this, handler); });
}
void KV_GameManager::OnDisable() {
    EachRequest([this](auto& event, auto handler) { if (event) event->Unregister(this, handler); });
}

void KV_GameManager::OnFirstFrame() {
    levelManager->Initialize();
    if (autoStartGame) StartGame();
}
