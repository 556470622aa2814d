// What managers say of their own data when a designer makes a mistake: --check-content tells him where.
#include "app/CheckContent.h"
#include "engine/system/Application.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/hero/KnackData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/HeroTreeNode.h"
#include "game/level/enemies/kinds/EnemyData.h"
#include "game/perks/data/PerkProgressionSO.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/LockLevel.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/quests/QuestData.h"
#include "game/startup/intro/BuildScenes.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/Find.h"
#include <gtest/gtest.h>

namespace {

// Loads a game, spoils one piece of its content at a time and checks that the mistake is reported
// in the expected words. Judge hands a fresh Listing to the asset's own FindMistakes, and the
// Listing gathers each report as a line, so an empty string means that nothing was found. Several
// tests first expect that empty string from the untouched assets; otherwise a report seen later
// might not come from the spoiling. A way through the scenes has no single asset to judge, so that
// test walks into the game instead and reads where it got stuck.
struct Listing : Mistakes {
    std::string all;
    // Each report ends with a line break, so a test that compares the whole listing with EXPECT_EQ
    // must end its text with "\n", too.
    void Add(std::string_view field, std::string_view what) override { all += fmt::format("{}: {}\n", field, what); }
};

// Takes any asset whose FindMistakes accepts a Mistakes. The listing is new with each call, so
// results never pile up, and several can be joined with + and compared with "" in one go.
template <class T>
std::string Judge(const T& asset) {
    Listing found;
    asset.FindMistakes(found);
    return found.all;
}

TEST(MistakesTest, ATreeThatNobodyCouldLearnIsNamed) {
    Application game({.seed = 3});
    auto& tree = Find<HeroTree>("WalkerTree");
    ASSERT_EQ(Judge(tree), "");
    auto& nodes = tree.nodes;
    // The lambdas hold references and run only in the loop below, so nothing is changed while the
    // table is built, and nodes.back() is looked up in the restored tree.
    struct { const char* named; std::function<void()> happens; } cases[] = {
        {"two nodes have the same id", [&] { nodes[2].id = nodes[1].id; }},
        {"a node has no id", [&] { nodes[1].id = ""; }},
        {"nothing leads to", [&] { nodes[0].children.clear(); }},
        {"needs a price", [&] { nodes[1].FoodCoast.clear(); }},
        {"leads to nobody, which is no node", [&] { nodes[1].children = {"nobody"}; }},
        {"must lead to the next line", [&] { nodes[0].children.push_back(nodes.back().id); }},
        {"stands where another node of its line does", [&] { nodes[1].Position = nodes[2].Position; }}};
    for (auto& [named, happens] : cases) {
        // A copy of all nodes, put back after each case: "nodes" refers to the tree's own list, so
        // without this the mistakes would add up and a later case could pass thanks to an earlier
        // one.
        auto good = nodes;
        happens();
        // Looks for a part of the listing only, because one broken link may bring further reports
        // about other nodes.
        EXPECT_NE(Judge(tree).find(named), std::string::npos) << named << "\n" << Judge(tree);
        nodes = good;
    }
}

TEST(MistakesTest, AKnackThatLeavesNoWaitIsNamed) {
    Application game({.seed = 3});
    auto& faster = Find<KnackData>("RangerKnack");
    faster.Percent = 2;
    EXPECT_NE(Judge(faster).find("no wait would be left"), std::string::npos);
    // The same Percent of 2 is now fine, so the check must depend on the Type and not on the
    // number alone.
    faster.Type = KnackType::ImprovedAttack;
    EXPECT_EQ(Judge(faster), "") << "twice the damage is no mistake";
}

TEST(MistakesTest, WhomNobodyCouldGetIsNamed) {
    Application game({.seed = 3});
    auto& perks = Find<PerksManagerSO>("Perks");
    auto& roster = *TheAllies().roster;
    auto& progression = *perks.perks[0]->progression;
    EXPECT_EQ(Judge(perks) + Judge(roster) + Judge(progression), "");
    perks.perks[1]->Id = perks.perks[0]->Id;
    // A perk made on the spot, with nothing filled in, stands for one that was added and
    // forgotten.
    perks.perks.push_back(&Statics<Content>().Make<PerkSO>("Idle"));
    // The report carries the place in the list, counted from 0, and blames the later of the two
    // perks that share an Id.
    EXPECT_NE(Judge(perks).find("perks/1: \"@" + perks.perks[1]->name + "\" has the Id of another one"), std::string::npos);
    EXPECT_NE(Judge(perks).find("\"@Idle\" does nothing in battle"), std::string::npos);
    auto& late = Find<EnemyData>("Jogger");
    EXPECT_EQ(Judge(late), "");
    late.Among.reset();
    EXPECT_NE(Judge(late).find("no wave names him"), std::string::npos);
    // The name is copied before the entry leaves the list, since back() would name another ally
    // afterwards.
    std::string last = roster.allies.back()->name;
    roster.allies.pop_back();
    EXPECT_EQ(Judge(roster), "allies: leaves out \"@" + last + "\", whom no player meets: let it join the end of this list\n");
    // One shorter than "duplicates" is the smallest step over the limit. This needs at least one
    // duplicate: with none, size() - 1 would wrap round to a huge number.
    progression.materials.resize(progression.duplicates.size() - 1);
    EXPECT_EQ(Judge(progression), "materials: must be at least as long as \"duplicates\"\n");
}

TEST(MistakesTest, AWayThatLeadsIntoNoLevelIsNamed) {
    // Runs once with all scenes and once without the last one, so that both the silence and the
    // complaint are checked.
    for (bool isWhole : {true, false}) {
        Application game({.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
        // The scene has to go before WalkIn starts, which returns an empty string if the player
        // arrives and otherwise tells what he is stuck at.
        if (!isWhole) Find<BuildScenes>("BuildScenes").scenes.pop_back();
        LogCapture log;
        std::string stuck = WalkIn(game);
        EXPECT_EQ(stuck.empty(), isWhole) << stuck;
        EXPECT_EQ(stuck.find("\"Consent\"") != stuck.npos, !isWhole) << stuck;
    }
}

/// A designer who moves a lock, or has a quest ask for something new, may close the way for all players.
TEST(MistakesTest, WhatIsAskedForBeforeItOpensIsNamed) {
    Application game({.seed = 3});
    auto& quests = Find<QuestConfiguration>("QuestChain");
    auto& daily = Find<KV_MissionsManagerSO>("DailyMissions");
    EXPECT_EQ(Judge(quests) + Judge(daily) + Judge(Find<KV_MissionsManagerSO>("WeeklyMissions")), "");
    // Places in the list count from 0, so Quests/39 is Quest40. With the lock at quest 60, the tab
    // it needs would open twenty quests too late.
    Find<TabLockedButton>("ChallengesLock").questNumber = 60;
    EXPECT_EQ(Judge(quests), "Quests/39: \"@Quest40\" can't be done when it comes: \"@ChallengesTab\" opens with quest 60\n");
    // Put back to a number without complaint, because the next check compares the whole listing
    // and has room for the Canteen's line only.
    Find<TabLockedButton>("ChallengesLock").questNumber = 20;
    Find<LockLevel>("CanteenLock").Level = 150;
    EXPECT_EQ(Judge(quests), "Quests/120: \"@Quest121\" can't be done when it comes: \"@Canteen\" opens at level 150\n");
    // A mission can be right in one list and wrong in another: the weekly one raises no complaint
    // among the weekly missions, but the daily ones are asked for from level 6 on.
    daily.missions.push_back(&Find<KV_MissionSO>("WeeklyGather"));
    EXPECT_NE(Judge(daily).find("\"@WeeklyGather\" is asked for from level 6 on, but \"@CampTab\" opens at level 35"), std::string::npos) << Judge(daily);
}

/// All this runs, and players get nothing for it.
TEST(MistakesTest, WhatIsEasilyForgottenIsNamed) {
    Application game({.seed = 3});
    auto& building = Find<BuildingData>("Canteen");
    building.ExperiencePerGathered = 0;
    EXPECT_NE(Judge(building).find("ExperiencePerGathered: the camp learns nothing"), std::string::npos);
    auto& mission = Find<KV_MissionSO>("DailyKill");
    mission.MissionType = KV_MissionType::Custom;
    EXPECT_NE(Judge(mission).find("MissionType: it would never be done"), std::string::npos);
    auto& quest = Find<QuestData>("Quest2");
    // The text is looked up by "quest." and the name of the type; a number without a name leaves
    // just "quest.", and that is what the report shows.
    quest.QuestType = QuestType{99};  // a new kind that has no name yet
    EXPECT_NE(Judge(quest).find("QuestType: there is no text \"quest.\""), std::string::npos);
}

}  // namespace
