// What screens cost: to open one, to lay it out again after a change, and to draw it.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/draw/InterfaceRenderer.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

namespace {
// Gives each case a fresh game, to which it can add templates written as JSON. OpenWindow times
// instantiating and laying out, the next case changes one label and lays out again, and DrawScreen
// gathers and draws a loaded scene with a renderer of its own. The first two run no frames, so
// they call Settle themselves to get the layout done within the measured time.
struct Screens {
    Application game{{.simulated = DateTime()}};
    // Must stay below game: members are initialized in this order, and the content is fetched once
    // the Application is built.
    Content& content = Statics<Content>();

    // The node becomes the only template of a new file: Add("Bench", "{}") yields {"Template":
    // {"Bench": {}}}. Bind has to run before Find looks it up.
    const Template& Add(const std::string& name, const std::string& node) {
        content.Add(name + ".json", "{\"Template\": {\"" + name + "\": " + node + "}}");
        content.Bind();
        return *content.Find<Template>(name);
    }
    // Repeat("a", 3) gives "a, a, a", without a comma at the end, so the result fits between the
    // brackets of a JSON array.
    static std::string Repeat(const std::string& node, int count) {
        std::string all;
        for (int i = 0; i < count; ++i) all += (i ? ", " : "") + node;
        return all;
    }
};
}  // namespace

/// A window with 100 widgets: rows, buttons, cards, bars.
static void OpenWindow(benchmark::State& state) {
    Screens screens;
    // The repeated text holds two entries, a ListRow and a row, so 20 repeats put 40 entries into
    // the column.
    const Template& window = screens.Add("Bench", R"({"use": "Window", "title": "ui.Settings", "content": [{"use": "Scroll", "content": [{"column": [)" +
        Screens::Repeat(R"({"use": "ListRow", "icon": "sound-on", "title": "ui.Sound", "content": [{"use": "Toggle"}]},
            {"row": [{"use": "Button", "title": "ui.Help", "grow": 1},
                     {"use": "AllyCard", "icon": "cook", "title": "Ladle", "level": 3, "count": "2/5"}]})", 20) + "]}]}]}");
    for (auto _ : state) {
        SceneObject& root = window.Instantiate();
        Layout::Get().Settle();
        // Counting the elements and removing the window are left out of the time. The old window
        // must be gone before the next iteration opens another.
        state.PauseTiming();
        state.counters["elements"] = double(root.GetAllInChildren<Element>().size());
        Destroy(root);
        TheWorld().BuryDead();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWindow)->Unit(benchmark::kMicrosecond);

static void LayOutAfterOneTextOfAThousandElements(benchmark::State& state) {
    Screens screens;
    std::string rows = Screens::Repeat(R"({"row": [{"text": "12"}, {"text": "Level"}, {"icon": "cog"}, {"layers": [{"text": "7"}], "grow": 1}]})", 200);
    SceneObject& root = screens.Add("Bench", R"({"column": [)" + rows + "]}").Instantiate();
    Layout::Get().Settle();
    auto labels = root.GetAllInChildren<Label>();
    int count = 0;
    for (auto _ : state) {
        // The label is chosen before ++count takes effect: the first round writes "1" into label
        // 0, the second "2" into label 7. Steps of 7 spread the changes over the whole column.
        labels[std::size_t(count) * 7 % labels.size()]->SetText(std::to_string(++count));
        Layout::Get().Settle();
    }
}
BENCHMARK(LayOutAfterOneTextOfAThousandElements)->Unit(benchmark::kMicrosecond);

/// Draws only the interface. Without a graphics card, LP_NUM_THREADS=0 lets one thread do all the work, so that the time shows
/// all of it.
static void DrawScreen(benchmark::State& state, const char* scene) {
    Screens screens;
    Window window(Screen::usualSize, false);
    View view(window);
    screens.game.LoadScene(scene);
    View::Set(&view);
    screens.game.Step(1.0 / 30);  // draws once, into the window's buffer
    InterfaceRenderer renderer;
    for (auto _ : state) {
        renderer.Gather(Screen::usualSize);
        renderer.Draw();
        // OpenGL may only queue the commands; waiting until they are done brings the drawing
        // itself into the time.
        glFinish();
    }
    state.counters["calls"] = double(renderer.CountRuns());
    // The view is local, so it is unset before it is destroyed.
    View::Set(nullptr);
}
BENCHMARK_CAPTURE(DrawScreen, Battle, "GalleryBattle")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawScreen, Window, "GalleryWindow")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawScreen, Win, "GalleryWin")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawScreen, Cards, "GalleryCards")->Unit(benchmark::kMillisecond);
