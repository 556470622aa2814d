// TheRun(): who plays, and the phases of the game and of its levels, for everybody. Who asks raises a request, who follows hears the rest.
#pragma once
#include "game/core/state/KV_GameState.h"

class RunBoard : public ConfigAsset {
public:
    Usual<KV_GameStateVariable> gameState;
    Usual<SharedInt> currentLevel;
    Usual<SharedString> playerId;
    Usual<SharedBoolEvent> requestPause, onGamePause;
    Usual<SharedVoidEvent> requestLevelWin, requestLevelLose, requestNextLevel, requestRestartLevel;
    Usual<SharedVoidEvent> beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel;
    Usual<SharedVoidEvent> onLevelStart, onLevelWin, onLevelLose, onLevelEnd;
    Usual<SharedVoidEvent> onGameplayStart, onGameplayEnd;  // the player can act, and can't any more

    bool IsPlaying() const { return gameState->GetValue() == KV_GameState::Playing; }

    FIELDS(RunBoard, ConfigAsset, gameState, currentLevel, playerId, requestPause, onGamePause, requestLevelWin, requestLevelLose,
           requestNextLevel, requestRestartLevel, beforeUnloadingLevel, afterUnloadingLevel, beforeLoadingLevel, afterLoadingLevel,
           onLevelStart, onLevelWin, onLevelLose, onLevelEnd, onGameplayStart, onGameplayEnd)
};
const RunBoard& TheRun();
