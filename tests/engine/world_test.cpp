// The life of objects: what runs when, and what a reference means once its object is gone.
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/shared/CallList.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"

namespace {

// A record of calls in one line, with a space between them. It is shared by all witnesses, so the
// order between different objects can be seen.
struct Diary {
    std::string text;
    void Add(std::string_view line) { text += (text.empty() ? "" : " ") + std::string(line); }
    // Hands over the text and leaves the diary empty, so each check sees only what came since the
    // last one.
    std::string Take() { return std::exchange(text, {}); }
};
Diary& TheDiary() { return Statics<Diary>(); }

// Writes each call of its life into the diary, with the name of its object in front. Its fields
// and operations are listed by name, so content can set them and connect one witness to another.
class Witness : public Component {
public:
    Ref<Witness> other;
    std::string title;
    CallList<int> onPoke;
    // Listeners get this 7 unless the content gives them a value of their own.
    void Poke() { onPoke.Invoke(7); }
    void Hear(int value) { TheDiary().Add(title + ":" + std::to_string(value)); }

    FIELDS(Witness, Component, other, title, onPoke)
    OPERATIONS(Witness, Poke, Hear)

protected:
    void Say(std::string_view what) { TheDiary().Add(GetName() + "." + std::string(what)); }
    void OnCreate() override { Say("create"); }
    void OnEnable() override { Say("enable"); }
    void OnFirstFrame() override { Say("first"); }
    void OnStep() override { Say("step"); }
    void OnFrame() override { Say("frame"); }
    void OnAfterFrame() override { Say("after"); }
    // The plus tells that the reference to the other one can still be followed at this moment,
    // even if both are about to go.
    void OnDisable() override { Say(other ? "disable+" : "disable"); }
    void OnDestroy() override { Say("destroy"); }
};
REGISTER(Witness);

class Thrower : public Component {
public:
    FIELDS(Thrower, Component)
protected:
    void OnFrame() override { throw std::runtime_error("as asked"); }
};
REGISTER(Thrower);

// Fails later and in a routine, not in a direct call. By then its own object has already been
// destroyed, and the report must still be able to name it.
class LateThrower : public Component {
public:
    FIELDS(LateThrower, Component)
protected:
    void OnFirstFrame() override { StartRoutine(Fail()); }
private:
    Routine Fail() {
        co_await NextFrame{};
        Destroy(GetObject());
        throw std::runtime_error("later");
    }
};
REGISTER(LateThrower);

/// Brings another component along.
class Bringer : public Component {
public:
    FIELDS(Bringer, Component)
protected:
    // Adds a component while the object is still being created, so the list of components grows in
    // the middle of that work.
    void OnCreate() override { GetObject().Add<Witness>(); }
};
REGISTER(Bringer);

/// Adds up the game's time, and speeds the game up in the middle of it.
class Runner : public Component {
public:
    double longest = 0, passed = 0;
    FIELDS(Runner, Component)
protected:
    void OnFrame() override {
        // The pace isn't part of the delta, so it is multiplied in here to get what the rules see
        // of a frame.
        double frame = double(Time::Delta() * Statics<GameClock>().GetPace());
        longest = std::max(longest, frame);
        passed += frame;
        // Changes the pace between two frames of the same picture. The frames still to come must
        // become shorter for it.
        if (Time::Scaled() > 0.1) Statics<GameClock>().SetPace(3);
    }
};
REGISTER(Runner);

class WorldTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();

    // Bind comes after Add, as names in the new text can only be looked up once it is there. The
    // tests build templates only after this.
    void Write(std::string text) {
        content.Add("test.json", std::move(text));
        content.Bind();
        content.EnableAll();
    }
    SceneObject& Make(std::string_view name) { return content.Find<Template>(name)->Instantiate(); }
    void Frame() { game.Step(1.0 / 30); }
};

TEST_F(WorldTest, CallsComeInTheirOrder) {
    // A points at its child B, and B at itself, so both have someone to look for in their last
    // calls.
    Write(R"({"Template": {"Pair": {"Witness": {"other": "B"}, "name": "A", "children": [{"name": "B", "Witness": {"other": "."}}]}}})");
    SceneObject& a = Make("Pair");
    EXPECT_EQ(TheDiary().Take(), "A.create B.create A.enable B.enable");
    Frame();
    // Each kind of call goes through all objects before the next kind begins, and parents come
    // before their children.
    EXPECT_EQ(TheDiary().Take(), "A.first B.first A.step B.step A.frame B.frame A.after B.after");

    Ref<SceneObject> b = a.GetChildren()[0].get();
    b->SetActive(false);
    // Switching off and on is told at once, without waiting for a frame. The first frame isn't
    // told a second time.
    EXPECT_EQ(TheDiary().Take(), "B.disable+");
    b->SetActive(true);
    Frame();
    EXPECT_EQ(TheDiary().Take(), "B.enable A.step B.step A.frame B.frame A.after B.after");

    Time::SetScale(b, 0);
    Frame();
    EXPECT_EQ(TheDiary().Take(), "A.frame B.frame A.after B.after") << "a pause has frames but no steps";

    // Both references stand for the same object. After Destroy each of them counts as empty, but
    // they still compare as equal.
    Ref<SceneObject> same = b;
    Destroy(a);
    EXPECT_TRUE(!b && b == same) << "gone for every question, yet still itself";
    // Destroy only marks the objects; the last calls come with the next frame. Both are disabled
    // before either is destroyed, which is why each can still reach the other.
    EXPECT_EQ(TheDiary().Take(), "");
    Frame();
    EXPECT_EQ(TheDiary().Take(), "A.disable+ B.disable+ A.destroy B.destroy") << "references resolve in the last calls";
}

/// Also on a device that seldom shows a picture, and when the game runs fast.
TEST_F(WorldTest, NoFrameIsLongerThanTheRulesAreMadeFor) {
    Write(R"({"Template": {"Runs": {"Runner": {}}}})");
    for (double picture : {1. / 60, 1. / 30, 0.2, 2.}) {
        // The runner of the round before may have left the pace at 3.
        Statics<GameClock>().SetPace(1);
        auto& runner = *Make("Runs").Get<Runner>();
        double real = Time::Unscaled(), own = Time::Scaled();
        // Stands for one picture on the screen, which may take several frames of the game. A
        // picture of 0.2 seconds has to be split up, since no frame may be longer than about 1/30.
        game.StepToPicture(picture);
        game.StepToPicture(picture);
        EXPECT_LE(runner.longest, 1.1 / 30) << picture;
        EXPECT_NEAR(Time::Unscaled() - real, 2 * picture, 1e-6);
        // The game's time takes in at most a third of a second for each picture: two pictures of 2
        // seconds add 4 to the real time, but only 2/3 here.
        EXPECT_NEAR(Time::Scaled() - own, 2 * std::min(picture, 1. / 3), 1e-6) << "a hitch counts little";
        Destroy(runner.GetObject());
    }
}

TEST_F(WorldTest, WhatJoinsDuringACreationKeepsTheOrder) {
    Write(R"({"Template": {"Tree": {"name": "A", "Bringer": {}, "Witness": {}, "children": [{"name": "B", "Witness": {}}]}}})");
    Make("Tree");
    std::string calls = TheDiary().Take();
    EXPECT_LT(calls.find("B.create"), calls.find("B.enable")) << calls;
    // Looks for a second "A.enable" behind the first: the witness that was brought along and the
    // one from the template must both be enabled.
    EXPECT_EQ(calls.find("A.enable", calls.find("A.enable") + 1) != calls.npos, true) << calls;
    // The last enabling of A still comes after the creation of B, so what joins late doesn't push
    // ahead of the children.
    EXPECT_GT(calls.rfind("A.enable"), calls.find("B.create")) << calls;
}

TEST_F(WorldTest, FindsInTheOrderOfTheScenes) {
    Write(R"({"Template": {"Tree": {"name": "A", "Witness": {}, "children": [{"name": "B", "Witness": {}}, {"name": "C", "Thrower": {}}]}}})");
    SceneObject &tree = Make("Tree"), &b = *tree.FindChild("B"), &c = *tree.FindChild("C");
    auto found = [] {
        std::string names;
        for (auto* one : TheWorld().FindAll<Witness>()) names += one->GetName();
        return names;
    };
    EXPECT_EQ(found(), "AB");
    c.Add<Witness>();
    // The front is the end of the list: B now comes after C.
    b.MoveToFront();
    EXPECT_EQ(found(), "ACB");
    // B is now found as a child of C, and D comes after that whole branch, as the last child of
    // the tree.
    b.SetParent(&c);
    TheWorld().Create("D", &tree).Add<Witness>();
    EXPECT_EQ(found(), "ACBD");
    c.SetActive(false);
    // B isn't found either, as its parent C is inactive.
    EXPECT_EQ(found(), "AD");
    Destroy(c);
    // Asks for the inactive ones, too, and still finds only A and D: what has been destroyed is
    // left out at once, before any frame has run.
    EXPECT_EQ(TheWorld().FindAll<Witness>(true).size(), 2u);
    Destroy(tree);
    EXPECT_EQ(TheWorld().Find<Witness>(true), nullptr);
}

TEST_F(WorldTest, AFaultyComponentDoesNotStopTheOthers) {
    Write(R"({"Template": {"Bad": {"Thrower": {}, "children": [{"name": "Good", "Witness": {}}, {"name": "Late", "LateThrower": {}}]}}})");
    Make("Bad");
    // Starts listening before the first frame, in which the thrower fails already.
    LogCapture log;
    Frame();
    // A second frame is needed, as the routine waits for one before it fails.
    Frame();
    EXPECT_TRUE(log.Has("Bad (Thrower): as asked"));
    EXPECT_TRUE(log.Has("a routine of Bad/Late (LateThrower) failed: later"));
    // The witness comes after the thrower in the tree and gets its call nevertheless.
    EXPECT_NE(TheDiary().Take().find("Good.frame"), std::string::npos);
}

TEST_F(WorldTest, TemplatesUseEachOther) {
    // "given" lists the parameters of a row with their defaults, and a dollar sign puts one in. A
    // node with "if" is left out when its value is empty, and "$content" is the place for the
    // nodes that the user of the template hands in.
    Write(R"({"Template": {
        "Row": {"given": {"title": "none", "more": ""}, "Witness": {"title": "$title!"}, "children": [
            "$content", {"if": "$more", "name": "More", "Witness": {"title": "$more", "other": "."}}]},
        "List": {"children": [
            {"name": "First", "use": "Row", "title": "one", "content": [{"name": "Inner", "Witness": {"other": "Second"}}]},
            {"name": "Second", "use": "Row", "more": "yes", "change": {"More": {"Witness": {"title": "changed"}}},
             "Witness": {"onPoke": [{"call": "First.Hear"}, {"call": "Second/More.Hear", "with": [3]}]}}]}
    }})");
    SceneObject& list = Make("List");
    auto witness = [&](std::string_view path) { return list.FindChild(path)->Get<Witness>(); };
    EXPECT_EQ(witness("First")->title, "one!");
    // The first row gives no "more", so the node that depends on it isn't there.
    EXPECT_EQ(list.FindChild("First/More"), nullptr);
    EXPECT_EQ(witness("First/Inner")->other, witness("Second")) << "content speaks of where it was written";
    EXPECT_EQ(witness("Second/More")->other, witness("Second")) << "a template speaks of itself";
    // Throws away the calls from building the list, so only the poke is compared.
    TheDiary().Take();
    witness("Second")->Poke();
    // The second title reads "changed" and not "yes", as "change" is applied over what the
    // template has filled in.
    EXPECT_EQ(TheDiary().Take(), "one!:7 changed:3") << "a call takes the moment's value, or its own";
}

TEST_F(WorldTest, EveryMistakeInContentIsNamed) {
    content.Add("bad.json", R"({
"Tempalte": {},
"SharedInt": {"Lives": {"valu": 3}, "Lives": {}},
"Template": {"A": {"Witnes": {}, "children": [{"use": "Lost"}, {"use": "A"}]},
"B": {"Witness": {"other": "C", "title": 5}}}
})");
    content.Bind();
    // Some mistakes turn up while the content is read and bound, others only when it is checked,
    // so both lists are put together.
    std::vector<std::string> found = content.GetProblems(), more = content.Check().GetProblems();
    found.insert(found.end(), more.begin(), more.end());
    for (const char* expected : {"bad.json:2:1: there is no kind of asset \"Tempalte\"; did you mean \"Template\"?",
                                 "SharedInt has no field \"valu\"; did you mean \"value\"?", "there already is a SharedInt \"Lives\"",
                                 "a node can't hold \"Witnes\": no component has REGISTER(Witnes); did you mean \"Witness\"?", "there is no template \"Lost\"",
                                 "templates use each other in a circle", "no Witness \"C\"", "expected text, not a whole number"})
        EXPECT_TRUE(std::ranges::any_of(found, [&](auto& one) { return one.find(expected) != one.npos; })) << expected;
    // On failure the whole list is printed, since the message above names only what was missing
    // from it.
    if (HasFailure()) for (auto& one : found) std::puts(one.c_str());
}

TEST_F(WorldTest, PlacesFollowTheirParents) {
    SceneObject& parent = TheWorld().Create("parent");
    SceneObject& child = TheWorld().Create("child", &parent);
    parent.SetLocalDegrees({0, 90, 0});
    child.SetLocalPosition({0, 0, 2});
    EXPECT_LT(glm::distance(child.GetPosition(), Vector3(2, 0, 0)), 1e-5f) << "a positive turn about up goes to the right";
    parent.SetLocalPosition({1, 0, 0});
    // Given in the world, so the local place is worked out from the parent: it stands at 1, 0, 0,
    // which leaves 0, 5, 0.
    child.SetPosition({1, 5, 0});
    EXPECT_LT(glm::distance(child.GetLocalPosition(), Vector3(0, 5, 0)), 1e-5f);
    SceneObject& below = TheWorld().Create("below", &child);
    below.SetLocalPosition({0, 1, 0});
    EXPECT_LT(glm::distance(below.GetPosition(), Vector3(1, 6, 0)), 1e-5f);
    // The parent's turn makes 3 forward into 3 to the right: 1 + 3 gives 4. The object below must
    // move along, although its own place was asked for before and may have been remembered.
    child.SetLocalPosition({0, 5, 3});  // the rest of its place is known from before
    EXPECT_LT(glm::distance(child.GetPosition(), Vector3(4, 5, 0)), 1e-5f);
    EXPECT_LT(glm::distance(below.GetPosition(), Vector3(4, 6, 0)), 1e-5f);
    child.SetPosition({1, 5, 0});
    // Turns angles into a rotation and back. With 89 degrees the pitch is close to straight up or
    // down, where the other two angles are hard to tell apart, hence the wider margin.
    for (Vector3 angles : {Vector3(20, -130, 40), Vector3(0, 90, 0), Vector3(89, 10, 0)})
        EXPECT_LT(glm::distance(DegreesOf(TurnFromDegrees(angles)), angles), 0.05f);
    // Losing the parent keeps the place in the world, not the local one.
    child.SetParent(nullptr);
    EXPECT_LT(glm::distance(child.GetPosition(), Vector3(1, 5, 0)), 1e-5f);
}

}  // namespace
