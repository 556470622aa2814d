#include "engine/view/draw/Stillness.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/View.h"
#include "engine/view/surroundings/Surroundings.h"
#include "tests/TemplateTest.h"
#include <fstream>

namespace {
struct Frame {
    std::vector<float> things;
    float lamp = 1, haze = 0;
};

/// What a renderer does in each frame: draws all of it, makes a picture of what rests, or shows the one it has.
std::string Play(const std::vector<Frame>& frames) {
    Stillness stillness;
    std::string told;
    for (const Frame& frame : frames) {
        stillness.Begin();
        for (float thing : frame.things) stillness.Rests(thing);
        Weather weather;
        weather.fog.start = frame.haze;
        stillness.End(weather, {{Vector3(0), Vector3(frame.lamp)}});
        told += stillness.IsKept() ? "kept " : stillness.IsSteady() ? "new " : "all ";
        if (stillness.IsSteady() && !stillness.IsKept()) stillness.Keep();
    }
    return told;
}
}  // namespace

TEST(Stillness, OnePictureServesUntilSomethingThatRestsHasChanged) {
    const Frame still{{1, 2}}, flash{{1, 2}, 9}, flicker{{1, 2}, 0.95f}, darker{{1, 2}, 0.9f}, hazy{{1, 2}, 1, 5};
    auto then = [&](std::vector<Frame> frames) {
        frames.insert(frames.begin(), 4, still);
        return Play(frames);
    };
    EXPECT_EQ(then({still}), "all all all new kept ");
    EXPECT_EQ(then({{{1, 2, 3}}, {{1, 2, 4}}, {{1, 2, 5}}}), "all all all new kept kept kept ") << "what moves is drawn anyway";
    EXPECT_EQ(then({{{1}}, {{1}}, {{1}}}), "all all all new all all new ") << "one of them went away";
    EXPECT_EQ(then({flicker, darker}), "all all all new kept new ") << "a fire flickers";
    EXPECT_EQ(then({flash, still, flash}), "all all all new all kept all ") << "a shot lights up the road";
    EXPECT_EQ(then({hazy, hazy, hazy}), "all all all new all all new ") << "haze comes up";
}

#if !__has_feature(address_sanitizer)  // graphics drivers leave some memory behind when they go
class HeldPicture : public TemplateTest {
protected:
    HeldPicture() { View::Set(&view); }
    ~HeldPicture() override { View::Set(nullptr); }

    /// What the window shows after so many seconds, as the bytes of a picture.
    std::string Draw(double seconds) {
        auto png = std::filesystem::path(testing::TempDir()) / fmt::format("held-{}.png", getpid());
        game.Run(seconds);
        window.Save(png);
        std::ifstream file(png, std::ios::binary);
        std::string picture{std::istreambuf_iterator(file), {}};
        std::filesystem::remove(png);
        return picture;
    }

    Window window{Vector2Int(180, 370), false};
    View view{window};
};

TEST_F(HeldPicture, LooksTheSameFrameAfterFrameAtEachQuality) {
    Make(R"({"Template": {"Made": {"children": [{"name": "Eye", "at": [0, 1, -5], "Camera": {}}, {"figure": "undead"}, {"text": "Held", "ink": "title"}]}}})");
    for (int level = 0; level < 3; ++level) {
        Statics<GraphicsQuality>().SetLevel(level);
        std::string first = Draw(0.01);
        EXPECT_TRUE(Draw(0.2) == first) << "at quality " << level;
    }
}

TEST_F(HeldPicture, FollowsTheWeatherWhileTheGameIsPaused) {
    auto& made = Make(R"({"Template": {"Made": {"children": [{"name": "Eye", "at": [0, 1, -5], "Camera": {}}, {"figure": "undead"}]}}})");
    Time::SetScale(&made, 0);
    std::string before = Draw(0.1);
    EXPECT_TRUE(Draw(0.1) == before);
    Weather& weather = Surroundings::Get().weather;
    for (Color* changed : {&weather.sky[0], &weather.fog.color, &weather.light.sky}) {
        *changed = {1, 0, 0};
        std::string after = Draw(0.1);
        EXPECT_FALSE(after == before);
        before = after;
    }
}
#endif
