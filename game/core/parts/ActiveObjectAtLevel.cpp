#include "game/core/parts/ActiveObjectAtLevel.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(ActiveObjectAtLevel);

void ActiveObjectAtLevel::OnFirstFrame() {
    if (auto event = GameBoxHelper::OnBeforeLoadLevel()) event->Register(this, &ActiveObjectAtLevel::CheckLevel);
    CheckLevel();
}
void ActiveObjectAtLevel::CheckLevel() { GetObject().SetActive(GameBoxHelper::CurrentLevel() >= levelToActive.GetValue()); }
