// Effects and sounds that keep time with an animation or with the battle.
#include "engine/data/Template.h"
#include "engine/figure/Animator.h"
#include "engine/system/Application.h"
#include "game/spare/parts/BulletTrail.h"
#include "game/audio_fx/effects/KV_FXBattleAnimationPlayer.h"
#include "game/audio_fx/effects/ParticleSpeedSync.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "tests/WriteContent.h"

namespace {

class EffectsTest : public testing::Test {
protected:
    Application game{{.simulated = DateTime()}};
    Content& content = Statics<Content>();

    SceneObject& Make(std::string_view node) {
        WriteContent(fmt::format(R"({{
            "AnimatorController": {{"Gunner": {{"parameters": {{"Fire": "trigger"}},
                "states": {{"Rest": {{"motion": "idle", "seconds": 10}}, "Shoot": {{"motion": "idle", "seconds": 1}}}},
                "any": [{{"to": "Shoot", "when": "Fire"}}]}}}},
            "Template": {{"Thing": {}}}}})", node));
        return content.Find<Template>("Thing")->Instantiate();
    }
    GameSpeed& Speed() { return *TheBattle().battleSpeed; }
    void Run(double seconds) { for (double left = seconds; left > 1e-9; left -= 0.01) game.Step(0.01); }
};

TEST_F(EffectsTest, EffectsFollowTheStatesOfAnAnimator) {
    SceneObject& gunner = Make(R"({"Animator": {"controller": "@Gunner"}, "KV_FXAnimationStartCallback": {"states": ["Shoot"]},
        "KV_FXBattleAnimationPlayer": {"fxBehaviors": [
            {"state": "Shoot", "fx": ["Flash"], "mode": "StartStop", "startTime": 0.2, "endTime": 0.5, "restartOnLoop": true},
            {"state": "Shoot", "fx": ["Smoke"], "startTime": 0.1, "stopOnEndState": false}, {"state": "Rest", "fx": ["Flash"]}]},
        "children": [{"name": "Flash", "active": false}, {"name": "Smoke", "active": false}]})");
    SceneObject &flash = *gunner.FindChild("Flash"), &smoke = *gunner.FindChild("Smoke");
    Run(0.1);
    EXPECT_FALSE(flash.IsActive()) << "nobody chose that state";
    auto fire = [&] { gunner.Get<Animator>()->SetTrigger("Fire"); };
    auto isFlashing = [&](double after) { Run(after); return flash.IsActive(); };
    fire();
    EXPECT_FALSE(isFlashing(0.15));
    EXPECT_TRUE(isFlashing(0.15) && smoke.IsActive());
    fire();
    EXPECT_FALSE(isFlashing(0.05)) << "begun anew";
    EXPECT_TRUE(isFlashing(0.2));
    EXPECT_FALSE(isFlashing(0.3));
    EXPECT_TRUE(isFlashing(0.75)) << "the next loop";
    Speed().SetValue(2);
    fire();
    EXPECT_TRUE(isFlashing(0.13)) << "twice as early in a battle twice as fast";
}

TEST_F(EffectsTest, ParticlesAndTrailsFlyAsFastAsTheBattle) {
    SceneObject& thing = Make(R"({"ParticleSpeedSync": {"autoCollectOnAwake": true}, "ParticleEffect": {"simulationSpeed": 0.5},
        "children": [{"name": "Trail", "BulletTrail": {"targetOffset": [0, 0, 0]}}]})");
    auto* particles = thing.Get<ParticleEffect>();
    for (auto [speed, expected] : {std::pair(2.f, 1.f), {-1.f, 0.f}, {1.f, 0.5f}}) {
        Speed().SetValue(speed);
        EXPECT_EQ(particles->simulationSpeed, expected) << speed;
    }
    Speed().SetValue(2);
    auto* trail = thing.FindChild("Trail")->Get<BulletTrail>();
    trail->Init(nullptr, &Speed());
    trail->SetTargetPosition({0, 0, 20});
    Run(0.1);
    EXPECT_NEAR(trail->GetObject().GetPosition().z, 8, 0.01);
    Run(0.2);
    EXPECT_FALSE(trail->GetObject().IsActive()) << "it has arrived";
}

}  // namespace
