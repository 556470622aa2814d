// The phases of a run: loading, idle, playing, paused, over. Others ask for a change by the events of TheRun(); what doesn't fit
// the phase is ignored, and what does is announced there. KV_LevelManager loads the levels.
#pragma once
#include "engine/object/Component.h"
#include "game/core/RunBoard.h"

class KV_LevelManager;

class KV_GameManager : public Component {
public:
    bool showLogs = true;  // tells the log each phase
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

    // For subclasses: after the change of phase, before the events.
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
