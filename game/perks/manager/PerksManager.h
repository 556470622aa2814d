// Lets the time of the equipped perks pass while a battle runs.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class GameSpeed;
class PerksManagerSO;

class PerksManager : public Component {
public:
    Needed<PerksManagerSO> perksManagerSO;
    Needed<SharedVoidEvent> onLevelStart;  // whatever cools is ready again
    Needed<GameSpeed> gameSpeed;

    FIELDS(PerksManager, Component, perksManagerSO, onLevelStart, gameSpeed)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ReadyAll();
};
