// Tweens, values that move by themselves: where they end, which listeners are told, and what stops them.
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/time/Tween.h"

namespace {

class Mover : public Component {
public:
    std::string heard;
    void Hear() { heard += '!'; }
    FIELDS(Mover, Component)
};

class TweenTest : public testing::Test {
protected:
    // Comes first, as the object below is created in the world of this application.
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    SceneObject& object = TheWorld().Create("Box");
    Mover& mover = object.Add<Mover>();
    // No tween here counts to -1, so this value means that nothing has been shown yet.
    float shown = -1;

    // Counts for the mover and leaves each value in "shown". The tests look there to see how far a
    // tween has come.
    Tween Count(float from, float to, float seconds) {
        return Tween::Count(&mover, from, to, seconds, Clock::Scaled, [this](float value) { shown = value; });
    }
    void Frames(int count, double length = 0.1) { while (count-- > 0) game.Step(length); }
};

// Goes through the eases by number, so InOutBounce has to stay the last one and the numbers may
// have no gaps.
TEST_F(TweenTest, EveryEaseEndsOnItsTarget) {
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        Ease ease = Ease(i);
        EXPECT_EQ(Evaluate(ease, 0), 0) << i;
        EXPECT_EQ(Evaluate(ease, 1), 1) << i;
        // Close to both ends the value may be off by 0.02 at most. This catches an ease that is
        // right at 0 and 1 but leaps just beside them.
        EXPECT_NEAR(Evaluate(ease, 1e-4f), 0, 2e-2) << i << " begins with a jump";
        EXPECT_NEAR(Evaluate(ease, 1 - 1e-4f), 1, 2e-2) << i << " ends with a jump";
        // After the first ease they come in groups of three, and the third of each group goes both
        // ways, so its middle lies at one half. An ease put in between would break this count.
        bool isTwoSided = i % 3 == 0 && i > 0;
        if (isTwoSided) EXPECT_NEAR(Evaluate(ease, 0.5f), 0.5f, 1e-3) << i;
    }
    // These two go beyond their range on the way, so values can't be expected to stay between 0
    // and 1.
    EXPECT_GT(Evaluate(Ease::OutBack, 0.7f), 1);
    EXPECT_LT(Evaluate(Ease::InBack, 0.3f), 0);
    EXPECT_FLOAT_EQ(Evaluate(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Evaluate(Ease::OutQuad, 0.5f), 0.75f);
}

TEST_F(TweenTest, ACurveGoesThroughItsKeysAndStaysBetweenThem) {
    Curve hop({{0, 0}, {0.25f, 1}, {1, 0}});
    EXPECT_EQ(hop.At(0.25f), 1);
    // Before the first key and after the last one the curve holds the value of that key.
    EXPECT_EQ(hop.At(-1), 0);
    EXPECT_EQ(hop.At(1.01f), 0);
    // A smooth line through the keys could swing above 1 near the top; this one must not.
    for (float t = 0; t < 1; t += 0.01f) EXPECT_TRUE(hop.At(t) >= 0 && hop.At(t) <= 1) << t;
    // A curve without keys is 0 everywhere one asks, not an error.
    EXPECT_EQ(Curve().At(1), 0);
}

TEST_F(TweenTest, TellsItsMoments) {
    std::string heard;
    // Makes a listener that keeps its own word, but writes into the one shared string, which shows
    // the order of the calls.
    auto say = [&](const char* what) { return [&heard, what] { heard += what; }; };
    Count(10, 20, 0.2f).SetEase(Ease::Linear).SetDelay(0.1f)
        .OnStart(&mover, say("start ")).OnUpdate(&mover, say("update ")).OnComplete(&mover, say("complete "))
        .OnEnd(&mover, say("end "));
    // Making a tween shows nothing yet, not even its first value.
    EXPECT_EQ(shown, -1);
    // This frame uses up the delay, and the tween starts at 10. The next one is halfway at 15, the
    // third reaches 20, and the fourth finds nothing to do. That makes three updates.
    Frames(1);
    EXPECT_EQ(shown, 10);
    Frames(1);
    EXPECT_FLOAT_EQ(shown, 15);
    Frames(2);
    EXPECT_EQ(shown, 20);
    EXPECT_EQ(heard, "start update update update complete end ");
}

TEST_F(TweenTest, EndsInManyWays) {
    struct Case {
        const char* what;
        std::function<void(Tween)> act;
        float shown;
        const char* heard;
    };
    // One frame of 0.1 out of 0.4 seconds is a quarter of the way, hence the 0.25 where a tween is
    // stopped. Killing leaves the value and tells only the end; completing jumps to 1 and tells
    // both. The case that destroys the mover must stay last, since the others need it.
    const Case cases[] = {
        {"nothing", [](Tween) {}, 1, "complete end "},
        {"kill", [](Tween tween) { tween.Kill(); }, 0.25f, "end "},
        {"complete", [](Tween tween) { tween.CompleteNow(); }, 1, "complete end "},
        {"kill all", [&](Tween) { Tween::KillAll(&mover); }, 0.25f, "end "},
        {"complete all", [&](Tween) { Tween::CompleteAll(&mover); }, 1, "complete end "},
        {"of another object", [&](Tween) { Tween::KillAll(&object); }, 1, "complete end "},
        {"inactive", [&](Tween) { object.SetActive(false); }, 1, "complete end "},
        {"owner destroyed", [&](Tween) { Destroy(mover); }, 0.25f, ""},
    };
    for (auto& one : cases) {
        std::string heard;
        // The listeners belong to the object, not to the mover. So when the mover is destroyed,
        // they are still alive, and yet they hear nothing.
        Tween tween = Count(0, 1, 0.4f).SetEase(Ease::Linear).OnComplete(&object, [&] { heard += "complete "; })
            .OnEnd(&object, [&] { heard += "end "; });
        Frames(1);
        EXPECT_TRUE(tween.IsRunning()) << one.what;
        one.act(tween);
        Frames(4);
        EXPECT_FLOAT_EQ(shown, one.shown) << one.what;
        EXPECT_EQ(heard, one.heard) << one.what;
        EXPECT_FALSE(tween.IsRunning()) << one.what;
        tween.CompleteNow();  // of no effect
    }
}

TEST_F(TweenTest, MovesWhatItIsToldTo) {
    object.SetPosition({1, 2, 3});
    Tween::Move(object, {5, 9, 9}, 0.2f, Clock::Real).SetAxes(Axes::X);
    // With a speed, the time comes from the way: from 2 to 4 along the one axis that moves, at 10
    // a second, takes 0.2 seconds. The length of 0 given here isn't used.
    Tween::Move(object, {9, 4, 9}, 0, Clock::Real).SetAxes(Axes::Y).SetSpeed(10);
    Tween::Turn(object, {0, 720, 0}, 0.4f, Clock::Real).SetEase(Ease::Linear);
    Time::SetScale(&object, 0);
    Frames(1);
    // A quarter of 720 is half a turn, which may be read as 180 or as -180.
    EXPECT_NEAR(std::abs(object.GetLocalDegrees().y), 180, 0.01) << "720 goes round twice";
    Frames(1);
    EXPECT_EQ(object.GetPosition(), Vector3(5, 4, 3)) << "real time goes on in a pause";

    Tween::Scale(object, 2, 0.1f, Clock::Scaled);
    Frames(2);
    EXPECT_EQ(object.GetLocalScale(), Vector3(1)) << "the game's own time stands still";
}

TEST_F(TweenTest, PunchesReturnToRestEvenWhenTheyOverlap) {
    Tween::PunchScale(object, Vector3(0.5f), 0.5f, Clock::Real);
    Frames(2, 0.05);
    EXPECT_GT(object.GetLocalScale().x, 1.1f);
    // Comes while the first punch still holds the object enlarged. If it took that size for the
    // size at rest, the object would stay too big in the end.
    Tween::PunchScale(object, Vector3(0.5f), 0.5f, Clock::Real);
    Tween::Shake(object, {1, 1, 0}, 0.3f, Clock::Real);
    Frames(2, 0.05);
    EXPECT_NE(object.GetPosition(), Vector3(0));
    Frames(10, 0.05);
    EXPECT_EQ(object.GetLocalScale(), Vector3(1));
    EXPECT_EQ(object.GetPosition(), Vector3(0));
}

TEST_F(TweenTest, Loops) {
    struct Case {
        int loops;
        ::Loops kind;
        std::vector<float> shown;
    };
    // Each frame is half a round. Yoyo turns back at the end, so two rounds end at 0. Restart
    // shows 0 and not 1 where one round meets the next, and reaches 1 only at the very end.
    const Case cases[] = {{1, ::Loops::Yoyo, {0.5f, 1, 1}},
                          {2, ::Loops::Yoyo, {0.5f, 1, 0.5f, 0, 0}},
                          {2, ::Loops::Restart, {0.5f, 0, 0.5f, 1, 1}},
                          {-1, ::Loops::Yoyo, {0.5f, 1, 0.5f, 0, 0.5f, 1}}};
    for (auto& one : cases) {
        Tween tween = Count(0, 1, 0.2f).SetEase(Ease::Linear).SetLoops(one.loops, one.kind);
        for (float value : one.shown) {
            Frames(1);
            EXPECT_NEAR(shown, value, 1e-5) << one.loops;
        }
        // Only the endless one, with -1 loops, is still going.
        EXPECT_EQ(tween.IsRunning(), one.loops < 0);
        tween.Kill();
    }
}

TEST_F(TweenTest, DelayedCalls) {
    // Even with no delay the call waits for the next frame.
    After(&mover, 0, Clock::Scaled, [&] { mover.heard += 'a'; });
    Tween later = After(&mover, 0.25f, Clock::Scaled, [&] { mover.heard += 'b'; });
    Tween never = After(&mover, 0.1f, Clock::Scaled, Handler<>(&mover, &Mover::Hear));
    // A killed call is never made, so no "!" turns up below.
    never.Kill();
    Frames(1);
    EXPECT_EQ(mover.heard, "a");
    Frames(1);
    EXPECT_EQ(mover.heard, "a");
    later.CompleteNow();
    Frames(3);
    EXPECT_EQ(mover.heard, "ab") << "at once, and not again";
}

TEST_F(TweenTest, CallsMayStartAndEndTweens) {
    Tween first = Count(0, 1, 0.1f);
    // Inside this call the tween already counts as ended. KillAll must not harm the tweens started
    // after it, and starting a hundred at once changes the set of running tweens while a frame is
    // working on it.
    first.OnComplete(&mover, [&] {
        EXPECT_FALSE(first.IsRunning());
        Tween::KillAll(&mover);
        for (int i = 0; i < 100; ++i) Count(5, 6, 0.1f).OnComplete(&mover, [&] { mover.heard += 'x'; });
    });
    Frames(1);
    // What was started during the frame gets its first time in the next one, and then all hundred
    // complete together.
    EXPECT_EQ(mover.heard, "");
    Frames(1);
    EXPECT_EQ(mover.heard, std::string(100, 'x'));
}

TEST_F(TweenTest, SequencesRunStepByStep) {
    TweenSequence steps(&mover, Clock::Scaled);
    // Append waits for the step before, while Join runs beside the last one. The steps take 0.2,
    // 0.1 and, for a way of 4 at a speed of 20, another 0.2 seconds. The joined count is over
    // after half of that.
    steps.Append(Count(0, 1, 0.2f).SetEase(Ease::Linear)).Wait(0.1f).Call(&mover, &Mover::Hear)
        .Append(Tween::Move(object, {4, 0, 0}, 0, Clock::Real).SetSpeed(20).SetEase(Ease::Linear))
        .Join(Count(3, 4, 0.1f));
    Frames(2);
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(mover.heard, "");
    Frames(1);
    EXPECT_EQ(mover.heard, "!");
    Frames(1);
    EXPECT_EQ(shown, 4);
    EXPECT_FLOAT_EQ(object.GetPosition().x, 2);
    // The sequence has been moving already. Run is used here for its handle, which tells whether
    // it still goes on.
    EXPECT_TRUE(steps.Run().IsRunning());
    Frames(1);
    EXPECT_EQ(object.GetPosition().x, 4);
    EXPECT_FALSE(steps.Run().IsRunning());
}

TEST_F(TweenTest, SequencesLoopAndComplete) {
    auto path = [&] {
        return TweenSequence(&mover, Clock::Scaled).Append(Count(0, 1, 0.2f).SetEase(Ease::Linear))
            .Append(Count(1, 3, 0.2f).SetEase(Ease::Linear)).Run();
    };
    // There and back over both steps: 0 to 1 to 3 in four frames, then the same values in reverse
    // order.
    Tween endless = path().SetLoops(-1, Loops::Yoyo);
    for (float value : {0.5f, 1.f, 2.f, 3.f, 2.f, 1.f, 0.5f, 0.f, 0.5f}) {
        Frames(1);
        EXPECT_NEAR(shown, value, 1e-4);
    }
    // The tween is 0.1 seconds into a round here, so 0.3 more bring it just to the far end at 0.4.
    Frames(1, 0.3);
    EXPECT_NEAR(shown, 3, 1e-4) << "a long frame passes several steps";
    endless.Kill();
    Frames(1);
    EXPECT_NEAR(shown, 3, 1e-4);

    path().CompleteNow();
    EXPECT_EQ(shown, 3);
    // A round takes no time here, so working off all the rounds that fit into a frame would never
    // come to an end.
    Tween nothing = TweenSequence(&mover, Clock::Scaled).Call(&mover, &Mover::Hear).Run().SetLoops(-1);
    Frames(3);
    EXPECT_TRUE(nothing.IsRunning()) << "an endless sequence that takes no time doesn't hang the game";
}

}  // namespace
