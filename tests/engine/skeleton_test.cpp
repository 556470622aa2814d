// Skeletons, the timelines of animated buttons: screens wait for their events.
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "engine/ui/motion/Skeleton.h"
#include "tests/WriteContent.h"

namespace {

class SkeletonTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    // The listeners below catch the fixture by reference, so each test reads what its own skeleton
    // has told.
    Skeleton* skeleton = nullptr;
    std::string heard;

    void SetUp() override {
        auto& content = Statics<Content>();
        // The lengths fit the frames of 0.1 seconds that After steps through: Press takes two
        // frames, Idle three and Locked none. The strings expected below count on this.
        WriteContent(R"({
            "SkeletonData": {"Button": {
                "animations": {"Press": {"seconds": 0.2, "parts": {"Face": {"y": [[0, 0], [0.1, -8], [0.2, 0]], "scale": [[0, 1], [0.2, 2]]}}},
                               "Idle": {"seconds": 0.3}, "Locked": {"seconds": 0}},
                "skins": {"GreenNormal": {"Face": "Green"}}}},
            "Template": {"Button": {"Skeleton": {"data": "@Button"}, "children": [{"name": "Face", "at": [0, 5, 0]}]}}})");
        skeleton = content.Find<Template>("Button")->Instantiate().Get<Skeleton>();
        // An entry is the number that Play or Queue gave back, so "+2 -2 " means that the second
        // one began and came to an end.
        skeleton->onStart.Register(skeleton, [&](Skeleton::Entry entry) { heard += fmt::format("+{} ", entry); });
        skeleton->onComplete.Register(skeleton, [&](Skeleton::Entry entry) { heard += fmt::format("-{} ", entry); });
    }
    // Forgets what was heard before, so the result holds only what these frames bring.
    std::string After(int frames) {
        heard.clear();
        while (frames-- > 0) game.Step(0.1);
        return heard;
    }
};

TEST_F(SkeletonTest, TellsTheBeginningAndTheEndOfEachEntry) {
    EXPECT_EQ(skeleton->Play("Press"), 1u);
    EXPECT_EQ(skeleton->Queue("Idle", true), 2u);
    // An unknown name gives 0 and uses up no number: the next animation queued is 3.
    EXPECT_EQ(skeleton->Queue("Nothing"), 0u);
    Time::SetScale(skeleton, 0);
    EXPECT_EQ(After(1), "+1 ") << "in a pause, too";
    EXPECT_EQ(After(1), "-1 +2 ");
    EXPECT_EQ(skeleton->GetCurrent(), 2u);
    EXPECT_EQ(After(6), "-2 -2 ") << "once a round";

    // Idle is now one frame into its third round. Two more frames finish it, Press waits for
    // another 0.1 seconds, and Locked, which takes no time, begins and ends in the frame in which
    // Press ends.
    After(1);
    skeleton->Queue("Press", false, 0.1f);
    skeleton->Queue("Locked");
    EXPECT_EQ(After(2), "-2 ") << "the round is finished first";
    EXPECT_EQ(After(1), "+3 ");
    EXPECT_EQ(After(2), "-3 +4 -4 ");
    EXPECT_EQ(After(5), "");

    // These two are the entries 5 and 6. The second Play cuts 5 short and drops 6, which never
    // began, so only 7 is heard. The "+5 " goes unseen, as the next After clears it.
    skeleton->Play("Press");
    skeleton->Queue("Idle");
    After(1);
    skeleton->Play("Press");
    EXPECT_EQ(After(9), "+7 -7 ") << "what was cut short tells nothing more";
}

TEST_F(SkeletonTest, MovesItsParts) {
    SceneObject& face = *skeleton->GetObject().FindChild("Face");
    skeleton->Play("Press");
    After(1);
    // Keys are added to the place the template gives: 5 and the -8 at 0.1 seconds make -3.
    EXPECT_EQ(face.GetLocalPosition(), Vector3(0, -3, 0));
    After(3);
    EXPECT_EQ(face.GetLocalPosition(), Vector3(0, 5, 0));
    EXPECT_EQ(face.GetLocalScale(), Vector3(2, 2, 1)) << "the end stays";
    skeleton->Play("Idle");
    After(1);
    EXPECT_EQ(face.GetLocalScale(), Vector3(1)) << "what an animation doesn't move is at rest";
    EXPECT_FALSE(skeleton->SetSkin("Pink"));
    EXPECT_TRUE(skeleton->SetSkin("GreenNormal"));
}

}  // namespace
