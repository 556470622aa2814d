// What is really drawn.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/View.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "tests/Difference.h"
#include <unistd.h>

#if !__has_feature(address_sanitizer)  // graphics drivers leave some memory behind when they go
/// While all rests, one kept picture serves for what lies there: nobody may see from when on.
TEST(View, WhatIsKeptLooksAsItWasDrawn) {
    Application game({.simulated = DateTime()});
    Window window({180, 320}, false);
    View view(window);
    // Has to be undone at the end of the test, as the view is a local variable and dies there.
    View::Set(&view);
    Surroundings::Show(Statics<Content>().Find<Landscape>("Street"));
    SceneObject& eye = TheWorld().Create("Eye");
    eye.SetPosition({0, 4, -6}), eye.SetDegrees({20, 0, 0});
    eye.Add<Camera>();
    TheWorld().Create("Ally").Add<FigureModel>().SetFigure("guard");
    Statics<Content>().Find<Template>("Button")->Instantiate();
    // The process number gives each test run a folder of its own.
    auto folder = std::filesystem::temp_directory_path() / ("ashwalk-view-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    for (int level = 0; level < Statics<GraphicsQuality>().CountLevels(); ++level) {
        Statics<GraphicsQuality>().SetLevel(level);
        // The eye rises by 1 with each level, so a picture kept for the last level can't serve,
        // and the next frame has to be drawn.
        eye.SetPosition({0, 4 + float(level), -6});
        game.Step(0.01);
        window.Save(folder / "drawn.png");
        // Long enough to get to a kept picture: in the stillness tests a new one is made by the
        // third frame after a change.
        for (int frame = 0; frame < 8; ++frame) game.Step(0.01);
        window.Save(folder / "kept.png");
        // A small difference is allowed here, unlike in the tests that compare bytes.
        EXPECT_LE(GetDifference(folder / "drawn.png", folder / "kept.png"), 0.5) << "at quality " << level;
    }
    std::filesystem::remove_all(folder);
    View::Set(nullptr);
}
#endif
