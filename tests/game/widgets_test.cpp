// Small parts that designers put on screens.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/core/registry/AssetsBox.h"
#include "game/ui/buttons/ButtonHelpers.h"
#include "game/ui/widgets/InterfaceParts.h"

namespace {

class WidgetsTest : public testing::Test {
protected:
    Application game{{.content = ASHWALK_ROOT "/content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Content& content = Statics<Content>();
    Object ear;

    SceneObject& Make(std::string text) {
        content.Add("test.json", std::move(text));
        content.Bind();
        content.EnableAll();
        SceneObject& made = content.Find<Template>("Made")->Instantiate();
        game.Run(0.1);
        return made;
    }
};

TEST_F(WidgetsTest, CanvasesAreSwitchedByKind) {
    auto& made = Make(R"({"CanvasEnablesEvent": {"Switch": {}}, "Template": {"Made": {"children": [
        {"name": "H", "layers": [], "Canvas": {}, "CanvasController": {"canvasEvent": "@Switch", "canvas": "HUD"}},
        {"name": "P", "layers": [], "Canvas": {}, "CanvasController": {"canvasEvent": "@Switch", "canvas": "Popups", "delayToAppear": 1}}]}}})");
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
    for (const Case& one : {Case{{HUD, Disable}, "P", "P"}, {{Tutorial, Enable}, "P", "P"}, {{HUD, Enable}, "HP", "HP"}, {{HUD, OnlyThisActivated}, "H", "H"},
                            {{HUD, OnlyThisDisabled}, "", "P"}, {{Popups, Disable}, "", ""}}) {
        content.Find<CanvasEnablesEvent>("Switch")->Raise(one.request);
        EXPECT_EQ(seen(), one.atOnce);
        game.Run(1.1);
        EXPECT_EQ(seen(), one.later);
    }
    content.Find<CanvasEnablesEvent>("Switch")->Raise({Popups, Enable});
    content.Find<CanvasEnablesEvent>("Switch")->Raise({Popups, Disable});  // before it has appeared
    game.Run(1.1);
    EXPECT_EQ(seen(), "");
}

TEST_F(WidgetsTest, AButtonComesWithItsLevelAndWorksFromAnotherOn) {
    auto& made = Make(R"({"SharedVoidEvent": {"Begun": {}, "Won": {}}, "Template": {"Made": {"layers": [], "size": 100, "Button": {},
        "UIButtonInterface": {"levelShow": 2, "levelUnlocked": 4, "closedPosition": -500, "onLevelStart": "@Begun", "onLevelWin": "@Won"}}}})");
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
    for (const Step& step : {Step{1, "Begun", -500, 0, 2}, {2, "Begun", 0, 0, 3}, {2, "Won", -500, 0, 4}, {4, "Begun", 0, 1, 4}}) {
        AssetsBox::LevelVariable()->SetValue(step.level);
        content.Find<SharedVoidEvent>(step.event)->Raise();
        made.Get<Button>()->Click();  // while it moves: ignored
        game.Run(1);
        EXPECT_FLOAT_EQ(made.Get<Element>()->GetAnchoredPosition().x, step.x) << step.level;
        made.Get<Button>()->Click();
        EXPECT_EQ(std::pair(clicks, refused), std::pair(step.clicks, step.refused)) << step.level;
    }
}

}  // namespace
