#include "game/tutorial/pointer/PointedAt.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/references/TutorialReference.h"
#include "game/tutorial/screen/TutorialScreen.h"

REGISTER(PointedAt);

TutorialPointerConfiguration PointedAt::GetShown() const {
    TutorialPointerConfiguration shown;
    shown.Target1 = target;
    return shown;
}

void PointedAt::OnEnable() {
    target->SetObject(&GetObject());
    Get<Element>()->SetVisible(false);
}

void PointedAt::OnFrame() {
    auto& hand = *TutorialScreen::Instance()->tutorialPointer;
    if (!hand.GetTarget() && !inTutorial->GetValue()) hand.Show(GetShown());
    Get<Element>()->SetVisible(hand.GetTarget() == Ref(&GetObject()));
}

void PointedAt::OnDisable() {
    if (TutorialScreen::HasInstance()) TutorialScreen::Instance()->tutorialPointer->Hide(GetShown());
}
