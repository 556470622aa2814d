/*
 * Runs the phases of the game as a state machine whose current state is the shared variable
 * TheRun().gameState. Listen() ties the request events to methods that check the phase, enter the
 * new one, call the hook for subclasses and raise the event, in this order, so that hook and
 * listeners already see the new phase. Starting, restarting and going on to the next level lead to
 * Loading; when KV_LevelManager then raises onLevelStart, Idle() takes over.
 */
#include "game/core/state/KV_GameManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/input/Input.h"
#include "engine/shared/Hear.h"
#include "engine/view/GraphicsQuality.h"
#include "game/core/RunBoard.h"
#include "game/core/library/KV_Preferences.h"
#include "game/core/library/KV_Utility.h"
#include "game/core/state/KV_LevelManager.h"

REGISTER(KV_GameManager);

using State = KV_GameState;

bool KV_GameManager::IsIn(std::initializer_list<State> states) const {
    return Contains(states, GameState());
}

void KV_GameManager::Enter(State state, const char* why) {
    TheRun().gameState->SetValue(state);
    if (showLogs) KV_Utility::Log(fmt::format("GameManager - Entered {} State{}", EnumName(state), why), KV_Preferences::Asset().levelManagementColor);
}

// ---- requests

void KV_GameManager::StartGame() {
    if (!IsIn({State::Unloaded})) return;
    Enter(State::Loading, " (Game Start)");
    OnGameStart();
    TheRun().onGameStart->Raise();
    levelManager->LoadLevel(levelManager->LevelIndexSecured());
}

void KV_GameManager::StopGame() {
    // Ignored during a load, when UnloadLevel() would do nothing and the phase would no longer
    // match the level.
    if (!IsLevelLoaded()) return;
    Enter(State::Unloaded, " (Game Stop)");
    OnGameStop();
    TheRun().onGameStop->Raise();
    levelManager->UnloadLevel();
}

/// Called when a level has been loaded, in any phase. Also ends the time scale of a pause.
void KV_GameManager::Idle() {
    Time::SetScale(this, 1);
    if (!skipIdleState) return Enter(State::Idle);
    // Passes through Idle even when it is to be skipped, because StartGameplay() accepts no other
    // phase. Only the log entry is left out.
    TheRun().gameState->SetValue(State::Idle);
    StartGameplay();
}

void KV_GameManager::StartGameplay() {
    if (!IsIn({State::Idle})) return;
    Enter(State::Playing);
    OnStartGameplay();
    TheRun().onGameplayStart->Raise();
}

void KV_GameManager::LevelWin() {
    // GameOver isn't in the list, so a second result for the same level is ignored unless
    // LevelContinue() came between.
    if (!IsIn({State::Idle, State::Playing, State::Paused})) return;
    // Saves the next number but leaves LevelIndexSecured() alone: when level 4 is won, 5 is saved
    // and 4 stays in memory. NextLevel() can therefore add 1 and load 5, not 6.
    levelManager->UnlockNextLevel();
    Enter(State::GameOver, " (Win)");
    OnLevelWin();
    TheRun().onGameplayEnd->Raise();
    TheRun().onLevelWin->Raise();
}

void KV_GameManager::LevelLose() {
    if (!IsIn({State::Idle, State::Playing, State::Paused})) return;
    Enter(State::GameOver, " (Lose)");
    OnLevelLose();
    TheRun().onGameplayEnd->Raise();
    TheRun().onLevelLose->Raise();
}

void KV_GameManager::LevelContinue() {
    // The level is still there after its end, so it goes on without a load and can be won or lost
    // again.
    if (!IsIn({State::GameOver})) return;
    Enter(State::Playing, " (Continue)");
    OnLevelContinue();
    TheRun().onLevelContinue->Raise();
}

void KV_GameManager::EndGameplay(State before) {
    // After a win or a loss onGameplayEnd has been raised already, and in Idle the gameplay hasn't
    // begun.
    if (before == State::Playing || before == State::Paused) TheRun().onGameplayEnd->Raise();
}

void KV_GameManager::NextLevel() {
    if (IsLoading()) return;
    // Has to come before Enter(), which overwrites the phase that is passed here.
    EndGameplay(GameState());
    Enter(State::Loading, " (NextLevel)");
    OnLoadNextLevel();
    TheRun().onLoadNextLevel->Raise();
    levelManager->LoadLevel(levelManager->LevelIndexSecured() + 1);
}

void KV_GameManager::RestartLevel() {
    if (!IsLevelLoaded()) return;
    EndGameplay(GameState());
    Enter(State::Loading, " (Restart)");
    OnRestartLevel();
    TheRun().onLevelRestart->Raise();
    levelManager->LoadLevel(levelManager->LevelIndexSecured());
}

void KV_GameManager::Pause(bool isPaused) {
    State target = isPaused ? State::Paused : State::Playing;
    // Listeners hear of real changes only: Pause(false) while Playing has Playing as its target
    // and returns.
    if (!IsIn({State::Playing, State::Paused}) || GameState() == target) return;
    Time::SetScale(this, isPaused ? 0.f : 1.f);
    Enter(target);
    OnPauseGame(isPaused);
    TheRun().onGamePause->Raise(isPaused);
}

// ---- lifecycle

void KV_GameManager::Listen(bool isOn) {
    auto& run = TheRun();
    Hear(run.requestGameStart, isOn, this, &KV_GameManager::StartGame);
    Hear(run.requestGameStop, isOn, this, &KV_GameManager::StopGame);
    Hear(run.requestGameplayStart, isOn, this, &KV_GameManager::StartGameplay);
    Hear(run.requestLevelWin, isOn, this, &KV_GameManager::LevelWin);
    Hear(run.requestLevelLose, isOn, this, &KV_GameManager::LevelLose);
    Hear(run.requestLevelContinue, isOn, this, &KV_GameManager::LevelContinue);
    Hear(run.requestRestartLevel, isOn, this, &KV_GameManager::RestartLevel);
    Hear(run.requestNextLevel, isOn, this, &KV_GameManager::NextLevel);
    Hear(run.requestPause, isOn, this, &KV_GameManager::Pause);
    // Not a request but the report of KV_LevelManager that the level is ready.
    Hear(run.onLevelStart, isOn, this, &KV_GameManager::Idle);
}

void KV_GameManager::OnCreate() {
    Input::SetMultiTouch(false);
    Statics<GraphicsQuality>().targetFrameRate = 60;
}

void KV_GameManager::OnEnable() {
    // Set before listening, so that no request is judged by a phase the shared variable held
    // earlier.
    TheRun().gameState->SetValue(State::Unloaded);
    Listen(true);
}

void KV_GameManager::OnFirstFrame() {
    // Has to come first: StartGame() loads LevelIndexSecured(), which is 0 until the saved number
    // has been read.
    levelManager->Initialize();
    if (autoStartGame) StartGame();
}
