// How elements come and go, and how designers choreograph them.
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/ui/Element.h"
#include "game/spare/wiring/BetterRoutine.h"
#include "game/spare/wiring/Invoker.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "tests/WriteContent.h"

namespace {

// Keeps the trace of a test. Steps in the JSON reach it as "@Note.Add", and Frames reads and
// empties it, so a sequence needs no C++ listener to show what it did.
struct Note : ConfigAsset {
    std::string text;
    void Add(const std::string& what) { text += what; }
    OPERATIONS(Note, Add)
    FIELDS(Note, ConfigAsset)
};
REGISTER(Note);

class AnimationsTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    // Filled by the handlers that Say makes and not cleared by Frames, so later expectations
    // within a test contain the earlier words too: "in ", then "in in ".
    std::string heard;

    // Takes the JSON of one template node. The static counter gives each call a new template name,
    // so that several objects can be made within a run.
    SceneObject& Make(std::string node) {
        static int number = 0;
        std::string name = "Test" + std::to_string(++number);
        // The first call smuggles in the Note asset by closing the "Template" section early. The
        // two braces that the format string adds at the end then close the "Note" section instead:
        // {"Template": {"Test1": node}, "Note": {"Note": {}}}.
        if (!content.Find<Note>("Note")) node = node + R"(}, "Note": {"Note": {})";
        WriteContent(fmt::format(R"({{"Template": {{"{}": {}}}}})", name, node));
        return content.Find<Template>(name)->Instantiate();
    }
    // Clears the note before stepping, so the result holds only what these frames wrote. Anything
    // written directly by a call before Frames is lost, which is why an "a" seen here proves that
    // the step ran in a frame and not inside Play.
    std::string Frames(int count) {
        content.Find<Note>("Note")->text.clear();
        while (count-- > 0) game.Step(0.1);
        return content.Find<Note>("Note")->text;
    }
    // The text is captured by copy because the handler runs frames after this call has returned.
    // The component is handed over as the handler's owner.
    Handler<> Say(Component& who, std::string what) { return {&who, [this, what] { heard += what; }}; }
};

// The Delay is passed over because its condition is false. The third step has the same false
// condition but inverts it, so it runs after its 0.2 s. End keeps "never" from being written.
constexpr auto steps = R"("steps": [
    {"onStep": [{"call": "@Note.Add", "with": ["a"]}]},
    {"type": "Delay", "delay": 0.1, "conditional": true, "condition": false},
    {"conditional": true, "invertCondition": true, "condition": false, "delay": 0.2, "onStep": [{"call": "@Note.Add", "with": ["b"]}]},
    {"type": "WaitForContinue"},
    {"onStep": [{"call": "@Note.Add", "with": ["c"]}]},
    {"type": "End"},
    {"onStep": [{"call": "@Note.Add", "with": ["never"]}]}])";

TEST_F(AnimationsTest, SequencesPlayTheirSteps) {
    struct Case {
        const char *mode, *first, *second, *afterContinue;
    };
    // Each mode answers a second Play during a run differently. Single ignores it, SigleRestart
    // begins again with one run (two "a", but one "b"), and Multiple lets two runs go side by
    // side, so all letters double.
    const Case cases[] = {{"Single", "a", "b", "c"}, {"SigleRestart", "aa", "b", "c"}, {"Multiple", "aa", "bb", "cc"}};
    for (auto& one : cases) {
        SceneObject& object = Make(fmt::format(R"({{"KV_Sequence": {{"playMode": "{}", {}}}}})", one.mode, steps));
        auto& sequence = *object.Get<KV_Sequence>();
        sequence.Play();
        std::string first = Frames(1);
        sequence.Play();
        first += Frames(1);
        EXPECT_EQ(first, one.first) << one.mode;
        // Four frames are ample for the 0.2 s delay, yet no "c" comes, because the runs stand at
        // WaitForContinue and still count as playing. One Continue then releases both runs of
        // Multiple.
        EXPECT_EQ(Frames(4), one.second) << one.mode;
        EXPECT_TRUE(sequence.IsPlaying());
        sequence.Continue();
        EXPECT_EQ(Frames(2), one.afterContinue) << one.mode;
        EXPECT_FALSE(sequence.IsPlaying());
        Destroy(object);
    }
}

TEST_F(AnimationsTest, SequencesRunInsideOthersAndOnEvents) {
    // The node closes the "Template" section itself and leaves "SharedIntEvent" open, since Make
    // supplies the last braces.
    SceneObject& object = Make(R"({"KV_Sequence": {"eventTriggers": ["@Go"], "useUnscaledTime": true, "steps": [
        {"type": "Sequence", "sequence": "Inner"}, {"onStep": [{"call": "@Note.Add", "with": ["d"]}]}]},
        "children": [{"name": "Inner", "KV_Sequence": {"steps": [{"delay": 0.3, "onStep": [{"call": "@Note.Add", "with": ["i"]}]}]}}]}},
        "SharedIntEvent": {"Go": {})");
    auto& outer = *object.Get<KV_Sequence>();
    content.Find<SharedIntEvent>("Go")->Raise(5);
    // Inner needs 0.3 s, so two frames of 0.1 s show nothing. The outer sequence writes its "d"
    // only after Inner's "i", which shows that it waits.
    EXPECT_EQ(Frames(2), "");
    EXPECT_EQ(Frames(4), "id");

    outer.Play();
    Frames(2);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_FALSE(outer.IsPlaying()) << "a run that was cut short must not block the next one";
    outer.Play();
    Frames(2);
    // Inner dies in the middle of its delay while the outer sequence waits for it. Its "i" never
    // comes, and the wait must end all the same.
    Destroy(*object.FindChild("Inner"));
    EXPECT_EQ(Frames(5), "d") << "the outer one goes on";
}

TEST_F(AnimationsTest, PopsInAndOut) {
    SceneObject& object = Make(R"({"size": [100, 100], "KV_UtilityAnimations": {}, "active": false})");
    auto& pop = *object.Get<KV_UtilityAnimations>();
    Time::SetScale(&object, 0);  // the game is paused
    pop.PopIn(Say(pop, "in "));
    EXPECT_TRUE(object.IsActive());
    // The scale is zero before any frame has passed, so the object is never seen at full size
    // before it grows.
    EXPECT_EQ(object.GetLocalScale(), Vector3(0));
    Frames(3);
    EXPECT_EQ(object.GetLocalScale(), Vector3(1));
    EXPECT_EQ(heard, "in ");

    // The new PopIn replaces the running PopOut. The handler of the replaced one must not be
    // called, and five frames give a leftover PopOut time to switch the object off if it were
    // still alive.
    pop.PopOut(Say(pop, "cancelled "));
    Frames(1);
    pop.PopIn(Say(pop, "in "));
    Frames(5);
    EXPECT_TRUE(object.IsActive());
    EXPECT_EQ(heard, "in in ");

    // The handler looks at the object itself: "out" is written only if the object is already
    // inactive when the handler is called.
    pop.PopOut({&object, [&] { heard += object.IsActive() ? "too early" : "out"; }});
    Frames(4);
    EXPECT_EQ(heard, "in in out");
}

TEST_F(AnimationsTest, FadesAndCustomAnimations) {
    SceneObject& object = Make(R"({"size": [100, 100], "KV_UtilityAnimations": {"popInOnEnable": false, "popOutAnimation": "Fade",
        "disableOnPopOut": false, "customAnimations": [{"duration": 0.2, "elements": [
            {"type": "Move", "mode": "Relative", "axis": "X", "startValue": [-100, 7, 0], "endValue": 0, "ease": "Linear"},
            {"type": "Fade", "startFloatValue": 0.2, "endToCurrent": true, "ease": "Linear"}]}]}})");
    auto& pop = *object.Get<KV_UtilityAnimations>();
    auto& element = *Element::Of(object);
    element.SetAnchoredPosition({30, 40});
    pop.PlayCustomAnimation(0, 0, 0, Say(pop, "done "));
    // The relative start is added to the current place, on the X axis only: 30 - 100 = -70, while
    // the 7 for Y is ignored. Halfway through the 0.2 s, X is -70 + 50 = -20.
    EXPECT_EQ(element.GetAnchoredPosition(), Vector2(-70, 40));
    EXPECT_FLOAT_EQ(element.GetAlpha(), 0.2f);
    Frames(1);
    EXPECT_EQ(element.GetAnchoredPosition(), Vector2(-20, 40));
    Frames(1);
    EXPECT_EQ(element.GetAnchoredPosition(), Vector2(30, 40));
    EXPECT_EQ(element.GetAlpha(), 1);
    EXPECT_EQ(heard, "done ");
    // There is only one custom animation, at index 0. An index beyond it does nothing, and the
    // handler isn't called either, as the later check of heard shows.
    pop.PlayCustomAnimation(1, 0, 0, Say(pop, "never"));

    // With disableOnPopOut off, the object stays active at alpha 0. A pop-in that changed only the
    // size would leave it invisible.
    pop.PopOut();
    Frames(4);
    EXPECT_EQ(element.GetAlpha(), 0);
    pop.PopIn();
    Frames(4);
    EXPECT_EQ(element.GetAlpha(), 1) << "what faded out and pops in by size is seen again";
    pop.PopOut();
    Frames(1);
    pop.PopIn();
    Frames(4);
    EXPECT_EQ(element.GetAlpha(), 1) << "also while it fades";
    EXPECT_EQ(heard, "done ");
    pop.SetDuration(0);
    EXPECT_EQ(pop.GetDuration(), 0.01f);
}

TEST_F(AnimationsTest, TimedRoutinesReport) {
    struct Case {
        float delay, step;
        std::vector<float> reports;
    };
    // Time must pass the delay before the routine ends, so at frames of 0.25 s a delay of 1 still
    // reports 1 and 1.25. The last report is then the delay itself. With a step of 0.5, two frames
    // go by between reports.
    const Case cases[] = {{1, 0, {0.25f, 0.5f, 0.75f, 1, 1.25f, 1}}, {0, 0, {0.25f, 0}}, {1, 0.5f, {0.5f, 1, 1}}};
    auto& host = Make("{\"Invoker\": {}}").Get<Invoker>()[0];
    for (auto& one : cases) {
        std::vector<float> reports;
        auto routine = BetterRoutine::CreateRoutine(host, one.delay, one.step, {}, [&](float time) { reports.push_back(time); },
                                                    [&] { heard += "."; });
        // Steps of 0.25 have an exact binary form, so the reported floats can be compared without
        // a tolerance.
        for (int i = 0; i < 8; ++i) game.Step(0.25);
        EXPECT_EQ(reports, one.reports);
        EXPECT_FALSE(routine->IsRunning());
    }
    EXPECT_EQ(heard, "...");
}

TEST_F(AnimationsTest, InvokerCallsByNameInRealTime) {
    SceneObject& object = Make(R"({"Invoker": {}, "KV_Sequence": {"playMode": "Multiple", "useUnscaledTime": true,
        "steps": [{"onStep": [{"call": "@Note.Add", "with": ["x"]}]}]}})");
    auto& invoker = *object.Get<Invoker>();
    Time::SetScale(&object, 0);
    invoker.InvokeRepeatingRealtime("Play", 5, 5);
    invoker.InvokeRepeatingRealtime("Play", 0.1f, 0.2f);
    // Calls are due at 0.1, 0.3, 0.5 and 0.7 s, and each note follows a frame after its call.
    // Seven frames therefore show three, and the fourth falls into the single frame after the
    // cancelling.
    EXPECT_EQ(Frames(7), "xxx");
    invoker.CancelInvokeRealtime("Play");
    invoker.CancelInvokeRealtime("Never");
    Frames(1);  // the latest sequence acts
    EXPECT_EQ(Frames(5), "");
    LogCapture log;
    invoker.InvokeRealtime("Dance", 0.1f);
    Frames(2);
    EXPECT_TRUE(log.Has("nothing here has an operation \"Dance\""));
}

}  // namespace
