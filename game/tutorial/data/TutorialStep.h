// One step of a tutorial: when it begins, is left out and ends, what it shows and what it does. The switches Highlight, TextBox,
// Pointer, Actions, LoopAction and TutorialActions say which of its parts count.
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
    std::vector<Ref<TutorialStep>> Dependents;      // as long as one of them is to be done, this one is played again
    std::vector<Ref<TutorialStep>> CompleteOthers;  // done with this one's beginning
    bool BlockInput = false;
    bool MarkAsComplete = false;  // else it is played each time
    bool PauseGame = false, StuckGame = false;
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
    bool IsInReach() const;  // what it points at, or else what it leaves bright
    std::vector<Ref<SceneObject>> GetTargets() const;

    FIELDS(TutorialStep, ConfigAsset, StartConditionType, StartCondition, SkipConditionType, SkipCondition, EndConditionType, EndCondition,
           Dependents, CompleteOthers, BlockInput, MarkAsComplete, PauseGame, StuckGame, Track, TrackName, HighlightConfiguration,
           TextBoxConfiguration, PointerConfiguration, OnStart, OnEnd, LoopActions, StartTutorialActions, EndTutorialActions, Highlight,
           TextBox, Pointer, Actions, LoopAction, TutorialActions)
};
