// TheRun(): who plays, and the phases of the game and of its levels, for everybody. Who asks raises a request, who follows hears the rest.
#pragma once
#include "game/core/state/KV_GameState.h"

class RunBoard : public ConfigAsset {
public:
    Usual<SharedString> playerId;
    Usual<SharedInt> currentLevel;
    Usual<KV_GameStateVariable> gameState;

    // ---- what others ask for
    Usual<SharedVoidEvent> requestGameStart, requestGameStop, requestGameplayStart, requestLevelWin, requestLevelLose, requestLevelContinue,
        requestRestartLevel, requestNextLevel;
    Usual<SharedBoolEvent> requestPause;

    // ---- what the run announces
    Usual<SharedVoidEvent> onGameStart, onGameStop;
    Usual<SharedVoidEvent> onLevelEnd, beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel, onLevelStart;
    Usual<SharedVoidEvent> onGameplayStart, onGameplayEnd;  // the player can act, and can't any more
    Usual<SharedBoolEvent> onGamePause;
    Usual<SharedVoidEvent> onLevelWin, onLevelLose, onLevelContinue, onLevelRestart, onLoadNextLevel;

    int Level() const { return currentLevel->GetValue(); }  // that the player has reached
    bool IsPlaying() const { return gameState->GetValue() == KV_GameState::Playing; }
    bool HasLevelEnded() const { return gameState->GetValue() == KV_GameState::GameOver; }  // won or lost

    FIELDS(RunBoard, ConfigAsset, playerId, currentLevel, gameState, requestGameStart, requestGameStop, requestGameplayStart,
           requestLevelWin, requestLevelLose, requestLevelContinue, requestRestartLevel, requestNextLevel, requestPause, onGameStart,
           onGameStop, onLevelEnd, beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel, onLevelStart,
           onGameplayStart, onGameplayEnd, onGamePause, onLevelWin, onLevelLose, onLevelContinue, onLevelRestart, onLoadNextLevel)
};
const RunBoard& TheRun();
