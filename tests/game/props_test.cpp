// The small components that designers compose scenes from: each does what its name says, on its own clock.
#include "engine/data/Template.h"
#include "engine/figure/FigureModel.h"
#include "engine/physics/RigidBody.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/audio_fx/props/PulsingObject.h"
#include "game/spare/parts/RigidbodyVelocityLimiter.h"
#include "game/spare/parts/AttachRig.h"
#include "game/audio_fx/rig/ShaderAnimator.h"
#include "game/spare/parts/UpperBodyAimGeneric.h"
#include "game/audio_fx/wiring/TimerHelper.h"
#include "tests/WriteContent.h"

namespace {

// Builds a small scene from JSON, moves simulated time on in steps of 10 ms, and compares
// positions, turns, scales and log lines with what the numbers in the JSON lead to. Make puts its
// node into the content as the template "Thing" and instantiates it, so a test calls it before
// looking for children by name. Run then drives the whole application, and the components act on
// their own within its steps. The moments of the checks are chosen just before and just after
// something is due.
class PropsTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();

    SceneObject& Make(std::string_view node) {
        // In a format string a doubled brace gives a single one, and the lone pair near the end
        // takes the node. "Rings" and "Hero" stand beside the template, so that a node can refer
        // to them with an @.
        WriteContent(fmt::format(R"({{"SharedInt": {{"Rings": {{}}}}, "SharedSceneObject": {{"Hero": {{}}}}, "Template": {{"Thing": {}}}}})", node));
        return content.Find<Template>("Thing")->Instantiate();
    }
    // Repeated subtraction of 0.01 leaves a tiny remainder. Without the tolerance it could cost
    // one step too many, and the checks that depend on a single frame would fail.
    void Run(double seconds) { for (double left = seconds; left > 1e-9; left -= 0.01) game.Step(0.01); }
};

TEST_F(PropsTest, ThingsMove) {
    SceneObject& thing = Make(R"({"children": [
        {"name": "Swing", "PingPongMover": {"magnitude": 2, "easeCurve": [[0, 0], [1, 1]]}},
        {"name": "Late", "FollowLastFramesLateUpdate": {"target": "Swing"}},
        {"name": "Pulse", "PulsingObject": {"pulseFrequency": 2}},
        {"name": "Star", "AutoRotator": {"angularSpeed": 90}, "PopEverySeconds": {"popEverySeconds": 0.9}},
        {"name": "Stone", "RigidBody": {"velocity": [0, 0, 50], "useGravity": false}, "RigidbodyVelocityLimiter": {"maxVelocity": 10}}]})");
    SceneObject &swing = *thing.FindChild("Swing"), &late = *thing.FindChild("Late"), &pulse = *thing.FindChild("Pulse"), &stone = *thing.FindChild("Stone");
    // Stops one step short of a full second, so that the height read next is the one Late must
    // show a frame later.
    Run(0.99);
    const float before = swing.GetPosition().y;
    // Star pops after 0.9 s, so at 0.99 s the punch is still under way.
    EXPECT_NE(thing.FindChild("Star")->GetLocalScale(), Vector3(1)) << "it was punched";
    Run(0.01);
    EXPECT_NEAR(swing.GetPosition().y, 2, 0.01);
    EXPECT_NEAR(thing.FindChild("Star")->GetDegrees().y, 90, 1);
    EXPECT_EQ(late.GetPosition().y, before) << "a frame later";
    // At its own speed of 50 the stone would be at 50 by now; held to 10, it has come to 10.
    EXPECT_NEAR(stone.GetPosition().z, 10, 0.2);
    // The limit is 1 for half a second. Nothing speeds the stone up afterwards, so it covers 1 in
    // the whole second and ends at 11; a return to 10 would have brought it to about 15.5.
    stone.Get<RigidbodyVelocityLimiter>()->TemporarilyOverrideMaxVelocity(1, 0.5f);
    Run(1);
    EXPECT_NEAR(stone.GetPosition().z, 11, 0.2) << "what was slowed down stays slow";

    pulse.Get<PulsingObject>()->DoPulsations(3);
    // Three pulsations at two a second take 1.5 s: at 1.45 s the last still runs, at 1.55 s the
    // scale must be exactly 1 again.
    Run(1.45);
    EXPECT_NE(pulse.GetLocalScale(), Vector3(1));
    Run(0.1);
    EXPECT_EQ(pulse.GetLocalScale(), Vector3(1));

    Destroy(swing);
    Run(0.02);
    EXPECT_EQ(TheWorld().FindObject("Late"), nullptr) << "it goes with what it follows";
}

TEST_F(PropsTest, WhatIsWiredHappens) {
    SceneObject& thing = Make(R"({"children": [
        {"name": "Bell", "TimerHelper": {"duration": 0.5, "callback": [{"call": "@Rings.SetValue", "with": [1]}]}},
        {"name": "Hero", "SceneObjectVariableSetter": {"gameObjectVariable": "@Hero"}},
        {"name": "Left", "at": [0, 0, -30], "ReleaseObjectAfterProtagonist": {"protagonist": "@Hero"}},
        {"name": "Near", "at": [0, 0, -20], "ReleaseObjectAfterProtagonist": {"protagonist": "@Hero"}}]})");
    auto* bell = thing.FindChild("Bell")->Get<TimerHelper>();
    auto* rings = content.Find<SharedInt>("Rings");
    bell->StartTimer();
    bell->CancelTimer();
    // Longer than the timer's 0.5 s, so a timer that ignored its cancelling would have rung by
    // now.
    Run(0.6);
    EXPECT_EQ(rings->GetValue(), 0);
    bell->StartTimer();
    Run(0.6);
    EXPECT_EQ(rings->GetValue(), 1);
    // The hero stands at 0. The one 30 behind him is released and the one 20 behind stays, so the
    // limit lies between the two.
    EXPECT_TRUE(!thing.FindChild("Left")->IsActive() && thing.FindChild("Near")->IsActive());
}

TEST_F(PropsTest, PropsHangOnJointsOfTheirNames) {
    SceneObject& thing = Make(R"({"children": [{"name": "Body", "figure": "hero"},
        {"name": "Hat", "AttachRig": {"prop": "Hat"}, "children": [{"name": "head", "at": [5, 5, 5]}, {"name": "tail"}]}]})");
    // Taken before the prop is attached, since the head gets another name and could no longer be
    // found by this path.
    SceneObject &body = *thing.FindChild("Body"), &head = *thing.FindChild("Hat/head"), &tail = *thing.FindChild("Hat/tail");
    LogCapture log;
    thing.FindChild("Hat")->Get<AttachRig>()->SetParentJoint(&body);
    EXPECT_EQ(head.name, "Hat_head");
    // The head started at 5, 5, 5, so it can only be here if it was moved to the joint.
    EXPECT_LT(glm::distance(head.GetPosition(), body.Get<FigureModel>()->GetJointPosition("head")), 1e-3f);
    EXPECT_TRUE(log.Has("[Hat] Missing prop joint (tail) in main") && tail.GetParent()->name == "Hat");
}

TEST_F(PropsTest, TheUpperBodyTurnsToItsTarget) {
    SceneObject& thing = Make(R"({"turn": [0, 180, 0], "children": [{"name": "Spine", "at": [0, 1.2, 0]}],
        "UpperBodyAimGeneric": {"spineBone": "Spine"}})");
    SceneObject& target = TheWorld().Create("target");
    // With the target 1 ahead, tan 30° to the side makes a yaw of 30°. A target 6 to the side
    // would need about 80°, and the turn stops at 45°.
    for (auto [x, yaw] : {std::pair(-std::tan(glm::radians(30.f)), 30.f), {-6.f, 45.f}}) {
        target.SetPosition({x, 0, -1});
        thing.Get<UpperBodyAimGeneric>()->SetTarget(&target);
        thing.Get<UpperBodyAimGeneric>()->SetAiming(true);
        Run(0.5);
        SceneObject& spine = *thing.FindChild("Spine");
        // The check must see what one step adds to a fresh pose, not turns piled up over the half
        // second before. At a weight of 0.75 that is 22.5° and 33.75°.
        spine.SetLocalTurn(Quaternion(1, 0, 0, 0));  // as an animation would
        game.Step(0.01);
        EXPECT_NEAR(spine.GetLocalDegrees().y, yaw * 0.75f, 0.5f) << "as far as its weight goes";
    }
}

TEST_F(PropsTest, AMaterialsValueMovesOnce) {
    SceneObject& thing = Make(R"({"figure": "hero", "ShaderAnimator": {"shaderParams": [{"param": "_Overlay", "finalValue": 0.5}]}})");
    auto* figure = thing.Get<FigureModel>();
    Run(0.1);
    thing.Get<ShaderAnimator>()->StartTransition("_Overlay");
    Run(0.2);
    // 0.2 after 0.2 s fits a steady climb from 0 that reaches 0.5 after half a second. The next
    // run goes beyond that, and the value must stay at its end.
    EXPECT_NEAR(figure->GetFloat("_Overlay"), 0.2, 0.02);
    Run(0.5);
    EXPECT_EQ(figure->GetFloat("_Overlay"), 0.5f);
}

}  // namespace
