// Leads a new player through his first hours: one tutorial of his pack after the other, each as soon as it can begin. Through the
// force events any class can show a pointer, a text or a highlight of its own, and pauseTutorial interrupts the current tutorial
// until continueTutorial. The manager is part of the battle's scene.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedList.h"
#include "engine/time/Interval.h"
#include "game/ads/AdsBoard.h"
#include "game/tutorial/data/TutorialHighlight.h"
#include "game/tutorial/data/TutorialTextBox.h"
#include "game/tutorial/player/TutorialPlayer.h"

class TutorialPack;

using TutorialHighlightEvent = SharedEvent<TutorialHighlight>;
using TutorialTextBoxEvent = SharedEvent<TutorialTextBox>;

class TutorialManager : public TutorialPlayer {
public:
    Usual<TutorialPack> defaultTutorial{"FirstHours"};
    std::vector<Ref<TutorialPack>> variantsTutorial;  // for new players whose currentTutorialPack names one
    Usual<SharedString> currentVariantTutorial;
    Usual<SharedVoidEvent> onTutorialTap;  // a touch anywhere on the game's own screen
    Usual<SharedBool> RewardCenterScreen_isShowing;
    Usual<TutorialHighlightEvent> forceTutorialHighlight;
    Usual<TutorialTextBoxEvent> forceTutorialTextBox;
    Usual<SharedVoidEvent> forceHideTutorialHighlight, forceHideTutorialTextBox, pauseTutorial, continueTutorial;

    FIELDS(TutorialManager, TutorialPlayer, defaultTutorial, variantsTutorial, currentVariantTutorial, onTutorialTap,
           RewardCenterScreen_isShowing, forceTutorialHighlight, forceTutorialTextBox, forceHideTutorialHighlight,
           forceHideTutorialTextBox, pauseTutorial, continueTutorial)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    TutorialStepEvent& WhenStepStarts() override;
    TutorialStepEvent& WhenStepEnds() override;
    std::string GetPackName() const override;
    std::string GetStepsKey() const override;
    void CompleteTutorial() override;
    void OnStepCompleted() override;
    void OnPointer(bool isShown) override { TheAds().changeBannerVisibility->Raise(!isShown); }

private:
    void ConfigureTutorialPack();
    bool IsDue(const TutorialSet&) const;
    Ref<TutorialSet> FindNext() const;
    void CheckTutorial();
    void GiveTurn();
    void RegisterRequests();
    void PauseTutorial();
    void ContinueTutorial();
    void ForceHighlight(const TutorialHighlight&);
    void ForceHideHighlight();

    Ref<TutorialPack> tutorialPack;
    std::vector<std::string> completedTutorials;
    bool tutorialPaused = false;
    Interval lookForTurn{0.5f};
    int forcedPointer = 0;  // the hand's number for what forceTutorialPointer shows
    std::optional<TutorialHighlight> forceHighlightConfiguration;
};
