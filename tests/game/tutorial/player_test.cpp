// How tutorials are played: step by step, what is saved of them, and what the player isn't taught.
#include "engine/shared/SharedList.h"
#include "engine/system/Log.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/view/Screen.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/conditions/ConditionKinds.h"
#include "game/tutorial/data/TutorialAction.h"
#include "game/tutorial/data/TutorialLoopAction.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/tutorial/manager/TutorialManager.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/Finger.h"
#include "tests/TemplateTest.h"

namespace {

std::string told;  // what steps did, in their order

class Switch : public PolledCondition {
public:
    bool isOn = false;
    bool IsConditionCompleted() const override { return isOn; }
    FIELDS(Switch, PolledCondition, isOn)
};
REGISTER(Switch);

class Broken : public PolledCondition {
public:
    bool isAsked = false;
    bool IsConditionCompleted() const override { return isAsked ? throw std::runtime_error("on purpose") : false; }
    FIELDS(Broken, PolledCondition, isAsked)
};
REGISTER(Broken);

class Tell : public TutorialAction {
public:
    std::string what;
    void DoAction(int step, const std::string& tutorial) override {
        told += fmt::format("{}{}{} ", what, tutorial, step);
        if (what == "fail") throw std::runtime_error("on purpose");
    }
    FIELDS(Tell, TutorialAction, what)
};
REGISTER(Tell);

class TellLoop : public TutorialLoopAction {
public:
    void StartLoop() override { told += "loop "; }
    void Update() override {}
    void EndLoop() override { told += "done "; }
    FIELDS(TellLoop, TutorialLoopAction)
};
REGISTER(TellLoop);

class TutorialTest : public TemplateTest {
protected:
    TutorialTest() { told.clear(); }

    void Turn(const char* name, bool isOn = true) { content.Find<Switch>(name)->isOn = isOn; }
    bool InTutorial() { return TheBattle().inTutorial->GetValue(); }
    std::string Completed() {
        std::string names;
        for (auto& name : TheTutorial().completedTutorials->GetItems()) names += name + " ";
        return names;
    }
    /// Two tutorials: A of three steps, the second of which brings the first one back; B, which waits for its moment.
    static std::string Pack(const char* made) {
        return std::string(R"({"Switch": {"Begin": {}, "Go": {}, "Know": {}},
            "Tell": {"In": {"what": "in"}, "Out": {"what": "out"}, "Fail": {"what": "fail"}}, "TellLoop": {"Loop": {}},
            "TutorialStep": {
                "One": {"MarkAsComplete": true, "Dependents": ["@Two"],
                    "TutorialActions": true, "StartTutorialActions": ["@Fail", "@In"], "EndTutorialActions": ["@Out"]},
                "Two": {"MarkAsComplete": true, "EndConditionType": "Condition", "EndCondition": "@Go",
                    "TutorialActions": true, "StartTutorialActions": ["@In"], "EndTutorialActions": ["@Out"],
                    "LoopAction": true, "LoopActions": ["@Loop"], "StuckGame": true, "BlockInput": true},
                "Three": {"SkipConditionType": "Condition", "SkipCondition": "@Know", "TutorialActions": true, "StartTutorialActions": ["@In"]},
                "Last": {"TutorialActions": true, "StartTutorialActions": ["@In"]}},
            "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@One", "@Two", "@Three"]},
                "B": {"TutorialName": "B", "StartConditionType": "Condition", "StartCondition": "@Begin",
                    "SkipConditionType": "Condition", "SkipCondition": "@Know", "Steps": ["@Last"]}},
            "TutorialPack": {"Lessons": {"PackName": "new", "Tutorials": ["@A", "@B"]}, "Old": {"PackName": "old", "Tutorials": ["@A"]}},
            "Template": {"Made": {"children": [)") + made + "]}}}";
    }
    static constexpr const char* manager = R"({"use": "TutorialScreen"},
        {"name": "Teacher", "TutorialManager": {"defaultTutorial": "@Old", "variantsTutorial": ["@Lessons"]}})";
};

TEST_F(TutorialTest, ItGoesFromStepToStepAndFromOneToTheNext) {
    LogCapture log;
    TheTutorial().currentTutorialPack->SetValue("new");
    SceneObject& made = Make(Pack(manager));
    game.Run(0.2);
    EXPECT_EQ(told, "failA0 inA0 outA0 inA1 loop ");  // what fails is passed by
    EXPECT_TRUE(log.Has("failed to run tutorial start action 0. Tutorial: A, Step: 0."));
    EXPECT_TRUE(InTutorial() && TheBattle().stuckGame->GetValue());

    told.clear();
    TheWorld().Destroy(made);  // as if the game had been killed: it begins with what is not done, and what that needs
    game.Run(0.1);
    EXPECT_TRUE(!InTutorial() && !TheBattle().stuckGame->GetValue());
    TheTutorial().currentTutorialPack->SetValue("old");  // a player who has begun one pack keeps it
    content.Find<Template>("Made")->Instantiate();
    game.Run(0.2);
    EXPECT_EQ(told, "done failA0 inA0 outA0 inA1 loop ");

    told.clear();
    Turn("Go");
    Turn("Know");
    game.Run(0.2);
    EXPECT_EQ(told, "outA1 done ");  // the third step and the second tutorial would teach what he knows
    EXPECT_EQ(Completed(), "A B ");
    EXPECT_FALSE(InTutorial());
}

TEST_F(TutorialTest, ItCanBeHeldAndGoesOn) {
    LogCapture log;
    Make(Pack(manager));
    game.Run(0.2);
    told.clear();
    for (int i = 0; i < 2; ++i) content.Find<SharedVoidEvent>("PauseTutorial")->Raise();
    EXPECT_EQ(told, "outA1 done ");
    EXPECT_FALSE(InTutorial());
    told.clear();
    for (int i = 0; i < 2; ++i) {
        content.Find<SharedVoidEvent>("ContinueTutorial")->Raise();
        game.Run(0.2);
    }
    EXPECT_EQ(told, "failA0 inA0 outA0 inA1 loop ");
}

TEST_F(TutorialTest, AStepThatFailsLeavesNobodyHeldUp) {
    LogCapture log;
    Make(std::string(R"({"Broken": {"End": {}}, "TellLoop": {"Loop": {}}, "Tell": {"In": {"what": "in"}},
        "TutorialStep": {
            "Fails": {"MarkAsComplete": true, "EndConditionType": "Condition", "EndCondition": "@End",
                "PauseGame": true, "StuckGame": true, "BlockInput": true, "LoopAction": true, "LoopActions": ["@Loop"]},
            "Next": {"TutorialActions": true, "StartTutorialActions": ["@In"]}},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@Fails", null, "@Next"]}},
        "TutorialPack": {"Lessons": {"PackName": "new"}, "Old": {"PackName": "old", "Tutorials": ["@A"]}},
        "Template": {"Made": {"children": [)") + manager + "]}}}");
    game.Run(0.2);
    EXPECT_TRUE(log.Has("is being paused by Teacher") && TheBattle().stuckGame->GetValue() && InTutorial());
    content.Find<Broken>("End")->isAsked = true;
    game.Run(0.2);
    EXPECT_TRUE(log.Has("is being unpaused by Teacher"));
    EXPECT_FALSE(TheBattle().stuckGame->GetValue() || InTutorial());
    EXPECT_EQ(told, "loop done inA2 ");
    EXPECT_EQ(content.Find<KV_SaveGroup>("TutorialSave")->Get<std::vector<int>>("TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_A"), std::vector{0});
    EXPECT_TRUE(log.Has("Tutorial: A, Step: 0, StepName: Fails. Attempting recovery."));
}

TEST_F(TutorialTest, AFeatureExplainsItselfOnce) {
    Make(Pack(R"({"use": "TutorialScreen"}, {"name": "Feature", "SubTutorialManager": {"defaultTutorial": "@B"}},
        {"name": "Other", "SubTutorialManager": {"defaultTutorial": "@B", "variants": {"new": "@A"}}})"));
    game.Run(0.2);
    EXPECT_EQ(told, "");
    Turn("Begin");
    game.Run(0.2);
    EXPECT_EQ(told, "inB0 inB0 ");
    EXPECT_FALSE(TheWorld().Find<SubTutorialManager>());
    Turn("Begin", false);
    content.Find<Template>("Made")->Instantiate();
    game.Run(0.2);
    EXPECT_FALSE(TheWorld().Find<SubTutorialManager>());
    EXPECT_EQ(told, "inB0 inB0 ");
}

TEST_F(TutorialTest, AStepThatShowsNothingHoldsNobodyUp) {
    Make(R"({"Switch": {"Read": {}, "Done": {}}, "TellLoop": {"Loop": {}},
        "TutorialStep": {"Says": {"EndConditionType": "Condition", "EndCondition": "@Read", "TextBox": true},
            "Watches": {"EndConditionType": "Condition", "EndCondition": "@Done", "LoopAction": true, "LoopActions": ["@Loop"]}},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@Says", "@Watches"]}},
        "Template": {"Made": {"children": [{"use": "TutorialScreen"}, {"SubTutorialManager": {"defaultTutorial": "@A"}}]}}})");
    game.Run(1);
    EXPECT_TRUE(InTutorial());
    Turn("Read");
    game.Run(0.2);
    EXPECT_EQ(told, "loop ");
    EXPECT_FALSE(InTutorial());
}

TEST_F(TutorialTest, ALossThatWasBeforeTheRestartIsStillExplained) {
    content.Find<KV_SaveGroup>("TutorialSave")->Set("SUBTUTORIAL_SAVE_STARTED_B", true);
    Make(Pack(R"({"SubTutorialManager": {"defaultTutorial": "@B"}})"));
    game.Run(0.2);
    EXPECT_EQ(told, "inB0 ") << "what it waited for won't happen again";
}

/// The step's moment has passed before it was seen: the player opened a page in the same instant.
TEST_F(TutorialTest, AStepThatCameTooLateLeavesTheScreenToOthers) {
    Make(R"({"Switch": {"Begin": {}, "Done": {}},
        "TutorialStep": {"Late": {"StartConditionType": "Condition", "StartCondition": "@Begin",
                                  "EndConditionType": "Condition", "EndCondition": "@Done", "TextBox": true}},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@Late"]}},
        "Template": {"Made": {"children": [{"use": "TutorialScreen"}, {"SubTutorialManager": {"defaultTutorial": "@A"}}]}}})");
    game.Run(0.2);
    Turn("Begin");
    ASSERT_TRUE(RunUntil(game, [&] { return InTutorial(); }));
    Turn("Begin", false);
    game.Run(0.2);
    EXPECT_FALSE(InTutorial());
    Turn("Begin");
    game.Run(0.2);
    EXPECT_TRUE(InTutorial());
}

/// The player taps beside what a tutorial shows: it rests for some levels, the next one has its turn, and what he does meanwhile counts.
TEST_F(TutorialTest, WhoDeclinesIsLeftAlone) {
    auto invite = [](std::string name, std::string done) {
        return fmt::format(R"("{0}": {{"MarkAsComplete": true, "SkipConditionType": "Condition", "SkipCondition": "@{1}",
            "EndConditionType": "Condition", "EndCondition": "@{1}", "Highlight": true}})", name, done);
    };
    Make(R"({"Switch": {"Went": {}, "Opened": {}}, "TutorialStep": {)" + invite("Go", "Went") + "," + invite("Open", "Opened") + R"(},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@Go"]}, "B": {"TutorialName": "B", "Steps": ["@Open"]}},
        "TutorialPack": {"Lessons": {"PackName": "new"}, "Old": {"PackName": "old", "Tutorials": ["@A", "@B"]}},
        "Template": {"Made": {"children": [)" + std::string(manager) + "]}}}");
    auto shown = [&] {
        game.Run(0.7);
        auto step = TheWorld().Find<TutorialManager>()->CurrentStep();
        return step && InTutorial() ? step->name : "";
    };
    auto tapBeside = [&] {
        game.Run(3);
        Hand::Get().TapAt({300, 300});
        game.Run(1.3);
    };
    TheRun().currentLevel->SetValue(1);
    EXPECT_EQ(shown(), "Go");
    Hand::Get().TapAt({300, 300});
    EXPECT_EQ(shown(), "Go") << "nobody has read it yet";
    tapBeside();
    EXPECT_EQ(shown(), "") << "never two in a row";
    game.Run(20);
    EXPECT_EQ(shown(), "Open");
    Finger::GoBack();
    game.Run(1.3);
    EXPECT_EQ(shown(), "");
    TheRun().currentLevel->SetValue(3);
    game.Run(20);
    EXPECT_EQ(shown(), "");
    TheRun().currentLevel->SetValue(4);
    EXPECT_EQ(shown(), "Go");
    tapBeside();
    Turn("Went");
    Turn("Opened");
    TheRun().currentLevel->SetValue(8);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(Completed(), "A B ");
}

TEST_F(TutorialTest, NoOtherFollowsARefusalAtOnceUnlessThePlayerOpensAPage) {
    std::string steps, sets, players;
    for (std::string name : {"A", "B", "C"}) {
        steps += fmt::format(R"("Show{}": {{"EndConditionType": "Condition", "EndCondition": "@Done", "Highlight": true}},)", name);
        sets += fmt::format(R"("{0}": {{"TutorialName": "{0}", "Steps": ["@Show{0}"]}},)", name);
        players += fmt::format(R"(, {{"SubTutorialManager": {{"defaultTutorial": "@{}"}}}})", name);
    }
    steps.pop_back();
    sets.pop_back();
    Make(R"({"Switch": {"Done": {}}, "TutorialStep": {)" + steps + R"(}, "TutorialSet": {)" + sets +
         R"(}, "Template": {"Made": {"children": [{"use": "TutorialScreen"})" + players + "]}}}");
    auto decline = [&] {
        game.Run(3);
        EXPECT_TRUE(InTutorial());
        Hand::Get().TapAt({300, 300});
        game.Run(2);
        EXPECT_FALSE(InTutorial());
    };
    decline();
    TheInterface().anySectionIsOpen->SetValue(true);
    decline();
    game.Run(10);
    EXPECT_FALSE(InTutorial()) << "the page doesn't go dark again at once";
    game.Run(10);
    EXPECT_TRUE(InTutorial());
}

/// Other code may show a text and a light of its own in place of a step's.
TEST_F(TutorialTest, WhatOtherCodeShowsLiesWhereItWants) {
    Make(std::string(R"({"Switch": {"Begin": {}, "Done": {}}, "TutorialReference": {"Lit": {}, "Other": {}},
        "TutorialStep": {"Says": {"StartConditionType": "Condition", "StartCondition": "@Begin", "EndConditionType": "Condition", "EndCondition": "@Done",
            "TextBox": true, "TextBoxConfiguration": {"Position": "Down"}, "Highlight": true, "HighlightConfiguration": {"ObjectsHighlight": ["@Lit"]}}},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@Says"]}},
        "TutorialPack": {"Lessons": {"PackName": "new"}, "Old": {"PackName": "old", "Tutorials": ["@A"]}},
        "Template": {"Made": {"row": [{"name": "Lit", "size": 90, "catches": true, "TutorialReferenceSetter": {"tutorialReference": "@Lit"}},
            {"name": "Other", "size": 90, "TutorialReferenceSetter": {"tutorialReference": "@Other"}}], "children": [)") + manager + "]}}}");
    TutorialHighlight other{.ObjectsHighlight = {content.Find<TutorialReference>("Other")}};
    auto light = [&] { content.Find<TutorialHighlightEvent>("ForceTutorialHighlight")->Raise(other); };
    auto lit = [] { return TheWorld().Find<SpotlightHole>()->GetName() + std::to_string(TheWorld().FindAll<SpotlightHole>().size()); };
    auto& panel = *TheWorld().Find<TutorialPanel>();
    light();
    EXPECT_EQ(lit(), "Other1");
    content.Find<SharedVoidEvent>("ForceHideTutorialHighlight")->Raise();
    Turn("Begin");
    ASSERT_TRUE(RunUntil(game, [&] { return panel.IsShown(); }));
    EXPECT_EQ(lit(), "Lit1");
    light();
    EXPECT_EQ(lit(), "Other1");
    content.Find<TutorialTextBoxEvent>("ForceTutorialTextBox")->Raise({.Position = BoxPosition::Up});
    game.Run(0.1);
    EXPECT_GT(panel.panelRect->GetRect().y, Screen::GetSize().y / 2);
}

TEST_F(TutorialTest, EachSentenceFitsItsNoteInEachLanguage) {
    auto& voice = *content.Find<Template>("TutorialVoice")->Instantiate().Get<TutorialPanel>();
    for (auto* step : content.All<TutorialStep>()) {
        if (!step->TextBox) continue;
        voice.Show(step->TextBoxConfiguration, {});
        for (std::size_t language = 0; language < Texts::languageCount; ++language) {
            Statics<Texts>().SetLanguage(Language(language));
            game.Run(0.02);
            EXPECT_FALSE(voice.text->IsCut()) << voice.text->GetText();
        }
    }
}

/// Two hints wait for the same moment, which comes while the player taps the road.
TEST_F(TutorialTest, OneHintAtATimeIsReadBeforeItIsKept) {
    auto hint = [](std::string name) {
        return fmt::format(R"("{}": {{"MarkAsComplete": true, "StartConditionType": "Condition", "StartCondition": "@Calm",
            "EndConditionType": "Condition", "EndCondition": "@Read", "TextBox": true}})", name);
    };
    Make(R"({"Switch": {"Begin": {}}, "ConditionSilence": {"Silent": {"seconds": 10}}, "ConditionWasRead": {"Read": {}},
        "Conditions": {"Calm": {"TutorialConditions": ["@Begin", "@Silent"]}},
        "TutorialStep": {)" + hint("First") + "," + hint("Second") + R"(},
        "TutorialSet": {"A": {"TutorialName": "A", "Steps": ["@First"]}, "B": {"TutorialName": "B", "Steps": ["@Second"]}},
        "Template": {"Made": {"children": [{"use": "TutorialScreen"},
            {"SubTutorialManager": {"defaultTutorial": "@A"}}, {"SubTutorialManager": {"defaultTutorial": "@B"}}]}}})");
    auto left = [] { return TheWorld().FindAll<SubTutorialManager>().size(); };
    auto tap = [&](double seconds) { Hand::Get().TapAt({300, 300}); game.Run(seconds); };
    game.Run(1);
    Turn("Begin");
    for (int i = 0; i < 12; ++i) tap(0.2);
    EXPECT_EQ(left(), 2u) << "he taps the road as before";
    EXPECT_TRUE(InTutorial());
    for (int i = 0; i < 5; ++i) tap(0.2);
    EXPECT_EQ(left(), 1u) << "he has had time to look, and wants to go on";
    EXPECT_FALSE(InTutorial()) << "never two in a row";
    game.Run(11);
    EXPECT_TRUE(InTutorial());
    game.Run(75);
    EXPECT_FALSE(InTutorial()) << "nobody is there: the battle goes on, and earns";
    tap(3);
    EXPECT_TRUE(InTutorial()) << "who looks away finds it when he is back";
    tap(0.2);
    EXPECT_EQ(left(), 0u);
}

}  // namespace
