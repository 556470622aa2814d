#include "engine/system/Application.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/level/sheet/LevelsSheetImporter.h"
#include "tests/Find.h"
#include <gtest/gtest.h>

TEST(LevelSheet, ARowBecomesALevel) {
    LevelsSheetImporter sheet("\xEF\xBB\xBF" "Environment,HordesAmount,Horde1,Horde2,IngotsReward\r\n"
                              "Snowy Woods,3,\"3,0,5-8,0,1\",\"0,0,12,0,0\",40\n"
                              "Office,,,,12");
    ASSERT_EQ(sheet.GetLevels().size(), 2u);
    auto& level = *sheet.GetLevels()[0];
    EXPECT_EQ(level.Environment, LevelEnvironment::SnomyWoods);
    EXPECT_EQ(level.SurvivedAward.Value, 40);
    EXPECT_EQ(level.SurvivedAward.Currency, Currency::Ingot);
    ASSERT_EQ(level.Slots.size(), 3u) << "the first horde comes again";
    auto& first = level.Slots[2].SlotEnemies.CommonEnemies;
    EXPECT_EQ(first.entries.size(), 3u);
    EXPECT_EQ(first.Find(EnemyClass::Dog)->AmountEnemies, 3);
    EXPECT_EQ(first.Find(EnemyClass::Undead)->RandAmountEnemies, (Vector2Int{5, 8}));
    EXPECT_EQ(sheet.GetLevels()[1]->Environment, LevelEnvironment::Woods);
    EXPECT_EQ(sheet.GetLevels()[1]->SurvivedAward.Value, 12);
}

TEST(LevelSheet, SaysWhereItIsWrong) {
    for (auto* row : {"Street,x,0", "Street,1,1,\"1,2\"", "Street,1,1,\"1,2,3,4,many\""}) {
        EXPECT_THROW(LevelsSheetImporter(std::string("Environment,IngotsReward,HordesAmount,Horde1\n") + row), std::runtime_error) << row;
    }
}

/// Beyond the last level some levels come again, whatever the table says about the first of these.
TEST(LevelSheet, ARoadGoesOnBeyondItsLastLevel) {
    LevelPack road;
    std::vector<LevelConfiguration> levels(3);
    for (auto& level : levels) road.Levels.emplace_back(&level);
    struct { int number, loopFrom, index; } cases[] = {{1, 1, 0}, {3, 1, 2}, {4, 1, 1}, {5, 1, 2}, {6, 1, 1}, {4, 0, 0}, {5, 2, 2}, {5, 9, 2}, {4, -1, 0}};
    for (auto [number, loopFrom, index] : cases) EXPECT_EQ(road.GetLevel(number, loopFrom).Get(), &levels[index]) << number << ' ' << loopFrom;
    EXPECT_FALSE(road.GetLevel(0, 1));
}

TEST(LevelSheet, ItsLevelsArePlayedInPlaceOfTheRoads) {
    Application game{{.simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    LevelsSheetImporter sheet("Environment,IngotsReward\nPort,12\nBeach,20");
    sheet.PlayOnRoad();
    auto& levels = Find<LevelPack>("Road").Levels;
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(levels[1].Get(), sheet.GetLevels()[1].get());
}
