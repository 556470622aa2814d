// A random test of payments and rewards, --mischief: many short games in which everything goes wrong that can. The player taps
// like a child, starts at any level, rich or poor, and the game is killed at any frame; hours pass in a moment, videos and
// purchases come late, twice or never, and coupons arrive while he waits for a video. He must never lose what he has paid for,
// nor get anything twice: the Books check that.
//   ./play --mischief 200 --seed 1     a finding names its seed: --mischief 1 --seed 137 plays that game again
#pragma once
#include "app/record/Books.h"
#include "engine/system/Application.h"

class Mischief {
public:
    static void Play(std::uint64_t seed, const std::filesystem::path& data, Books&);  // one game with its restarts

private:
    static void PlayLife(Application&, Books&, bool isFirst);  // until the game quits or is killed
    static void BeginSomewhere(Application&);
    static void MakeServicesMoody();
    static void PlayPrank(Application&, Books&);
};
