#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "game/ads/rewards/RewardConfiguration.h"
#include "game/camp/model/BuildingSaveData.h"
#include "game/camp/types.h"
#include "game/core/time/Period.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/facade/GameBoxHelper.h"
#include "game/expeditions/types.h"
#include "game/hero/HeroData.h"
#include "game/hero/types.h"
#include "game/migration/MigrateCloudSave.h"
#include "game/migration/OldAdDataMigration.h"
#include "game/migration/PrefsSave.h"
#include "game/migration/Steps.h"
#include "game/save/KV_SaveGroup.h"
#include "game/services/report/Encryption.h"
#include "tests/ForgetfulDisk.h"
#include "tests/RestartableGame.h"
#include <fstream>

/// A game that finds what old versions left.
class MigrationTest : public RestartableGame {
protected:
    Preferences &hidden, &plain;
    MigrationTest() : hidden((Begin(), Preferences::Hidden())), plain(Preferences::Plain()) {}

    static void Migrate() { TheWorld().Create("OldVersions").Add<MigrateCloudSave>(); }
    template <class T> static T Read(const char* group, const char* key, T otherwise = {}) { return Migration::GetGroup(group).Get(key, otherwise); }
};

TEST_F(MigrationTest, OldProgressIsWhereTheGameLooksForIt) {
    hidden.SetInt("STAT_ATTACK_LEVEL", 12);
    hidden.SetInt("CURRENT_INDEX_QUEST", 7);
    hidden.SetDouble("MISSION_QUEST_PROGRESS", std::numeric_limits<double>::infinity());
    hidden.SetText("SAVE_WORKERS", R"({"IndexAlly":3,"InWorking":true,"Place":"Lab"}%broken)");
    plain.SetInt("KV_TUTORIAL_COMPLETED_6", 1);
    PrefsSave::Set("TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_4", std::vector{0, 1, 2});
    plain.SetText("LAST_TIME_ON_OFFLINE_INCOME", "2026-01-04T20:00:00");
    hidden.SetText("ATIVE_BOOSTS_SAVE", R"({"Boost":1,"PastTime":30})");
    Migration::GetGroup("VideoSave").SetJson("Useds", R"({"SpeedBoost":{"Useds":3}})");
    Migrate();
    EXPECT_EQ((Read<KV_Dictionary<RewardRequest, RewardRecharge>>("VideoSave", "Useds").Get(RewardRequest::Speed2XBoost).Useds), 3);
    EXPECT_EQ(Read("StatUpgradesSave", "STAT_ATTACK_LEVEL", 0), 12);
    EXPECT_EQ(Read("QuestsSave", "Current", 0), 7);
    EXPECT_EQ(Read("QuestsSave", "Progress", 0.0), std::numeric_limits<float>::max());
    ASSERT_EQ(Read<std::vector<WorkerSave>>("WorkersSave", "Workers").size(), 1u) << "what can't be read is left out";
    EXPECT_EQ(Read<std::vector<std::string>>("TutorialSave", "Completeds"), std::vector<std::string>{"L6"});
    EXPECT_EQ(Read<std::vector<int>>("TutorialSave", "TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_L6"), (std::vector{0, 1, 2}));
    EXPECT_EQ(Read<std::string>("PlayerConfigs", "LastOfflineIncome"), "(2026-01-04T20:00:00)");
    for (auto* key : {"STAT_ATTACK_LEVEL", "CURRENT_INDEX_QUEST", "SAVE_WORKERS"}) EXPECT_FALSE(hidden.Has(key)) << key;
    auto& boost = *GameBoxHelper::GetBoost(BoostType(1));
    boost.Load();
    EXPECT_TRUE(boost.Active());
    EXPECT_EQ(boost.TimeRemaining(), float(boost.Duration.GetValue() - 30)) << "for the rest of its time";
    hidden.SetInt("STAT_ATTACK_LEVEL", 1);
    Migrate();
    EXPECT_EQ(Read("StatUpgradesSave", "STAT_ATTACK_LEVEL", 0), 12) << "only once";
}

/// Each loose value of old versions has a place in a group now.
TEST_F(MigrationTest, NothingThatAnOldPlayerHadIsLeftBehind) {
    struct Moved { const char *old, *group, *key; };
    const Moved numbers[] = {
        {"STAT_INCOME_LEVEL", "StatUpgradesSave", "STAT_INCOME_LEVEL"}, {"STAT_HEALTH_LEVEL", "StatUpgradesSave", "STAT_HEALTH_LEVEL"},
        {"CURRENT_HERO", "PlayerConfigs", "Hero"}, {"QUALITY_GAME", "PlayerConfigs", "QualityLevel"}, {"LAST_SPAWNED_CRATE", "PlayerConfigs", "LastCrate"},
        {"SAVE_LOCALE_ID", "PlayerConfigs", "Language"}, {"AMOUNT_TOTAL_ZOMBIES_KILLED", "PlayerConfigs", "AmountKilled"},
        {"CURRENT_DAY_DAILY_MISSIONS", "DailyMissionsSave", "CurrentDay"}, {"TOTAL_DAILY_MISSION_COMPLETED", "DailyMissionsSave", "TotalCompleted"},
        {"FREE_SUPPLIES_USED", "SuppliesSave", "FreeUseds"}, {"AMOUNT_SUPPLIES_OPENED", "SuppliesSave", "AmountOpened"},
        {"COUNT_TIMED_SUPPLY_COLLECTED", "StoreSave", "TimedSupplyCollected"},
        {"KV_Weapon_Equipped", "WeaponsSave", "Primary"}, {"KV_Weapon_Secondary_Equipped", "WeaponsSave", "Secondary"}};
    const Moved times[] = {{"NEXT_FREE_SUPPLY", "SuppliesSave", "NextFreeSupply"}, {"NEW_EXPEDITION_DATE", "ExpeditionsSave", "LastExpeditionDay"},
        {"KEY_STARTED_BEFORE_DAILY", "StoreSave", "StartDaily"}, {"LAST_TIMED_SUPPLY_COLLECTED", "StoreSave", "LastTimeSupplyCollected"}};
    int value = 3;
    for (auto& one : numbers) hidden.SetInt(one.old, value++);
    for (auto& one : times) hidden.SetText(one.old, "2026-01-04T20:00:00");
    hidden.SetFloat("CAMP_XP", 250);
    hidden.SetInt("EXPEDITION_Venture_COMPLETED", 8);
    hidden.SetBool("HERO_Ranger_LOCKED", false);
    hidden.SetBool("QUALITY_CHANGED", true);
    plain.SetInt("KV_Pistol_Card_Amount", 12);
    plain.SetInt("KV_Weapon_Level_Pistol", 5);
    plain.SetInt("audioON", 0);
    hidden.SetText("TUTORIAL_SAVE_COMPLETED_TUTORIALS_NEW", R"("L1","Heroes")");
    Migrate();
    value = 3;
    for (auto& [old, group, key] : numbers) EXPECT_EQ(Read(group, key, 0), value++) << old;
    for (auto& [old, group, key] : times) EXPECT_EQ(Read<std::string>(group, key), "(2026-01-04T20:00:00)") << old;
    EXPECT_EQ(Read("CampSave", "Exp", 0.f), 250);
    EXPECT_EQ((Read<KV_Dictionary<ExpeditionRank, int>>("ExpeditionsSave", "Completeds").Get(ExpeditionRank(5))), 8);
    EXPECT_FALSE(Find<HeroData>("Ranger").heroSave->Get("Locked", true));
    EXPECT_EQ((Read<KV_Dictionary<WeaponSet, int>>("WeaponsSave", "Cards").Get(WeaponSet::Pistol)), 12);
    EXPECT_EQ((Read<KV_Dictionary<WeaponSet, int>>("WeaponsSave", "Levels").Get(WeaponSet::Pistol)), 5);
    EXPECT_FALSE(Read("PlayerConfigs", "SoundsEffects", true));
    EXPECT_TRUE(Read("PlayerConfigs", "QualityChanged", false));
    EXPECT_EQ(Read<std::vector<std::string>>("TutorialSave", "Completeds"), (std::vector<std::string>{"L1", "Heroes"}));
}

TEST_F(MigrationTest, TwoRostersBecomeOne) {
    int slot = 0;
    for (int tier : {3, 0, 5, 1}) hidden.SetInt(fmt::format("MELEE_ALLY_{}_TIER", slot++), tier);
    hidden.SetText("ALLIES_MELEE_REWARD_CLAIMED", "1,2");
    hidden.SetInt("RANGED_FREE_TIER_2_ALLIES_TO_USE", 3);
    hidden.SetInt("RANGED_ALLIES_RECRUIT_BUY_AMOUNT", 40);
    hidden.SetBool("SLOT_MELEE_7_UNLOCKED", true);
    Migrate();
    std::vector<int> roster;
    for (auto& ally : Read<std::vector<SavedAlly>>("AlliesSave", "Allies")) roster.push_back(ally->IndexAlly);
    EXPECT_EQ(roster, (std::vector{17, 11, 5, 4, 26, 12, 12, 12}));
    EXPECT_EQ(Read<std::vector<int>>("AlliesSave", "ToBeClaimed"), (std::vector{5, 4, 26}));
    EXPECT_EQ(Read("AlliesSave", "Recruits", 0), 40);
    EXPECT_TRUE(Migration::GetGroup("AlliesSave").HasKey("Rank")) << "it follows from the recruits";
    EXPECT_TRUE(Read<std::shared_ptr<SlotSave>>("AlliesSave", "Slot_SeventhSlot")->Unlocked);
    EXPECT_TRUE(Migration::GetGroup("AlliesMeleeSave").Data().IsEmpty());
}

TEST_F(MigrationTest, OthersLearnWhomTheOldRostersMeant) {
    Migration::GetGroup("WorkersSave").SetJson("Workers", R"([{"Type":1,"Tier":6,"InWorking":true,"Place":"Lab"}])");
    Migration::GetGroup("ExpeditionsSave").SetJson("Expedition1", R"({"Place":1,"Rank":1,"AlliesTierString":"2%0","AlliesTypeString":"1%0"})");
    Migration::GetGroup("CampSave").SetJson("Junkyard", R"({"Constructed":true,"Level":4,"Worker":6,"WorkerType":1})");
    Migration::MigrateNewAlliesSystem();
    Migration::MigrateNewAlliesSystem();  // once more changes nothing
    auto building = Read("CampSave", "Junkyard", BuildingSaveData());
    EXPECT_EQ(std::pair(building.IndexAlly, building.Level), std::pair(0, 4));
    auto workers = Read<std::vector<WorkerSave>>("WorkersSave", "Workers");
    ASSERT_EQ(workers.size(), 1u);
    EXPECT_EQ(workers[0].IndexAlly, 0);
    EXPECT_TRUE(workers[0].InWorking);
    EXPECT_NE(Migration::GetGroup("ExpeditionsSave").Data().GetJson("Expedition1").find("\"IndexAllies\":[12,-1]"), std::string::npos);
}

TEST_F(MigrationTest, WhoHasDrawnSinceKeepsHisCount) {
    Migration::GetGroup("AlliesSave").Set("Recruits", 40);
    Migration::GetGroup("AlliesSave").Set("AmountOpened", 3);
    Migration::MigrateNewGachaRecruitments();
    EXPECT_EQ(Read("AlliesSave", "AmountOpened", 0), 3);
    EXPECT_EQ(Read("AlliesSave", "Rank", -1), 0);
}

TEST_F(MigrationTest, ADamagedRecordCostsNothingElse) {
    const char* records[] = {"CAMP_BOOST_SAVE", "EXPEDITION_2_SAVE", "SAVE_REWARD_COUNTER_PROGRESS"};
    for (auto* record : records) hidden.SetText(record, "{broken");
    hidden.SetText("EXPEDITION_0_SAVE", R"({"Place":2,"Rank":2,"AlliesTierString":"2%3","AlliesTypeString":"0"})");
    hidden.SetText("EXPEDITION_1_SAVE", R"({"Place":4,"Rank":1,"AlliesTierString":"2","AlliesTypeString":"0"})");
    hidden.SetFloat("CAMP_XP", 250);
    hidden.SetInt("CURRENT_INDEX_QUEST", 7);
    LogCapture log;
    Migrate();
    EXPECT_EQ(Read("CampSave", "Exp", 0.f), 250);
    EXPECT_EQ(Read("QuestsSave", "Current", 0), 7);
    EXPECT_NE(Migration::GetGroup("ExpeditionsSave").Data().GetJson("Expedition2").find("\"IndexAllies\":[11]"), std::string::npos);
    for (auto* record : records) {
        EXPECT_TRUE(hidden.Has(record)) << "somebody may still get something out of it";
        EXPECT_TRUE(log.Has(fmt::format("{} can't be read", record)));
    }
    EXPECT_EQ(PrefsSave::Parse<std::string>(R"("L1",null,{,"L6")", ','), (std::vector<std::string>{"L1", "L6"}));
}

TEST_F(MigrationTest, WhoWorkedGoesOnWorking) {
    hidden.SetText("SAVE_WORKERS", R"({"Type":1,"Tier":6,"InWorking":true,"Place":"Junkyard"}%)"
                                   R"({"Type":0,"Tier":2,"InExpedition":true,"Place":"Chicago"}%{"IndexAlly":3})");
    hidden.SetText("BUILDING_Junkyard_SAVE", R"({"Level":4,"Worker":6,"WorkerType":1,"Constructed":true,"Producting":true})");
    hidden.SetText("EXPEDITION_0_SAVE", R"({"Place":4,"Rank":1,"InExpedition":true,"AlliesTierString":"2","AlliesTypeString":"0"})");
    Migrate();
    std::vector<int> workers;
    for (auto& worker : Read<std::vector<WorkerSave>>("WorkersSave", "Workers")) workers.push_back(worker.IndexAlly);
    EXPECT_EQ(workers, (std::vector{0, 11, 3}));
    EXPECT_EQ(Read("CampSave", "Junkyard", BuildingSaveData(false)).IndexAlly, 0);
    EXPECT_NE(Migration::GetGroup("ExpeditionsSave").Data().GetJson("Expedition1").find("\"IndexAllies\":[11]"), std::string::npos);
}

TEST_F(MigrationTest, ADayOfThePassEndsWhenThePlayerWasTold) {
    for (bool isPaid : {false, true}) {
        game = nullptr;
        std::filesystem::remove_all(data);
        Begin();
        Migration::GetGroup("SurvivorPassSave").Set("Premium", isPaid);
        Period(Migration::GetGroup("SurvivorPassSave"), "StartDailyMissions", Day::Own).Begin();
        for (int hours : {-100, 21}) {  // at first the clock is wrong
            Begin({.away = TimeSpan::FromHours(hours)});
            Migrate();
        }
        Period day(Migration::GetGroup("SurvivorPassSave"), "StartDailyMissions", isPaid ? Day::PaidFor : Day::Own);
        EXPECT_NEAR(day.GetLeft().TotalHours(), 3, 0.01) << isPaid;
    }
}

TEST_F(MigrationTest, APowerCutDuringTheUpdateCostsNothing) {
    hidden.SetInt("STAT_ATTACK_LEVEL", 12);
    plain.SetInt("KV_TUTORIAL_COMPLETED_6", 1);
    game = nullptr;
    ForgetfulDisk disk(data);
    Begin();
    Migrate();
    game->Run(0.2);
    game = nullptr;
    disk.Stop();
    for (unsigned cut = 0; disk.GoOn(); ++cut) {
        if (cut % 5) continue;
        disk.Cut(cut / 5 % 6);
        Begin();
        Migrate();
        EXPECT_EQ(Read("StatUpgradesSave", "STAT_ATTACK_LEVEL", 0), 12) << cut;
        EXPECT_EQ(Read<std::vector<std::string>>("TutorialSave", "Completeds"), std::vector<std::string>{"L6"}) << cut;
        game = nullptr;
    }
}

TEST_F(MigrationTest, OldAdCountersAreTakenOverOnce) {
    std::string key = "old-prefix-com.example", iv(16, 'v');
    const char* counters = R"({"PayingInterstitialCount":4,"PayingRewardedVideoCount":9,"PlayerLTV":1.5,"AdsMissCounter":2,"BannerSDK":"x"})";
    std::string secret = Encryption::Encrypt(counters, std::string(key).append(32 - key.size(), ' '), iv);
    std::ofstream(data / "adData.dat") << Encryption::ToBase64(iv + secret);
    MigrationInitializer migration;
    migration.TryMigrate();
    EXPECT_TRUE(exists(data / "adData.dat")) << "nobody knows the key";
    migration.EncryptionKeyPrefix = "old-prefix-";
    migration.packageIdentifier = "com.example";
    migration.TryMigrate();
    migration.TryMigrate();
    EXPECT_FALSE(exists(data / "adData.dat"));
    EXPECT_EQ(hidden.GetInt("KV_counter_RVs"), 9);
    EXPECT_EQ(hidden.GetInt("KV_counter_MissingAds"), 2);
    EXPECT_EQ(hidden.GetFloat("KV_counter_LTV"), 1.5f);
}
