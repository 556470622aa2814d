// Plays a single tutorial that explains one feature, as soon as its start condition holds, once in a player's life. It needs nothing
// but a line in the feature's own folder:
//   "joins": [{"to": "05_Main", "add": [{"name": "FirstLoss", "SubTutorialManager": {"defaultTutorial": "@FirstLossTutorial"}}]}]
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/tutorial/player/TutorialPlayer.h"

class SubTutorialManager : public TutorialPlayer {
public:
    Needed<TutorialSet> defaultTutorial;
    KV_Dictionary<std::string, Ref<TutorialSet>> variants;  // by the name of a pack: the tutorial that its players get instead
    Ref<SharedIntEvent> setSetpIndex;                       // jumps: the step behind the raised index follows the current one
    TutorialStepEvent OnStartStep, OnEndStep;

    static bool IsCompleted(KV_SaveGroup& tutorialSave, const TutorialSet&);
    bool TutorialStarted() const { return Is("STARTED"); }
    bool TutorialCompleted() const { return Is("COMPLETED"); }

    FIELDS(SubTutorialManager, TutorialPlayer, defaultTutorial, variants, setSetpIndex)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    TutorialStepEvent& WhenStepStarts() override { return OnStartStep; }
    TutorialStepEvent& WhenStepEnds() override { return OnEndStep; }
    std::string GetPackName() const override;
    std::string GetStepsKey() const override { return GetKey("COMPLETED_STEPS"); }
    bool HasBegun() const override { return TutorialStarted(); }
    void StartTutorial() override;
    void CompleteTutorial() override;

private:
    void ConfigureTutorialSet();
    std::string GetKey(std::string_view what) const;
    bool Is(std::string_view what) const;

    Ref<TutorialSet> tutorial;
};
