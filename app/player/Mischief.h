// Whatever can go wrong around the game does, in many short games: the player taps like a child, begins anywhere on the road, rich
// or poor, and is thrown out at any frame; hours pass in a moment, videos and purchases come late, twice or never, and coupons while
// he waits for a video. None of it may cost him anything that he has paid for, nor pay anything twice: the Books tell.
//   ./play --mischief 200 --seed 1     a finding names its seed: --mischief 1 --seed 137 plays that game again
#pragma once
#include "app/record/Books.h"
#include "engine/system/Application.h"

class Mischief {
public:
    static void Play(std::uint64_t seed, const std::filesystem::path& data, Books&);  // one game, with its restarts

private:
    static void PlayLife(Application&, Books&, bool isFirst);  // until he quits, or is thrown out
    static void BeginSomewhere(Application&);
    static void MakeServicesMoody();
    static void PlayPrank(Application&, Books&);
};
