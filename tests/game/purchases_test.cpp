// Who pays gets his goods, once, at whatever moment the game is killed.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Service.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/purchases/IAPManager.h"
#include <gtest/gtest.h>
#include <random>
#include <unistd.h>

namespace {

/// What the platform's store has charged for.
struct Charged {
    // Read from the store's own record, not from the player's balance, so the two can be compared.
    int count = 0;
    FIELDS(Charged, NoBase, count)
};

// Runs the game on a data folder of its own and can end it without a proper farewell. Kill and
// Start belong together: the one leaves the folder as the disk had it, the other opens a new game
// on it.
class PurchasesTest : public testing::Test {
protected:
    // The process id keeps test runs at the same time apart.
    std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("ashwalk-purchases-{}", getpid()), left = data.string() + "-left";
    std::unique_ptr<Application> game;

    void SetUp() override { Clear(), Start(); }
    void TearDown() override { game = nullptr, Clear(); }
    void Clear() { std::filesystem::remove_all(data), std::filesystem::remove_all(left); }

    void Start() {
        game = std::make_unique<Application>(ApplicationOptions{.data = data, .seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
        Statics<Content>().Find<Template>("AssetsBox")->Instantiate();
        Store().Initialize();
        game->Run(1);
    }
    /// Only what has reached the disk by now is left.
    void Kill() {
        // Copied while the game still runs: whatever it writes on closing goes into the folder
        // that is then deleted.
        std::filesystem::copy(data, left, std::filesystem::copy_options::recursive);
        game = nullptr;
        std::filesystem::remove_all(data);
        std::filesystem::rename(left, data);
    }
    static IAPManager& Store() { return *Statics<Content>().Find<IAPManager>("Purchases"); }
    static double Ingots() { return GameBoxHelper::GetCurrency(Currency::Ingot)->Value(); }
    static int Paid() {
        Charged charged;
        Services::Read("store", charged);
        return charged.count;
    }
};

TEST_F(PurchasesTest, AKillLosesAndDoublesNothing) {
    static std::mt19937 chance(5);
    constexpr int packSize = 100;
    for (int kill = 0; kill < 20; ++kill) {
        Store().Buy("games.kestrov.ashwalk.ingots.s");
        // Between 0 and 149 frames, so the kill comes up to about 2.5 s after the order.
        for (int frames = int(chance() % 150); frames > 0; --frames) game->Step(1.0 / 60);
        Kill();
        Start();
        // Gives a purchase that was charged but not yet delivered the time to arrive.
        game->Run(1);
        ASSERT_EQ(Ingots(), packSize * Paid()) << "after " << kill + 1 << " kills";
    }
    // Without enough charged purchases, the comparison above could hold with 0 on both sides.
    EXPECT_GT(Paid(), 5);
}

}  // namespace
