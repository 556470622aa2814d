// One step of a tutorial: when it begins, is skipped and ends, what it shows and what it does. The switches Highlight, TextBox,
// Pointer, Actions, LoopAction and TutorialActions say which of its other fields are used.
#pragma once
#include "engine/shared/CallList.h"
#include "game/tutorial/TutorialPointerConfiguration.h"
#include "game/tutorial/data/TutorialHighlight.h"
#include "game/tutorial/data/TutorialTextBox.h"

class TutorialAction;
class TutorialCondition;
class TutorialLoopAction;

class TutorialStep : public ConfigAsset {
public:
    TutorialConditionType StartConditionType = TutorialConditionType::None;
    Ref<TutorialCondition> StartCondition;
    TutorialConditionType SkipConditionType = TutorialConditionType::None;
    Ref<TutorialCondition> SkipCondition;
    TutorialConditionType EndConditionType = TutorialConditionType::None;
    Ref<TutorialCondition> EndCondition;
    std::vector<Ref<TutorialStep>> Dependents;      // while one of them isn't completed, this step is played again
    std::vector<Ref<TutorialStep>> CompleteOthers;  // count as completed when this step begins
    bool BlockInput = false;
    bool MarkAsComplete = false;  // stores the step as completed when it ends; otherwise it is played each time
    bool PauseGame = false, StuckGame = false;  // PauseGame stops the whole battle, StuckGame only the hero's run
    bool Track = false;
    std::string TrackName;
    TutorialHighlight HighlightConfiguration;
    TutorialTextBox TextBoxConfiguration;
    TutorialPointerConfiguration PointerConfiguration;
    CallList<> OnStart, OnEnd;
    std::vector<Ref<TutorialLoopAction>> LoopActions;
    std::vector<Ref<TutorialAction>> StartTutorialActions, EndTutorialActions;
    bool Highlight = false, TextBox = false, Pointer = false, Actions = false, LoopAction = false, TutorialActions = false;

    bool ShowsAnything() const { return BlockInput || PauseGame || StuckGame || Highlight || TextBox || Pointer; }
    bool Demands() const { return BlockInput || PauseGame || StuckGame || Highlight; }  // it darkens the screen or stops the player
    bool IsInReach() const;  // whether a tap reaches what it points at, or else what it highlights
    std::vector<Ref<SceneObject>> GetTargets() const;

    FIELDS(TutorialStep, ConfigAsset, StartConditionType, StartCondition, SkipConditionType, SkipCondition, EndConditionType, EndCondition,
           Dependents, CompleteOthers, BlockInput, MarkAsComplete, PauseGame, StuckGame, Track, TrackName, HighlightConfiguration,
           TextBoxConfiguration, PointerConfiguration, OnStart, OnEnd, LoopActions, StartTutorialActions, EndTutorialActions, Highlight,
           TextBox, Pointer, Actions, LoopAction, TutorialActions)
};
