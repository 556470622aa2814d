// Screens: where things lie, what a finger reaches, how texts break.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/system/Application.h"
#include "engine/ui/Answers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/draw/ShapeList.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"

namespace {

class ScreensTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    int made = 0;

    ScreensTest() { Statics<Screen>().SetSize({1440, 2960}); }  // a pixel is a unit

    SceneObject& Make(const std::string& node) {
        std::string name = "T" + std::to_string(++made);
        auto& content = Statics<Content>();
        content.Add(name + ".json", "{\"Template\": {\"" + name + "\": " + node + "}}");
        content.Bind();
        EXPECT_TRUE(content.GetProblems().empty()) << content.GetProblems().back();
        return content.Find<Template>(name)->Instantiate();
    }
    static Element& At(SceneObject& root, std::string_view name) { return *Element::Of(*root.FindDescendant(name)); }
    void Frame(int count = 1) { for (int i = 0; i < count; ++i) game.Step(1.0 / 30); }
};

std::string Describe(const Rect& rect) { return fmt::format("{:g} {:g} {:g} {:g}", rect.x, rect.y, rect.width, rect.height); }

/// Left, low, width and height of the node X, in pixels from the lower left of a screen of 1440 x 2960.
TEST_F(ScreensTest, EverythingHasItsPlace) {
    struct Case { const char *about, *node, *place; };
    const Case cases[] = {
        {"fills the screen", R"({"layers": [{"name": "X", "layers": []}]})", "0 0 1440 2960"},
        {"has its size, in the middle", R"({"layers": [{"name": "X", "layers": [], "size": [100, 60]}]})", "670 1450 100 60"},
        {"at the upper left, and from there", R"({"layers": [{"name": "X", "layers": [], "size": 100, "at": [0, 0], "shift": [10, 20]}]})", "10 2840 100 100"},
        {"a row shares its room", R"({"row": [{"layers": [], "size": 200}, {"name": "X", "layers": [], "grow": 1}, {"layers": [], "grow": 1}], "gap": 20})",
         "220 0 600 2960"},
        {"a column gathers in its middle", R"({"column": [{"layers": [], "size": 100}, {"name": "X", "layers": [], "size": 100}], "gap": "apart"})",
         "670 1368 100 100"},
        {"or at its beginning", R"({"column": [{"name": "X", "layers": [], "size": 100}], "pack": 0, "pad": [0, 40]})", "670 2820 100 100"},
        {"its last line lies in the middle",
         R"({"column": [{"layers": [], "size": 100}, {"layers": [], "size": 100}, {"name": "X", "layers": [], "size": 100}], "columns": 2})",
         "670 1380 100 100"},
        {"a grid keeps its columns",
         R"({"column": [{"layers": [], "size": 100}, {"layers": [], "size": 100}, {"name": "X", "layers": [], "size": 100}], "columns": 2, "pack": 0})",
         "620 2760 100 100"},
        {"tiles that have a size fill it, too",
         R"({"row": [{"layers": [], "size": 300, "grow": 1}, {"name": "X", "layers": [], "size": 300, "grow": 1}], "gap": 20})",
         "730 1330 710 300"},
        {"what floats takes no room", R"({"row": [{"name": "X", "layers": [], "grow": 1}, {"layers": [], "size": 300, "afloat": true}]})", "0 0 1440 2960"},
        {"an inactive one neither", R"({"row": [{"name": "X", "layers": [], "grow": 1}, {"layers": [], "size": 300, "active": false}]})", "0 0 1440 2960"},
        {"a bar is partly full", R"({"layers": [{"name": "X", "layers": [], "part": 0.25, "at": [0, 0.5]}], "pad": 20})", "20 20 350 2920"},
        {"a panel is as high as its content",
         R"({"layers": [{"name": "X", "column": [{"layers": [], "size": [0, 300]}], "size": [500, 0], "pad": 30, "fill": false}]})",
         "470 1300 500 360"},
        {"what scrolls makes room for what stands below it",
         R"({"layers": [{"column": [{"layers": [{"layers": [], "size": [100, 5000]}], "ScrollView": {}},
                                    {"name": "X", "layers": [], "size": [100, 200]}], "fill": false}]})",
         "670 0 100 200"},
        {"not wider than it may be", R"({"layers": [{"name": "X", "layers": [], "widest": 1000}]})", "220 0 1000 2960"},
    };
    for (auto& [about, node, place] : cases) {
        SceneObject& root = Make(node);
        EXPECT_EQ(Describe(At(root, "X").GetRect()), place) << about;
        Destroy(root);
    }
}

/// The window is drawn from tall to wide and back while the page is open.
TEST_F(ScreensTest, APageStandsInTwoColumnsWhereTwoScreensHaveRoom) {
    SceneObject& root = Make(R"({"layers": [{"widest": 1600, "layers": [{"column": [
        {"name": "Title", "layers": [], "size": [0, 100], "across": true}, {"name": "A", "layers": [], "size": [0, 300]},
        {"name": "B", "layers": [], "size": [0, 100]}, {"name": "C", "layers": [], "grow": 1}, {"name": "D", "layers": [], "size": [0, 100]}
    ], "halves": true, "gap": 20, "pack": 0}]}]})");
    const std::vector<std::string> tall{"0 2860 1440 100", "0 2540 1440 300", "0 2420 1440 100", "0 120 1440 2280", "0 0 1440 100"},
        wide{"400 2860 3200 100", "400 2540 1590 300", "2010 2740 1590 100", "2010 0 1590 2720", "400 2420 1590 100"};
    for (auto& [window, places] : {std::pair(Vector2Int(1440, 2960), tall), {{4000, 2960}, wide}, {{1440, 2960}, tall}}) {
        Statics<Screen>().SetSize(window);
        std::vector<std::string> found;
        for (auto* name : {"Title", "A", "B", "C", "D"}) found.push_back(Describe(At(root, name).GetRect()));
        EXPECT_EQ(found, places) << window.x;
    }
    Statics<Screen>().SetSize({4000, 2960});
    At(root, "B").SetSize({0, 290});
    EXPECT_EQ(At(root, "C").GetRect().x, 400) << "what is almost as high as its neighbour doesn't change the order";
    for (auto* name : {"B", "C", "D"}) root.FindDescendant(name)->SetActive(false);
    EXPECT_EQ(At(root, "A").GetRect().width, 3200) << "nothing could stand beside it";
}

TEST_F(ScreensTest, WhatChangesWithinAFixedSizeIsLaidOutThere) {
    SceneObject& root = Make(R"({"row": [{"name": "Box", "size": 400, "layers": [{"name": "X", "layers": [], "size": 100, "at": [1, 0.5]}]}], "pack": 0})");
    Element &box = At(root, "Box"), &x = At(root, "X");
    EXPECT_EQ(Describe(x.GetRect()), "300 1430 100 100");
    x.SetSize({200, 100});
    EXPECT_EQ(Describe(x.GetRect()), "200 1430 200 100");
    x.SetSize({300, 100});
    box.SetSize({600, 400});
    EXPECT_EQ(Describe(x.GetRect()), "300 1430 300 100") << "also when that size changes with it";
}

TEST_F(ScreensTest, PlacesArePixelsAndCodeMayChangeThem) {
    SceneObject& root = Make(R"({"column": [{"name": "A", "layers": [], "size": 100}, {"name": "B", "layers": [], "size": 100}], "pack": 0})");
    Element &a = At(root, "A"), &b = At(root, "B");
    EXPECT_EQ(b.GetObject().GetPosition(), Vector3(720, 2810, 0));
    b.GetObject().SetPosition({100, 100, 0});
    EXPECT_EQ(b.GetMiddle(), Vector2(100, 100));
    a.SetSize({100, 300});
    EXPECT_EQ(b.GetMiddle(), Vector2(100, -100)) << "it stays as far from where the layout puts it";
    b.SetAnchoredPosition({0, 0});
    EXPECT_EQ(b.GetMiddle(), Vector2(720, 2610));
    Destroy(a.GetObject());
    EXPECT_EQ(b.GetMiddle(), Vector2(720, 2910)) << "what is destroyed has left at once";
    b.GetObject().SetLocalScale(Vector3(2));
    EXPECT_EQ(b.GetRect().width, 200);
    EXPECT_EQ(b.GetSize().x, 100);

    const Template& drop = *Statics<Content>().Find<Template>("T1");
    EXPECT_EQ(Vector2(drop.Instantiate(Vector3(300, 400, 0)).GetPosition()), Vector2(300, 400));
    EXPECT_EQ(Vector2(drop.Instantiate(Vector3(300, 400, 0), {1, 0, 0, 0}, &root).GetPosition()), Vector2(300, 400));

    Statics<Screen>().SetSize({720, 1280});
    EXPECT_NEAR(b.GetPixelsPerUnit(), 1280.f / 2960, 1e-5f);
    EXPECT_NEAR(b.GetMiddle().x, 360, 0.01f);
}

struct Ear : Component, PointerDragged {
    std::string heard;
    void Hear(const std::string& what) { heard += what; }
    std::string Take() { return std::exchange(heard, {}); }
    void OnDragBegin(const PointerEvent&) override { heard += "begin "; }
    void OnDrag(const PointerEvent&) override {}
    void OnDragEnd(const PointerEvent&) override { heard += "end "; }
    FIELDS(Ear, Component)
    OPERATIONS(Ear, Hear)
};
REGISTER(Ear);

constexpr const char* twoButtons = R"({"name": "Root", "Ear": {}, "row": [
    {"name": "A", "layers": [], "on": "paper", "grow": 1, "Button": {"onClick": [{"call": "Root.Hear", "with": ["a "]}],
                                                                     "onClickDisabled": [{"call": "Root.Hear", "with": ["no "]}]}},
    {"name": "B", "layers": [], "on": "paper", "grow": 1, "Button": {"onClick": [{"call": "Root.Hear", "with": ["b "]}], "holds": true, "repeatSeconds": 0.2,
        "onHold": [{"call": "Root.Hear", "with": ["hold "]}], "onStopHold": [{"call": "Root.Hear", "with": ["stop "]}]}}]})";

TEST_F(ScreensTest, FingersReachWhatLiesOnTop) {
    SceneObject& root = Make(twoButtons);
    Frame(20);  // until the player has seen them
    auto& input = Statics<Input>();
    Ear& ear = *root.Get<Ear>();
    Vector2 a(360, 1000), b(1080, 1000);
    auto tap = [&](Vector2 at) {
        input.Tap(at);
        Frame(2);
        return ear.Take();
    };
    EXPECT_EQ(tap(a) + tap(b), "a b ");

    input.BeginTouch(1, a);
    Frame();
    input.EndTouch(1, a);
    input.BeginTouch(1, b);
    Frame();
    input.EndTouch(1, b);
    Frame(2);
    EXPECT_EQ(ear.Take(), "a b ") << "also while a slow picture lasts from one tap to the next";

    input.BeginTouch(1, a);
    Frame();
    input.MoveTouch(1, a + Vector2(0, 100));
    Frame();
    input.EndTouch(1, a + Vector2(0, 100));
    Frame();
    EXPECT_EQ(ear.Take(), "begin end ") << "who drags does not click";

    input.BeginTouch(1, b);
    Frame(20);
    input.EndTouch(1, b);
    Frame();
    EXPECT_EQ(ear.Take(), "hold hold stop ") << "held for two thirds of a second: at 0.35 and 0.55 s, and no click";

    input.BeginTouch(1, b);
    Frame(20);
    game.Pause(true);
    input.MoveTouch(1, b);
    game.Pause(false);
    Frame(20);
    EXPECT_EQ(ear.Take(), "hold hold stop ") << "a hidden window doesn't hear of the finger's end";

    input.BeginTouch(Input::mouse, a);
    Frame();
    input.EndTouch(Input::mouse, a);
    input.MovePointer(a + Vector2(5, 0));
    Frame(20);
    EXPECT_EQ(ear.Take(), "a ") << "a mouse moves on after its button was let go";

    At(root, "A").GetObject().Get<Button>()->SetInteractable(false);
    EXPECT_EQ(tap(a), "no ");
    At(root, "A").GetObject().Get<Button>()->SetInteractable(true);

    SceneObject& veil = Make(R"({"layers": [], "on": "veil"})");
    EXPECT_EQ(tap(a), "") << "what lies above keeps fingers off";
    EXPECT_TRUE(Pointer::IsOverInterface(a));
    Canvas& lifted = At(root, "A").GetObject().Add<Canvas>();
    lifted.SetOrder(80);
    EXPECT_EQ(tap(a) + tap(b), "a ") << "but not off what was lifted";
    EXPECT_EQ(Pointer::TopAt(a).Get(), &At(root, "A"));
    Destroy(lifted);
    Frame();
    EXPECT_EQ(tap(a), "");
    veil.Add<Group>().SetBlocksPointer(false);
    EXPECT_EQ(tap(a), "a ");

    SceneObject& plain = Make(R"({"layers": []})");
    EXPECT_EQ(tap(a), "a ") << "who hears nothing lets fingers through";
    plain.Add<Button>();
    EXPECT_EQ(tap(a), "") << "until he does";
    Destroy(*plain.Get<Button>());
    EXPECT_EQ(tap(a), "a ") << "and again once he doesn't any more";
}

TEST_F(ScreensTest, AListCutsOffOnlyWhatCanBeScrolled) {
    SceneObject& root = Make(R"({"name": "Root", "layers": [
        {"name": "List", "ScrollView": {}, "size": [800, 800], "at": [0.5, 0.5], "layers": [{"name": "All", "size": [0, 400], "layers": [
            {"name": "Badge", "layers": [], "on": "paper", "Button": {}, "size": [100, 100], "afloat": true, "at": [1, 0], "shift": [120, 0]}
        ]}]}
    ]})");
    for (float height : {400.f, 9000.f, 400.f}) {
        At(root, "All").SetSize({0, height});
        Frame(30);
        EXPECT_EQ(Hand::CanReach(At(root, "Badge").GetObject()), height < 800) << height;
    }
}

TEST_F(ScreensTest, AListShowsTheSamePartInAWindowOfAnotherShape) {
    SceneObject& root = Make(R"({"name": "List", "ScrollView": {}, "layers": [{"column": [
        {"layers": [], "size": [0, 3000]}, {"layers": [], "size": [0, 3000]}], "halves": true}]})");
    auto& list = *root.Get<ScrollView>();
    Frame();
    list.SetVertical(0.25f);
    for (Vector2Int window : {Vector2Int(1440, 2960), {4000, 2960}, {4000, 2400}, {1440, 2960}}) {
        Statics<Screen>().SetSize(window);
        Frame(2);
        EXPECT_NEAR(list.GetPosition().y, 0.25f, 0.001f) << window.x << " x " << window.y;
    }
}

TEST_F(ScreensTest, ButtonsAnswerAloud) {
    SceneObject& root = Make(R"({"name": "List", "ScrollView": {}, "layers": [{"column": [
        {"name": "First", "layers": [], "on": "paper", "size": [0, 1400], "Button": {}}, {"name": "Last", "layers": [], "size": [0, 1400]}]}]})");
    Object ear;
    std::string heard;
    auto& answers = Statics<Answers>();
    answers.onPress.Register(&ear, [&] { heard += "click "; });
    answers.onRefuse.Register(&ear, [&] { heard += "no "; });
    auto& input = Statics<Input>();
    auto press = [&] { input.BeginTouch(1, {700, 2500}); Frame(2); };
    Frame(20);
    auto release = [&] { input.EndTouch(1, {700, 2500}); Frame(10); };

    press();
    EXPECT_EQ(heard, "click ");
    release();
    At(root, "Last").SetSize({0, 5000});  // now it may be a drag
    press();
    EXPECT_EQ(heard, "click ") << "only the release tells";
    release();
    EXPECT_EQ(heard, "click click ");
    At(root, "First").GetObject().Get<Button>()->SetInteractable(false);
    press();
    release();
    EXPECT_EQ(heard, "click click no ");
}

TEST_F(ScreensTest, AButtonMayGoWithItsOwnClick) {
    SceneObject& root = Make(R"({"name": "Root", "layers": [{"name": "Leave", "layers": [], "on": "paper", "Button": {}, "Ear": {}}]})");
    Ref<SceneObject> seen = &root;
    Object ear;
    root.FindChild("Leave")->Get<Button>()->onClick.Register(&ear, [&] { Destroy(root); });
    Frame(20);
    Statics<Input>().Tap({700, 1000});
    Frame(3);
    EXPECT_FALSE(seen);
}

TEST_F(ScreensTest, ADoubleTapDoesNotAnswerWhatItOpened) {
    SceneObject& root = Make(R"({"name": "Root", "Ear": {}, "layers": [
        {"name": "Buy", "layers": [], "on": "paper", "Button": {"onClick": [{"call": "Root.Hear", "with": ["buy "]},
                                                                            {"call": "Yes.SetActive", "with": [true]}]}},
        {"name": "Yes", "layers": [], "on": "paper", "active": false, "Button": {"onClick": [{"call": "Root.Hear", "with": ["yes "]}]}}]})");
    auto tap = [&] { Statics<Input>().Tap({700, 1000}); Frame(3); };
    Frame(20);
    tap();
    tap();
    EXPECT_EQ(root.Get<Ear>()->Take(), "buy ");
    Frame(10);
    tap();
    EXPECT_EQ(root.Get<Ear>()->Take(), "yes ") << "a moment later it was meant";
}

TEST_F(ScreensTest, ATapMeansWhatThePlayerHasSeenThere) {
    SceneObject& root = Make(R"({"name": "Root", "Ear": {}, "column": [
        {"name": "Head", "layers": [], "size": [0, 400]},
        {"name": "One", "layers": [], "on": "paper", "size": [0, 300], "Button": {"onClick": [{"call": "Root.Hear", "with": ["one "]}]}},
        {"name": "Two", "layers": [], "on": "paper", "size": [0, 300], "Button": {"onClick": [{"call": "Root.Hear", "with": ["two "]}]}}], "pack": 0})");
    SceneObject& one = At(root, "One").GetObject();
    Vector2 place = At(root, "One").GetMiddle();
    auto tap = [&](int times = 1) {
        for (int i = 0; i < times; ++i) {
            Statics<Input>().Tap(place);
            Frame(8);
        }
        return root.Get<Ear>()->Take();
    };
    one.Get<Button>()->SetPrice("10");
    struct Case {
        const char* what;
        std::function<void()> comes;
        const char* then;
    };
    for (const Case& test : std::vector<Case>{
             {"another price", [&] { one.Get<Button>()->SetPrice("20"); }, "one "},
             {"the next one slides there", [&] { one.SetActive(false); }, "two "},
             {"it is shown", [&] { one.SetActive(true); }, "one "},
             {"a price that came while it was hidden",
              [&] {
                  one.SetActive(false);
                  one.Get<Button>()->SetPrice("30");
                  Frame(90);
                  one.SetActive(true);
              }, "one "}}) {
        Frame(100);
        test.comes();
        Frame(3);
        EXPECT_EQ(tap(), "") << test.what;
        Frame(20);
        EXPECT_EQ(tap(), test.then) << test.what;
        EXPECT_EQ(tap(5), fmt::format("{0}{0}{0}{0}{0}", test.then)) << "quick taps on one button all count";
    }
    one.Get<Button>()->SetPrice("40");
    EXPECT_EQ(tap(6), "") << "he still means the old price";
    Frame(20);
    EXPECT_EQ(tap(), "one ");

    Frame(100);
    Statics<Input>().Tap(place);
    Frame();
    one.Get<Button>()->SetPrice("50");
    Frame(8);
    EXPECT_EQ(root.Get<Ear>()->Take(), "") << "the finger came down in the very frame in which the price changed";
}

TEST_F(ScreensTest, AHandDoesOnlyWhatAPersonCan) {
    SceneObject& root = Make(R"({"name": "Root", "Ear": {}, "layers": [
        {"name": "List", "ScrollView": {}, "layers": [{"column": [{"layers": [], "size": [0, 9000]},
            {"name": "Deep", "layers": [], "on": "paper", "size": [0, 200], "Button": {"onClick": [{"call": "Root.Hear", "with": ["deep "]}]}}]}]},
        {"name": "Below", "layers": [], "on": "paper", "size": 200, "at": [0.5, 1], "shift": [0, 190], "Button": {}},
        {"name": "Under", "layers": [], "on": "paper", "size": 200, "at": [0, 0], "Button": {}},
        {"name": "Cover", "layers": [], "on": "paper", "size": 300, "at": [0, 0]}]})");
    Hand& hand = Hand::Get();
    for (auto [name, why] : {std::pair("Below", "lies outside the window"), {"Under", "lies under Root/Cover"}}) {
        SceneObject& button = *root.FindDescendant(name);
        EXPECT_FALSE(hand.Tap(button));
        EXPECT_EQ(Hand::WhyNot(button), why);
    }
    EXPECT_TRUE(hand.Tap(*root.FindDescendant("Deep")));
    for (int i = 0; i < 600 && hand.IsBusy(); ++i) Frame();
    Frame(3);
    EXPECT_EQ(root.Get<Ear>()->Take(), "deep ") << "he scrolls to it first";
}

TEST_F(ScreensTest, ListsScroll) {
    SceneObject& root = Make(R"({"name": "List", "ScrollView": {}, "layers": [{"column": [
        {"name": "First", "layers": [], "size": [0, 2960]}, {"name": "Last", "layers": [], "size": [0, 2960]}]}]})");
    ScrollView& list = *root.Get<ScrollView>();
    EXPECT_EQ(list.GetPosition().y, 1);
    EXPECT_FALSE(list.Shows(At(root, "Last")));
    auto& input = Statics<Input>();
    input.BeginTouch(1, {700, 700});
    Frame();
    input.MoveTouch(1, {700, 1700});
    Frame();
    EXPECT_NEAR(list.GetPosition().y, 1 - 1000.f / 2960, 0.01f);
    EXPECT_TRUE(list.Shows(At(root, "Last")));
    input.EndTouch(1, {700, 1700});
    Frame(90);
    EXPECT_NEAR(list.GetPosition().y, 0, 0.001f) << "thrown, it glides on to its end and stays there";
    list.ScrollTo(At(root, "First"));
    EXPECT_EQ(list.GetPosition().y, 1);
}

TEST_F(ScreensTest, TheWheelScrollsTheListOfThePageUnderTheMouse) {
    SceneObject& root = Make(R"({"layers": [
        {"row": [{"layers": [], "size": [700, 0]},
            {"name": "List", "ScrollView": {}, "grow": 1, "layers": [{"layers": [], "size": [0, 90000]}]}], "catches": true},
        {"name": "Popup", "layers": [], "size": [400, 400], "at": [0.5, 0.5], "catches": true}]})");
    auto& list = *At(root, "List").GetObject().Get<ScrollView>();
    const std::tuple<const char*, Vector2, bool> cases[] = {
        {"the list", {1300, 200}, true}, {"beside it", {100, 200}, true}, {"a popup over it", {720, 1480}, false}};
    for (auto& [about, mouse, scrolls] : cases) {
        float before = list.GetOffset().y;
        Statics<Input>().MovePointer(mouse);
        Statics<Input>().Turn(-1);
        Frame();
        EXPECT_EQ(list.GetOffset().y > before, scrolls) << about;
    }
}

/// A slow device runs several frames for each picture, and a finger's way is spread over them.
TEST_F(ScreensTest, AThrowCarriesAsFarOnASlowDevice) {
    SceneObject& root = Make(R"({"name": "List", "ScrollView": {}, "layers": [{"column": [{"layers": [], "size": [0, 90000]}]}]})");
    auto throwList = [&](double secondsOfPicture) {
        auto& input = Statics<Input>();
        std::int64_t begun = Time::Frame();
        root.Get<ScrollView>()->ScrollToTop();
        input.BeginTouch(1, {700, 700});
        game.StepToPicture(secondsOfPicture);
        for (double at = secondsOfPicture; at < 0.41; at += secondsOfPicture) {
            input.MoveTouch(1, {700, 700 + 2000 * at});
            game.StepToPicture(secondsOfPicture);
        }
        input.EndTouch(1, {700, 1500});
        for (double at = 0; at < 3; at += secondsOfPicture) game.StepToPicture(secondsOfPicture);
        EXPECT_NEAR(double(Time::Frame() - begun) / (3.4 * 30), 1, 0.1);
        return root.Get<ScrollView>()->GetPosition().y;
    };
    float usual = 1 - throwList(1. / 30);
    for (double seconds : {0.1, 0.2}) EXPECT_NEAR((1 - throwList(seconds)) / usual, 1, 0.05) << seconds;
}

TEST_F(ScreensTest, LongListsOnlyMakeTheRowsOnTheScreen) {
    Destroy(Make(R"({"layers": [], "size": [0, 200]})"));
    SceneObject& root = Make(R"({"ScrollView": {}, "layers": [{"name": "Rows", "layers": [], "RowList": {"row": "@T1"}}]})");
    RowList& rows = *root.GetInChildren<RowList>();
    std::set<int> filled;
    rows.Show(99, [&](int index, SceneObject& row) { filled.insert(index); row.name = std::to_string(index); }, [](int) { return 200.f; });
    EXPECT_EQ(*filled.rbegin(), 14) << "the screen has room for 14.8";
    rows.ScrollToRow(40);
    EXPECT_EQ(filled.size(), 15 + 15);
    EXPECT_EQ(At(root, "40").GetRect().y, 2760) << "it is the topmost";
    EXPECT_LE(rows.GetObject().GetChildren().size(), 16);
    rows.ScrollToRow(98);
    EXPECT_EQ(At(root, "98").GetRect().y, 0);
}

/// The lines of a fitted text. In the texts of this test, each letter is drawn as one glyph.
std::vector<std::string> Split(std::string_view text, const TextLines& fitted) {
    std::vector<std::size_t> starts;
    for (std::size_t i = 0; i < text.size(); ++i)
        if ((text[i] & 0xC0) != 0x80) starts.push_back(i);
    starts.push_back(text.size());
    std::vector<std::string> lines;
    for (auto& line : fitted.lines) lines.emplace_back(text.substr(starts.at(line.begin), starts.at(line.end) - starts.at(line.begin)));
    return lines;
}

TEST_F(ScreensTest, TextsBreakWhereTheirLanguageAllows) {
    struct Case { const char* text; float width; std::vector<std::string> lines; };
    const Case cases[] = {
        {"Vom letzten Konvoi gefallen", 420, {"Vom letzten", "Konvoi gefallen"}},
        {"Упал с последнего конвоя", 420, {"Упал с последнего", "конвоя"}},
        {"最後の輸送。", 280, {"最後の輸", "送。"}},  // no line begins with a full stop
        {"仲間とスキル", 240, {"仲間と", "スキル"}},  // nor breaks a foreign word
    };
    for (auto& [text, width, lines] : cases) {
        SceneObject& root = Make(fmt::format(R"({{"layers": [{{"name": "X", "text": "{}", "ink": "body", "lines": 2, "size": [{}, 0]}}]}})", text, width));
        Label& label = *root.FindDescendant("X")->Get<Label>();
        EXPECT_FALSE(label.IsCut()) << text;
        EXPECT_EQ(Split(text, label.GetLines()), lines);
        Destroy(root);
    }
}

TEST_F(ScreensTest, NoLineBeginsWithASignAfterASpace) {
    for (std::string text : {"Um 44 % langsamer als sonst", "Et maintenant ? On y va !"})
        for (float width = 240; width < 600; width += 15) {
            SceneObject& root = Make(fmt::format(R"({{"layers": [{{"name": "X", "text": "{}", "ink": "body", "lines": 4, "size": [{}, 0]}}]}})", text, width));
            const TextLines& lines = root.FindDescendant("X")->Get<Label>()->GetLines();
            for (auto& line : Split(text, lines)) EXPECT_NE(line.find_first_of("%?!"), 0u) << width << ": " << line;
            Destroy(root);
        }
}

/// The part of the world that the interface hides isn't drawn: only an even bar across the whole foot of the screen hides it.
TEST(ShapeListTest, ABarAtTheFootHidesTheWorld) {
    struct Case {
        Vector2 middle, half;
        float radius, alpha, hidden;
    };
    const Case cases[] = {{{360, 50}, {360, 50}, 0, 1, 100}, {{360, 20}, {400, 50}, 0, 1, 70}, {{360, 50}, {360, 50}, 20, 1, 0},
                          {{360, 50}, {360, 50}, 0, 0.9f, 0}, {{300, 50}, {360, 50}, 0, 1, 0}, {{360, 90}, {360, 50}, 0, 1, 0}};
    for (auto& [middle, half, radius, alpha, hidden] : cases) {
        ShapeList shapes;
        shapes.Begin({720, 1280});
        ShapeColor color({1, 1, 1, 1}, alpha);
        shapes.Hide({.across = {1, 0}, .down = {0, -1}, .middle = middle, .half = half, .clip = {0, 0, 720, 1280},
                     .radius = radius, .above = color, .below = color});
        EXPECT_EQ(shapes.GetHidden(), hidden) << middle.x << " " << middle.y << " " << radius << " " << alpha;
    }
}

/// The bench of allies stands on the tab bar, which is drawn later.
TEST(ShapeListTest, ABarThatStandsOnAnotherHidesMore) {
    ShapeList shapes;
    shapes.Begin({720, 1280});
    ShapeColor color({1, 1, 1, 1});
    for (auto [middle, high] : {std::pair(90.f, 50.f), {20.f, 20.f}})
        shapes.Hide({.across = {1, 0}, .down = {0, -1}, .middle = {360, middle}, .half = {360, high}, .clip = {0, 0, 720, 1280},
                     .above = color, .below = color});
    EXPECT_EQ(shapes.GetHidden(), 140);
}

TEST(ShapeListTest, OnlyWhatHasChangedIsDrawn) {
    ShapeList shapes;
    auto find = [&](float x, bool moves, bool isWorldNew) {
        shapes.Begin({720, 1280});
        DrawnShape box{.across = {1, 0}, .down = {0, -1}, .middle = {x, 50}, .texels = {-10, -10, 10, 10}, .clip = {0, 0, 720, 1280}};
        shapes.Add(ShapeKind::Box, box, moves);
        shapes.Sort();
        return shapes.FindChange(isWorldNew);
    };
    const Vector4 all(0, 0, 720, 1280);
    EXPECT_EQ(find(50, false, true), all);
    EXPECT_EQ(find(50, false, false).z, 0);
    EXPECT_EQ(find(90, false, false), Vector4(40, 40, 100, 60)) << "where it was and where it is";
    EXPECT_EQ(find(90, true, false), Vector4(80, 40, 100, 60));
    EXPECT_EQ(find(90, false, true), all);
}

}  // namespace
