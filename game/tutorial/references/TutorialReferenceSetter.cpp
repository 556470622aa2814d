#include "game/tutorial/references/TutorialReferenceSetter.h"
#include "engine/data/Registry.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(TutorialReferenceSetter);

void TutorialReferenceSetter::OnCreate() { tutorialReference->SetObject(autoReference ? Ref(&GetObject()) : objectReference); }
