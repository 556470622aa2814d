// Pools: which copy a caller gets, and what becomes of copies that are deactivated or destroyed.
#include "engine/data/Streaming.h"
#include "engine/physics/Collider.h"
#include "engine/system/Application.h"
#include "game/core/pools/KV_MultiPoolObject.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/core/pools/KV_StreamedMultiPoolObject.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/core/pools/ObjectPoolRelease.h"
#include "game/core/pools/PoolManager.h"
#include "tests/RunUntil.h"
#include "tests/WriteContent.h"

namespace {

// The smallest thing a pool can hold. The letter tells the copies apart in the log of calls.
struct Thing : Object {
    explicit Thing(char name) : name(name) {}
    char name;
    int poolPlace = -1;
};

// The callbacks write one sign and the copy's letter: "!" when it is destroyed, "+" when it is
// handed out, "-" when it comes back. The strings compared below therefore fix both which copy was
// used and the order of the calls.
TEST(DynamicPool, HandsOutTheLatestIdleOneAndWhenFullTheOldestActiveOne) {
    // Owns the things; the pool gets bare pointers. It is declared before the pool and so outlives
    // it, and made[0] or made[2] stay valid even after the pool has let go of them.
    std::vector<std::unique_ptr<Thing>> made;
    std::string said;
    using Pool = KV_DynamicPool<Thing>;
    // The letter comes from the number of things made so far: the first is 'a', and the one made
    // after three others is 'd'.
    Pool pool(3, 9, [&] { return made.emplace_back(std::make_unique<Thing>(char('a' + made.size()))).get(); },
              [&](Thing& one) { said += {'!', one.name}; }, [&](Thing& one) { said += {'+', one.name}; },
              [&](Thing& one) { said += {'-', one.name}; });
    // Hands over the log and empties it, so each comparison covers just what happened since the
    // one before.
    auto take = [&] { return std::exchange(said, {}); };
    // The three copies are made with the pool itself, and each is put to rest right away.
    EXPECT_EQ(take(), "-a-b-c");
    EXPECT_TRUE(pool.IsFull());
    Pool::GetResult result;
    // Idle copies leave from the end, the latest first: c, b, a. The fourth request finds none
    // idle and takes c again, which has been out longest. The log shows "+c" a second time with no
    // "-c" before it, so a copy taken over while active isn't told that it was returned.
    for (int i = 0; i < 3; ++i) pool.Get(result);
    EXPECT_EQ(result, Pool::GetResult::InactiveRecycled);
    pool.Get(result);
    EXPECT_EQ(result, Pool::GetResult::ActiveRecycled);
    EXPECT_EQ(take(), "+c+b+a+c");

    pool.AllowRecyclingActiveObjectsWhenFull = false;
    EXPECT_EQ(pool.Get(result), nullptr);
    EXPECT_EQ(result, Pool::GetResult::Failed);
    pool.Recycle(*made[0]);
    // The second return of the same copy must do nothing: the log below has one "-a" for the two
    // calls.
    pool.Recycle(*made[0]);
    EXPECT_EQ(pool.Get()->name, 'a');
    // The newest goes back first, so the order is a, c, b. That leaves b as the latest idle one,
    // which the next Get returns.
    pool.RecycleAll();  // out were b, c, a
    EXPECT_EQ(take(), "-a+a-a-c-b");
    EXPECT_EQ(pool.Get()->name, 'b');

    // c is idle here and leaves the pool with a "!". Then a is the last idle copy, and the request
    // after it finds room for a new one, d, which is handed out without a "-" first.
    pool.Remove(*made[2]);
    EXPECT_EQ(pool.Get()->name, 'a');
    EXPECT_EQ(pool.Get()->name, 'd');
    // Clear destroys copies that are still out, from the newest to the oldest: d, a, b.
    pool.Clear();
    EXPECT_EQ(take(), "+b!c+a+d!d!a!b");
    EXPECT_EQ(pool.Count(), 0);
    // A pool for no copies has nothing to take over either, so it gives null though recycling of
    // active copies is on from the start.
    EXPECT_EQ(Pool(0, 1, {}, {}).Get(), nullptr);
}

// The pools come from content, as designers make them. Bullets is kept to two copies so that a
// test fills it quickly, and a Spark returns by itself after one second.
class PoolsTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();

    void SetUp() override {
        WriteContent(R"({
            "Template": {"Bullet": {"SphereCollider": {}}, "Spark": {"ObjectPoolRelease": {"timeToRelease": 1}}, "Bar": {}},
            "KV_PoolObject": {
                "Bullets": {"objectTemplate": "@Bullet", "capacity": 2, "backlog": 1, "useCustomScene": true},
                "Sparks": {"objectTemplate": "@Spark"}},
            "KV_MultiPoolObject": {"Any": {"templates": [{"objectTemplate": "@Bullet"}, {"objectTemplate": "@Spark", "chance": 3}]}}})");
    }
    KV_PoolObject& Get(std::string_view name) { return *content.Find<KV_PoolObject>(name); }
    Ref<Template> From(std::string_view name) { return content.Find<Template>(name); }
};

// Follows two copies through the ways back: taken over by a full pool, hidden with a parent,
// destroyed, switched off, and lost with their scene. After each of them the count must be right
// and the pool must still deliver.
TEST_F(PoolsTest, ACopyReturnsHoweverItIsLetGo) {
    auto& pool = Get("Bullets");
    std::string ended;
    pool.BeforeDestroy = [&](SceneObject& one) { ended += one.name; };
    Ref<SceneObject> first = pool.Get({1, 2, 3}), second = pool.Get();
    EXPECT_EQ(first->GetPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(pool.Count(), 2);
    EXPECT_EQ(pool.Get(), first.Get());  // full: the older one
    Get("Sparks").Recycle(first.Get());  // it isn't a copy of that pool
    EXPECT_TRUE(first->IsActive());

    SceneObject& cart = TheWorld().Create("cart");
    second->SetParent(&cart);
    // The copy isn't switched off itself, it goes dark with its parent. That is enough for the
    // pool to count it as returned, and one copy is left out.
    cart.SetActive(false);
    EXPECT_EQ(pool.Count(), 1);
    cart.SetActive(true);  // the copy stays where it is, though the pool takes it for idle
    // The pool holds this copy as idle while it is being destroyed, so the next Get has to pass
    // over it. BeforeDestroy reports one name after the step: one copy ended, and once.
    Destroy(*second);
    EXPECT_NE(pool.Get(), nullptr);  // not the one that is being destroyed
    game.Step(0.1);
    EXPECT_EQ(ended, "Bullet");

    // Switching a copy off is the same as returning it: the pool moves it to its own scene.
    first->SetActive(false);
    EXPECT_EQ(first->GetScene()->name, "POOL: General");
    // The scene takes the copies in it along. The pool must forget them, count zero and make a new
    // one at the next request.
    TheWorld().Unload(*first->GetScene());
    game.Step(0.1);
    EXPECT_EQ(pool.Count(), 0);
    EXPECT_TRUE(pool.Get()->IsActive());
}

TEST_F(PoolsTest, ALateReleaseSparesTheNextUser) {
    auto& pool = Get("Sparks");
    Ref<SceneObject> spark = pool.Get();
    // The first use ends at 0.8 of its 1 second. At 0.5 seconds into the second use 1.3 have
    // passed since the first began, so a release left over from it would have struck by then. The
    // new one is due at 1 second and has happened by 0.5 + 0.6 = 1.1.
    game.Run(0.8);
    pool.Recycle(spark.Get());
    EXPECT_EQ(pool.Get(), spark.Get());
    game.Run(0.5);
    EXPECT_TRUE(spark->IsActive());
    game.Run(0.6);
    EXPECT_FALSE(spark->IsActive());
}

TEST_F(PoolsTest, SeveralTemplatesAreDrawnByTheirChances) {
    auto& pool = *content.Find<KV_MultiPoolObject>("Any");
    std::map<std::string, int> drawn;
    for (int i = 0; i < 400; ++i) ++drawn[pool.Get()->name];
    // Spark has chance 3 and Bullet gives none, which counts as 1: three draws in four, 300 of
    // 400. The margin of 45 is about five standard deviations, so chance alone hardly ever fails
    // this.
    EXPECT_NEAR(drawn["Spark"], 300, 45);
    // No frame passes, so no Spark releases itself. The count still stops at 200 for 400 requests,
    // as later ones take over copies that are out.
    EXPECT_EQ(pool.Count(), 200);
    pool.RecycleAll();
    EXPECT_TRUE(pool.ActiveObjects().empty());
}

TEST_F(PoolsTest, StreamedPoolsSayWhetherTheirTemplatesCame) {
    // "Pools/Spark" is the local copy that Sparks falls back to. Any has the fallback switched
    // off, so there a failure is reported as one.
    content.Add("streamed.json", R"({
        "Template": {"Pools/Spark": {}},
        "KV_StreamedPoolObject": {"Bullets": {"templateReference": "@Bullet"}, "Sparks": {"templateReference": "@Spark"}},
        "KV_StreamedMultiPoolObject": {"Any": {"useLocalFallback": false, "templates": [
            {"templateReference": "@Bullet"}, {"templateReference": "@Bar", "chance": 0}]}}})");
    content.Bind();
    content.EnableAll();
    // Bullet arrives after two failures; a count of -1 makes the other two fail for good.
    Streaming::Script({.key = "Bullet", .failures = 2});
    Streaming::Script({.key = "Spark", .failures = -1, .error = "no route to host"});
    Streaming::Script({.key = "Bar", .failures = -1});
    LogCapture log;
    std::string told;
    auto hear = [&](char who) { return [&told, who](bool isReady) { told += {who, isReady ? '+' : '-'}; }; };
    auto &bullets = *content.Find<KV_StreamedPoolObject>("Bullets"), &sparks = *content.Find<KV_StreamedPoolObject>("Sparks");
    auto& any = *content.Find<KV_StreamedMultiPoolObject>("Any");
    // Two calls while the template is still on its way: both callers are told, and until then Get
    // gives null.
    bullets.Init(hear('b'));
    bullets.Init(hear('b'));
    sparks.Init(hear('s'));
    EXPECT_EQ(bullets.Get(), nullptr);
    game.Run(3.1);
    EXPECT_EQ(std::exchange(told, {}), "b+b+");
    // Sparks gives up later than Bullets needs to succeed. It still says "+", because the local
    // copy took the place of the one that didn't come, and the error is in the log.
    game.Run(5);
    EXPECT_EQ(std::exchange(told, {}), "s+");
    EXPECT_EQ(sparks.Get()->name, "Pools/Spark");
    EXPECT_TRUE(log.Has("[StreamedAssets] Exception (Pool Template): no route to host"));

    any.Init(hear('a'));
    // The unload is asked for while the templates are still loading. It has to finish, and leave
    // the pool empty, before the pool is started anew.
    auto unload = any.UnloadPoolAsync();
    EXPECT_TRUE(RunUntil(game, [&] { return unload.IsDone() && !any.Get(); }, 13));
    any.ResetAndInit(true, hear('a'));
    game.Run(8);
    // One answer for each of the two callers, both "-" because Bar didn't come. The pool still
    // works with the template that did, which is why Get returns a Bullet.
    EXPECT_EQ(told, "a-a-");
    EXPECT_EQ(any.Get()->name, "Bullet");
}

TEST_F(PoolsTest, TheManagerGrowsWithItsUse) {
    SceneObject& bars = TheWorld().Create("bars");
    PoolManager::WarmPool(From("Bar"), 1, &bars);
    // A template can be warmed once; a second call is a mistake of the caller and throws.
    EXPECT_THROW(PoolManager::WarmPool(From("Bar"), 1), std::logic_error);
    Ref<SceneObject> a = PoolManager::SpawnObject(From("Bar"), {1, 0, 0});
    // The pool was warmed with one copy, and a is out, so it has to grow to two.
    PoolManager::SpawnObject(From("Bar"));
    EXPECT_EQ(a->GetParent(), &bars);
    EXPECT_EQ(PoolManager::GetAmountSpawned(From("Bar")), 2);
    PoolManager::ReleaseObject(a.Get());
    // Releasing twice counts once, and the copy is the next to be handed out.
    PoolManager::ReleaseObject(a.Get());
    EXPECT_FALSE(PoolManager::Spawned(a.Get()));
    EXPECT_EQ(PoolManager::SpawnObject(From("Bar")), a.Get());

    // The parent takes its copies with it. The manager must not hand out one of them afterwards,
    // so the new one has to be active.
    Destroy(bars);
    EXPECT_TRUE(PoolManager::SpawnObject(From("Bar"))->IsActive());
    PoolManager::ReleaseAllObjects();
    EXPECT_EQ(PoolManager::GetAmountSpawned(From("Bar")), 0);
    PoolManager::ResetPoolManager(From("Bar"));
    EXPECT_FALSE(PoolManager::Warmed(From("Bar")));
}

TEST_F(PoolsTest, ASingletonIsMadeOnceAndEndsWithTheGame) {
    Ref<PoolManager> made = PoolManager::Instance();
    EXPECT_EQ(made->GetName(), "PoolManager (Singleton)");
    // HasInstance turns false at once, with no frame in between, and an instance placed in the
    // world by hand can then take the role.
    Destroy(made->GetObject());
    EXPECT_FALSE(PoolManager::HasInstance());
    auto& placed = TheWorld().Create("placed").Add<PoolManager>();
    EXPECT_TRUE(PoolManager::HasInstance()) << "though nobody has asked for it yet";
    EXPECT_EQ(PoolManager::Instance(), &placed);
    game.Quit();
    // The capture starts after Quit, so the message can come from no earlier call than the one
    // below. After the game's end a request gives null and makes no new object.
    LogCapture log;
    EXPECT_FALSE(PoolManager::Instance());
    EXPECT_TRUE(log.Has("[Singleton] Instance 'PoolManager' already destroyed. Returning null."));
}

}  // namespace
