/*
 * Steps of a tutorial that press a tab, go back by one step or switch objects on and off. Each
 * ignores the arguments of DoAction and works from its configured fields.
 */
#include "game/spare/tutorial/Actions.h"
#include "engine/data/Registry.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/ui/tabs/SubtabButton.h"

REGISTER(ActionForceClickTab);
REGISTER(ActionBackTutorialStep);
REGISTER(ActionSetActiveObject);

void ActionForceClickTab::DoAction(int, const std::string&) {
    Ref<SceneObject> button = pageButtons->GetObject(index);
    // Does nothing if there is no button at that index or it has no SubtabButton.
    if (auto* page = button ? button->Get<SubtabButton>() : nullptr) page->Click();
}

void ActionBackTutorialStep::DoAction(int, const std::string&) {
    // A negative index raises nothing; index 3 raises 2.
    if (int index = Tutorial->GetIndex(Setp); index >= 0) SetSetpIndex->Raise(index - 1);
}

void ActionSetActiveObject::DoAction(int, const std::string&) {
    for (auto& each : References) each->SetActive(SetActive);
}
