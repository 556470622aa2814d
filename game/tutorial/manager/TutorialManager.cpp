/*
 * Plays the tutorials of the player's pack and carries out requests from elsewhere to show a
 * pointer, a text box or a highlight. OnCreate() loads the completed names and settles the pack,
 * on which everything later relies; OnFirstFrame() chooses a tutorial and then registers for the
 * requests. FindNext() picks the first one in the pack's order that is due, and CheckTutorial()
 * hands it to Consider(): at the start, after a completed tutorial and after a pause. In between,
 * GiveTurn() looks whether another one should take over.
 */
#include "game/tutorial/manager/TutorialManager.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/object/Contains.h"
#include "game/ads/AdsBoard.h"
#include "game/core/RunBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialCondition.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/tutorial/screen/TutorialScreen.h"

REGISTER(TutorialManager);
REGISTER_AS(TutorialPointerEvent, TutorialPointerEvent);
REGISTER_AS(TutorialHighlightEvent, TutorialHighlightEvent);
REGISTER_AS(TutorialTextBoxEvent, TutorialTextBoxEvent);

// Takes the tutorial as an argument because ConfigureTutorialPack() needs the keys of tutorials
// before there is a current one.
static std::string StepsKeyOf(const TutorialSet& tutorial) { return "TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_" + tutorial.TutorialName; }

TutorialStepEvent& TutorialManager::WhenStepStarts() { return tutorialPack->OnStartStep; }
TutorialStepEvent& TutorialManager::WhenStepEnds() { return tutorialPack->OnEndStep; }
std::string TutorialManager::GetPackName() const { return tutorialPack->PackName; }
std::string TutorialManager::GetStepsKey() const { return StepsKeyOf(*currentTutorial); }
void TutorialManager::OnStepCompleted() { currentTutorial->OnCompleteStep.Raise(); }

// ---- which tutorial it is

void TutorialManager::OnCreate() {
    completedTutorials = tutorialSave->Get<std::vector<std::string>>("Completeds");
    TheTutorial().completedTutorials->SetValue(completedTutorials);
    ConfigureTutorialPack();
}

/// Picks the player's pack. A player who has begun one never changes to another.
void TutorialManager::ConfigureTutorialPack() {
    // The default is set first because the test for earlier progress looks at its first tutorial.
    // It also stays if no variant bears the wanted name.
    tutorialPack = defaultTutorial;
    std::string wanted = tutorialSave->Get("TutorialPack", TheTutorial().currentTutorialPack->GetValue());
    // Completed tutorials or stored steps of the default pack's first tutorial show that the
    // player has begun.
    bool hasBegun = !completedTutorials.empty() || (!tutorialPack->Tutorials.empty() && tutorialSave->HasKey(StepsKeyOf(*tutorialPack->Tutorials.front())));
    // Progress without a stored pack name keeps the player on the default. A new player gets the
    // pack named on the board, a returning one the pack named in the save.
    if (tutorialSave->HasKey("TutorialPack") || !hasBegun)
        for (auto& variant : variantsTutorial)
            if (variant->PackName == wanted) { tutorialPack = variant; break; }
    currentVariantTutorial->SetValue(tutorialPack->PackName);
    // Stored even if the default was taken: from the next start on, the key exists and its name
    // decides, whatever the board says then.
    tutorialSave->Set("TutorialPack", tutorialPack->PackName);
    // Has to happen before the first FindNext(), since IsDue() compares the level with restsUntil.
    for (auto& tutorial : tutorialPack->Tutorials) LoadRest(*tutorial, StepsKeyOf(*tutorial));
}

void TutorialManager::OnFirstFrame() {
    CheckTutorial();
    RegisterRequests();
}

/// Whether the player has come by himself to a page on which the tutorial would show him something without darkening it.
static bool IsAskedFor(const TutorialSet& tutorial) {
    // One such step anywhere in the tutorial is enough, not just the first. Steps without a start
    // condition don't count, as nothing would tell that the player has come to their page.
    return std::ranges::any_of(tutorial.Steps, [](auto& step) {
        return step->Pointer && !step->Demands() && step->StartCondition && step->StartCondition->IsConditionCompleted();
    });
}

/// Whether the tutorial may have its turn: the player hasn't declined it lately, or has done meanwhile what it teaches.
bool TutorialManager::IsDue(const TutorialSet& tutorial) const {
    // Completed tutorials are ruled out before anything else, so a skip condition that still holds
    // can't bring them back. With restsUntil = 7 a declined tutorial is not due at level 6 but is
    // at level 7, unless one of the two exceptions applies earlier.
    if (Contains(completedTutorials, tutorial.TutorialName)) return false;
    bool isKnown = tutorial.SkipCondition && tutorial.SkipCondition->IsConditionCompleted();
    return isKnown || TheRun().Level() >= tutorial.restsUntil || IsAskedFor(tutorial);
}

// The pack's order is the priority: an earlier tutorial that becomes due again goes before later
// ones. Null means that none is due, and CheckTutorial() passes that on to Consider() too.
Ref<TutorialSet> TutorialManager::FindNext() const {
    auto& all = tutorialPack->Tutorials;
    auto next = std::ranges::find_if(all, [&](auto& tutorial) { return IsDue(*tutorial); });
    return next == all.end() ? nullptr : *next;
}

void TutorialManager::CheckTutorial() { Consider(FindNext()); }

/// Passes on to the tutorial whose turn it is, unless the player is just being taught.
void TutorialManager::GiveTurn() {
    // FindNext() comes last because it asks the conditions of the tutorials; the simple tests
    // before it spare that work in most frames. If the search yields the current tutorial, nothing
    // is interrupted.
    if (!lookForTurn.IsDue() || tutorialPaused || IsBusy() || FindNext() == currentTutorial) return;
    PutAside();
    CheckTutorial();
}

void TutorialManager::CompleteTutorial() {
    auto& all = tutorialPack->Tutorials;
    // Listeners get the place in the pack counted from 1: the first tutorial raises 1, the third
    // 3.
    TheTutorial().onFinishTutorial->Raise(int(std::ranges::find(all, currentTutorial) - all.begin()) + 1);
    // The name must be in the list before CheckTutorial() below, otherwise IsDue() could choose
    // the same tutorial again.
    completedTutorials.push_back(currentTutorial->TutorialName);
    TheTutorial().completedTutorials->Add(currentTutorial->TutorialName);
    SafeExecute("save completed tutorial", [&] { tutorialSave->Set("Completeds", completedTutorials); });
    CheckTutorial();
}

void TutorialManager::OnFrame() {
    GiveTurn();
    // Only the beginning of a touch counts, so a finger that stays down raises no further taps.
    // Several touches that begin in the same frame raise one tap. Touches under a full-screen ad
    // or the reward center are ignored.
    bool isTouched = std::ranges::any_of(Input::GetTouches(), [](auto& touch) { return touch.phase == TouchPhase::Began; });
    bool isCovered = TheAds().fullScreenAdActive->GetValue() || RewardCenterScreen_isShowing->GetValue();
    if (isTouched && !isCovered) onTutorialTap->Raise();
}

// ---- what others ask for

void TutorialManager::RegisterRequests() {
    // The handlers below keep this reference, so the screen must exist by the first frame and last
    // as long as they are registered.
    auto& screen = *TutorialScreen::Instance();
    TheTutorial().forceTutorialPointer->Register(this, [this, &screen](const TutorialPointerConfiguration& shown) {
        forcedPointer = screen.tutorialPointer->Show(shown);
        OnPointer(true);
    });
    TheTutorial().forceHideTutorialPointer->Register(this, [this, &screen] {
        screen.tutorialPointer->Hide(forcedPointer);  // hides nothing if a tutorial has taken the hand since
    });
    forceTutorialTextBox->Register(this, [&screen](const TutorialTextBox& shown) { screen.Say(shown); });
    forceHideTutorialTextBox->Register(this, [&screen] { screen.tutorialPanel->Hide(); });
    forceTutorialHighlight->Register(this, &TutorialManager::ForceHighlight);
    forceHideTutorialHighlight->Register(this, &TutorialManager::ForceHideHighlight);
    pauseTutorial->Register(this, &TutorialManager::PauseTutorial);
    continueTutorial->Register(this, &TutorialManager::ContinueTutorial);
}

void TutorialManager::PauseTutorial() {
    // The flag keeps GiveTurn() from choosing a tutorial in the next frames, until
    // ContinueTutorial() clears it.
    tutorialPaused = true;
    Stop();
}

void TutorialManager::ContinueTutorial() {
    // Clears the flag and acts only if it was set, so a call without a pause, or a second one,
    // doesn't choose a tutorial anew.
    if (std::exchange(tutorialPaused, false)) CheckTutorial();
}

// Whatever is lit is taken off before the new highlight is shown. In the reverse order, an object
// that belongs to both would lose its highlight again.
void TutorialManager::ForceHighlight(const TutorialHighlight& shown) {
    ForceHideHighlight();
    if (Ref<TutorialStep> step = CurrentStep()) step->HighlightConfiguration.UnhighlightObject();
    forceHighlightConfiguration = shown;
    TutorialScreen::Instance()->Highlight(shown);
}

/// There is only one highlight: a forced one has taken the place of the current step's.
void TutorialManager::ForceHideHighlight() {
    Ref<TutorialStep> step = CurrentStep();
    if (forceHighlightConfiguration) TutorialScreen::Instance()->Unhighlight(*forceHighlightConfiguration);
    else if (step && step->Highlight) TutorialScreen::Instance()->Unhighlight(step->HighlightConfiguration);
}
