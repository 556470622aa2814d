// Small parts that designers put on screens.
#include "engine/data/Content.h"
#include "engine/figure/FigureModel.h"
#include "engine/input/Input.h"
#include "engine/system/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/view/camera/Camera.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/spare/kit/KV_PressParts.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/ButtonHelpers.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/widgets/InterfaceParts.h"
#include "game/ui/widgets/UIProgressBar.h"
#include "tests/RunUntil.h"
#include "tests/TemplateTest.h"

namespace {

using WidgetsTest = TemplateTest;

// Each case starts from what the one before has left, so their order is part of the test. P has a
// delayToAppear of 1 and H has none, which is why the two looks can differ.
TEST_F(WidgetsTest, CanvasesAreSwitchedByKind) {
    auto& made = Make(R"({"Template": {"Made": {"children": [
        {"name": "H", "layers": [], "Canvas": {}, "CanvasController": {"canvas": "HUD"}},
        {"name": "P", "layers": [], "Canvas": {}, "CanvasController": {"canvas": "Popups", "delayToAppear": 1}}]}}})");
    auto seen = [&] {
        std::string names;
        for (auto* canvas : made.GetAllInChildren<Canvas>(true)) if (canvas->IsEnabled()) names += canvas->GetName();
        return names;
    };
    using enum CanvasTypes;
    using enum CanvasOptions;
    struct Case {
        CanvasEnablesData request;
        const char *atOnce, *later;
    };
    // No canvas here is of the kind Tutorial, so enabling it changes nothing. OnlyThisActivated
    // turns P off while H stays on. OnlyThisDisabled does the reverse: H goes at once, but P comes
    // back after its delay, so it is seen by the look after 1.1 seconds and not by the first.
    for (const Case& one : {Case{{HUD, Disable}, "P", "P"}, {{Tutorial, Enable}, "P", "P"}, {{HUD, Enable}, "HP", "HP"}, {{HUD, OnlyThisActivated}, "H", "H"},
                            {{HUD, OnlyThisDisabled}, "", "P"}, {{Popups, Disable}, "", ""}}) {
        TheInterface().switchCanvases->Raise(one.request);
        EXPECT_EQ(seen(), one.atOnce);
        game.Run(1.1);
        EXPECT_EQ(seen(), one.later);
    }
    // Enable starts the delay and Disable follows before any time has passed. It has to call off
    // the appearance that waits, or P would be there after the 1.1 seconds below.
    TheInterface().switchCanvases->Raise({Popups, Enable});
    TheInterface().switchCanvases->Raise({Popups, Disable});  // before it has appeared
    game.Run(1.1);
    EXPECT_EQ(seen(), "");
}

// The place tells whether the button has come: x is 0 when it is there and -500, its
// closedPosition, when it is away. levelShow decides whether it comes, opens whether a click
// counts, so on level 2 it is there but refuses.
TEST_F(WidgetsTest, AButtonComesWithItsLevelAndWorksFromAnotherOn) {
    auto& made = Make(R"({"SharedVoidEvent": {"Begun": {}, "Won": {}}, "Template": {"Made": {"layers": [], "size": 100, "Button": {},
        "UIButtonInterface": {"levelShow": 2, "opens": {"level": 4}, "closedPosition": -500, "onLevelStart": "@Begun", "onLevelWin": "@Won"}}}})");
    auto& button = *made.Get<UIButtonInterface>();
    int clicks = 0, refused = 0;
    button.onClick.Register(&ear, [&] { ++clicks; });
    button.onClickDisabled.Register(&ear, [&] { ++refused; });
    struct Step {
        int level;
        const char* event;
        float x;
        int clicks, refused;
    };
    // The counts add up over the steps. On level 1 the button stays where it is, so both clicks
    // are refused: 2. On level 2 it moves in, the first click is ignored and the second refused:
    // 3. Won sends it away, again with one ignored and one refused: 4. On level 4 the second click
    // is the first to count.
    for (const Step& step : {Step{1, "Begun", -500, 0, 2}, {2, "Begun", 0, 0, 3}, {2, "Won", -500, 0, 4}, {4, "Begun", 0, 1, 4}}) {
        TheRun().currentLevel->SetValue(step.level);
        content.Find<SharedVoidEvent>(step.event)->Raise();
        made.Get<Button>()->Click();  // while it moves: ignored
        game.Run(1);
        EXPECT_FLOAT_EQ(made.Get<Element>()->GetAnchoredPosition().x, step.x) << step.level;
        made.Get<Button>()->Click();
        EXPECT_EQ(std::pair(clicks, refused), std::pair(step.clicks, step.refused)) << step.level;
    }
}

TEST_F(WidgetsTest, AButtonComesAsSoonAsItMay) {
    auto& made = Make(R"({"SharedBool": {"May": {}}, "Template": {"Made": {"layers": [], "size": 100, "Button": {},
        "UIButtonInterface": {"canShow": "@May", "closedPosition": -500}}}})");
    // May is set at the end of a round, so the first look finds the button away and the next one,
    // a second later, finds it in place. No event and no call to the button is needed for that.
    for (float x : {-500.f, 0.f}) {
        game.Run(1);
        EXPECT_FLOAT_EQ(made.Get<Element>()->GetAnchoredPosition().x, x);
        content.Find<SharedBool>("May")->SetValue(true);
    }
}

// Root begins with one child, the inactive Bow, and the zone adds copies of templates to it. The
// number of children tells whether a new copy was made: Thing makes it 2, Other 3, and Thing asked
// for again leaves it at 3, because its old copy is used.
TEST_F(WidgetsTest, AStageShowsWhatWasAskedForLast) {
    auto& made = Make(R"({"UIRenderObjectEvent": {"ShowThing": {}}, "UIRenderWeaponEvent": {"ShowArm": {}},
        "SharedVoidEvent": {"EndShow": {}}, "LivePicture": {"Seen": {}},
        "Template": {"Thing": {"name": "Thing", "figure": "undead"}, "Other": {"name": "Other", "figure": "dog"}, "Made": {"children": [
            {"name": "Camera", "Camera": {"picture": "@Seen"}},
            {"name": "Root", "children": [{"name": "Bow", "active": false, "UIRenderObject": {"weaponSet": "Bow", "cameraDistance": -2}}]}],
            "UIRenderZone": {"cam": "Camera", "root": "Root", "rotationSpeed": 90, "openObjectEventListener": "@ShowThing",
                "openWeaponEventListener": "@ShowArm", "closeEventListener": "@EndShow"}}}})");
    auto& root = *made.FindChild("Root");
    auto& camera = *made.FindChild("Camera")->Get<Camera>();
    auto show = [&](const char* name, bool isDark) {
        UIRenderObjectData wanted;
        wanted.Template = content.Find<Template>(name);
        wanted.CameraDistance = -5;
        wanted.AmbientColorBlack = isDark;
        content.Find<UIRenderObjectEvent>("ShowThing")->Raise(wanted);
    };
    // A weapon isn't copied from a template. It is a child of Root that is there already, found by
    // its weaponSet, and it brings its own cameraDistance: -2 for Bow, where show asks for -5.
    auto arm = [&](WeaponSet kind) { content.Find<UIRenderWeaponEvent>("ShowArm")->Raise({kind}); };
    struct Step {
        std::function<void()> does;
        const char* seen;
        float distance;
        std::size_t made;
        bool isMissing = false;
    };
    LogCapture log;
    Time::SetScale(&ear, 0);  // it turns in a pause, too
    // Each step goes on from the last. The request for Katana is logged and leaves Other on the
    // stage at its distance of -5. EndShow hides the object and switches the camera off, but
    // leaves it standing at -5.
    for (int i = 0; const Step& step : std::vector<Step>{
             {[&] { show("Thing", true); }, "Thing", -5, 2},
             {[&] { arm(WeaponSet::Bow); }, "Bow", -2, 2},
             {[&] { show("Other", false); }, "Other", -5, 3},
             {[&] { arm(WeaponSet::Katana); }, "Other", -5, 3, true},  // there is none: it stays as it is
             {[&] { show("Thing", false); }, "Thing", -5, 3},
             {[&] { content.Find<SharedVoidEvent>("EndShow")->Raise(); }, "", -5, 3}}) {
        SCOPED_TRACE(i++);
        step.does();
        std::string seen;
        // The names are strung together, so an old object that stayed on beside the new one would
        // spoil the comparison.
        for (auto& one : root.GetChildren()) if (one->IsActiveSelf()) seen += one->name;
        EXPECT_EQ(seen, step.seen);
        EXPECT_EQ(camera.IsEnabled(), !seen.empty());
        EXPECT_FLOAT_EQ(camera.GetObject().GetLocalPosition().z, step.distance);
        EXPECT_EQ(root.GetChildren().size(), step.made);
        EXPECT_EQ(log.Has("can't show the weapon Katana"), step.isMissing);
        // Otherwise the message about Katana would still be found in the step after it.
        log.lines.clear();
        if (seen.empty()) break;
        // At 90 degrees a second it makes about a quarter turn, which brings the dot product near
        // 0. For an object at rest it would be 1, and 0.9 is passed at about 26 degrees.
        Vector3 before = root.FindChild(seen)->GetAhead();
        game.Run(1);
        EXPECT_LT(glm::dot(before, root.FindChild(seen)->GetAhead()), 0.9f);
    }
}

TEST_F(WidgetsTest, AFigureThatSwingsAlwaysShowsItsFace) {
    auto& made = Make(R"({"LivePicture": {"Seen": {}}, "Template": {"Thing": {"figure": "undead"}, "Made": {"children": [
        {"name": "Camera", "Camera": {"picture": "@Seen"}}, {"name": "Root"}], "UIRenderZone": {"cam": "Camera", "root": "Root", "swing": 50}}}})");
    UIRenderObjectData wanted;
    wanted.Template = content.Find<Template>("Thing");
    made.Get<UIRenderZone>()->Activate(wanted);
    auto& thing = *made.FindChild("Root")->GetChildren()[0];
    float left = 0, right = 0;
    for (int i = 0; i < 100; ++i) {
        game.Run(0.1);
        left = std::min(left, thing.GetAhead().x);
        right = std::max(right, thing.GetAhead().x);
        ASSERT_LT(thing.GetAhead().z, -0.6f) << "the camera looks at it from there";
    }
    EXPECT_TRUE(left < -0.7f && right > 0.7f);
}

// One bar goes through four numbers of waves, up and down, so markers of a longer row have to go
// again when a shorter one follows. With the boss there is one marker more than waves: 5 waves
// make 6.
TEST_F(WidgetsTest, TheArrowStandsOverTheWaveThatIsFought) {
    auto& bar = *Make(R"({"Template": {"Made": {"Canvas": {}, "layers": [{"use": "WaveBar"}]}}})").GetInChildren<UIProgressBar>();
    for (int waves : {5, 3, 8, 1}) {
        TheBattle().numberOfSlots->SetValue(waves);
        for (int wave = 0; wave <= waves; ++wave) {
            TheBattle().currentSlot->SetValue(wave);
            game.Run(0.1);
            std::vector<Element*> markers;  // the boss is the last one
            for (auto& point : bar.contentPoints->GetChildren()) if (point->IsActive()) markers.push_back(Element::Of(*point));
            ASSERT_EQ(int(markers.size()), waves + 1);
            auto isOverIt = [&] { return std::abs(bar.arrow->GetMiddle().x - markers[std::size_t(wave)]->GetMiddle().x) < 3; };
            EXPECT_TRUE(RunUntil(game, isOverIt)) << wave << " of " << waves;
        }
        // The slot goes back before the number of slots changes. After 8 waves it stands at 8, and
        // a battle of 1 wave has markers just for 0 and 1.
        TheBattle().currentSlot->SetValue(0);
    }
}

// The katana lies beneath a ShownWhole of size 2, which has to bring its middle to Arm's position
// and its radius above 1. Arm begins inactive, so the bounds are taken after the request has shown
// it.
TEST_F(WidgetsTest, AWeaponFillsItsPicture) {
    auto& made = Make(R"({"UIRenderWeaponEvent": {"ShowArm": {}}, "LivePicture": {"Seen": {}}, "Template": {"Made": {"children": [
        {"name": "Camera", "Camera": {"picture": "@Seen"}},
        {"name": "Root", "children": [
            {"name": "Arm", "active": false, "UIRenderObject": {}, "children": [{"ShownWhole": {"size": 2}, "children": [{"figure": "katana"}]}]}]}],
        "UIRenderZone": {"cam": "Camera", "root": "Root", "rotationSpeed": 90, "openWeaponEventListener": "@ShowArm"}}}})");
    content.Find<UIRenderWeaponEvent>("ShowArm")->Raise({WeaponSet::Knife});
    auto& arm = *made.FindDescendant("Arm");
    Bounds bounds = arm.GetInChildren<FigureModel>()->GetBounds();
    EXPECT_LT(glm::distance(bounds.middle, arm.GetPosition()), 0.2f);
    EXPECT_GT(bounds.radius, 1);
}

// Cover comes after Deep in the layers and is larger, so it lies over the button and catches the
// touch. The button's lists of calls write to Pressed and Usable, and the test reads those.
TEST_F(WidgetsTest, AHoleLetsTapsThroughToTheButtonBelow) {
    auto& made = Make(R"({"SharedBool": {"Pressed": {}, "Usable": {"value": true}}, "Template": {"Made": {"Canvas": {"order": 200}, "layers": [
        {"name": "Deep", "size": [200, 200], "layers": [{"name": "Face", "size": [50, 50]}], "KV_ButtonPressedDisplacement": {"content": "Face"},
            "KV_ButtonEnhanced": {"onPointerDown": [{"call": "@Pressed.SetValue", "with": [true]}],
                "onPointerUp": [{"call": "@Pressed.SetValue", "with": [false]}],
                "onNotInteractable": [{"call": "@Usable.SetValue", "with": [false]}]}},
        {"name": "Cover", "size": [900, 900], "KV_InteractiveGraphic": {}, "KV_HoledRawImage": {"hole": "Deep"}}]}}})");
    auto& cover = *made.GetInChildren<KV_HoledRawImage>();
    auto& button = *made.GetInChildren<KV_ButtonEnhanced>();
    auto& face = *Element::Of(*made.FindDescendant("Face"));
    auto is = [&](const char* name) { return content.Find<SharedBool>(name)->GetValue(); };
    Vector2 middle = button.Get<Element>()->GetMiddle();
    game.Run(1);
    // Without a hole the touch ends at Cover. With one it reaches the button: Pressed turns true
    // and Face sinks to -20. In the last round the hole is open but the button refuses. It isn't
    // made interactable again, so this round can't come earlier.
    for (auto [hasHole, isUsable] : {std::pair(false, true), {true, true}, {true, false}}) {
        cover.HoleActive = hasHole;
        if (!isUsable) button.SetInteractable(false);
        EXPECT_EQ(is("Usable"), isUsable);
        Statics<Input>().BeginTouch(1, middle);
        game.Run(0.1);
        EXPECT_EQ(is("Pressed"), hasHole && isUsable);
        EXPECT_EQ(face.GetAnchoredPosition().y, hasHole && isUsable ? -20 : 0);
        Statics<Input>().EndTouch(1, middle);
        game.Run(0.1);
        EXPECT_FALSE(is("Pressed"));
        EXPECT_EQ(face.GetAnchoredPosition().y, 0);
    }
}

// A tap on the middle of a row goes to its control if there is just one, so in the first row Buzz
// turns false and then true again. The second row has two, and a tap there may change neither Buzz
// nor Glow.
TEST_F(WidgetsTest, ARowServesItsOnlyControl) {
    auto& made = Make(R"({"SharedBool": {"Buzz": {"value": true}, "Glow": {"value": true}}, "Template": {"Made": {"column": [
        {"use": "ListRow", "title": "ui.Sound", "content": [{"use": "Toggle", "VariableToggle": {"variable": "@Buzz"}}]},
        {"use": "ListRow", "title": "ui.Sound", "content": [{"use": "Toggle", "VariableToggle": {"variable": "@Buzz"}},
                                                            {"use": "Toggle", "VariableToggle": {"variable": "@Glow"}}]}]}}})");
    game.Run(1);
    auto tap = [&](int row) {
        Statics<Input>().Tap(Element::Of(*made.GetChildren()[row])->GetMiddle());
        game.Run(0.5);
        return content.Find<SharedBool>("Buzz")->GetValue();
    };
    EXPECT_FALSE(tap(0));
    EXPECT_TRUE(tap(0));
    EXPECT_TRUE(tap(1) && content.Find<SharedBool>("Glow")->GetValue()) << "nobody knows which of two is meant";
}

// Thing stands straight ahead of Eye, in the middle of the screen, so at first Sign is off the
// middle by its screenOffset alone: 0 and 50. It has to notice by itself when Thing moves.
TEST_F(WidgetsTest, ElementsGoAlongWithTheBattle) {
    auto& made = Make(R"({"Template": {"Made": {"Canvas": {}, "layers": [
            {"name": "Hub", "layers": [], "size": 100, "afloat": true, "at": [0.5, 0.5], "HUBMoveBoost": {"boostsManager": "Boosts"}},
            {"name": "Sign", "layers": [], "size": 100, "afloat": true, "at": [0.5, 0.5],
             "UIScreenFromWorldTarget": {"target": "Thing", "screenOffset": [0, 50, 0]}}],
        "children": [{"use": "Boosts", "name": "Boosts"}, {"name": "Thing", "at": [0, 0, 9]}, {"name": "Eye", "Camera": {}}]}}})");
    auto place = [&](const char* name) { return Element::Of(*made.FindDescendant(name))->GetAnchoredPosition(); };
    EXPECT_NEAR(place("Sign").x, 0, 0.5);
    EXPECT_NEAR(place("Sign").y, 50, 0.5);
    auto& thing = *made.FindDescendant("Thing");
    thing.SetPosition(thing.GetPosition() + Vector3(1, 0, 0));
    for (const char* boost : {"IncomeBoost", "DamageBoost"}) content.Find<BoostSO>(boost)->StartBoost();
    // Two boosts are running and each counts for 67: -357 - 134 = -491. Hub takes time to get
    // there, hence the wait.
    EXPECT_TRUE(RunUntil(game, [&] { return std::abs(place("Hub").y - (-357 - 2 * 67)) < 0.5f; }));
    EXPECT_GT(place("Sign").x, 50);
}

TEST_F(WidgetsTest, SmallPartsFollowWhatHappens) {
    // OnPauseActions calls the same Toggle for true and for false, so Dark comes back because a
    // pause and its end take turns. Two pauses in a row would show it again.
    auto& made = Make(R"({"SharedVoidEvent": {"Won": {}, "Lost": {}, "Over": {}, "Loaded": {}},
        "SharedBoolEvent": {"ShowWin": {}, "ShowLoss": {}, "Hint": {}},
        "SharedBool": {"Lamp": {}, "Ready": {}}, "SharedInt": {"Round": {"value": 7}}, "KV_TutorialType": {"Drag": {"text": "Drag"}},
        "KV_UIPack": {"Skin": {"audioOffUp": "Red", "audioOffDown": "Pink", "audioOnUp": "Pink", "starLeft": "@Ingot"}},
        "KV_UISettings": {"Kit": {"levelLabelText": "Level", "hideLevelLabelOnEndScreen": true,
            "tutorialType": "@Drag", "showTutorialText": true, "spritesPack": "@Skin"}},
        "Template": {"Made": {"size": 400, "column": [
            {"name": "Win", "layers": [], "active": false}, {"name": "Loss", "layers": [], "active": false},
            {"name": "Light", "layers": []}, {"name": "Dark", "layers": []}, {"name": "Level", "text": ""},
            {"name": "Picture", "icon": "Money", "active": false}, {"name": "Star", "icon": "Money"},
            {"name": "Words", "text": "", "active": false},
            {"name": "Wait", "text": "", "TextDotsAnimation": {"timeAnimation": 0.5, "localizedString": "ui.Battle"}},
            {"name": "Shop", "text": "", "KV_LocalizedString": {
                "stringReference": "ui.Store", "stringFormat": "<b>{0}</b>!", "onUpdateString": [{"call": "Shop.SetText"}]}},
            {"name": "Switch", "layers": [{"name": "Title", "text": "Off"}], "size": 80, "Button": {}, "KV_UIButtonSetter": {},
             "KV_ToggleButtonBehaviour": {"toggleVariable": "@Lamp", "OnToggleOn": [{"call": "Switch.SetText", "with": ["On"]}]}},
            {"name": "Buy", "layers": [], "Button": {}, "SetButtonInteractable": {"variable": "@Ready"}}],
            "KV_EndLevelMenu": {"onLevelWinEvent": "@Won", "onLevelLoseEvent": "@Lost", "onLevelEnd": "@Over",
                "winScreenOpenCloseRequest": "@ShowWin", "loseScreenOpenCloseRequest": "@ShowLoss"},
            "KV_LevelLabel": {"settings": "@Kit", "label": "Level", "currentLevel": "@Round", "onLevelLoadedEvent": "@Loaded", "onGameplayEndEvent": "@Over"},
            "KV_TutorialPanel": {"settings": "@Kit", "tutorialImage": "Picture", "tutorialText": "Words", "showHideRequest": "@Hint"},
            "KV_UIPackSetter": {"settings": "@Kit", "audioButton": "Switch", "starLeft": "Star"},
            "SceneObjectEnableByBoolVariable": {"go": "Light", "isEnable": "@Lamp"}, "ToggleHideUI": {"images": ["Dark"]},
            "OnPauseActions": {"onTrue": [{"call": "Made.Toggle"}], "onFalse": [{"call": "Made.Toggle"}]}}}})");
    auto raise = [&](const char* name) { content.Find<SharedVoidEvent>(name)->Raise(); };
    auto tell = [&](const char* name, bool value) { content.Find<SharedBoolEvent>(name)->Raise(value); };
    // KV_EndLevelMenu raises requests for its two screens, and these listeners do the showing in
    // their place. They are called long after this loop has ended, so each keeps a copy of panel;
    // a reference would no longer be valid.
    for (auto [event, panel] : {std::pair("ShowWin", "Win"), {"ShowLoss", "Loss"}})
        content.Find<SharedBoolEvent>(event)->Register(&ear, [&made, panel = panel](bool to) { made.FindChild(panel)->SetActive(to); });
    auto isSeen = [&](const char* name) { return made.FindChild(name)->IsActive(); };
    auto reads = [&](const char* name) { return made.FindDescendant(name)->Get<Label>()->GetText(); };
    struct Step {
        const char* about;
        std::function<void()> does;
        std::function<bool()> isRight;
    };
    // Shop and Buy catch up when they become active: Shop keeps the German word while it is
    // hidden, though the language is English again, and Buy takes no notice of Ready until it has
    // been off and on. The steps end in English, which the dots below need.
    for (const Step& step : std::vector<Step>{
             {"the win panel comes a little later", [&] { raise("Won"); }, [&] { return isSeen("Win") && !isSeen("Loss"); }},
             {"the level's number", [&] { raise("Loaded"); }, [&] { return reads("Level") == "Level 7"; }},
             {"both go at the end", [&] { raise("Over"); }, [&] { return !isSeen("Win") && reads("Level").empty(); }},
             {"a hint", [&] { tell("Hint", true); }, [&] { return isSeen("Picture") && reads("Words") == "Drag"; }},
             {"and its end", [&] { tell("Hint", false); }, [&] { return !isSeen("Picture") && !isSeen("Words"); }},
             {"a pause hides", [] { TheRun().onGamePause->Raise(true); }, [&] { return !isSeen("Dark"); }},
             {"and shows again", [] { TheRun().onGamePause->Raise(false); }, [&] { return isSeen("Dark"); }},
             {"a word in its frame", [] {}, [&] { return reads("Shop") == "<b>Store</b>!"; }},
             {"in another language", [] { Statics<Texts>().SetLanguage(Language::de); }, [&] { return reads("Shop") == "<b>Laden</b>!"; }},
             {"while it is hidden", [&] { made.FindChild("Shop")->SetActive(false); Statics<Texts>().SetLanguage(Language::en); },
              [&] { return reads("Shop") == "<b>Laden</b>!"; }},
             {"and seen again", [&] { made.FindChild("Shop")->SetActive(true); }, [&] { return reads("Shop") == "<b>Store</b>!"; }},
             {"a skin", [] {}, [&] {
                  // Lamp is still false here, so Switch wears the skin's audioOffUp, and Star has
                  // lost its own icon, Money, to the skin's starLeft.
                  auto* star = made.FindChild("Star")->Get<Picture>();
                  return made.FindChild("Switch")->Get<Button>()->GetColour() == "Red" && star->GetSprite() == content.Find<Sprite>("Ingot");
              }},
             {"a switch", [&] { made.FindChild("Switch")->Get<Button>()->Click(); }, [&] { return isSeen("Light") && reads("Title") == "On"; }},
             {"a button looks when it appears", [&] { content.Find<SharedBool>("Ready")->SetValue(true); },
              [&] { return !made.FindChild("Buy")->Get<Button>()->IsInteractable(); }},
             {"again", [&] { made.FindChild("Buy")->SetActive(false); made.FindChild("Buy")->SetActive(true); },
              [&] { return made.FindChild("Buy")->Get<Button>()->IsInteractable(); }}}) {
        step.does();
        game.Run(0.6);
        EXPECT_TRUE(step.isRight()) << step.about;
    }
    // A set, so it doesn't matter how often a form is met. Eight looks 0.3 seconds apart cover 2.4
    // seconds, and in that time the word has to show none to three dots and nothing else.
    std::set<std::string> dots;
    for (int i = 0; i < 8; ++i) {
        game.Run(0.3);
        dots.insert(reads("Wait"));
    }
    EXPECT_EQ(dots, (std::set<std::string>{"Battle", "Battle.", "Battle..", "Battle..."}));
}

}  // namespace
