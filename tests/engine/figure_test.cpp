// Figures that move, and the cameras that see them: all of it without a window.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/FigureMesh.h"
#include "engine/figure/FigureModel.h"
#include "engine/figure/JointFollower.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/time/Time.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/CameraBrain.h"

namespace {

// Steps a whole Application by hand and checks what animators, joints, cloth, cameras and meshes
// have come to after a known stretch of game time. Objects come from JSON: Make wraps a node into
// a Template, loads it into Content and instantiates it, and Frames lets 0.1 s pass per step, so
// the expected values follow from the number of frames. Watcher sits on such an object and writes
// what it is told into one string. Take hands that string over and empties it, so a check hears
// only what came since the last one. A state other than Strike is written down as idle, Run
// included.
class Watcher : public Component, public AnimatorListener, public VisibilityListener {
public:
    std::string heard;
    void OnStateEnter(Animator&, const AnimatorStateInfo& info) override { heard += info.hash == Animator::HashOf("Strike") ? "strike " : "idle "; }
    void OnStateUpdate(Animator&, const AnimatorStateInfo& info) override { lastTime = info.normalizedTime; }
    void OnSeen() override { heard += "seen "; }
    void OnUnseen() override { heard += "unseen "; }
    std::string Take() { return std::exchange(heard, {}); }
    float lastTime = 0;
    FIELDS(Watcher, Component)
};
REGISTER(Watcher);

class FigureTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};

    // Numbers the templates T1, T2 and so on, so that several calls in one test do not collide.
    // The doubled braces in the format stand for single ones, giving {"Template": {"T1": node}},
    // while the braces inside node need no doubling because it is an argument. Content that a test
    // added beforehand is bound here as well, which is why a controller has to be added before the
    // object that names it.
    SceneObject& Make(std::string_view node) {
        auto& content = Statics<Content>();
        std::string name = "T" + std::to_string(++made);
        content.Add(name + ".json", fmt::format(R"({{"Template": {{"{}": {}}}}})", name, node));
        content.Bind();
        content.EnableAll();
        // The message is put together only when the check fails, so front() is not reached while
        // the list is empty.
        EXPECT_TRUE(content.GetProblems().empty()) << content.GetProblems().front();
        return content.Find<Template>(name)->Instantiate();
    }
    void Frames(int count) { while (count-- > 0) game.Step(0.1); }
    int made = 0;
};

TEST_F(FigureTest, AnimatorsGoThroughTheirStates) {
    auto& content = Statics<Content>();
    // Idle and Run are left on conditions, Strike on its own progress, and the rule under "any" is
    // not tied to one state. Other takes over Guard and gives Kind another start value.
    content.Add("controller.json", R"({"AnimatorController": {
        "Guard": { "parameters": { "Strike": "trigger", "Kind": 0, "Haste": 1.0, "Running": false },
            "states": { "Idle": { "seconds": 2, "then": [{ "to": "Run", "when": "Running and Kind != 3" }] },
                        "Run": { "motion": "walk", "pace": "Haste", "then": [{ "to": "Idle", "when": "!Running" }] },
                        "Strike": { "seconds": 1, "speedBy": "Haste", "then": [{ "to": "Idle", "after": 1 }] } },
            "any": [{ "to": "Strike", "when": "Strike and Kind < 2" }] },
        "Other": { "like": "@Guard", "parameters": { "Kind": 1 } } }})");
    SceneObject& object = Make(R"({ "figure": "undead", "Animator": { "controller": "@Guard" }, "Watcher": {} })");
    Animator& animator = *object.Get<Animator>();
    Watcher& watcher = *object.Get<Watcher>();
    Frames(1);
    EXPECT_EQ(watcher.Take(), "idle ");

    animator.SetTrigger("Strike");
    animator.SetTrigger("NoSuchThing");
    // Kind 2 fails "Kind < 2", so the trigger is set but cannot be used yet; the unknown trigger
    // name above has to pass without effect.
    animator.SetInteger("Kind", 2);
    Frames(1);
    EXPECT_TRUE(animator.IsIn("Idle")) << "a trigger waits until its transition may be taken";
    animator.SetInteger("Kind", 0);
    animator.SetFloat("Haste", 2);
    Frames(1);
    EXPECT_EQ(watcher.Take(), "strike ");
    EXPECT_FALSE(animator.GetBool("Strike")) << "and is used up by it";
    // The frame that entered Strike added no progress. Four more make 4 * 0.1 s * Haste 2 / 1 s =
    // 0.8.
    Frames(4);
    EXPECT_NEAR(watcher.lastTime, 0.8f, 1e-4f) << "a parameter doubles its speed";
    // Progress goes on from 0.8 by 0.2 a frame, so two frames suffice to reach 1, where "after"
    // lets Idle follow.
    Frames(2);
    EXPECT_EQ(watcher.Take(), "idle ");

    animator.SetBool("Running", true);
    Frames(1);
    // Read only after the frame that enters Run, so that the phase at which the walk begins drops
    // out of the difference.
    float begun = animator.GetState().normalizedTime;
    Frames(10);
    // Haste is still 2 and ten frames make one second, hence 2 / 1.15 = 1.74 cycles. The
    // difference exceeds 1, so normalizedTime counts on through the loops instead of wrapping.
    EXPECT_NEAR(animator.GetState().normalizedTime - begun, 2 / 1.15f, 0.01f) << "two metres in steps of 1.15";

    // This scale stays at 0 until the end of the test; the animator moves again below only because
    // it is set to unscaled time.
    Time::SetScale(&animator, 0);
    float before = animator.GetState().normalizedTime;
    Frames(2);
    EXPECT_EQ(animator.GetState().normalizedTime, before) << "stands still in a pause";
    animator.SetUnscaled(true);
    Frames(1);
    EXPECT_GT(animator.GetState().normalizedTime, before);

    animator.SetController(content.Find<AnimatorController>("Other"));
    // Checked without a frame in between: Running was true and Kind was 0, so both must have been
    // replaced by the start values of the new controller at once.
    EXPECT_TRUE(animator.IsIn("Idle") && !animator.GetBool("Running") && animator.GetInteger("Kind") == 1) << "another controller begins afresh";
}

TEST_F(FigureTest, NobodyMarchesInStep) {
    // Walk and Hurry share one motion, and Hurry is so slow that it adds next to nothing in one
    // short run. A phase close to the earlier one can therefore only have been carried over.
    Statics<Content>().Add("walk.json", R"({"AnimatorController": {"Walker": { "parameters": { "Running": false, "Hurrying": false },
        "states": { "Idle": { "motion": "idle", "then": [{ "to": "Walk", "when": "Running" }] },
                    "Walk": { "motion": "walk", "then": [{ "to": "Hurry", "when": "Hurrying" }] },
                    "Hurry": { "motion": "walk", "speed": 0.01 } } }}})");
    std::vector<float> steps;
    for (int i = 0; i < 3; ++i) {
        Animator& animator = *Make(R"({ "figure": "undead", "Animator": { "controller": "@Walker" } })").Get<Animator>();
        animator.SetBool("Running", true);
        game.Run(0.05);
        steps.push_back(animator.GetState().normalizedTime);
        // Compares this walker with those made before him, by the phases noted when they had
        // walked equally long; the first has nobody to compare with.
        for (int other = 0; other < i; ++other) EXPECT_GT(std::abs(steps[other] - steps.back()), 0.1f);
        animator.SetBool("Hurrying", true);
        game.Run(0.05);
        EXPECT_NEAR(animator.GetState().normalizedTime, steps.back(), 0.1f) << "he goes on with the same foot";
    }
}

TEST_F(FigureTest, AScarfFollowsTheShouldersLate) {
    const Figure& hero = *Figures().Find("hero");
    // The chest turns from 0 to 60 within a second and is looked at halfway, in the middle of the
    // movement.
    const Motion turn{.seconds = 1, .curves = {{hero.Find("chest"), Yaw, {0, 60}}}};
    // Keeps a pointer to turn, which therefore has to outlive it.
    const PlayedMotion played{&turn, 0.5f};
    std::vector<JointMove> moves(hero.joints.size());
    LayMotion(hero, played, moves);
    // Comes after LayMotion and works on the same moves. The curve touches only the chest, so a
    // yaw on the scarf's links has to come from here, and a negative one means that they lag
    // behind a positive turn.
    LetClothFollow(hero, std::span(&played, 1), moves);
    for (const char* link : {"scarf", "scarfMiddle", "scarfEnd"}) EXPECT_LT(moves[std::size_t(hero.Find(link))][Yaw], -1) << link;
}

TEST_F(FigureTest, ObjectsFollowJoints) {
    // Hand hangs below Rig, which names no joint itself, so a follower need not be a direct child
    // of the figure. Tip names none either and is carried by Hand, one unit in front of it.
    SceneObject& hero = Make(R"({ "figure": "hero", "play": "holdRifle", "at": [5, 0, 0], "turn": 90, "children": [
        { "name": "Rig", "children": [{ "name": "Hand", "joint": "handR", "children": [{ "name": "Tip", "at": [0, 0, 1] }] }] },
        { "name": "Trunk", "joint": "chest" }] })");
    SceneObject &hand = *hero.FindDescendant("Hand"), &tip = *hero.FindDescendant("Tip"), &trunk = *hero.FindDescendant("Trunk");
    FigureModel& model = *hero.Get<FigureModel>();
    Frames(1);
    EXPECT_LT(glm::distance(hand.GetPosition(), model.GetJointPosition("handR")), 1e-4f);
    EXPECT_GT(model.GetJointPosition("muzzle").y, 0.f) << "what it holds has joints too";
    // The hero stands at z = 0, so this offset comes from the turn alone: 90 degrees take his
    // right side from +x to -z.
    EXPECT_LT(hand.GetPosition().z, -0.2f) << "turned to the right, its right hand lies at -z";

    // Moving the root from x = 5 to 9 has to show in the hand on the next read, with no step to
    // bring it up to date.
    hero.SetPosition({9, 0, 0});
    EXPECT_NEAR(hand.GetPosition().x, model.GetJointPosition("handR").x, 1e-4f) << "without a frame in between";

    // After the animators, code may turn a joint: all that hangs on it comes along, until the next movement.
    Vector3 before = tip.GetPosition(), middle = trunk.GetPosition();
    // Trunk and Tip sit in separate branches of the object tree, so the tip can follow this turn
    // only by way of the joints, from the chest out to handR.
    trunk.SetTurn(TurnFromDegrees({0, 90, 0}) * trunk.GetTurn());
    // The way from trunk to tip is turned about the trunk's place: an offset of (1, 0, 0) would
    // become (0, 0, -1).
    Vector3 expected = middle + TurnFromDegrees({0, 90, 0}) * (before - middle);
    EXPECT_LT(glm::distance(tip.GetPosition(), expected), 1e-3f);

    model.Hold("handR", "");
    EXPECT_FALSE(model.HasJoint("muzzle"));
}

TEST_F(FigureTest, NobodyIsSeenFromWithin) {
    // At three times the size, the second spot, 4 in front of the chest, still has to count as
    // outside.
    FigureModel& hero = *Make(R"({ "figure": "hero", "at": [5, 0, 0], "scale": 3 })").Get<FigureModel>();
    Frames(1);
    const Vector3 chest = hero.GetJointPosition("chest");
    EXPECT_EQ(hero.GetShownTo(chest), 0);
    EXPECT_EQ(hero.GetShownTo(chest + Vector3(0, 0, 4)), 1);
}

TEST_F(FigureTest, ObjectsWithoutAFigureMoveToo) {
    // Both transitions have a blend of 0, so nothing of the pop is mixed into Rest once it is
    // over.
    Statics<Content>().Add("pop.json", R"({"AnimatorController": {"Pop": { "parameters": { "Play": "trigger" },
        "states": { "Rest": {}, "Pop": { "motion": "pop", "then": [{ "to": "Rest", "after": 1, "blend": 0 }] } },
        "any": [{ "to": "Pop", "when": "Play", "blend": 0 }] }}})");
    SceneObject& card = Make(R"({ "scale": 2, "at": [3, 0, 0], "Animator": { "controller": "@Pop" } })");
    card.Get<Animator>()->SetTrigger("Play");
    // Two frames land inside the pop, and five more must be past its end: the motion has to be
    // shorter than these 0.7 s.
    Frames(2);
    EXPECT_GT(card.GetLocalScale().x, 2.2f);
    Frames(5);
    // Compared exactly: the motion is laid over the object's own scale of 2 and must not leave a
    // remainder in it.
    EXPECT_EQ(card.GetLocalScale(), Vector3(2)) << "and is as it was afterwards";
    EXPECT_EQ(card.GetLocalPosition(), Vector3(3, 0, 0));
}

TEST_F(FigureTest, CamerasProjectAndTellWhoIsSeen) {
    SceneObject& eye = Make(R"({ "Camera": {}, "at": [0, 9, -9.2], "turn": [24, 10, 0], "tag": "MainCamera" })");
    Camera& camera = *eye.Get<Camera>();
    for (bool isFlat : {false, true}) {
        camera.isOrthographic = isFlat;
        for (Vector3 spot : {Vector3(0, 0, 4), Vector3(2, 1, 20)}) {
            Vector3 screen = camera.ToScreen(spot);
            // The way back works from the screen point alone, because its z carries the depth.
            EXPECT_LT(glm::distance(camera.ToWorld(screen), spot), 0.01f);
            ViewRay ray = camera.ScreenRay(screen);
            // A cosine above 0.99999 allows the ray to miss the spot by about a quarter of a
            // degree.
            EXPECT_GT(glm::dot(glm::normalize(spot - ray.origin), ray.direction), 0.99999f);
        }
    }
    // The loop ends with the flat projection, so perspective is set again for the checks that
    // follow.
    camera.isOrthographic = false;
    EXPECT_GT(camera.ToScreen({3, 0, 10}).x, camera.ToScreen({-3, 0, 10}).x);
    EXPECT_LT(camera.ToScreen({0, 0, -40}).z, 0) << "behind";

    SceneObject& piece = Make(R"({ "road": 13.46, "Watcher": { "enabled": false } })");
    Watcher& watcher = *piece.Get<Watcher>();
    Frames(2);
    EXPECT_EQ(watcher.Take(), "seen ") << "also who is switched off";
    // The camera stands at z = -9.2 and looks towards +z, so -60 lies behind it.
    piece.SetPosition({0, 0, -60});
    Frames(2);
    EXPECT_EQ(watcher.Take(), "unseen ");
    // One frame in view earns a "seen" that is not taken yet; the string below shows that going
    // inactive adds no "unseen" to it.
    piece.SetPosition({0, 0, 0});
    Frames(1);
    piece.SetActive(false);
    Frames(1);
    EXPECT_EQ(watcher.Take(), "seen ") << "whoever goes leaves without a word";
}

TEST_F(FigureTest, TheBrainGlidesFromShotToShot) {
    SceneObject& eye = Make(R"({ "Camera": {}, "CameraBrain": { "blend": "Linear", "blendSeconds": 1 }, "children": [] })");
    SceneObject& near = Make(R"({ "VirtualCamera": { "priority": 10 }, "at": [0, 0, 0] })");
    Make(R"({ "VirtualCamera": { "priority": 5, "fieldOfView": 40 }, "at": [10, 0, 0] })");
    CameraBrain& brain = *eye.Get<CameraBrain>();
    Frames(1);
    EXPECT_FALSE(brain.IsBlending()) << "the first one is there at once";
    // Priority 0 falls below the other camera's 5, which starts the glide.
    near.Get<VirtualCamera>()->SetPriority(0);
    Frames(5);
    EXPECT_TRUE(brain.IsBlending());
    // Five frames are half of the one-second linear blend: x is halfway between 0 and 10, and the
    // field of view halfway between 60 and 40.
    EXPECT_NEAR(eye.GetPosition().x, 5, 0.01f);
    EXPECT_NEAR(eye.Get<Camera>()->fieldOfView, 50, 0.1f);
    // Makes 1.1 s in all, just past the end of the blend.
    Frames(6);
    EXPECT_FALSE(brain.IsBlending());
    EXPECT_NEAR(eye.GetPosition().x, 10, 1e-4f);
}

/// From afar, a figure has fewer triangles, but the same size as close by.
TEST_F(FigureTest, LevelsOfDetailKeepTheOutline) {
    for (auto* name : {"undead", "brute", "dog", "house", "car"}) {
        const Figure& figure = *Figures().Find(name);
        // One store takes all meshes of a figure, so each MeshRange says where its own part
        // begins.
        MeshStore store;
        int triangles = 0;
        Vector3 full(0);
        for (int level = 0; level < Detail::levels; ++level) {
            MeshRange mesh = BuildMesh(figure, 0, {level}, store), shadow = BuildMesh(figure, 0, {level, true}, store);
            // Starts inside out, so the first vertex sets both corners. A coarser level left
            // without triangles would keep a size of -2e9 and fail below.
            Vector3 low(1e9f), high(-1e9f);
            for (int i = mesh.firstIndex; i < mesh.firstIndex + mesh.indexCount; ++i) {
                // Indices count from the mesh's own firstVertex. Going through them, not through
                // the vertices, measures only what triangles really use.
                const Vertex& vertex = store.vertices[mesh.firstVertex + store.indices[i]];
                // Vertices are stored relative to their joint; the rest matrix brings them into
                // the figure's space, without which all parts would lie on top of each other.
                Vector3 at = figure.rest[vertex.joint] * Vector4(vertex.position, 1);
                low = glm::min(low, at);
                high = glm::max(high, at);
            }
            if (level == 0) {
                triangles = mesh.indexCount;
                full = high - low;
            }
            // Holds index counts, three per triangle. The exchange compares with the finer level
            // before and keeps this one for the next; level 0 is compared with itself.
            EXPECT_LE(mesh.indexCount, std::exchange(triangles, mesh.indexCount)) << name << level;
            EXPECT_LE(float(shadow.indexCount), 1.1f * float(mesh.indexCount)) << name << level;
            // Compares sizes, not places. The leeway is four times what GetPixel gives for this
            // level, plus a little for rounding.
            EXPECT_LT(glm::distance(full, high - low), 4 * Detail{level}.GetPixel(figure.width) + 0.01f) << name << level;
        }
    }
}

}  // namespace
