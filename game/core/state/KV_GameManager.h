// The phases of a run: loading, idle, playing, paused, over. Others ask for a change by events; what doesn't fit the
// phase is ignored, and what does is announced by events of its own. KV_LevelManager loads the levels.
#pragma once
#include "engine/object/Component.h"
#include "game/core/state/KV_GameState.h"

class KV_LevelManager;

class KV_GameManager : public Component {
public:
    bool showLogs = false;
    Needed<KV_GameStateVariable> gameState;
    bool autoStartGame = true;
    bool skipIdleState = false;
    Needed<KV_LevelManager> levelManager;

    // What others ask for.
    Ref<SharedVoidEvent> requestGameStartEvent, requestGameStopEvent, requestGameplayStartEvent, requestLevelWinEvent,
        requestLevelLoseEvent, requestLevelContinueEvent, requestRestartLevelEvent, requestNextLevelEvent;
    Ref<SharedBoolEvent> requestPauseEvent;
    Ref<SharedVoidEvent> onLevelChangeEndEvent;

    // What it announces.
    Needed<SharedVoidEvent> onGameStartEvent;
    Ref<SharedVoidEvent> onGameStopEvent, onGameplayStartEvent, onGameplayEndEvent;
    Ref<SharedBoolEvent> onGamePauseEvent;
    Ref<SharedVoidEvent> onLevelWinEvent, onLevelLoseEvent, onLevelContinueEvent, onLevelRestartEvent, onLoadNextLevelEvent;

    KV_GameState GameState() const { return gameState->GetValue(); }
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

    FIELDS(KV_GameManager, Component, showLogs, gameState, autoStartGame, skipIdleState, levelManager,
           requestGameStartEvent, requestGameStopEvent, requestGameplayStartEvent, requestLevelWinEvent,
           requestLevelLoseEvent, requestLevelContinueEvent, requestRestartLevelEvent, requestNextLevelEvent,
           requestPauseEvent, onLevelChangeEndEvent, onGameStartEvent, onGameStopEvent, onGameplayStartEvent,
           onGameplayEndEvent, onGamePauseEvent, onLevelWinEvent, onLevelLoseEvent, onLevelContinueEvent,
           onLevelRestartEvent, onLoadNextLevelEvent)
    OPERATIONS(KV_GameManager, StartGame, StopGame, StartGameplay, LevelWin, LevelLose, LevelContinue, NextLevel,
               RestartLevel, Pause)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;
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
    template <class Act> void EachRequest(Act);
};
