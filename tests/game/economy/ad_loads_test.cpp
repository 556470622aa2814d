// The order in which ads are loaded: those that a player waits for first, none twice, and failed ones again after ever longer pauses.
#include "game/ads/core/AdLoadScheduler.h"
#include <gtest/gtest.h>

namespace {

using Format = AdLoadScheduler::Format;
using Priority = AdLoadScheduler::Priority;

class AdLoadsTest : public testing::Test {
protected:
    AdLoadScheduler loads{{"banner", "interstitial", "video"}};
    double now = 0;
    std::int64_t frame = 0;
    std::set<Format> ready;
    std::vector<std::pair<Format, double>> begun;  // and when

    void Ask(Format format, Priority priority = Priority::Preload) { loads.Request(format, priority, now, frame, "test"); }
    /// Runs for that long, with twenty frames a second, and returns which formats began to load.
    std::vector<Format> Run(double seconds, bool isAllowed = true) {
        begun.clear();
        for (double end = now + seconds; now < end - 1e-6; now += 0.05, ++frame)
            if (auto start = loads.TryStart(now, frame, isAllowed, [this](Format one) { return ready.contains(one); })) begun.emplace_back(start->Format, now);
        std::vector<Format> formats;
        for (auto& [format, when] : begun) formats.push_back(format);
        return formats;
    }
    void End(Format format, bool hasSucceeded) { loads.Complete(format, loads.GetUnit(format), hasSucceeded, now, frame, format != Format::Banner); }
};

TEST_F(AdLoadsTest, OneAfterTheOtherAndFirstWhatSomebodyWaitsFor) {
    Ask(Format::Banner);
    Ask(Format::Interstitial);
    Ask(Format::Rewarded);
    Ask(Format::Rewarded, Priority::Demand);
    EXPECT_EQ(loads.Coalesced, 1);
    EXPECT_TRUE(Run(600, false).empty()) << "something covers the game";
    EXPECT_TRUE(Run(0.05).empty()) << "it must last";
    EXPECT_EQ(Run(1), (std::vector{Format::Rewarded, Format::Banner, Format::Interstitial}));
    for (int i : {1, 2}) EXPECT_GE(begun[i].second - begun[i - 1].second, 0.25 - 1e-6);
    for (Format one : {Format::Banner, Format::Interstitial, Format::Rewarded}) End(one, true);

    Ask(Format::Interstitial);
    Ask(Format::Rewarded);
    ready.insert(Format::Interstitial);
    EXPECT_EQ(Run(1), std::vector{Format::Rewarded}) << "the other is there already";
}

TEST_F(AdLoadsTest, WhatFailsComesBackEverLaterButNoBanner) {
    Ask(Format::Rewarded);
    Ask(Format::Banner);
    Run(1);
    End(Format::Banner, false);
    for (double pause : {2, 4, 8, 16, 32, 64, 64, -1, 2}) {
        End(Format::Rewarded, pause < 0);
        double since = now;
        if (pause < 0) Ask(Format::Rewarded);  // a success, and the next one
        EXPECT_EQ(Run(70), std::vector{Format::Rewarded});
        if (pause > 0) EXPECT_NEAR(begun[0].second - since, pause, 0.06);
    }
    for (int failures = 0; failures < 5; ++failures) {
        End(Format::Rewarded, false);
        Run(70);
    }
    End(Format::Rewarded, false);
    Run(1);
    Ask(Format::Rewarded, Priority::Demand);
    EXPECT_EQ(Run(0.2), std::vector{Format::Rewarded}) << "a player waits";
    loads.Disable(Format::Rewarded);
    Ask(Format::Rewarded);
    EXPECT_TRUE(Run(70).empty());
}

}  // namespace
