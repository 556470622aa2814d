#include "game/store/catalogue/LockByTutorial.h"

REGISTER(LockByTutorial);

void LockByTutorial::Init() {
    if (initialized || !Locked()) return;
    initialized = true;
    completedTutorials->onAdd.Register(this, &LockByTutorial::OnCompleteTutorial);
    OnCompleteTutorial();
}

void LockByTutorial::OnCompleteTutorial() {
    if (!completedTutorials->Contains(Tutorial)) return;
    completedTutorials->onAdd.Unregister(this, &LockByTutorial::OnCompleteTutorial);
    Unlock();
}
