// The console of developers: the swipe that opens it, and what its buttons do.
#include "app/console/ConsoleWindow.h"
#include "app/console/HandleHotkeys.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "tests/Finger.h"

TEST(Developer, TenStrokesOpenTheConsole) {
    Application game({.simulated = DateTime::Parse("2026-01-05T08:00:00")});
    game.LoadScene("05_Main");
    for (int i = 0; i < 5; ++i) game.Step(0.1);
    HandleHotkeys::Begin();
    auto& input = Statics<Input>();
    auto swipe = [&](int strokes, float rise) {
        input.BeginTouch(1, {400, 300});
        game.Step(0.05);
        for (int i = 1; i <= strokes; ++i) {
            input.MoveTouch(1, {i % 2 ? 250 : 400, 300 + rise});
            game.Step(0.05);
        }
        input.EndTouch(1, {400, 300});
        game.Step(0.05);
        return TheWorld().Find<ConsoleWindow>() != nullptr;
    };
    EXPECT_FALSE(swipe(8, 0)) << "too few, and they are forgotten";
    EXPECT_FALSE(swipe(10, 250)) << "the finger strayed";
    ASSERT_TRUE(swipe(10, 0));

    auto& window = TheWorld().Find<ConsoleWindow>()->GetObject();
    auto money = GameBoxHelper::GetCurrency(Currency::Money);
    double before = money->Value();
    for (const char* name : {"7", "0", "Add money +value"}) Finger(game).Tap(*window.FindDescendant(name), 0.1);
    EXPECT_EQ(money->Value(), before + 70);
    Finger(game).Tap(*window.FindDescendant("Close"), 0.1);
    EXPECT_FALSE(TheWorld().Find<ConsoleWindow>());
}
