/*
 * Compares the level on the first frame and at each beforeLoadingLevel; a threshold of 0 or less
 * keeps the object inactive.
 */
#include "game/core/parts/ActiveObjectAtLevel.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"

REGISTER(ActiveObjectAtLevel);

void ActiveObjectAtLevel::OnFirstFrame() {
    TheRun().beforeLoadingLevel->Register(this, &ActiveObjectAtLevel::CheckLevel);
    CheckLevel();
}
void ActiveObjectAtLevel::CheckLevel() {
    int from = levelToActive.GetValue();
    GetObject().SetActive(from > 0 && TheRun().Level() >= from);
}
