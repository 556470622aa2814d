// Changes the phase of the game, a KV_GameState: loading, idle, playing, paused, over. Other classes request a change by the
// events of TheRun(). A request that doesn't fit the current phase is ignored; any other is carried out and announced there,
// too. KV_LevelManager loads the levels.
#pragma once
#include "engine/object/Component.h"
#include "game/core/RunBoard.h"

class KV_LevelManager;

class KV_GameManager : public Component {
public:
    bool showLogs = true;  // logs each change of phase
    bool autoStartGame = true;
    bool skipIdleState = false;
    Needed<KV_LevelManager> levelManager;

    KV_GameState GameState() const { return TheRun().gameState->GetValue(); }
    bool GameStarted() const { return GameState() != KV_GameState::Unloaded; }
    bool IsLoading() const { return GameState() == KV_GameState::Loading; }
    bool IsLevelLoaded() const { return GameStarted() && !IsLoading(); }

    void StartGame();
    void StopGame();
    void StartGameplay();
    void LevelWin();
    void LevelLose();
    void LevelContinue();
    void NextLevel();
    void RestartLevel();
    void Pause(bool isPaused);

    FIELDS(KV_GameManager, Component, showLogs, autoStartGame, skipIdleState, levelManager)
    OPERATIONS(KV_GameManager, StartGame, StopGame, StartGameplay, LevelWin, LevelLose, LevelContinue, NextLevel,
               RestartLevel, Pause)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override { Listen(false); }
    int GetOrder() const override { return -100; }

    // For subclasses: called after the change of phase and before its event.
    virtual void OnGameStart() {}
    virtual void OnGameStop() {}
    virtual void OnStartGameplay() {}
    virtual void OnLevelWin() {}
    virtual void OnLevelLose() {}
    virtual void OnLevelContinue() {}
    virtual void OnRestartLevel() {}
    virtual void OnLoadNextLevel() {}
    virtual void OnPauseGame(bool isPaused) { (void)isPaused; }

private:
    void Idle();
    bool IsIn(std::initializer_list<KV_GameState>) const;
    void Enter(KV_GameState, const char* why = "");
    void EndGameplay(KV_GameState before);
    void Listen(bool isOn);
};
