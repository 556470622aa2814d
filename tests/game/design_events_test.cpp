// Analytics events that only data describes: what raises them, which values go along, and what a remote service may set.
#include "engine/data/Template.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/system/Log.h"
#include "game/analytics/design/KV_AnalyticsManager.h"
#include "game/core/economy/KV_Currency.h"
#include "tests/RestartableGame.h"
#include "tests/WriteContent.h"

namespace {

using Manager = Kestrov::Analytics::KV_AnalyticsManager;

class DesignEventsTest : public RestartableGame {
protected:
    void SetUp() override {
        Restart();
        WriteContent(R"({
            "SharedString": {"Texts": {}}, "SharedInt": {"Level": {"value": 4}, "Whole": {}}, "SharedBool": {"Flag": {"value": true}},
            "SharedFloat": {"Gold": {"value": 100}, "Part": {}}, "KV_Currency": {"Money": {}},
            "SharedVoidEvent": {"Start": {}, "First": {}, "Second": {}, "Third": {}},
            "InstallSettings": {"Install": {"designConfigs": {"whole": "12", "part": "-2", "flag": "True"}}},
            "Kestrov.Analytics.KV_AnalyticsManager": {"Events": {
                "progressionEvents": [{"trigger": "@First", "status": "Fail",
                    "progression01": {"name": "level", "type": "IntFormat", "intValue": "@Level"}, "customFields": [
                    {"name": "seconds", "type": "Timer", "timerKey": "run", "useEvents": true, "startEvent": "@Start"},
                    {"name": "same", "type": "Timer", "timerKey": "run"}, {"name": "other", "type": "Timer", "timerKey": "never"},
                    {"name": "at", "type": "Vector2", "vector2Value": [1.5, 2]}, {"name": "flag", "type": "Bool", "boolValue": "@Flag"}]}],
                "resourceEvents": [{"trigger": "@First", "currency": "@Gold", "itemType": "battle", "itemId": "one", "showBalance": true},
                    {"trigger": "@Second", "currency": "@Gold", "itemType": "shop"}, {"trigger": "@Third", "currency": "@Money", "itemType": "road"}],
                "ltvEvents": [{"part1": "ltv", "part2": "ads", "part3": "rv", "level": "@Level", "eventValue": 0.25}]
            }},
            "Template": {
                "Loader": {"KV_AnalyticsLoader": {"managers": ["@Events"]}},
                "Setter": {"KV_DesignRemoteConfigsSetter": {"maxWaitTimeForInitialization": 1,
                    "onComplete": [{"call": "@Level.SetValue", "with": [99]}], "initializers": [
                    {"type": "Int", "key": "whole", "initializeInt": [{"call": "@Whole.SetValue"}]},
                    {"type": "Float", "key": "part", "initializeFloat": [{"call": "@Part.SetValue"}]},
                    {"type": "Bool", "key": "flag", "initializeBool": [{"call": "@Flag.SetValue"}]},
                    {"key": "none", "defaultValue": "usual", "initializeString": [{"call": "@Texts.SetValue"}]}]}}
            }})");
    }
    static void Raise(std::string_view event) { Find<SharedVoidEvent>(event).Raise(); }
    static std::vector<std::string> ReadNames() {
        std::vector<std::string> names;
        for (auto& report : Reports::GetAll()) names.push_back(report.name + " " + report.GetText("amount"));
        return names;
    }
};

TEST_F(DesignEventsTest, AChangeIsReportedOnceByTheFirstWhoIsAsked) {
    auto& gold = Find<SharedFloat>("Gold");
    SceneObject& loader = Find<Template>("Loader").Instantiate();
    Raise("Second");
    gold.SetValue(130);
    Raise("Second");
    Raise("Second");
    gold.SetValue(90);
    Raise("Second");
    TheWorld().Destroy(loader);
    game->Run(0.1);
    gold.SetValue(10);
    Raise("Second");
    EXPECT_EQ(ReadNames(), (std::vector<std::string>{"Source:Gold:shop: 30", "Sink:Gold:shop: 40"}));
    EXPECT_EQ(Statics<DesignEvents>().resourceCurrencies, (std::vector<std::string>{"Gold", "Money"}));
}

TEST_F(DesignEventsTest, AWalletMayHoldMoreThanAFloat) {
    Find<Template>("Loader").Instantiate();
    for (double amount : {3e40, 1e40}) {
        Find<KV_Currency>("Money").SetValue(amount);
        Raise("Third");
    }
    EXPECT_EQ(ReadNames().size(), 2u);
    EXPECT_DOUBLE_EQ(std::stod(Reports::Find("Sink:Money:road:")->GetText("amount")), 2e40);
}

TEST_F(DesignEventsTest, WhatGoesAlongIsReadWhenItIsSent) {
    LogCapture log;
    Find<Template>("Loader").Instantiate();
    Raise("Start");
    game->Run(3.5);
    Find<SharedInt>("Level").SetValue(7);
    Find<SharedFloat>("Gold").SetValue(80);
    Raise("First");
    EXPECT_TRUE(log.Has("ProgressionEvent Fail - level 007 - seconds=3, same=3, other=0, at=x1.5 y2, flag=True"));
    EXPECT_TRUE(log.Has("ResourceEvent Gold Sink - Amount -20 - Type battle - Id one - Balance 80"));
    EXPECT_EQ(Reports::Find("Fail:level 007")->GetText("seconds"), "3");
    Find<Manager>("Events").SendLTVEvent(0);
    Find<Manager>("Events").SendLTVEvent(1);
    EXPECT_EQ(Reports::Find("ltv:ads 007:rv")->GetText("value"), "0.25");
    EXPECT_TRUE(log.Has("LTV Event index out of range: </color>1"));
}

TEST_F(DesignEventsTest, ValuesFromAfarComeOnceAndOnlyWhereTheyFit) {
    LogCapture log;
    Find<Template>("Setter").Instantiate();
    game->Run(0.5);
    EXPECT_EQ(Find<SharedInt>("Whole").GetValue(), 0) << "the service hasn't started yet";
    Statics<DesignEvents>().Initialize();
    game->Run(2);
    EXPECT_EQ(Find<SharedInt>("Whole").GetValue(), 12);
    EXPECT_EQ(Find<SharedFloat>("Part").GetValue(), 0);
    EXPECT_FALSE(Find<SharedBool>("Flag").GetValue());
    EXPECT_EQ(Find<SharedString>("Texts").GetValue(), "usual");
    EXPECT_EQ(Find<SharedInt>("Level").GetValue(), 99);
    EXPECT_FALSE(log.Has("not connected"));
}

TEST_F(DesignEventsTest, ASilentServiceLeavesTheDefaults) {
    LogCapture log;
    Find<Template>("Setter").Instantiate();
    game->Run(1.5);
    EXPECT_EQ(Find<SharedInt>("Level").GetValue(), 99);
    EXPECT_TRUE(log.Has("KV: GA Remote Configs not connected."));
}

}  // namespace
