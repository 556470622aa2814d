// A child had the phone for ten minutes. Nothing broke, nobody is in debt, and its parent plays on.
#include "app/player/Autoplay.h"
#include "app/player/Child.h"
#include "engine/data/Content.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "tests/RestartableGame.h"
#include "tests/StartedGame.h"

namespace {

class ChildTest : public RestartableGame {
protected:
    /// Starts the game again whenever the child has chosen another language, which ends it.
    void Play(std::uint64_t seed, double seconds, void (*begin)()) {
        for (double left = seconds; left > 1; left -= Time::Unscaled()) {
            Begin({.seed = seed++});
            game->LoadScene(BuildScenes::GetFirst());
            begin();
            game->Run(left);
        }
    }
};

TEST_F(ChildTest, WhateverAChildDoesItsParentPlaysOn) {
    Play(2, 600, [] { Child::Begin(); });
    for (auto* purse : Statics<Content>().All<KV_Currency>()) EXPECT_GE(double(purse->Value()), 0) << purse->name;
    int reached = TheRun().Level();
    Play(2, 200, [] { Autoplay::Begin(); });
    EXPECT_GT(TheRun().Level(), reached);
}

}  // namespace
