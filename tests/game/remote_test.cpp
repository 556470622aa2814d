// Remote values, the groups of experiments, and what services learn of the player.
#include "engine/prefs/Preferences.h"
#include "engine/services/Analytics.h"
#include "engine/services/RemoteSuite.h"
#include "engine/system/Log.h"
#include "game/analytics/KV_Analytics.h"
#include "game/analytics/hub/KV_AttributionRevenue.h"
#include "game/startup/remote/KV_DeepLinkUserType.h"
#include "game/startup/remote/KV_ServiceSuiteInit.h"
#include "game/startup/remote/KV_ServiceSuiteRemoteVariables.h"
#include "tests/StartedGame.h"
#include <thread>

namespace {

// Starts the game with chosen answers from the remote services and checks what its shared
// variables hold afterwards. A test first creates the Application, then writes into Server() or
// scripts a service, and only then calls Enter, because the startup is what fetches and applies
// the values. Tests that create several Applications from the same options check what one start
// leaves for the next. The last ones follow a deep link and the ad revenue events on their way to
// the attribution service.
class Remote : public Startup {
protected:
    static auto& Server() { return Find<RemoteValues>("Server").values; }
    static float SecondsBetweenAds() { return Find<SharedFloat>("SecondsBetweenInterstitials").GetValue(); }
    static int LevelWithAds() { return Find<SharedInt>("InterstitialsFromLevel").GetValue(); }
};

TEST_F(Remote, ValuesFromAfarHoldFromTheFirstLevelOnAndWithoutANetwork) {
    // The second pass has no network and a server that says 1, so the 90.5 it finds can only come
    // from the first.
    for (bool isOffline : {false, true}) {
        Application game(options);
        if (isOffline) Services::Script({.to = "suite.fetch", .failure = ServiceError::Request});
        Server()["SecondsBetweenInterstitials"] = isOffline ? "1" : "90.5";
        Server()["RVBudget"] = "9,100";
        Enter(game);
        EXPECT_EQ(SecondsBetweenAds(), 90.5f);
        EXPECT_EQ(Find<SharedString>("RVBudget").GetValue(), "9,100");
        EXPECT_EQ(LevelWithAds(), 20) << "the server says nothing of it";
        EXPECT_EQ(KV_ServiceSuiteInit::AnalyticsExperiments(), "multitest_1:control");
    }
}

TEST_F(Remote, WhatComesTooLateHoldsFromTheNextStartOn) {
    // Each of these steps of the startup is held back by 3 s in turn.
    for (auto* late : {"suite.dependencies", "suite.defaults", "suite.fetch", "suite.activate"}) {
        // Each step begins with a player who has nothing stored. The two starts below share what
        // is stored: the first plays with the default of 600, the second with the 90 that came too
        // late for the first.
        std::filesystem::remove_all(data);
        for (float expected : {600.f, 90.f}) {
            Application game(options);
            Services::Script({.to = late, .delaySeconds = 3});
            Server()["SecondsBetweenInterstitials"] = "90";
            EXPECT_LE(Enter(game), 4) << late;
            // By now the late answer has come, and still the value must not change before the next
            // start.
            game.Run(3);
            EXPECT_EQ(SecondsBetweenAds(), expected) << late << ": nothing changes under a player who fights";
            EXPECT_TRUE(KV_ServiceSuiteInit::isServiceSuiteAnalyticsInitialized()) << late;
        }
    }
}

TEST_F(Remote, AGroupOfPlayersHasItsOwnValues) {
    // The name of the group must match in its case too: only "fewer_ads" brings 900.
    for (auto& [group, seconds] : std::map<std::string, float>{{"fewer_ads", 900}, {"Fewer_Ads", 600}, {"control", 600}}) {
        Application game(options);
        Server()["multitest_1"] = group;
        // Spaces around an entry are cut off, the one within "two words" stays.
        Server()["suite_exp"] = " one:a , two words:b";
        Enter(game);
        EXPECT_EQ(SecondsBetweenAds(), seconds) << group;
        EXPECT_EQ(KV_ServiceSuiteInit::AnalyticsExperiments(), "one:a,two words:b");
    }
}

TEST_F(Remote, AWrongValueKeepsThePlayersGameWhole) {
    Application game(options);
    LogCapture log;
    Server()["InterstitialsFromLevel"] = "2.5";
    Server()["SecondsBetweenInterstitials"] = "90";
    EXPECT_LE(Enter(game), 5);
    EXPECT_EQ(LevelWithAds(), 20);
    // This value is good, but it is applied after the bad one, and the first failure ends the
    // applying.
    EXPECT_EQ(SecondsBetweenAds(), 600) << "what comes after it is not trusted either";
    EXPECT_TRUE(log.Has("Value '2.5' is not compatible with IntVariable"));

    SharedIntList list;
    list.SetValue({1});
    // The rows build on each other: "5, 6,x" has one bad entry, so the whole list stays at the 3
    // and 4 of the row before.
    for (auto& [text, numbers] : std::vector<std::pair<std::string, std::vector<int>>>{{"3,4", {3, 4}}, {"5, 6,x", {3, 4}}, {" 7", {7}}}) {
        KV_ServiceSuiteRemoteVariables::Apply(list, text);
        EXPECT_EQ(list.GetItems(), numbers) << text;
    }
}

TEST_F(Remote, WhatTheGameMayHaveChangedYieldsOnlyToARealValue) {
    Application game(options);
    LogCapture log;
    auto& suite = Statics<RemoteSuite>();
    // The names of these variables are the keys under which their remote values are looked up.
    SharedBool asks;
    SharedString campaigns;
    asks.name = "pn_coldstart";
    campaigns.name = "pn_config";
    struct Case { std::string sent; bool asks; std::string campaigns; };
    // Nothing sent and "maybe" leave the flag as it was, "0" and "TRUE" set it. " NULL" leaves the
    // flag alone too, but empties the text.
    for (auto& [sent, expected, text] : {Case{"", true, "pn01"}, {"0", false, "0"}, {"TRUE", true, "TRUE"}, {"maybe", true, "maybe"}, {" NULL", true, ""}}) {
        Server().entries.clear();
        for (auto* key : {"pn_coldstart", "pn_config"}) if (!sent.empty()) Server()[key] = sent;
        // Set anew in each round, so that a value that was kept isn't mistaken for one from the
        // round before.
        asks.SetValue(true);
        campaigns.SetValue("pn01");
        // The order counts: fetched values must be activated before Apply can see them, and each
        // of the two requests gets some steps to finish.
        suite.Fetch();
        game.Run(0.1);
        suite.Activate();
        game.Run(0.1);
        KV_ServiceSuiteRemoteVariables::Apply(std::vector<Ref<SharedBool>>{&asks});
        KV_ServiceSuiteRemoteVariables::Apply(std::vector<Ref<SharedString>>{&campaigns});
        EXPECT_EQ(asks.GetValue(), expected) << sent;
        EXPECT_EQ(campaigns.GetValue(), text) << sent;
    }
    EXPECT_TRUE(log.Has("invalid Boolean"));
}

TEST_F(Remote, WhoCameForARewardIsKnownFromThenOn) {
    for (bool isFirst : {true, false}) {
        Application game(options);
        Enter(game);
        EXPECT_EQ(KV_DeepLinkUserType::INCENTIVIZED(), !isFirst);
        EXPECT_EQ(bool(Reports::Find("user property behaviour")), !isFirst);
        // Only a first start listens for the link; the second already knows the answer from what
        // was stored.
        auto tell = Statics<Attribution>().onDeferredDeepLink;
        EXPECT_EQ(bool(tell), isFirst);
        // The link arrives on another thread. The steps after it give the game the time to take it
        // over.
        if (tell) std::thread(tell, "ashwalk://start?source=isincent").join();
        game.Run(0.1);
        EXPECT_TRUE(KV_DeepLinkUserType::INCENTIVIZED());
    }
}

TEST_F(Remote, PaidAdsWaitForTheServiceInTheirOrder) {
    Application game(options);
    LogCapture log;
    auto pay = [](double revenue) {
        AdRecord shown{.unit = "u", .placement = "zol_1", .format = "rewarded", .revenue = revenue};
        KV_Analytics::AdImpressionEvent(std::make_shared<AdRecord>(shown), "Slot");
    };
    pay(9);  // nobody listens yet
    KV_AttributionRevenue::Initialize("player");
    // The events 0 to 512, one that fails and the 1000 make 515 for a queue of 512. So 0, 1 and 2
    // fall out, and 3 is the first to be sent.
    for (int i = 0; i < 513; ++i) pay(i);
    // These take no place in the queue, else more of the old ones would have been dropped.
    for (double wrong : {-1.0, double(NAN), double(INFINITY)}) pay(wrong);
    EXPECT_FALSE(Reports::Find("ad revenue"));
    bool hasFailed = false;
    // Throws at its first call only and reports no revenue itself, so 510 events before it and one
    // after it make the 511. The 1000 must still arrive behind it.
    KV_AttributionRevenue::Enqueue([&] { if (!std::exchange(hasFailed, true)) throw std::runtime_error("busy"); });
    pay(1000);
    Statics<Attribution>().Initialize();
    game.Run(0.2);
    std::vector<std::string> sent;
    for (auto& report : Reports::GetAll()) if (report.name == "ad revenue") sent.push_back(report.GetText("revenue"));
    ASSERT_EQ(sent.size(), 511u);  // besides the one that failed
    EXPECT_EQ(sent.front(), "3");
    EXPECT_EQ(sent.back(), "1000");
    EXPECT_TRUE(log.Has("dropped oldest") && log.Has("Event pending: busy"));
    // The slot given with the call is reported, not the placement within the record.
    EXPECT_EQ(Reports::Find("ad revenue")->GetText("placement"), "Slot");
    EXPECT_FALSE(Reports::Find("ad_impression")) << "the suite isn't ready";
}

}  // namespace
