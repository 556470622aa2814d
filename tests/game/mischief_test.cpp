// A player who pays gets what he paid for, once, whatever happens around the game: a few of the games that "--mischief" plays.
#include "app/player/Mischief.h"
#include "engine/system/Log.h"
#include "game/ads/AdsBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Spend.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "tests/EnterBattle.h"
#include "tests/RestartableGame.h"

namespace {

class MischiefTest : public RestartableGame {
protected:
    Books books;

    std::size_t CountFaultsOf(std::initializer_list<std::function<void()>> frames) {
        std::size_t before = books.FindFaults().size();
        for (auto& does : frames) {
            does();
            game->Step(1. / 30);
            books.Look();
        }
        return books.FindFaults().size() - before;
    }
};

TEST_F(MischiefTest, CostsAndDoublesNothing) {
    LogCapture log;  // services that refuse are errors of the run
    for (std::uint64_t seed = 1; seed <= 4; ++seed) Mischief::Play(seed, data, books);
    for (auto& fault : books.FindFaults()) ADD_FAILURE() << fault;
}

/// Tests the test: its books report goods and payments that don't fit together.
TEST_F(MischiefTest, TheBooksHearWhatIsMissing) {
    Begin({.seed = 4});
    EnterBattle(*game);
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    coupons->Earn(9);
    books.Open("a game");
    books.Skip();
    auto pay = [] { Spend(Currency::Coupon, 1, "exchange", "somewhere"); };
    auto count = [](const char* key) { return [key] { Preferences::Hidden().SetInt(key, Preferences::Hidden().GetInt(key) + 1); }; };
    EXPECT_EQ(CountFaultsOf({[&] { pay(); count("Goods")(); }}), 0);
    EXPECT_EQ(CountFaultsOf({pay, count("Goods")}), 1) << "the goods came a frame later";
    EXPECT_EQ(CountFaultsOf({[] { TheAds().videoWatched->Raise("slot"); }}), 1) << "a video for nothing";
    EXPECT_EQ(CountFaultsOf({[&] { coupons->Earn(6); GameBoxHelper::SendInfoEarn(Currency::Coupon, 3, "gift", "", "reward"); }}), 1) << "paid twice";
    EXPECT_EQ(CountFaultsOf({[&] { coupons->SetValue(1); }}), 1) << "lost";
}

}  // namespace
