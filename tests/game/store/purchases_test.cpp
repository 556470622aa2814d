// A player who pays gets his goods, once: also when the game is killed meanwhile, and however often the store delivers.
#include "engine/time/GameClock.h"
#include "engine/data/Template.h"
#include "engine/services/Store.h"
#include "engine/system/Log.h"
#include "game/core/registry/AssetsBox.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/economy/KV_Currency.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/purchases/IAPManager.h"
#include "tests/ForgetfulDisk.h"
#include "tests/FullDisk.h"
#include "tests/RestartableGame.h"
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <random>
#include <sys/file.h>
#include <sys/wait.h>
#include <thread>

namespace {

constexpr const char* pack = "games.kestrov.ashwalk.pack";

struct StoreBook {  // the part of the store's own file that counts what was paid
    int count = 0;
    FIELDS(StoreBook, NoBase, count)
};

class PurchasesTest : public RestartableGame {
protected:
    IAPManager* purchases = nullptr;

    void Start(bool hasStore = true) {
        Restart(R"({"KV_Currency": {"Ingot": {}, "Coupon": {}}, "SharedInt": {"CurrentLevel": {}}, "EarnResourceInfoTrackSO": {"Earned": {}},
            "KV_SaveGroup": {"StoreSave": {"GroupName": "Store"}},
            "IAPItemData": {"Pack": {"ProductId": "games.kestrov.ashwalk.pack", "Items": [
                {"ItemType": "Currency", "Currency": "Ingot", "Quantity": 100}, {"ItemType": "Currency", "Currency": "Coupon", "Quantity": 5}]},
                "Daily": {"ProductId": "games.kestrov.ashwalk.daily", "DailyProduct": true, "NonConsumable": true, "Items": [
                    {"ItemType": "Currency", "Currency": "Ingot", "Quantity": 10}]},
                "SubDiamond": {"ProductId": "games.kestrov.ashwalk.sub.diamond", "Subscription": true}},
            "VIPReward": {"QuarterMore": {"subscriptionType": "Diamond", "vIPRewardType": "IAPImprove", "iAPImprove": 0.25}},
            "VIPSubscriptionManager": {"Subscriptions": {"vipRewards": ["@QuarterMore"]}},
            "StoreBoard": {"Store": {}}, "VIPRewardList": {"Subscribed": {}}, "SharedBool": {"RestoredPurchase": {}},
            "IAPManager": {"Purchases": {"StoreItems": ["@Pack", "@Daily", "@SubDiamond"]}},
            "Template": {"AssetsBox": {"AssetsBox": {"earnTracker": "@Earned"}}}})");
        {
            LogCapture log;  // this AssetsBox lacks all its other assets
            AssetsBox::i();
        }
        if (!hasStore) Services::Script({.to = "store.start", .isSilent = true});
        purchases = Statics<Content>().Find<IAPManager>("Purchases");
        purchases->Initialize();
        game->Run(0.5);
    }
    void Buy() {
        purchases->Buy(pack);
        game->Run(0.5);
    }
    [[noreturn]] void BuyForEver(int tellStarted) {
        Start();
        for (;;) {
            (void)!write(tellStarted, "!", 1);
            Buy();
        }
    }
    /// Buys in a child process, and kills that a moment later: after some purchases, or while the game still starts.
    void BuyUntilKilled(bool hasStarted, std::chrono::microseconds later) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t player = fork();
        if (player == 0) BuyForEver(pipes[1]);
        close(pipes[1]);
        char told;
        for (int purchases = hasStarted ? 2 : 0; purchases > 0; --purchases) ASSERT_EQ(read(pipes[0], &told, 1), 1);
        std::this_thread::sleep_for(later);
        ::kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
        close(pipes[0]);
    }
    static int CountPaid() {
        StoreBook book;
        Services::Read("store", book);
        return book.count;
    }
    void ExpectGoodsFor(int paid, const std::string& when) {
        EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Ingot")->IntValue(), 100 * paid) << when;
        EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Coupon")->IntValue(), 5 * paid) << when;
        EXPECT_EQ(purchases->amountConsumablesPurchases(), paid) << when;
    }
};

/// ASHWALK_KILLS=1000 takes a minute.
TEST_F(PurchasesTest, KillsAtAnyMomentLoseAndDoubleNothing) {
    const char* wanted = std::getenv("ASHWALK_KILLS");
    int kills = wanted ? std::atoi(wanted) : 50;
    std::mt19937 chance(7);
    for (int kill = 0; kill < kills; ++kill) {
        BuyUntilKilled(kill % 5, std::chrono::microseconds(chance() % 8000));
        if (kill % 25 < 24) continue;
        Start();
        ExpectGoodsFor(CountPaid(), fmt::format("after {} kills", kill + 1));
        game = nullptr;
    }
    Start();
    EXPECT_GT(CountPaid(), kills / 5) << "the kills come too early to say anything";
}

/// Once the store has the money, the player has his goods after any cut.
TEST_F(PurchasesTest, APowerCutTakesNothingThatWasPaid) {
    ForgetfulDisk disk(data);
    Start();
    for (int paid = 0; paid < 4; disk.Note(paid, paid)) {
        Buy();
        ++paid;
    }
    game = nullptr;
    disk.Stop();
    LogCapture log;
    for (unsigned cuts = 0; disk.GoOn() && !HasFailure(); ++cuts) {
        disk.Cut(cuts % 6);
        Start();
        EXPECT_GE(CountPaid(), disk.GetSafe());
        ExpectGoodsFor(CountPaid(), fmt::format("after cut {}", cuts));
        game = nullptr;
    }
}

TEST_F(PurchasesTest, WhatAFullDiskRefusesComesWithTheNextStart) {
    Start();
    {
        FullDisk disk(2000);  // there is room for the store's own book
        LogCapture log;
        Buy();
        EXPECT_TRUE(log.Has("a purchase could not be kept"));
        game = nullptr;
    }
    Start();
    EXPECT_EQ(CountPaid(), 1);
    ExpectGoodsFor(1, "the store had kept it");
    Start();
    ExpectGoodsFor(1, "and brings it once");
}

TEST_F(PurchasesTest, WhereAnotherGameHasTheFolderNothingIsSold) {
    Start();
    Buy();
    game = nullptr;
    int first = open((data / "progress.lock").c_str(), O_RDWR);
    flock(first, LOCK_EX);
    {
        LogCapture log;
        Start();
        Buy();
        EXPECT_TRUE(log.Has("Failed on purchase item"));
        game = nullptr;
    }
    close(first);
    Start();
    EXPECT_EQ(CountPaid(), 1) << "and the other's book stays as it is";
    ExpectGoodsFor(1, "with its goods");
}

TEST_F(PurchasesTest, WhatASubscriptionAddsIsReportedToo) {
    Start();
    TheStore().subscribed->SetValue({Statics<Content>().Find<VIPReward>("QuarterMore")});
    std::string told;
    auto& earned = *Statics<Content>().Find<EarnResourceInfoTrackSO>("Earned");
    earned.OnEarnResource.Register(Handler<EarnInfo>(purchases, [&](const EarnInfo& gain) { told += gain.Amount; }));
    Buy();
    EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Ingot")->IntValue(), 125);
    EXPECT_EQ(told, "125,6");
}

TEST_F(PurchasesTest, ASubscriptionAddsToWhatComesWithTheNextStart) {
    Start();
    purchases->Buy("games.kestrov.ashwalk.sub.diamond");
    game->Run(0.5);
    {
        FullDisk disk(2000);
        LogCapture log;
        Buy();
        game = nullptr;
    }
    Start();
    EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Ingot")->IntValue(), 125);
}

TEST_F(PurchasesTest, WhatTheStoreAnswersDecides) {
    Start();
    struct { const char* what; ServiceReply reply; int paid; } cases[] = {
        {"yes", {.to = "store.none"}, 1},
        {"late", {.to = "store.buy", .delaySeconds = 0.2f, .times = 1}, 2},
        {"no", {.to = "store.buy", .failure = ServiceError::Refused, .times = 1}, 2},
        {"never", {.to = "store.buy", .isSilent = true, .times = 1}, 2},
        {"yes again", {.to = "store.none"}, 3}};
    LogCapture log;
    for (auto& [what, reply, paid] : cases) {
        Services::Script(reply);
        purchases->Buy(pack);  // an impatient finger
        Buy();
        ExpectGoodsFor(paid, what);
        if (reply.isSilent) game->Run(5);
    }
}

TEST_F(PurchasesTest, WhoAsksASlowStoreAgainPaysOnce) {
    Start();
    Services::Script({.to = "store.buy", .delaySeconds = 7});
    int paid = 0;
    for (auto* product : {pack, "games.kestrov.ashwalk.daily"}) {
        for (int order = 0; order < 2; ++order) {
            purchases->Buy(product);
            game->Run(6);
        }
        game->Run(9);
        EXPECT_EQ(CountPaid(), ++paid) << product;
    }
}

TEST_F(PurchasesTest, ARepeatedDeliveryGrantsNothingAndAnUnknownProductWaits) {
    Start();
    StoreProduct delivered{.id = pack, .transactionId = "T-1"}, next{.id = pack, .transactionId = "T-3"};
    for (auto* each : {&delivered, &delivered, &next, &delivered}) EXPECT_EQ(purchases->OnPurchaseComplete(*each, {}), PurchaseResult::Complete);
    ExpectGoodsFor(2, "each was delivered again");
    {
        LogCapture log;
        EXPECT_EQ(purchases->OnPurchaseComplete({.id = "games.kestrov.ashwalk.gone", .transactionId = "T-2"}, {}), PurchaseResult::Pending);
        EXPECT_TRUE(log.Has("nobody here sells"));
    }
    Start();
    EXPECT_EQ(purchases->OnPurchaseComplete(delivered, {}), PurchaseResult::Complete);
    ExpectGoodsFor(2, "delivered again to the next start");
}

TEST_F(PurchasesTest, ADailyProductComesEachEveningThoughTheStoreIsLate) {
    auto check = [&](double hoursLater, int expected, const char* about) {
        Statics<GameClock>().Pass(hoursLater * 3600);
        for (int fights = 0; fights < 2; ++fights) purchases->CheckDailyProducts();
        EXPECT_EQ(Find<KV_Currency>("Ingot").IntValue(), expected) << about;
    };
    Start();
    check(0, 0, "nobody owns it");
    purchases->Buy("games.kestrov.ashwalk.daily");
    game->Run(0.5);
    check(0, 10, "the first day's came with it");
    check(21, 20, "a little earlier than yesterday");
    Start();
    check(1, 20, "once a day");
    Start(false);
    check(21, 20, "the store doesn't answer");
    Start();
    check(0, 30, "now it does");
}

TEST_F(PurchasesTest, ANewDeviceWithOldProgressSellsAsWell) {
    Start();
    Buy();
    game = nullptr;
    std::filesystem::remove_all(data / "services");
    Start();
    Buy();
    ExpectGoodsFor(2, "the store's own counter began anew");
}

}  // namespace
