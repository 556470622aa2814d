/*
 * Checks when one kept picture may stand for all that rests in a scene, first by the bare decision
 * and then by what a window really shows. Play hands lists of resting things, light and haze to a
 * single Stillness and writes down what it decides for each frame. The window tests build a scene
 * from content, let the game run and compare saved pictures byte by byte, so a scene has to rest
 * or be paused for two of them to be equal. They draw through the view that their fixture sets
 * while it lives.
 */
#include "engine/view/draw/Stillness.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/FigureModel.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/view/Screen.h"
#include "engine/view/View.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"
#include "engine/view/surroundings/Surroundings.h"
#include "tests/TemplateTest.h"
#include <fstream>

namespace {
// The defaults describe a calm frame, so a test names only what differs from it: the lamp comes
// second and the haze third.
struct Frame {
    std::vector<float> things;
    float lamp = 1, haze = 0;
};

/// What a renderer does in each frame: draws all of it, makes a picture of what rests, or shows the one it has.
std::string Play(const std::vector<Frame>& frames) {
    // One object goes through all the frames, since what it decides depends on the frames before.
    Stillness stillness;
    std::string told;
    for (const Frame& frame : frames) {
        // Begin, Rests for each thing, then End: only after End are the answers for this frame
        // asked for.
        stillness.Begin();
        for (float thing : frame.things) stillness.Rests(thing);
        Weather weather;
        weather.fog.start = frame.haze;
        stillness.End(weather, {{Vector3(0), Vector3(frame.lamp)}});
        told += stillness.IsKept() ? "kept " : stillness.IsSteady() ? "new " : "all ";
        // Keep tells it that a picture has now been made. Without this call no later frame could
        // be "kept", so it follows each "new".
        if (stillness.IsSteady() && !stillness.IsKept()) stillness.Keep();
    }
    return told;
}
}  // namespace

TEST(Stillness, OnePictureServesUntilSomethingThatRestsHasChanged) {
    const Frame still{{1, 2}}, flash{{1, 2}, 9}, flicker{{1, 2}, 0.95f}, darker{{1, 2}, 0.9f}, hazy{{1, 2}, 1, 5};
    // Puts four calm frames in front, which always tell "all all all new". What a case is about
    // starts with the fifth word.
    auto then = [&](std::vector<Frame> frames) {
        frames.insert(frames.begin(), 4, still);
        return Play(frames);
    };
    EXPECT_EQ(then({still}), "all all all new kept ");
    // Only 1 and 2 come again in each frame. The third number is another one each time, so it
    // doesn't count as resting and leaves the picture valid.
    EXPECT_EQ(then({{{1, 2, 3}}, {{1, 2, 4}}, {{1, 2, 5}}}), "all all all new kept kept kept ") << "what moves is drawn anyway";
    // A thing missing from the picture makes it wrong at once. Two frames are drawn in full before
    // the third makes a new one.
    EXPECT_EQ(then({{{1}}, {{1}}, {{1}}}), "all all all new all all new ") << "one of them went away";
    // A lamp at 0.95 instead of 1 is near enough to keep the picture. At 0.9 it is not, but the
    // change is small enough to make a new one at once, with no full frames between.
    EXPECT_EQ(then({flicker, darker}), "all all all new kept new ") << "a fire flickers";
    // A lamp of 9 is too far off for the picture, but doesn't throw it away: when the light is
    // back at 1, the old one serves again without a "new".
    EXPECT_EQ(then({flash, still, flash}), "all all all new all kept all ") << "a shot lights up the road";
    EXPECT_EQ(then({hazy, hazy, hazy}), "all all all new all all new ") << "haze comes up";
}

#if !__has_feature(address_sanitizer)  // graphics drivers leave some memory behind when they go
// Draws real scenes into a small window. Pictures are compared as whole files, so a single pixel
// that differs is enough to fail.
class HeldPicture : public TemplateTest {
protected:
    // The members are ready before this body runs, and still there while the body of the
    // destructor runs, so the view that is set is never a dead one.
    HeldPicture() { View::Set(&view); }
    ~HeldPicture() override { View::Set(nullptr); }

    /// What the window shows after so many seconds, as the bytes of a picture.
    std::string Draw(double seconds) {
        // The process number in the name keeps test runs that go on side by side from overwriting
        // each other's picture.
        auto png = std::filesystem::path(testing::TempDir()) / fmt::format("held-{}.png", getpid());
        game.Run(seconds);
        window.Save(png);
        std::ifstream file(png, std::ios::binary);
        // Goes through the raw buffer, so no byte is skipped as white space.
        std::string picture{std::istreambuf_iterator(file), {}};
        std::filesystem::remove(png);
        return picture;
    }

    // The view is built on the window, so the window has to be declared first; it is then also the
    // last to go.
    Window window{Vector2Int(180, 370), false};
    View view{window};
};

TEST_F(HeldPicture, LooksTheSameFrameAfterFrameAtEachQuality) {
    Make(R"({"Template": {"Made": {"children": [{"name": "Eye", "at": [0, 1, -5], "Camera": {}}, {"figure": "undead"}, {"text": "Held", "ink": "title"}]}}})");
    // The first picture is taken right after the change of level, the second 0.2 seconds later,
    // when a kept picture may have taken over. Nobody may see the difference.
    for (int level = 0; level < 3; ++level) {
        Statics<GraphicsQuality>().SetLevel(level);
        std::string first = Draw(0.01);
        EXPECT_TRUE(Draw(0.2) == first) << "at quality " << level;
    }
}

/// Only what has changed is drawn. It looks as in a window that has just got its size, where everything is drawn.
TEST_F(HeldPicture, LooksAsIfAllOfItWereDrawn) {
    // Far stands about 100 below the others and has a camera of its own, so turning it shows only
    // through the live picture on the canvas.
    auto& made = Make(R"({"LivePicture": {"Seen": {"size": [600, 600]}}, "Template": {"Made": {"children": [
        {"name": "Eye", "at": [0, 1, -5], "Camera": {}}, {"name": "Near", "figure": "undead"},
        {"at": [0, -99, -5], "Camera": {"picture": "@Seen"}}, {"name": "Far", "at": [0, -100, 0], "figure": "undead"},
        {"Canvas": {}, "layers": [{"live": "@Seen", "size": 600, "at": [1, 0]}, {"name": "Text", "text": "11", "ink": "title", "at": [0, 1]},
                                  {"layers": [], "Spotlight": {"tint": "#120b08@80"}}, {"name": "Hole", "layers": [], "size": 9, "SpotlightHole": {}}]}]}}})");
    // With time at rest, only the changes below can make two pictures differ.
    Time::SetScale(&made, 0);
    // The way to have everything drawn anew: go to another width, show a frame, and come back.
    auto resize = [](int width) { Statics<Screen>().SetSize({width, 370}); };
    resize(180);
    auto* text = made.FindDescendant("Text")->Get<Label>();
    // The changes add up, each one coming on top of those before. The camera goes last, as the
    // world can't be seen without it.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"a text", [&] { text->SetText("12"); }},
        {"a longer text", [&] { text->SetText("123"); }},
        {"a hole in the veil", [&] { made.FindDescendant("Hole")->Get<Element>()->SetAnchoredPosition({200, 0}); }},
        {"a live picture", [&] { made.FindDescendant("Far")->SetDegrees({0, 90, 0}); }},
        {"the world", [&] { made.FindDescendant("Near")->SetDegrees({0, 90, 0}); }},
        {"no camera", [&] { made.FindDescendant("Eye")->SetActive(false); }}};
    std::string before = Draw(0.1);
    for (auto& [name, change] : changes) {
        change();
        std::string after = Draw(0.01);
        // Checks that the change can be seen at all. Otherwise the comparison below would also
        // pass if nothing had been drawn.
        EXPECT_FALSE(after == before) << name;
        resize(200);
        // The frame in between is needed for the other width to be drawn at; two changes of size
        // in a row would leave the window as it was.
        game.Run(0.01);
        resize(180);
        EXPECT_TRUE(Draw(0.01) == after) << name;
        before = after;
    }
}

/// A graphics card may lose what it has drawn while the computer sleeps.
TEST_F(HeldPicture, IsDrawnAnewAfterAPause) {
    Make(R"({"LivePicture": {"Seen": {}}, "Template": {
        "Stage": {"children": [{"at": [0, 1, -5], "Camera": {}}, {"figure": "riotshield"}]},
        "Made": {"children": [{"Canvas": {}, "layers": [{"live": "@Seen", "size": 600}]}]}}})");
    int times = 0;
    // Counts how often the stage is built, which tells how often the picture is drawn. The return
    // type has to be written out, as a lambda would otherwise return the object by value.
    content.Find<LivePicture>("Seen")->stage = [&]() -> SceneObject& {
        ++times;
        return content.Find<Template>("Stage")->BuildAsleep();
    };
    std::string first = Draw(1);
    // A whole second of frames builds the stage just once, since a still picture is drawn once and
    // then shown again.
    EXPECT_EQ(times, 1);
    // The clock jumps by 60 in one go, with no frames between. The same picture must come out, but
    // from a stage built a second time.
    Statics<GameClock>().Pass(60);
    EXPECT_TRUE(Draw(1) == first);
    EXPECT_EQ(times, 2);
}

TEST_F(HeldPicture, FollowsTheWeatherWhileTheGameIsPaused) {
    auto& made = Make(R"({"Template": {"Made": {"children": [{"name": "Eye", "at": [0, 1, -5], "Camera": {}}, {"figure": "undead"}]}}})");
    Time::SetScale(&made, 0);
    std::string before = Draw(0.1);
    EXPECT_TRUE(Draw(0.1) == before);
    // A reference, so that writing through the pointers below changes the weather the view draws
    // with, not a copy.
    Weather& weather = Surroundings::Get().weather;
    // One colour is changed at a time and "before" moves along, so each has to show by itself,
    // though the game's time stands still.
    for (Color* changed : {&weather.sky[0], &weather.fog.color, &weather.light.sky}) {
        *changed = {1, 0, 0};
        std::string after = Draw(0.1);
        EXPECT_FALSE(after == before);
        before = after;
    }
}

/// Letters fill one page of the atlas after the other, and each page is sent only once.
TEST_F(HeldPicture, ItsLettersStayWhenOthersFillMorePages) {
    std::string many;
    // This range needs three bytes for each letter. The first one, 0x4E00, becomes E4 B8 80: the
    // upper 4 bits, then 6, then 6.
    for (int letter = 0x4E00; letter < 0x4E00 + 2500; ++letter)  // Chinese ones, in UTF-8
        for (int byte : {0xE0 | letter >> 12, 0x80 | (letter >> 6 & 0x3F), 0x80 | (letter & 0x3F)}) many += char(byte);
    auto& made = Make(R"({"Template": {"Made": {"Canvas": {}, "layers": [{"text": "Held", "ink": "title"}, {"name": "Many", "text": "", "active": false}]}}})");
    std::string before = Draw(0.1);
    // Starts empty and inactive, so the first picture holds only "Held". Its letters are already
    // in the atlas when the 2500 others come.
    SceneObject& others = *made.FindChild("Many");
    others.Get<Label>()->SetText(many);
    others.SetActive(true);
    EXPECT_FALSE(Draw(0.1) == before);
    others.SetActive(false);
    // With the others hidden again, "Held" must look as before, byte by byte, although the atlas
    // has grown in the meantime.
    EXPECT_TRUE(Draw(0.1) == before);
}

/// All that is on the road together has more meshes than are kept: they start anew, and nobody sees it.
TEST_F(HeldPicture, ItsFiguresAndItsRoadStayWhenMeshesStartAnew) {
    Surroundings::Show(content.Find<Landscape>("Street"));
    auto& made = Make(R"({"Template": {"Made": {"children": [{"name": "Eye", "at": [0, 3, -5], "turn": [20, 0, 0], "Camera": {}}, {"figure": "undead"}]}}})");
    Time::SetScale(&made, 0);  // ash floats no further
    std::string before = Draw(0.1);
    // A common parent, so that one Destroy below takes all the figures away.
    SceneObject& parade = TheWorld().Create("Parade");
    // Each figure comes in two looks, which doubles the number of models on show.
    for (int look : {0, 1})
        for (auto& name : Figures().GetNames()) {
            SceneObject& one = TheWorld().Create(name, &parade);
            one.SetPosition({0, 0, 2});
            one.Add<FigureModel>().SetFigure(name);
            one.Get<FigureModel>()->SetLook(look);
        }
    // The crowd has to be in sight, or its meshes might not be drawn and the last comparison would
    // prove nothing.
    EXPECT_FALSE(Draw(0.01) == before);
    TheWorld().Destroy(parade);
    EXPECT_TRUE(Draw(0.1) == before);
}

/// Only as many pictures are kept as fit into some memory. A still one is there in the first frame that shows it, also after it was dropped.
TEST_F(HeldPicture, OldLivePicturesMakeRoomAndAreNeverSeenEmpty) {
    auto& made = Make(R"({"LivePicture": {"A": {"size": [3300, 3300]}, "B": {"size": [3300, 3300]}, "C": {"size": [3300, 3300]}}, "Template": {
        "Stage": {"children": [{"at": [0, 1, -5], "Camera": {}}, {"figure": "crates"}]},
        "Made": {"Canvas": {}, "layers": [{"name": "Seen", "icon": "", "size": 900}]}}})");
    auto& element = *made.FindChild("Seen")->Get<Picture>();
    std::string empty = Draw(0.01), first;
    // Shows one live picture and returns the names of those that still have a texture. All three
    // share one stage and must look alike from the first frame on, neither empty nor different
    // from the first one seen.
    auto look = [&](const char* name) {
        LivePicture* picture = content.Find<LivePicture>(name);
        picture->stage = [&]() -> SceneObject& { return content.Find<Template>("Stage")->BuildAsleep(); };
        element.SetLive(picture);
        std::string seen = Draw(0.01), kept;
        if (first.empty()) first = seen;
        EXPECT_TRUE(seen != empty && seen == first) << name;
        for (auto* one : {"A", "B", "C"}) if (content.Find<LivePicture>(one)->GetTexture()) kept += one;
        return kept;
    };
    EXPECT_EQ(look("A"), "A");
    EXPECT_EQ(look("B"), "AB");
    // Two of these pictures fit, three don't: A, which was shown longest ago, makes room for C.
    EXPECT_EQ(look("C"), "BC");
    // B is still there, and showing it makes it the latest. So in the next step C has to go and
    // not B, although C was made after it.
    EXPECT_EQ(look("B"), "BC");
    EXPECT_EQ(look("A"), "AB");
}
#endif
