/*
 * Resets the list when the row opens or closes and adds each button that the row announces. This
 * relies on SubtabGroup raising OnOpen before it announces the first button.
 */
#include "game/ui/tabs/CreateReferencesNavigationSubButtons.h"
#include "engine/data/Registry.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/tabs/SubtabButton.h"
#include "game/ui/tabs/SubtabGroup.h"

REGISTER(CreateReferencesNavigationSubButtons);

void CreateReferencesNavigationSubButtons::OnFirstFrame() {
    for (auto* change : {&subtabGroup->OnOpen, &subtabGroup->OnClose})
        change->Register(this, [this] { pageButtons->ResetReferences(); });
    subtabGroup->OnAddSubButton.Register(this, [this](const Ref<SubtabButton>& button) { pageButtons->SetObject(&button->GetObject()); });
}
