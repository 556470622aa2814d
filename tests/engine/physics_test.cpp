// Colliders: shapes against each other, queries of the world, and what a flying body is told.
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/system/Application.h"
#include <glm/gtc/matrix_transform.hpp>
#include <random>

namespace {

// Checks collision in layers, where the simpler one judges the next. Penetration is held against
// cases worked out by hand, then serves to verify Flight on random shapes. Flight and IsTouching,
// asked of one collider after another, in turn tell what the queries in Physics should find among
// many. The tests on PhysicsTest place their colliders in TheWorld() and move them between
// queries, mostly without a step, since a query has to see changes at once. Only the last test
// lets a body fly and reads from Bullet which contacts it was told of.
glm::mat3 Turned(float degrees, Vector3 axis) { return glm::mat3(glm::rotate(glm::mat4(1), glm::radians(degrees), axis)); }
bool IsNear(Vector3 a, Vector3 b) { return glm::distance(a, b) < 2e-3f; }

TEST(Shapes, EveryPairFindsTheShortestWayOut) {
    // The capsule's first number is half the length of its core, and the radius comes on top, so
    // it reaches 1 + 0.5 = 1.5 from its centre. A ball at 2.25 above it overlaps by 1 + 1.5 - 2.25
    // = 0.25.
    Shape ball = Shape::Sphere({0, 0, 0}, 1), pill = Shape::Capsule({0, 0, 0}, 1, 0.5f), crate = Shape::Box({0, 0, 0}, {1, 1, 1});
    // Turned by 45 degrees, the box points an edge along x and reaches the square root of 2 there,
    // about 1.414 instead of 1.
    Shape diamond = Shape::Box({0, 0, 0}, {1, 1, 1}, Turned(45, {0, 1, 0}));
    // A quarter turn about z lays the capsule along x, so it reaches 1.5 that way: against the
    // crate, 2.25 overlaps by 0.25 and 2.6 misses.
    Shape lying = Shape::Capsule({0, 0, 0}, 1, 0.5f, Turned(90, {0, 0, 1}));
    // Shape a is moved by "at" while b stays at the origin, and "way" is the direction in which a
    // gets out. A negative depth means that they do not touch. For the ball at (1.8, 1.8, 0), the
    // crate's edge is 0.8 off on both axes, 1.13 in all, more than its radius of 1.
    struct Case { Shape a, b; Vector3 at; float depth; Vector3 way; } cases[] = {
        {ball, ball, {1.5f, 0, 0}, 0.5f, {1, 0, 0}},
        {ball, pill, {0, 2.25f, 0}, 0.25f, {0, 1, 0}},
        {ball, crate, {0, 0, -1.75f}, 0.25f, {0, 0, -1}},
        {ball, diamond, {2, 0, 0}, 1 - (2 - std::sqrt(2.f)), {1, 0, 0}},
        {pill, pill, {0.75f, 0.5f, 0}, 0.25f, {1, 0, 0}},
        {lying, crate, {2.25f, 0.5f, 0}, 0.25f, {1, 0, 0}},
        {crate, diamond, {2.25f, 0, 0}, std::sqrt(2.f) - 1.25f, {1, 0, 0}},
        {crate, crate, {0.5f, 1.75f, 0}, 0.25f, {0, 1, 0}},
        {ball, crate, {0.75f, 0, 0}, 1.25f, {1, 0, 0}},  // the centre is inside
        {ball, crate, {1.8f, 1.8f, 0}, -1, {}},          // near the edge, where the bounds still touch
        {lying, crate, {2.6f, 0, 0}, -1, {}},
    };
    for (int i = 0; auto& [a, b, at, depth, way] : cases) {
        SCOPED_TRACE(i++);
        a.centre += at;
        auto push = Penetration(a, b), back = Penetration(b, a);
        // These two have to stop the test on failure, because push and back are dereferenced
        // below.
        ASSERT_EQ(push.has_value(), depth >= 0);
        ASSERT_EQ(back.has_value(), depth >= 0);
        if (push) EXPECT_TRUE(std::abs(push->depth - depth) < 2e-3f && IsNear(push->direction, way) && IsNear(back->direction, -way));
    }
}

/// A ball that flies stops where it touches: checked against the overlap just before and just after.
TEST(Shapes, FlightsAgreeWithOverlaps) {
    // A fixed seed, so a mistake shows up again in the next run.
    std::mt19937 random(7);
    auto any = [&] { return float(random()) / float(random.max()) * 2 - 1; };
    auto vector = [&] { return Vector3(any(), any(), any()); };
    int hits = 0, mistakes = 0;
    for (int i = 0; i < 3'000; ++i) {
        glm::mat3 axes = Turned(any() * 180, glm::normalize(vector()));
        Vector3 half = glm::abs(vector());
        Shape shape = i % 3 == 0 ? Shape::Sphere({}, half.x) : i % 3 == 1 ? Shape::Capsule({}, half.y, half.x, axes) : Shape::Box({}, half, axes);
        // Starts 5 away, beyond the reach of shapes whose half sizes are at most 1, and aims at a
        // random point within 1.5 of the centre on each axis, so that some flights hit and others
        // pass by.
        Vector3 origin = glm::normalize(vector()) * 5.f, direction = glm::normalize(vector() * 1.5f - origin);
        auto touches = [&](float distance, float radius) { return Penetration(Shape::Sphere(origin + direction * distance, radius), shape).has_value(); };
        if (auto flown = Flight(shape, origin, direction, 10, 0.2f)) {
            ++hits;
            // Brackets the stop from both sides: a ball a thousandth larger than 0.2 must touch
            // there, and one a thousandth smaller must not.
            mistakes += !touches(*flown, 0.201f) || touches(*flown, 0.199f);
        } else {
            // A reported miss is walked along in steps of 0.05. The slightly smaller ball keeps a
            // mere graze from counting as a mistake.
            for (float distance = 0; distance < 10; distance += 0.05f) mistakes += touches(distance, 0.199f);
        }
    }
    // Makes sure that enough flights hit for the comparison to mean something.
    EXPECT_GT(hits, 800);
    EXPECT_EQ(mistakes, 0);
}

// Writes "+name" when a contact begins and "-name" when it ends, so one string shows the order of
// events too.
struct Bullet : Component, ContactListener {
    std::string heard;
    void OnContactEntered(Collider&, Collider& other) override { heard += "+" + other.GetName(); }
    void OnContactLeft(Collider&, Collider& other) override { heard += "-" + other.GetName(); }
};

class PhysicsTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};

    SphereCollider& MakeBall(std::string name, Vector3 at, int layer = 0) {
        SceneObject& object = TheWorld().Create(std::move(name));
        object.layer = layer;
        object.SetPosition(at);
        return object.Add<SphereCollider>();
    }
    // Joins the names in the order in which the query returns them, so the tests check that order
    // as well. The default mask lets all layers through.
    static std::string At(Vector3 point, LayerMask layers = {}, bool withTriggers = true) {
        std::string names;
        for (auto& one : Physics::OverlapSphere(point, 0.1f, layers, withTriggers)) names += one->GetName();
        return names;
    }
};

TEST_F(PhysicsTest, QueriesSeeTheWorldAsItIsNow) {
    SceneObject& cart = TheWorld().Create("cart");
    auto &a = MakeBall("a", {0, 0, 0}), &b = MakeBall("b", {5, 0, 0}, 9), &c = MakeBall("c", {9, 0, 0});
    c.isTrigger = true;
    c.GetObject().SetParent(&cart);
    EXPECT_EQ(At({0, 0, 0}), "a");
    b.GetObject().SetPosition({0, 0, 0});
    // Takes c from 9 to 0, though c itself is not touched.
    cart.SetPosition({-9, 0, 0});  // and c with it
    EXPECT_EQ(At({0, 0, 0}), "abc");
    // 512 is bit 9, the layer of b.
    EXPECT_EQ(At({0, 0, 0}, 512), "b");
    EXPECT_EQ(At({0, 0, 0}, {}, false), "ab");

    std::array<Ref<Collider>, 2> buffer;
    // Three colliders are there but the buffer has room for two: the result counts what was
    // written, not what was met.
    EXPECT_EQ(Physics::OverlapBox({0, 0, 0}, {1, 1, 1}, buffer), 2);
    EXPECT_TRUE(Physics::CheckSphere({0, 0, 0}, 1, LayerMask::Of(9)));

    // A switched-off object and a switched-off collider are both left out at once.
    a.GetObject().SetActive(false);
    c.SetEnabled(false);
    EXPECT_EQ(At({0, 0, 0}), "b");
    a.GetObject().SetActive(true);  // pooled objects keep their place in the order
    EXPECT_EQ(At({0, 0, 0}), "ab");
    Destroy(a.GetObject());
    EXPECT_EQ(At({0, 0, 0}), "b");
    game.Step(0.1);
    // The radius of 0.5 becomes 5, so a point at 4.9 now lies inside.
    b.GetObject().SetLocalScale(Vector3(10));
    EXPECT_EQ(At({4.9f, 0, 0}), "b");
}

TEST_F(PhysicsTest, RaysFindTheNearest) {
    auto& shooter = MakeBall("shooter", {0, 0, 0});
    // The far ball is made first, so the nearest has to win by distance and not by order of
    // creation.
    auto &far = MakeBall("far", {0, 0, 9}, 3), &near = MakeBall("near", {0, 0, 4});
    // The direction is not of length 1 and must not stretch the range. The ray begins inside the
    // shooter, which it does not report, and meets the ball at 4 - 0.5 = 3.5.
    auto hit = Physics::Ray({0, 0, 0}, {0, 0, 7}, 20);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &near);
    EXPECT_EQ(hit->Get<SphereCollider>(), &near);
    EXPECT_TRUE(IsNear(hit->point, {0, 0, 3.5f}));
    // 8 is bit 3, the layer of the far ball, so the near one is looked through.
    EXPECT_EQ(Physics::Ray({0, 0, 0}, {0, 0, 1}, 20, 8)->collider, &far);
    EXPECT_FALSE(Physics::Ray({0, 0, 0}, {0, 0, 1}, 3));
    EXPECT_FALSE(Physics::Ray({0.6f, 0, 0}, {0, 0, 1}, 20));
    // Unlike a ray, a flying sphere does report the collider in which it begins.
    EXPECT_EQ(Physics::SphereCast({0, 0, 0}, 0.2f, {0, 0, 1}, 20)->collider, &shooter);
}

/// Queries skip colliders that are far off as seen from above, but never one that they touch, however it is turned.
TEST_F(PhysicsTest, QueriesOverlookNobody) {
    std::mt19937 random(7);
    auto any = [&] { return float(random()) / float(random.max()) * 2 - 1; };
    auto vector = [&] { return Vector3(any(), any(), any()); };
    std::vector<Collider*> all;
    for (int i = 0; i < 60; ++i) {
        SceneObject& object = TheWorld().Create("one");
        object.SetPosition(vector() * 3.f);
        object.SetDegrees(vector() * 180.f);
        if (i % 2) object.Add<CapsuleCollider>().height = 4;
        else object.Add<BoxCollider>().size = {3, 1, 0.5f};
        all.push_back(object.Get<Collider>());
    }
    std::size_t touched = 0, stoodThere = 0;
    // Larger than the number of colliders, so OverlapCircle cannot run out of room.
    std::array<Ref<Collider>, 300> there;
    for (int i = 0; i < 300; ++i) {
        SceneObject& moves = all[std::size_t(i) % all.size()]->GetObject();
        // Some rounds only move the collider, some only turn it, some do both, and when i is a
        // multiple of 6 nothing changes.
        if (i % 2) moves.SetPosition(vector() * 3.f);
        if (i % 3) moves.SetDegrees(vector() * 180.f);
        // One cast in three goes straight down, where the path seen from above shrinks to a point.
        Vector3 at = vector() * 3.f, way = i % 3 ? glm::normalize(vector()) : Vector3(0, -1, 0);
        // These two ask one collider directly, with no skipping, and so give the answer that the
        // queries must match.
        auto touches = [&](Collider* one) { return IsTouching(Shape::Sphere(at, 0.1f), one->GetShape()); };
        auto isMet = [&](Collider* one) { return Flight(one->GetShape(), at, way, 8, 0.1f).has_value(); };
        auto found = Physics::OverlapSphere(at, 0.1f);
        EXPECT_EQ(found.size(), std::size_t(std::ranges::count_if(all, touches)));
        EXPECT_EQ(Physics::SphereCast(at, 0.1f, way, 8).has_value(), std::ranges::any_of(all, isMet));
        // Only the first part was written by this query; behind it lie leftovers from earlier
        // rounds.
        auto seenFromAbove = std::span(there).first(std::size_t(Physics::OverlapCircle(at, 0.1f, there)));
        // The circle ignores height, so whatever the sphere touches must be in it too, and exactly
        // once.
        for (auto& one : found) EXPECT_EQ(std::ranges::count(seenFromAbove, one), 1);
        touched += found.size();
        stoodThere += seenFromAbove.size();
    }
    EXPECT_GT(touched, 100u);
    EXPECT_GT(stoodThere, 2 * touched) << "also those above and below";
}

TEST_F(PhysicsTest, NothingIsTooFastToBeMet) {
    auto& ball = MakeBall("ball", {0, 0, 0});
    auto& bullet = ball.GetObject().Add<Bullet>();
    // At 300 per second, a step of 1/30 s covers 10 units and passes both balls on layer 0 at
    // once.
    ball.GetObject().Add<RigidBody>().velocity = {0, 0, 300};
    ball.GetObject().Get<RigidBody>()->useGravity = false;
    // The value 1 is bit 0, so only layer 0 is met and the ghost on layer 1 stays unheard.
    ball.touches = LayerMask(1);
    MakeBall("wall", {0, 0, 7});
    MakeBall("ghost", {0, 0, 3}, 1);
    MakeBall("first", {0, 0, 2});
    game.Step(1.0 / 30);
    // Told in the order of the path, although the wall was made before the first ball.
    EXPECT_EQ(bullet.heard, "+first+wall");
    // The second step runs from 10 to 20 and meets nothing, so both contacts end.
    game.Step(1.0 / 30);
    EXPECT_EQ(bullet.heard, "+first+wall-first-wall");
}

}  // namespace
