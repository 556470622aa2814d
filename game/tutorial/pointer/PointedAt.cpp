#include "game/tutorial/pointer/PointedAt.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "game/level/BattleBoard.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/screen/TutorialScreen.h"

REGISTER(PointedAt);

void PointedAt::OnEnable() {
    target->SetObject(&GetObject());
    Get<Element>()->SetAlpha(0);
}

void PointedAt::OnFrame() {
    auto& hand = *TutorialScreen::Instance()->tutorialPointer;
    bool isMine = hand.GetTarget() == Ref(&GetObject()), isBusy = TheBattle().inTutorial->GetValue() || TheBattle().inBossPresentation->GetValue();
    if (isMine && isBusy) hand.Hide(showing);
    else if (!hand.GetTarget() && !isBusy) showing = hand.Show({.Target1 = target});
    Get<Element>()->SetAlpha(isMine && !isBusy ? 1 : 0);
}

void PointedAt::OnDisable() {
    if (TutorialScreen::HasInstance()) TutorialScreen::Instance()->tutorialPointer->Hide(showing);
}
