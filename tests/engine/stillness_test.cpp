#include "engine/view/draw/Stillness.h"
#include <gtest/gtest.h>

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
        told += !stillness.IsSteady() ? "all " : stillness.IsKept() ? "kept " : "new ";
        if (stillness.IsSteady() && !stillness.IsKept()) stillness.Keep();
    }
    return told;
}
}  // namespace

TEST(Stillness, OnePictureServesUntilSomethingThatRestsHasChanged) {
    const Frame still{{1, 2}};
    EXPECT_EQ(Play({still, still, still, still}), "all all new kept ");
    EXPECT_EQ(Play({still, still, still, {{1, 2, 3}}, {{1, 2, 4}}, {{1, 2, 5}}}), "all all new kept kept kept ") << "what moves is drawn anyway";
    EXPECT_EQ(Play({still, still, still, {{1, 3}}, {{1, 3}}, {{1, 3}}}), "all all new all all new ") << "one of them went away";
    EXPECT_EQ(Play({still, still, still, {{1, 2}, 0.97f}, {{1, 2}, 0.94f}}), "all all new kept new ") << "a fire flickers";
    EXPECT_EQ(Play({still, still, still, {{1, 2}, 1, 5}, {{1, 2}, 1, 5}}), "all all new all new ") << "haze comes up";
}
