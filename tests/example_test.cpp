// The smallest test of the running game: copy it to begin one of your own. "Tests" in docs/toolbox.md says what else tests can do.
#include "game/core/economy/KV_Currency.h"
#include "game/hero/HeroBoard.h"
#include "tests/PlayedGame.h"

namespace {

struct ExampleTest : PlayedGame {};  // a level is played; `game` and `finger` are there for the test

TEST_F(ExampleTest, MoneyMakesTheHeroStronger) {
    Find<KV_Currency>("Money").Earn(100);
    LargeValue before = TheHero().heroDamage->GetValue();
    finger.Tap("BuyAttack");
    EXPECT_GT(TheHero().heroDamage->GetValue(), before) << "the upgrade changes nothing";
}

}  // namespace
