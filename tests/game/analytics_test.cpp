// The analytics reports of a game, read as analysts would: from the file that "--reports" writes.
#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/data/Json.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/services/Reports.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/analytics/milestones/InstallAttributionStore.h"
#include "game/analytics/tracking/KV_DailyActiveDaysTracker.h"
#include "game/analytics/tracking/TutorialInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/boosts/UIPopupBoosts.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_IDGenerator.h"
#include "tests/ByTap.h"
#include "tests/RestartableGame.h"
#include "tests/RunUntil.h"
#include <fstream>
#include <map>
#include <sstream>

namespace {

class AnalyticsTest : public RestartableGame {
protected:
    void Start() {
        Begin({.seed = 5});
        Reports::WriteTo(data);
        game->LoadScene("05_Main");
        WaitForLevel();
    }
    void WaitForLevel() {
        game->Run(1);
        ASSERT_TRUE(RunUntil(*game, [] { return State() == KV_GameState::Playing; }, 60));
    }
    void Raise(const char* event) {
        Statics<Content>().Find<SharedVoidEvent>(event)->Raise();
        game->Run(0.1);
    }
    static KV_GameState State() { return TheRun().gameState->GetValue(); }

    /// Each report whose name begins so, with the values of these keys: "level_end 1 lose".
    std::vector<std::string> Read(std::string_view beginning, std::initializer_list<const char*> keys) const {
        std::vector<std::string> found;
        std::ifstream file(data / "reports.jsonl");
        for (std::string line; std::getline(file, line);) {
            Report report{.values = Reports::FromText(line)};
            std::string text = report.GetText("report");
            if (!text.starts_with(beginning)) continue;
            for (auto* key : keys) if (report.values.Find(key)) text += " " + report.GetText(key);
            found.push_back(text);
        }
        return found;
    }
};

TEST_F(AnalyticsTest, ADayCountsOnceAndOnlyWhenSomebodyPlays) {
    struct { const char* time; int day; } cases[] = {
        {"2026-01-05T08:00:00", 0}, {"2026-01-05T22:00:00", 0}, {"2026-01-09T08:00:00", 1}, {"2026-01-10T08:00:00", 2}};
    for (auto [time, day] : cases) {
        Begin({.simulated = DateTime::Parse(time)});
        KV_DailyActiveDaysTracker::Initialize();
        EXPECT_EQ(KV_DailyActiveDaysTracker::ActiveDay(), day) << time;
    }
}

TEST_F(AnalyticsTest, EveryLevelThatBeganEndsOnce) {
    Start();
    TheRun().requestLevelLose->Raise();
    TheRun().requestRestartLevel->Raise();
    WaitForLevel();
    TheRun().requestLevelWin->Raise();
    TheRun().requestNextLevel->Raise();
    WaitForLevel();
    TheRun().requestRestartLevel->Raise();
    WaitForLevel();
    game->Pause(true);
    game->Pause(false);
    Start();  // in the middle of the level
    std::vector<std::string> expected{
        "level_start 1 1 0", "level_end 1 1 1 lose", "level_start 1 2 1", "level_end 1 2 1 win", "level_start 2 1 0", "level_end 2 1 0 quit",
        "level_start 2 2 0", "level_exit 2 2 0", "level_reopen 2 2 0", "level_end 2 2 0 exit", "level_start 2 3 0"};
    EXPECT_EQ(Read("level_", {"level", "play_index", "lose_index", "result"}), expected);
    auto all = Read("", {"result", "user_id"});
    auto exit = std::ranges::find(all, "level_end exit");
    ASSERT_NE(exit, all.end());
    EXPECT_TRUE(std::prev(exit)->starts_with("common properties " + KV_IDGenerator::KV_ID())) << "a new run first says whose reports follow";
}

TEST_F(AnalyticsTest, TheRoadThatHeLeavesForAChallengeIsNotQuit) {
    Start();
    TheBattle().challengeMode->SetValue(true);
    TheRun().onLevelEnd->Raise();
    TheBattle().challengeMode->SetValue(false);
    TheRun().onLevelStart->Raise();
    TheRun().requestLevelLose->Raise();
    std::vector<std::string> expected{"level_end lose defeated_by_zombies"};
    EXPECT_EQ(Read("level_end", {"result", "lose_by"}), expected);
}

static std::vector<std::string> Split(const std::string& list) {
    std::vector<std::string> parts;
    std::stringstream stream(list);
    for (std::string part; std::getline(stream, part, ',');) parts.push_back(part);
    return parts;
}

/// Money also falls from each killed enemy: that is reported with the level.
TEST_F(AnalyticsTest, WhatIsToldOfAPlayerAddsUpToWhatHeHas) {
    Start();
    Autoplay::Begin();
    game->Run(1000);
    WaitForLevel();  // what a level brings is reported when its last panel closes
    std::map<std::string, double> told;
    for (int sign : {1, -1})
        for (auto& line : Read(sign > 0 ? "resource_earn" : "resource_spend", {"resource_name", "resource_amount"})) {
            auto words = line.substr(line.find(' ') + 1);
            auto names = Split(words.substr(0, words.find(' '))), amounts = Split(words.substr(words.find(' ') + 1));
            for (std::size_t i = 0; i < names.size(); ++i) told[names[i]] += sign * std::stod(amounts[i]);
        }
    for (auto currency : {Currency::Ingot, Currency::Coupon, Currency::Food, Currency::Material, Currency::Radio}) {
        std::string name(EnumName(currency));
        name[0] = char(std::tolower(name[0]));
        EXPECT_NEAR(told[name], GameBoxHelper::GetCurrency(currency)->Value(), 0.01) << name;
    }
    auto steps = Read("tutorial_action", {"tutorial_id", "action_cate", "action_name"});
    EXPECT_EQ(std::ranges::count(steps, "tutorial_action quest completed collect"), 1);
    auto clicks = Read("button_click", {"button_name"});
    EXPECT_EQ(std::ranges::count(clicks, "button_click quest_paper"), 1);
    EXPECT_EQ(std::ranges::count(clicks, "button_click bench_places"), 0);  // the player drags an ally from there, which is no click
    EXPECT_EQ(std::ranges::count(Read("screen_show", {"button_name"}), "screen_show "), 0) << "he had left that page by himself, long before";
}

TEST_F(AnalyticsTest, APurchaseIsToldWithTheLatestOfferThatShowsIt) {
    Start();
    TheRun().currentLevel->SetValue(9);
    auto& offers = *AssetsBox::i()->offerTracker;
    auto placeOf = [&](const char* pack) { return offers.GetPurchaseContext(pack).Placemnet; };
    offers.SendIAPShow("home_shop", "shop", "click", " extra_boost, ,skip_10,extra_boost");
    ByTap([this] { Raise("OpenBoosts"); });
    EXPECT_EQ(placeOf("extra_boost"), "popup_boost");
    TheWorld().Find<UIPopupBoosts>()->Close();
    game->Run(1);
    EXPECT_EQ(placeOf("extra_boost"), "home_shop");
    EXPECT_EQ(placeOf("food_xl"), "unknown");
    std::vector<std::string> expected{"iap_show home_shop extra_boost,skip_10", "iap_show popup_boost extra_boost"};
    EXPECT_EQ(Read("iap_show", {"placement", "pack_name"}), expected);
}

TEST_F(AnalyticsTest, TutorialsTellHowLongAPlayerStayed) {
    Start();
    auto& tutorial = *Statics<Content>().Find<TutorialInfoTrackSO>("TutorialTracker");
    TheBattle().inTutorial->SetValue(true);
    game->Run(2.5);
    tutorial.OnTutorialScreenExit.Raise({.PrevScreenName = "allies"});
    tutorial.OnTutorialScreenShow.Raise({.ScreenName = "merge", .ButtonName = "merge_button"});
    game->Run(1);
    game->Pause(true);
    game->Pause(false);
    std::vector<std::string> expected{"screen_exit allies 2500", "screen_show merge merge_button main 2500", "screen_exit merge 1000"};
    EXPECT_EQ(Read("screen_", {"screen_name", "button_name", "prev_screen_name", "prev_screen_duration"}), expected);
}

TEST_F(AnalyticsTest, WhereAPlayerCameFromIsKept) {
    Start();
    auto receive = [](Attribution::Attributes told) { Statics<Attribution>().onInstallAttribution(told); };
    EXPECT_EQ(InstallAttributionStore::Get("ua_network"), "Unattributed");
    receive({{{"network", "Big Organic Search"}, {"campaign_name", " "}}});
    EXPECT_EQ(InstallAttributionStore::Get("ua_campaign"), "Big Organic Search");
    receive({{{"source", "Posters"}, {"adset", "spring"}}});
    EXPECT_EQ(InstallAttributionStore::Get("ua_network"), "Posters");
    EXPECT_EQ(InstallAttributionStore::Get("ua_adgroup"), "spring");
    EXPECT_EQ(InstallAttributionStore::Get("ua_creative"), "Unavailable");
}

}  // namespace
