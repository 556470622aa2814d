#include "game/store/catalogue/LockByTutorial.h"

REGISTER(LockByTutorial);

void LockByTutorial::Init() {
    if (initialized || !Locked()) return;
    initialized = true;
    completedsTutorial->onAdd.Register(this, &LockByTutorial::OnCompleteTutorial);
    OnCompleteTutorial();
}

void LockByTutorial::OnCompleteTutorial() {
    if (!completedsTutorial->Contains(Tutorial)) return;
    completedsTutorial->onAdd.Unregister(this, &LockByTutorial::OnCompleteTutorial);
    Unlock();
}
