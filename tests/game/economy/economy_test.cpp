// What goes beside the wallets: drops on their way, the piggy bank, boosts.
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/core/economy/KV_Currency.h"
#include "game/level/speed/InputManager.h"
#include "game/spare/economy/KV_PiggyBank.h"
#include "game/core/pools/KV_PoolObject.h"
#include "tests/WriteContent.h"

namespace {

// Plays drops and the piggy bank against a wallet named Gold, on an application with simulated
// time. A test writes its few objects as JSON, raises a spawn event or calls the bank, lets time
// run, and reads the wallet. The drop tests go through a pool whose capacity matters: a coin that
// has to make room must still pay what it carries. Times are chosen to fall between the stages of
// a coin's way, so changing a duration in the JSON means changing the runs too.
class EconomyTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    double Gold() { return content.Find<KV_Currency>("Gold")->Value(); }
};

TEST_F(EconomyTest, APiggyBankPaysOnceAndGrows) {
    WriteContent(R"({"KV_Currency": {"Gold": {}}, "KV_PiggyBank": {"Piggy": {"autoAddCurrency": "@Gold"}}})");
    auto& piggy = *content.Find<KV_PiggyBank>("Piggy");
    // The paid column is the wallet's total, not the payment of the round. An empty bank pays
    // nothing and keeps its level, while one that is partly full pays and rises. At level 2 it
    // stays, with room for 2000.
    struct { int saved, amount; bool isFull; double paid; int levelAfter; } rounds[] = {
        {1200, 1000, true, 1000, 1}, {700, 700, false, 1700, 2}, {0, 0, false, 1700, 2}, {std::numeric_limits<int>::max(), 2000, true, 3700, 2}};
    for (auto& round : rounds) {
        piggy.Add(round.saved / 2);
        // The second part takes the remainder, so odd totals lose nothing: 2147483647 is added as
        // 1073741823 and 1073741824. It also lands on a bank that is already full.
        piggy.Add(round.saved - round.saved / 2);
        EXPECT_EQ(piggy.Amount(), round.amount);
        EXPECT_EQ(piggy.IsFull(), round.isFull);
        piggy.Break();
        EXPECT_EQ(Gold(), round.paid);
        EXPECT_EQ(piggy.Level(), round.levelAfter);
        EXPECT_EQ(piggy.Amount(), 0);
    }
    EXPECT_EQ(Preferences::Hidden().GetInt("piggylevel"), 2);
    // The list counts in hundreds, so 15 means 1500.
    piggy.SetCapacityLevels("10,x,15");
    EXPECT_EQ(piggy.GetCapacity(), 1500) << "the last one, where its level has none any more";
}

TEST_F(EconomyTest, AFullPoolOfDropsLosesNothing) {
    // Both collectors draw from one pool with room for a single coin, so each new coin meets the
    // one before it. The neighbour takes over the collector's settings and differs in the event it
    // listens to.
    WriteContent(R"({"KV_Currency": {"Gold": {}}, "KV_DropSpawnDataEvent": {"Fall": {}, "FallElsewhere": {}}, "KV_DropEvent": {"Arrived": {}},
              "KV_DropAnimationScale": {"Grow": {"duration": 1}}, "KV_PoolObject": {"Coins": {"objectTemplate": "@Coin", "capacity": 1}},
              "Template": {"Coin": {"KV_CurrencyDrop": {"currency": "@Gold", "spawnAnimation": "@Grow"}},
                           "Collector": {"KV_DropCollector": {"spawnRequestListener": "@Fall", "onCollectBehavior": "TravelToTarget",
                                           "travelTarget": "Purse", "travelTime": 0.5, "onEndTravelEvent": "@Arrived"},
                                         "children": [{"name": "Purse"}]},
                           "Neighbour": {"use": "Collector", "KV_DropCollector": {"spawnRequestListener": "@FallElsewhere"}}}})");
    struct Ear : Object {
        int count = 0;
        void Hear() { ++count; }
    } arrivals, shown;
    content.Find<KV_DropEvent>("Arrived")->Register(&arrivals, &Ear::Hear);
    content.Find<KV_Currency>("Gold")->AmountChangedEvent.Register(&shown, &Ear::Hear);
    for (auto* collector : {"Collector", "Neighbour"}) content.Find<Template>(collector)->Instantiate();
    auto fall = [&](float value, const char* where = "Fall") {
        content.Find<KV_DropSpawnDataEvent>(where)->Raise({content.Find<KV_PoolObject>("Coins"), {}, value});
    };

    fall(5);
    game.Run(0.5);
    EXPECT_EQ(Gold(), 0) << "it still grows";
    // The pool's one coin is still growing, so it is paid at once to make room: 5 arrive before
    // the 3 begin to fall.
    fall(3, "FallElsewhere");
    EXPECT_EQ(Gold(), 5);
    EXPECT_EQ(shown.count, 1) << "where many fall at once, none would arrive for long";
    // Growing takes 1 second and the way to the purse 0.5, so after 1.2 the coin is between the
    // two. Its value is already in the wallet, but neither the arrival nor the change has been
    // told.
    game.Run(1.2);
    EXPECT_EQ(Gold(), 8) << "collected, and on its way to the purse";
    EXPECT_EQ(arrivals.count, 0);
    // The travelling coin has to give up its place and counts as arrived at once. The new one
    // needs 1.5 seconds, less than the 2 that follow.
    fall(2);
    EXPECT_EQ(arrivals.count, 1);
    game.Run(2);
    EXPECT_EQ(Gold(), 10);
    EXPECT_EQ(arrivals.count, 2);
    EXPECT_EQ(shown.count, 3) << "a wallet shows an amount when it arrives";
}

TEST_F(EconomyTest, ATapOnACoinHitsNobodyElse) {
    WriteContent(R"({"KV_Currency": {"Gold": {}}, "KV_DropSpawnDataEvent": {"Fall": {}}, "KV_PoolObject": {"Coins": {"objectTemplate": "@Coin", "capacity": 3}},
              "Template": {"Coin": {"layers": [], "KV_CurrencyDrop": {"currency": "@Gold"}},
                           "Collector": {"layers": [], "catches": false, "KV_DropCollector": {"spawnRequestListener": "@Fall", "collectMode": "Tap"}}}})");
    content.Find<Template>("Collector")->Instantiate();
    // The first two coins lie 10 apart, so a tap at 305 reaches both. The third is out of its
    // reach.
    for (float x : {300.f, 310.f, 600.f}) content.Find<KV_DropSpawnDataEvent>("Fall")->Raise({content.Find<KV_PoolObject>("Coins"), {x, 500, 0}, 1});
    game.Run(1);  // the player sees them first
    struct { Vector2 at; bool hitsBattle; double gold; } taps[] = {
        {{300, 900}, true, 0}, {{305, 505}, false, 2}, {{305, 505}, true, 2}, {{600, 490}, false, 3}};
    for (auto& tap : taps) {
        Statics<Input>().Tap(tap.at);
        // One frame lets the coins take the tap before the battle is asked for it. The longer run
        // afterwards gives the gold time to be counted.
        game.Step(1.0 / 60);
        EXPECT_EQ(InputManager::FindTap().has_value(), tap.hitsBattle) << tap.at.x;
        game.Run(0.5);
        EXPECT_EQ(Gold(), tap.gold) << "one finger takes all that lie there";
    }
}

}  // namespace
