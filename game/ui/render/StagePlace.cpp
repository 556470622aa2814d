/*
 * Gives each stage the lowest free number when it is created, and from it a place along x.
 */
#include "game/ui/render/StagePlace.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"

REGISTER(StagePlace);

void StagePlace::OnCreate() {
    constexpr float apart = 100;  // metres: more than any of their cameras sees
    auto others = TheWorld().FindAll<StagePlace>(true);
    auto isTaken = [&](int place) { return std::ranges::any_of(others, [&](auto* other) { return other != this && other->number == place; }); };
    // If others hold 1 and 3, this takes 2 and stands at x = 200. Stages without a number yet hold
    // 0, which blocks none.
    for (number = 1; isTaken(number);) ++number;
    GetObject().SetPosition({apart * float(number), -300, 0});
}
