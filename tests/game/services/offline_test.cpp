// An offline income is paid once, whenever the game is killed, and a damaged claim or a moved clock keeps none back.
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/TimeHelper.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/services/offline/OfflineIncomeManager.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/progression/quests/QuestManager.h"
#include "game/progression/resilience/UIResilience.h"
#include "game/save/KV_SaveGroup.h"
#include "game/services/offline/UIOfflineIncome.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/FinishQuest.h"
#include "tests/ForgetfulDisk.h"
#include "tests/FullDisk.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

struct Killed {};

/// A store whose values survive a kill only as far as they were brought to the disk. The kill comes after so many operations.
class KillableStore : public IOfflineIncomeCheckpointStore {
public:
    struct State {
        std::optional<OfflineIncomeClaim> claim;
        std::string time = "before";
        std::map<std::string, double> wallets{{"Money", 20.5}, {"Coupon", 3}};
    } memory, disk;
    int untilKill = -1;

    void Restart() {
        memory = disk;
        shared = nullptr;
        untilKill = -1;
    }

    Saved<OfflineIncomeClaim> ReadClaim() override {
        if (!shared && memory.claim) shared = std::make_shared<OfflineIncomeClaim>(*memory.claim);
        return shared;
    }
    std::string ReadTime() override { return memory.time; }
    double ReadBalance(const std::string& name) override { return memory.wallets.at(name); }
    void WriteClaim(const Saved<OfflineIncomeClaim>& claim) override { shared = claim; Sync(); }
    void ApplyBalance(OfflineIncomeBalance& balance, bool) override {
        memory.wallets[balance.CurrencyName] = balance.After;
        balance.Applied = true;
        if (reachesDiskEarly) Sync();
        else Count();
    }
    void FlushBalances() override { Sync(); }
    void WriteTime(const std::string& time) override { memory.time = time; Sync(); }
    void ClearClaim() override { shared = nullptr; Sync(); }

    bool reachesDiskEarly = false;  // a commit of something else took it along

private:
    void Sync() {
        memory.claim = shared ? std::optional(*shared) : std::nullopt;
        disk = memory;
        Count();
    }
    void Count() { if (untilKill > 0 && --untilKill == 0) throw Killed(); }
    Saved<OfflineIncomeClaim> shared;
};

OfflineIncomeClaim ClaimWithCoupon() {
    return {.PreviousTime = "before", .NextTime = "after", .RewardAmount = 100, .Multiplier = 2, .ByCoupon = true,
            .Balances = {{"Money", 20.5, 120.5, 100}, {"Coupon", 3, 2, -1, true}}};
}

TEST(OfflineIncomeCheckpoint, PaysOnceWhereverAKillComes) {
    int kills = 0;
    for (bool early : {false, true})
        for (int at = 1; at <= 7; ++at) {
            KillableStore store;
            store.reachesDiskEarly = early;
            store.untilKill = at;
            OfflineIncomeCheckpoint checkpoint(store);
            try {
                checkpoint.Commit(std::make_shared<OfflineIncomeClaim>(ClaimWithCoupon()));
            } catch (Killed) {
                ++kills;
            }
            store.Restart();
            checkpoint.Recover();
            EXPECT_EQ(store.disk.wallets["Money"], 120.5) << "killed after operation " << at;
            EXPECT_EQ(store.disk.wallets["Coupon"], 2) << "killed after operation " << at;
            EXPECT_EQ(store.disk.time, "after");
            EXPECT_FALSE(checkpoint.Recover()) << "nothing is left to do";
        }
    EXPECT_EQ(kills, 12) << "six operations, with either kind of disk";
}

TEST(OfflineIncomeCheckpoint, TouchesNoWalletForADamagedClaim) {
    struct { const char* about; std::function<void(OfflineIncomeClaim&)> damage; } cases[] = {
        {"of another version", [](auto& claim) { claim.Version = 2; }},
        {"pays nothing", [](auto& claim) { claim.RewardAmount = 0; }},
        {"a coupon that nobody charges", [](auto& claim) { claim.Balances.pop_back(); }},
        {"two coupons", [](auto& claim) { claim.Balances[1].Change = -2; claim.Balances[1].After = 1; }},
        {"twice the same wallet", [](auto& claim) { claim.Balances[1].CurrencyName = "Money"; }},
        {"a sum that is none", [](auto& claim) { claim.Balances[0].After = 1e9; }},
        {"a wallet that has changed since", [](auto& claim) { claim.Balances[0].Before = 7; claim.Balances[0].After = 107; }},
        {"another time", [](auto& claim) { claim.PreviousTime = "long ago"; }}};
    for (auto& [about, damage] : cases) {
        KillableStore store;
        store.memory.claim = ClaimWithCoupon();
        damage(*store.memory.claim);
        EXPECT_THROW(OfflineIncomeCheckpoint(store).Recover(), DamagedClaim) << about;
        EXPECT_EQ(store.memory.wallets, KillableStore::State().wallets) << about;
    }
}

/// In this test, ten minutes pay like a kill.
TEST(OfflineIncome, EndsAtItsLimit) {
    Application game{{.simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& rates = Find<OfflineIncomeConfiguration>("OfflineIncomeRates");
    rates.MaxTime = 8;
    rates.IntervalTime = 10;
    rates.OfflineIncomeMultiplier = 1;
    TheRun().currentLevel->SetValue(20);
    Find<EnemyStatConfigurationData>("UndeadMoney").Initialize();
    double kill = double(Find<EnemyStatConfigurationData>("UndeadMoney").Value() * TheHero().incomeMultiplier->GetValue());
    struct { double hours; int kills, learnt = 0; } cases[] = {{0.1, 0}, {1, 6}, {7.9, 47}, {8, 48}, {9, 48}, {900, 48}, {900, 72, 50}};
    for (auto [hours, kills, learnt] : cases) {
        PassiveSkills::Find(SkillType::PS_OFF_INC_IMP)->DebugActive(float(learnt), 0);
        DateTime left = Time::DeviceNow() - TimeSpan::FromHours(hours);
        Find<KV_SaveGroup>("PlayerConfigs").Set(OfflineIncomeManager::LastOfflineIncomeKey, TimeHelper::TimeFormatted(left));
        auto& manager = *Find<Template>("OfflineIncome").Instantiate().Get<OfflineIncomeManager>();
        game.Run(0.1);
        EXPECT_NEAR(manager.TotalBankCalculation() / kill, kills, 1e-3) << hours;
        Destroy(manager.GetObject());
    }
}

class OfflineIncomeTest : public RestartableGame {
protected:
    /// Starts the game so many hours later. The window of the income is open, if there is any.
    UIOfflineIncome& ComeBack(double hoursLater, int level = 30) {
        Begin({.away = TimeSpan::FromHours(hoursLater)});
        StartAtLevel(level);
        game->LoadScene("05_Main");
        game->Run(0.1);
        Finger::SkipTutorials();
        game->Run(3);
        return *TheWorld().Find<UIOfflineIncome>();
    }
};

TEST_F(OfflineIncomeTest, ALostTimeCostsOnlyItself) {
    Begin();
    StartAtLevel(30);
    Statics<Content>().Find<KV_SaveGroup>("PlayerConfigs")->SetJson("LastOfflineIncome", "null");
    EnterBattle(*game);
    EXPECT_EQ(TheWorld().Find<OfflineIncomeManager>()->TimeAway().TotalHours(), 0) << "it could never be collected";
}

/// Nor does a damaged claim, which could never be finished, hold up what comes after it.
TEST_F(OfflineIncomeTest, ShortAbsencesAddUp) {
    ComeBack(0);
    Find<KV_SaveGroup>("PlayerConfigs").SetJson(OfflineIncomeManager::PendingClaimKey, R"({"Version": 1, "Balances": [{}]})");
    for (bool isEnough : {false, true}) EXPECT_EQ(ComeBack(0.1).IsOpen(), isEnough);
    Finger(*game).Tap("Collect");
    EXPECT_GT(Find<KV_Currency>("Money").Value(), 0);
}

TEST_F(OfflineIncomeTest, APowerCutDuringTheClaimLeavesItPaidOrOffered) {
    auto comeBack = [&](double hours) {  // after eight, however far the clock had come that was cut off
        Begin({.simulated = *DateTime::Parse("2026-01-05T08:00:00") + TimeSpan::FromHours(hours)});
        game->LoadScene("05_Main");
        game->Run(1);
        return TheWorld().Find<OfflineIncomeManager>();
    };
    Begin();
    StartAtLevel(30);
    comeBack(0);
    game = nullptr;
    ForgetfulDisk disk(data);
    auto* offer = comeBack(5);
    double before = Find<KV_Currency>("Money").Value(), award = offer->TotalBankCalculation();
    ASSERT_TRUE(offer->RewardReceive({}, 1, false));
    Statics<PreferenceFile>().CommitAndSync();
    disk.Stop();
    game = nullptr;
    int paid = 0, offered = 0;
    for (unsigned cut = 0; disk.GoOn(); ++cut) {
        if (cut % 4) continue;
        disk.Cut(cut / 4 % 6);
        bool isOffered = comeBack(5)->TimeAway() > TimeSpan::FromHours(1), isPaid = Find<KV_Currency>("Money").Value() > before + award * 0.9;
        EXPECT_NE(isOffered, isPaid) << "cut " << cut;
        paid += isPaid;
        offered += isOffered;
        game = nullptr;
    }
    EXPECT_TRUE(paid > 0 && offered > 0) << paid << " and " << offered;
}

TEST_F(OfflineIncomeTest, AFullDiskTrapsNobodyAndTakesNothing) {
    LogCapture log;  // the disk may refuse in the background, too
    ComeBack(0);
    auto& welcome = ComeBack(5);
    double brought = TheWorld().Find<OfflineIncomeManager>()->TotalBankCalculation();
    for (bool staysOpen : {true, false}) {  // there may be room in a moment
        FullDisk disk(10);
        Finger(*game).Tap("Collect");
        EXPECT_EQ(welcome.IsOpen(), staysOpen);
    }
    ComeBack(0);
    EXPECT_GT(brought, 0);
    EXPECT_GE(Find<KV_Currency>("Money").Value(), brought) << "paid when there was room again";
}

TEST_F(OfflineIncomeTest, WhoComesBackSeesWhoBroughtWhatAndOneTapTakesIt) {
    ComeBack(0);
    for (int slot : {0, 1}) {
        TheRoster().Recruit(TheRoster().Allies()[slot], true);
        TheRoster().PutAllyInSlot(TheRoster().AlliesStorage().back(), slot);
    }
    auto& welcome = ComeBack(8);
    ASSERT_TRUE(welcome.IsOpen());
    EXPECT_EQ(std::ranges::count_if(welcome.haulers, [](auto& one) { return one->GetObject().IsActive(); }), 2);
    ASSERT_EQ(welcome.news->GetChildren().size(), 1u);
    EXPECT_EQ(welcome.news->FindDescendant("Title")->Get<Label>()->GetText(), "A gift is ready");
    EXPECT_EQ(welcome.nextText->GetText(), "Up next: Camp (Level 35)");
    double before = Owned(Currency::Money), brought = TheWorld().Find<OfflineIncomeManager>()->TotalBankCalculation();
    Finger(*game).Tap("HomeNews", 0.5);
    EXPECT_GE(Owned(Currency::Money), before + std::floor(brought));
    EXPECT_TRUE(TheWorld().Find<UIResilience>()->IsOpen()) << "a tap on the news leads there at once, whatever else waits";
}

TEST_F(OfflineIncomeTest, HisLastCouponMultipliesItAsOftenAsHeHasLearnt) {
    ComeBack(0);
    auto& welcome = ComeBack(8);
    welcome.Close();
    PassiveSkills::Find(SkillType::PS_OFF_INC_MLT_IMP)->DebugActive(4, 0);
    auto &money = Find<KV_Currency>("Money"), &coupons = Find<KV_Currency>("Coupon");
    coupons.SetValue(1);
    ByTap([&] { welcome.Open(); });
    auto& manager = *TheWorld().Find<OfflineIncomeManager>();
    double before = money.Value(), brought = manager.TotalBankCalculation();
    welcome.doubleButton->button->Click();
    EXPECT_TRUE(manager.RewardReceive({}, 1, false)) << "it is paid already";
    EXPECT_NEAR(money.Value() - before, 4 * brought, 1);
    EXPECT_EQ(coupons.Value(), 0);
    EXPECT_FALSE(welcome.IsOpen());
}

TEST_F(OfflineIncomeTest, MoreThanAnyNumberHoldsFillsTheWallet) {
    ComeBack(0);
    auto& welcome = ComeBack(8);
    ASSERT_TRUE(welcome.IsOpen());
    TheHero().incomeMultiplier->SetValue(LargeValue(1, 200));
    auto& manager = *TheWorld().Find<OfflineIncomeManager>();
    EXPECT_TRUE(std::isfinite(manager.TotalBankCalculation()));
    EXPECT_TRUE(manager.RewardReceive({}, 2, false));
    EXPECT_EQ(Find<KV_Currency>("Money").Value(), std::numeric_limits<double>::max());
}

TEST_F(OfflineIncomeTest, WhoHasComeFarIsStillToldWhoBroughtWhatAndWhatComesNext) {
    Begin();
    for (auto type : {"INCOME", "ATTACK"}) Find<KV_SaveGroup>("StatUpgradesSave").Set(fmt::format("STAT_{}_LEVEL", type), 5000);
    ComeBack(0, 3002);
    TheRoster().Recruit(TheRoster().Allies()[0], true);
    TheRoster().PutAllyInSlot(TheRoster().AlliesStorage().back(), 0);
    while (!QuestManager::GetUpdateQuestProgress().LastCollected) FinishQuest();
    auto& welcome = ComeBack(8, 3002);
    ASSERT_TRUE(welcome.IsOpen());
    EXPECT_EQ(welcome.haulers[0]->amount->GetText(), welcome.incomeText->GetText());
    EXPECT_EQ(welcome.nextText->GetText(), "Up next: Level 3005");
}

}  // namespace
