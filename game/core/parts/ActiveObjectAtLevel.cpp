#include "game/core/parts/ActiveObjectAtLevel.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"

REGISTER(ActiveObjectAtLevel);

void ActiveObjectAtLevel::OnFirstFrame() {
    TheRun().beforeLoadingLevel->Register(this, &ActiveObjectAtLevel::CheckLevel);
    CheckLevel();
}
void ActiveObjectAtLevel::CheckLevel() { GetObject().SetActive(TheRun().currentLevel->GetValue() >= levelToActive.GetValue()); }
