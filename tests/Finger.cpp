#include "tests/Finger.h"
#include "game/tutorial/manager/SubTutorialManager.h"

void Finger::SkipTutorials() {
    if (LevelBreak::HasInstance()) LevelBreak::Instance()->SetEnabled(false);
    Statics<Content>().Find<SharedVoidEvent>("PauseTutorial")->Raise();
    for (auto* lesson : TheWorld().FindAll<SubTutorialManager>()) TheWorld().Destroy(lesson->GetObject());
}
