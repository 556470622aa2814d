// TheRun(): the player's id and level, and the phases of the game and its levels, for any class to use. To change the phase,
// raise a request; to follow it, listen to the other events.
#pragma once
#include "game/core/state/KV_GameState.h"

class RunBoard : public ConfigAsset {
public:
    Usual<SharedString> playerId;
    Usual<SharedInt> currentLevel;
    Usual<KV_GameStateVariable> gameState;

    // ---- requests, which KV_GameManager answers
    Usual<SharedVoidEvent> requestGameStart, requestGameStop, requestGameplayStart, requestLevelWin, requestLevelLose, requestLevelContinue,
        requestRestartLevel, requestNextLevel;
    Usual<SharedBoolEvent> requestPause;

    // ---- what has happened
    Usual<SharedVoidEvent> onGameStart, onGameStop;
    Usual<SharedVoidEvent> onLevelEnd, beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel, onLevelStart;
    Usual<SharedVoidEvent> onGameplayStart, onGameplayEnd;  // from when and until when the player can act
    Usual<SharedBoolEvent> onGamePause;
    Usual<SharedVoidEvent> onLevelWin, onLevelLose, onLevelContinue, onLevelRestart, onLoadNextLevel;

    int Level() const { return currentLevel->GetValue(); }  // the level that the player has reached
    bool IsPlaying() const { return gameState->GetValue() == KV_GameState::Playing; }
    bool HasLevelEnded() const { return gameState->GetValue() == KV_GameState::GameOver; }  // won or lost

    FIELDS(RunBoard, ConfigAsset, playerId, currentLevel, gameState, requestGameStart, requestGameStop, requestGameplayStart,
           requestLevelWin, requestLevelLose, requestLevelContinue, requestRestartLevel, requestNextLevel, requestPause, onGameStart,
           onGameStop, onLevelEnd, beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel, onLevelStart,
           onGameplayStart, onGameplayEnd, onGamePause, onLevelWin, onLevelLose, onLevelContinue, onLevelRestart, onLoadNextLevel)
};
const RunBoard& TheRun();
