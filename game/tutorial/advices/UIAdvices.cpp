/*
 * Fills the lost panel when a level is lost, and takes the player to an advice's page when he taps
 * it. The advices in shown stand in the same order as the panels, so a panel's index also finds
 * its advice. A tap only queues the way to the page and raises finishEndPanel; Lead() does the
 * rest later.
 */
#include "game/tutorial/advices/UIAdvices.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/advices/AdviceSO.h"
#include "game/tutorial/advices/AdvicesManager.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIAdvices);

void UIAdvices::OnFirstFrame() {
    TheRun().onLevelLose->Register(this, &UIAdvices::OnLevelLose);
    for (std::size_t i = 0; i < panelAdvices.size(); ++i) panelAdvices[i]->Get<Button>()->onClick.Register(this, [this, i] { Follow(i); });
}

bool UIAdvices::IsSubtutorialCompleted(const TutorialSet& tutorial) const {
    return SubTutorialManager::IsCompleted(*tutorialSave, tutorial);
}

void UIAdvices::OnLevelLose() {
    bool isTaught = IsSubtutorialCompleted(*firstLossTutorial) && IsSubtutorialCompleted(*equipTutorial);
    shown = AdvicesManager::Instance()->Choose();
    // Has to come before shown is cleared, since an untaught player still gets the text of the
    // first advice here. If no advice fits, the general text takes its place.
    otherwise->SetLocalized(shown.empty() ? "level.LostAdvice"_text : shown.front()->TextLocalized);
    if (!isTaught) shown.clear();
    tryWith->SetActive(isTaught);
    otherwise->GetObject().SetActive(shown.empty());
    for (std::size_t i = 0; i < panelAdvices.size(); ++i) {
        panelAdvices[i]->SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        panelAdvices[i]->FindChild("Text")->Get<Label>()->SetLocalized(shown[i]->TextLocalized);
        panelAdvices[i]->FindChild("Picture")->Get<Picture>()->SetSprite(shown[i]->Icon);
        panelAdvices[i]->FindChild("Leads")->SetActive(shown[i]->page || shown[i]->showPlace);
    }
}

/// Leads to the advice's page once the level has begun again: there is no tab bar before.
void UIAdvices::Follow(std::size_t index) {
    // Captures the advice itself and not its index, because another loss may refill shown before
    // this runs.
    LevelBreak::Ask(Occasion::Greeting, Moment::Free, {this, [this, advice = shown[index]] { Lead(*advice); }});
    TheBattle().finishEndPanel->Raise();
}

void UIAdvices::Lead(const AdviceSO& advice) {
    if (!advice.page) return RaiseIfSet(advice.showPlace);
    // A new hook replaces the one of an earlier advice whose page was never reached.
    hook = std::make_unique<Object>();
    // Registered before the page is asked to open, so that an arrival at once is heard too.
    // Resetting the hook makes it work for one arrival only.
    advice.page->OnArrived.Register(Handler<>(hook.get(), [this, place = advice.showPlace] {
        RaiseIfSet(place);
        hook.reset();
    }));
    advice.page->RequestOpen();
}
