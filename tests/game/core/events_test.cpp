// How code and designers wire things together: which listeners are told, in which order, and which are not.
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/spare/wiring/KV_SharedEventReference.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/events/KV_SimpleSharedListener.h"
#include "game/spare/wiring/KV_WiredEvent.h"
#include "tests/WriteContent.h"
#include <thread>

namespace {

// Its methods are the listeners, and heard records who was told and in which order. AddsPlain,
// AddsTyped and Resets change the event while it is being raised, so event must be set before one
// of them is registered.
struct Listener : ConfigAsset {
    std::string heard;
    KV_ObserverEvent<int>* event = nullptr;
    void A(int value) { heard += "A" + std::to_string(value); }
    void B(int) { heard += "B"; }
    void Plain() { heard += "."; }
    void AddsPlain(int) { event->Register(this, &Listener::Plain); }
    void AddsTyped(int) { event->Register(this, &Listener::A); }
    void Resets(int) { event->Reset(); }
    // Leaves its "!" before it throws, so the test can tell from heard whether a log line is due.
    void Fails(int) { heard += "!"; throw std::runtime_error("as asked"); }
    void HearText(const std::string& text) { heard += text; }
};

// Each case registers typed listeners beside one plain listener, raises twice and compares what
// was heard. The second raise shows what changes made during the first one left behind.
TEST(ObserverEventTest, Cases) {
    using Does = void (Listener::*)(int);
    struct Case {
        const char* what;
        std::vector<Does> registered;
        std::vector<Does> unregistered;
        const char *first, *second;  // heard at two raises
    };
    // A raise works on the typed listeners it started with. One added meanwhile waits for the next
    // raise ("." then "A2."), and after a Reset, B is still told though the plain one is not.
    // Plain listeners are looked up after the typed ones, so a new one is heard at once: "..", and
    // "..." when the second raise adds another.
    const Case cases[] = {
        {"in order, the plain one last", {&Listener::A, &Listener::B}, {}, "A1B.", "A2B."},
        {"twice is twice", {&Listener::A, &Listener::A}, {}, "A1A1.", "A2A2."},
        {"the latest equal one goes", {&Listener::A, &Listener::B, &Listener::A}, {&Listener::A}, "A1B.", "A2B."},
        {"an unknown one is no matter", {&Listener::B}, {&Listener::A}, "B.", "B."},
        {"a plain one joins at once", {&Listener::AddsPlain}, {}, "..", "..."},
        {"a typed one joins the next raise", {&Listener::AddsTyped}, {}, ".", "A2."},
        {"a reset keeps the plain ones out", {&Listener::Resets, &Listener::B}, {}, "B", ""},
        {"a failure reaches neither the others nor who raises it", {&Listener::A, &Listener::Fails, &Listener::B}, {}, "A1!B.", "A2!B."},
    };
    for (auto& one : cases) {
        KV_ObserverEvent<int> event;
        Listener listener;
        listener.name = "Ear";
        listener.event = &event;
        // The plain listener is registered first but expected last, so its place comes from the
        // event and not from the order of registration.
        event.Register(&listener, &Listener::Plain);
        for (Does does : one.registered) event.Register(&listener, does);
        for (Does does : one.unregistered) event.Unregister(&listener, does);
        auto raise = [&](int value) {
            listener.heard.clear();
            LogCapture log;
            event.Raise(value);
            // A listener that throws costs exactly one log line, which names it by the asset name
            // set above. The other cases must log nothing.
            EXPECT_EQ(log.lines.size(), listener.heard.find('!') != std::string::npos ? 1u : 0u);
            EXPECT_TRUE(log.lines.empty() || log.Has("@Ear, who listens to an event: as asked"));
            return listener.heard;
        };
        EXPECT_EQ(raise(1), one.first) << one.what;
        EXPECT_EQ(raise(2), one.second) << one.what;
    }
}

// The destroyed listener was registered first. Removing the next one must neither be confused by
// the dead entry nor take out second, and the raise must pass over the dead entry. The empty text
// before the comma shows that first was removed.
TEST(ObserverEventTest, WhoIsGoneTakesNobodyElseOut) {
    KV_ObserverEvent<int> event;
    Listener first, second;
    auto gone = std::make_unique<Listener>();
    event.Register(gone.get(), &Listener::A);
    event.Register(&first, &Listener::A);
    event.Register(&second, &Listener::A);
    gone.reset();
    event.Unregister(&first, &Listener::A);
    event.Raise(1);
    EXPECT_EQ(first.heard + "," + second.heard, ",A1");
}

struct Sources : ConfigAsset {
    // The variable none isn't among the FIELDS, so content can't fill it, and it stays a reference
    // to a variable that doesn't exist. The 5 in inlined is replaced by the 7 from the JSON.
    KV_SharedFloatReference inlined = 5.f, constant, variable, none = Ref<SharedFloat>();
    KV_SharedStringReference text;
    KV_SharedVoidEventReference event;
    FIELDS(Sources, ConfigAsset, inlined, constant, variable, text, event)
};
REGISTER(Sources);

// In the Window template both fields are given as ".", which leads to components on the panel's
// own object: the DoneFlag and the SceneVoidEvent.
struct Panel : Component {
    KV_SharedBoolReference isReady;
    KV_SharedVoidEventReference opened;
    FIELDS(Panel, Component, isReady, opened)
};
REGISTER(Panel);

struct Chime : ConfigAsset {
    KV_WiredEvent event;
    FIELDS(Chime, ConfigAsset, event)
};
REGISTER(Chime);

class WiringTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    Listener listener;
};

TEST_F(WiringTest, ValuesComeFromWhereADesignerSays) {
    WriteContent(R"({"SharedFloat": {"Speed": {"value": 2}}, "ConstantFloat": {"Fixed": {"value": 3}},
              "Sources": {"Here": {"inlined": 7, "constant": "@Fixed", "variable": "@Speed", "text": "plain"}},
              "Template": {"Window": {"DoneFlag": {}, "SceneVoidEvent": {}, "Panel": {"isReady": {"from": "."}, "opened": "."}}}})");
    auto& sources = *content.Find<Sources>("Here");
    LogCapture log;
    struct Case {
        KV_SharedFloatReference& reference;
        SharedReferenceMode mode;
        float before, after;
    };
    // Writing 9 has a different effect by mode. A value changes in place, a constant stays 3 and
    // logs, and a variable passes the 9 on to the shared asset. A reference to nothing reads as 0
    // and drops the write.
    const Case cases[] = {{sources.inlined, SharedReferenceMode::Value, 7, 9},
                          {sources.constant, SharedReferenceMode::Constant, 3, 3},
                          {sources.variable, SharedReferenceMode::Variable, 2, 9},
                          {sources.none, SharedReferenceMode::Variable, 0, 0}};
    // The cases are const, but their reference member still refers to a changeable object, so
    // SetValue compiles and changes the real sources.
    for (auto& one : cases) {
        EXPECT_EQ(one.reference.GetMode(), one.mode);
        EXPECT_EQ(one.reference.GetValue(), one.before);
        one.reference.SetValue(9);
        EXPECT_EQ(one.reference.GetValue(), one.after);
    }
    EXPECT_TRUE(log.Has("Cannot modify the value of shared constants."));
    EXPECT_EQ(content.Find<SharedFloat>("Speed")->GetValue(), 9);
    EXPECT_EQ(sources.text.GetValue(), "plain");

    SceneObject& window = content.Find<Template>("Window")->Instantiate();
    auto& panel = *window.Get<Panel>();
    panel.opened.Register(&listener, &Listener::Plain);
    window.Get<DoneFlag>()->SetValue(true);
    window.Get<SharedEventInstance<>>()->Raise();
    EXPECT_TRUE(panel.isReady.GetValue());
    EXPECT_EQ(listener.heard, ".");
    // With the event component gone, the panel's reference has no target. Raising it must be
    // harmless, and heard keeps its single dot.
    Destroy(*window.Get<SharedEventInstance<>>());
    panel.opened.Raise();
    EXPECT_EQ(listener.heard, ".");
}

TEST_F(WiringTest, ChildEventsTellTheirParentFirst) {
    WriteContent(R"({"SharedStringEvent": {"Grandparent": {}}, "KV_SharedStringChildEvent": {"Parent": {"mainEvent": "@Grandparent"},
              "Child": {"mainEvent": "@Parent"}}, "SharedVoidEvent": {"Any": {}}, "KV_SharedVoidChildEvent": {"One": {"mainEvent": "@Any"}},
              "Sources": {"Here": {"event": "@One"}}})");
    // Adds a typed listener, which writes letter and text, and a plain one, which writes the
    // letter alone. "p!p" therefore means that one raise told both. The inner lambdas copy the
    // letter because they outlive this call.
    auto listen = [&](const char* name, std::string letter) {
        auto* event = content.Find<SharedStringEvent>(name);
        event->Register(&listener, [this, letter](const std::string& text) { listener.heard += letter + text; });
        event->RegisterPlain(Handler<>(&listener, [this, letter] { listener.heard += letter; }));
    };
    listen("Grandparent", "g");
    listen("Parent", "p");
    listen("Child", "c");
    auto& child = *content.Find<KV_SharedStringChildEvent>("Child");
    struct Case {
        std::function<void()> raise;
        const char* heard;
    };
    // Raise depends on the type it is called through. As a child event it tells its parent and
    // then itself, but the parent is raised as an ordinary event, so Grandparent hears nothing.
    // Through the base type only the child's own listeners are told. RaisePlain climbs the whole
    // chain either way.
    const Case cases[] = {{[&] { child.Raise("!"); }, "p!pc!c"},
                          {[&] { child.RaisePlain(); }, "gpc"},
                          {[&] { static_cast<SharedStringEvent&>(child).Raise("!"); }, "c!c"},
                          {[&] { static_cast<SharedStringEvent&>(child).RaisePlain(); }, "gpc"}};
    for (auto& one : cases) {
        listener.heard.clear();
        one.raise();
        EXPECT_EQ(listener.heard, one.heard);
    }

    // With void events, a Raise through the base type does reach the main event, unlike the text
    // events above. So both the reference and the direct raise of One are heard at Any.
    listener.heard.clear();
    content.Find<SharedVoidEvent>("Any")->Register(&listener, &Listener::Plain);
    auto& reference = content.Find<Sources>("Here")->event;
    EXPECT_EQ(reference.GetMode(), SharedEventReferenceMode::ChildEvent);
    reference.Raise();
    content.Find<SharedVoidEvent>("One")->Raise();
    EXPECT_EQ(listener.heard, "..");
}

TEST_F(WiringTest, ListenersAndHooksMakeCalls) {
    // SetValue has no "with", so it receives the raised number: Hit with 5 sets Count to 5, and
    // onChange writes "A5". The null entry must not stop the listener, and naming Hit twice still
    // leaves one "A5".
    WriteContent(R"({"SharedInt": {"Count": {"value": 0}}, "SharedIntEvent": {"Hit": {}}, "SharedVoidEvent": {"Born": {}},
              "Template": {"Ear": {"KV_SimpleIntListener": {"eventReferences": ["@Hit", null, "@Hit"], "onRaise": [{"call": "@Count.SetValue"}]},
                                   "KV_HookedEvent": {"hook": "OnStart", "onHook": [{"call": "@Born.Raise"}]}}}})");
    content.Find<SharedVoidEvent>("Born")->Register(&listener, &Listener::Plain);
    content.Find<SharedInt>("Count")->onChange.Register(&listener, &Listener::A);
    SceneObject& ear = content.Find<Template>("Ear")->Instantiate();
    // The first frame runs OnStart, and the second one would show a hook that fires again.
    game.Step(0.1);
    game.Step(0.1);
    EXPECT_EQ(listener.heard, ".") << "once in its life";
    auto& hit = *content.Find<SharedIntEvent>("Hit");
    hit.Raise(5);
    // While the object is off its listener is deaf: the 6 is neither heard now nor made up for
    // when the object comes back.
    ear.SetActive(false);
    hit.Raise(6);
    ear.SetActive(true);
    hit.Raise(7);
    EXPECT_EQ(listener.heard, ".A5A7");
}

TEST_F(WiringTest, AnActionThatCantBeBoundLeavesTheOthers) {
    content.Add("test.json", R"({"SharedInt": {"Count": {"value": 0}}, "Chime": {"Here": {"event": {"actions": [
        {"call": "@Count.SetValue", "with": [5]}, {"call": "@Count.Sing"}, {"call": "@Count.SetValue", "with": [1, 2, 3]},
        {"call": "@Count.SetValue", "with": [7]}]}}}})");
    content.Bind();
    // The two problems are an operation that doesn't exist and a call with too many arguments. The
    // calls before and after them stay bound and keep their order, 5 then 7.
    EXPECT_EQ(content.GetProblems().size(), 2u);
    content.EnableAll();
    content.Find<SharedInt>("Count")->onChange.Register(&listener, &Listener::A);
    auto& event = content.Find<Chime>("Here")->event;
    // Added from code with its argument fixed beforehand, since Invoke passes none. It runs after
    // the designer's actions, hence "A9" at the end.
    event.Add(&Listener::A, &listener, 9);
    event.Invoke();
    EXPECT_EQ(listener.heard, "A5A7A9");
}

TEST_F(WiringTest, ActionsFromAnyThreadRunInOrderOnTheNextFrame) {
    std::string done;
    // The pointer what is captured by copy because the action runs after add has returned. The
    // text done may be captured by reference, as it lives until the test ends.
    auto add = [&](const char* what) { KV_MainThreadDispatcher::Enqueue([&, what] { done += what; }); };
    add("a");
    // The thread only queues its action and is joined at once, so "b" has a fixed place after "a",
    // and done is touched by game.Step alone.
    std::thread([&] { add("b"); }).join();
    // This action queues "d" while the queue is being worked off. That puts "d" behind "c", which
    // was already waiting, but still into the same frame. The empty action after it is passed
    // over.
    KV_MainThreadDispatcher::Enqueue([&] { add("d"); });
    KV_MainThreadDispatcher::Enqueue({});
    add("c");
    EXPECT_EQ(done, "");
    game.Step(0.1);
    EXPECT_EQ(done, "abcd") << "what an action adds still runs in this frame";

    LogCapture log;
    // A throwing action ends the work of its frame, so "e" stays queued. It isn't run again
    // itself, or "e" would never get its turn.
    KV_MainThreadDispatcher::Enqueue([] { throw std::runtime_error("as asked"); });
    add("e");
    game.Step(0.1);
    EXPECT_EQ(done, "abcd");
    // The waiting "e" survives the destruction of the object that runs the actions, so the queue
    // isn't part of that object. Adding "f" brings a new one, which runs "e" first.
    Destroy(*TheWorld().FindObject("KV_MainThreadDispatcherObject"));
    add("f");
    game.Step(0.1);
    EXPECT_EQ(done, "abcdef") << "another carrier runs what was left";
    EXPECT_TRUE(log.Has("as asked"));
}

}  // namespace
