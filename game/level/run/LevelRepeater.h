// Goes on by itself when a level is over, some seconds after its end: for scenes without end panels.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class LevelRepeater : public Component {
public:
    float seconds = 3;
    Needed<SharedVoidEvent> onLevelWin, onLevelLose, requestNextLevel, requestRestartLevel;
    FIELDS(LevelRepeater, Component, seconds, onLevelWin, onLevelLose, requestNextLevel, requestRestartLevel)
protected:
    void OnFirstFrame() override;
};
