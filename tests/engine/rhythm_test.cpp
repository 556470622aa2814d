// How evenly pictures follow each other on displays of all kinds.
#include "engine/view/Rhythm.h"
#include <gtest/gtest.h>
#include <cmath>

TEST(Rhythm, EachPictureStaysAsLongAsTheOthersOnAnyDisplay) {
    struct { double rate; int wanted, refreshes; } cases[] = {
        {50, 60, 1}, {60, 60, 1}, {75, 60, 1}, {90, 60, 1}, {90.02, 60, 1}, {100, 60, 2}, {120, 60, 2},
        {144, 60, 2}, {165, 60, 3}, {240, 60, 4}, {60, 30, 2}, {75, 30, 2}, {144, 30, 5}};
    for (auto [rate, wanted, refreshes] : cases) {
        double last = 0;  // in refreshes
        for (int picture = 0; picture < 60; ++picture) {
            double drawn = last + (picture % 3 + 1) * 0.2 * refreshes;  // some take longer
            double given = std::max(drawn, last + Rhythm::GetSecondsToWait(rate, wanted) * rate);
            double shown = std::ceil(given);
            EXPECT_EQ(shown - last, refreshes) << rate << " Hz, " << wanted << " wanted";
            last = shown;
        }
    }
    EXPECT_NEAR(Rhythm::GetSecondsToWait(0, 60), 1. / 60, 0.002) << "a display that doesn't say";
}
