// Wallets: what an amount becomes, who hears of it, and what the next start finds.
#include "engine/data/Content.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/data/Template.h"
#include "engine/net/Http.h"
#include "engine/time/GameClock.h"
#include "game/core/economy/KV_Currency.h"
#include "game/spare/economy/energy/KV_EnergyManager.h"
#include "game/spare/economy/energy/KV_EnergyTimer.h"

namespace {

// Checks what wallets do with amounts and how energy refills, on an application with simulated
// time. A test writes a wallet as JSON content, binds and enables it, and then calls it directly.
// Ear turns the wallet's events into one string, with + for earned, = for the new amount, - for
// spent and ? for a refused payment, so one comparison covers kind, number and order. Amounts also
// live in the hidden preferences, which the repair test fills before it creates a wallet.
struct Ear : Object {
    std::string heard;
    void Change(double amount) { heard += fmt::format("={} ", amount); }
    void Earn(float amount) { heard += fmt::format("+{} ", amount); }
    void Spend(double amount) { heard += fmt::format("-{} ", amount); }
    void Miss(double amount) { heard += fmt::format("?{} ", amount); }
};

class CurrencyTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Ear ear;

    // Doubled braces are literal ones for fmt, so "Keys" with one field becomes {"KV_Currency":
    // {"Keys": {...}}}. The name is file name and object name at once, so a test needs a new one
    // for each wallet.
    KV_Currency& Add(std::string name, std::string fields = "") {
        auto& content = Statics<Content>();
        content.Add(name + ".json", fmt::format(R"({{"KV_Currency": {{"{}": {{{}}}}}}})", name, fields));
        content.Bind();
        content.EnableAll();
        return *content.Find<KV_Currency>(name);
    }
    // The ear is registered after the wallet is enabled, so the string holds just what the test
    // itself sets off.
    KV_Currency& AddWithEar(std::string name, std::string fields = "") {
        KV_Currency& currency = Add(name, fields);
        currency.AmountChangedEvent.Register(&ear, &Ear::Change);
        currency.EarnedEvent.Register(&ear, &Ear::Earn);
        currency.SpentEvent.Register(&ear, &Ear::Spend);
        currency.InsufficientAmountEvent.Register(&ear, &Ear::Miss);
        return currency;
    }
};

TEST_F(CurrencyTest, StoresFirstAndThenTells) {
    KV_Currency& money = AddWithEar("Money", R"("startAmount": 20, "showLogs": true)");
    LogCapture log;
    money.Earn(5);
    EXPECT_TRUE(money.Pay(25));
    EXPECT_FALSE(money.Pay(0.5));
    EXPECT_TRUE(log.Has("[KV] Economy: Earned 5 Money (Tot: 25)") && log.Has("[KV] Economy: Insufficient Money 0/0.5"));
    // The last false keeps the refusal quiet, which is why the string below has one "?" for two
    // refused payments. In the next two calls false leaves out the "=" but not the "+" or "-".
    EXPECT_FALSE(money.Pay(1, true, false));
    money.Earn(3, false);
    EXPECT_TRUE(money.Pay(1, false));
    money.SetValue(9);
    EXPECT_EQ(ear.heard, "+5 =25 -25 =0 ?0.5 +3 -1 =9 ");
    EXPECT_EQ(Preferences::Hidden().GetDouble("KV_currency_Money"), 9);
    // Earning a negative amount isn't refused as an unaffordable payment is: 9 - 10 leaves -1.
    money.Earn(-10);
    EXPECT_EQ(money.Value(), -1);
    money.SetValue(1e308);
    // The sum would be infinite, so the wallet stops at the largest double, and IntValue at the
    // largest int.
    money.Earn(1e308);
    EXPECT_EQ(money.Value(), std::numeric_limits<double>::max());
    EXPECT_EQ(money.IntValue(), std::numeric_limits<int>::max());

    // Without this the ordinary messages would be counted among the two lines expected below.
    money.showLogs = false;
    log.lines.clear();
    money.SpentEvent.Register({&ear, [](double) { throw std::runtime_error("as asked"); }});
    EXPECT_TRUE(money.Pay(1)) << "what was paid for is handed over, whoever watches";
    EXPECT_TRUE(log.Has("as asked"));
    log.lines.clear();
    EXPECT_FALSE(money.Pay(std::nan("")));
    money.Earn(std::numeric_limits<double>::infinity());
    EXPECT_EQ(log.lines.size(), 2u);
    // The payment of 1 above doesn't show here, as a double of this size can't express so small a
    // difference.
    EXPECT_EQ(money.Value(), std::numeric_limits<double>::max());
}

TEST_F(CurrencyTest, WholeAmountsRoundToTheEvenNeighbour) {
    KV_Currency& keys = Add("Keys", R"("integerValues": true)");
    // Halves go to the even side: 2.5 gives 2, while 3.5 gives 4. Rounding away from zero would
    // give 3 for the former.
    for (auto [earned, amount] : {std::pair(0.5, 0), {1.5, 2}, {2.5, 2}, {3.5, 4}, {-2.5, -2}}) {
        keys.SetValue(0);
        keys.Earn(earned);
        EXPECT_EQ(keys.Value(), amount) << earned;
    }
}

TEST_F(CurrencyTest, RepairsWhatWasStored) {
    constexpr double none = std::numeric_limits<double>::quiet_NaN(), endless = std::numeric_limits<double>::infinity();
    // Version 0 means that no version is stored. An endless amount then becomes the largest float,
    // with version 1 the largest double. Negative amounts and NaN become 0 in both.
    struct { double stored; int version; double amount; } cases[] = {
        {-5, 0, 0}, {none, 0, 0}, {endless, 0, std::numeric_limits<float>::max()}, {7.5, 0, 7.5},
        {-5, 1, 0}, {none, 1, 0}, {endless, 1, std::numeric_limits<double>::max()}, {1e200, 1, 1e200}};
    for (int i = 0; auto [stored, version, amount] : cases) {
        std::string name = fmt::format("Coin{}", i++);
        // This has to come before Add, which loads the wallet and writes the repaired amount back.
        Preferences::Hidden().SetDouble("KV_currency_" + name, stored);
        if (version > 0) Preferences::Hidden().SetInt("KV_currency_version_" + name, version);
        LogCapture log;
        EXPECT_EQ(Add(name).Value(), amount) << stored;
        EXPECT_EQ(log.Has("Resetting NaN value for: " + name), std::isnan(stored));
        EXPECT_EQ(Preferences::Hidden().GetDouble("KV_currency_" + name), amount);
        EXPECT_EQ(Preferences::Hidden().GetInt("KV_currency_version_" + name), 1);
    }
}

TEST_F(CurrencyTest, EnergyComesBackWithTime) {
    KV_Currency& energy = Add("Energy");
    Statics<Content>().Add("manager.json", R"({"Template": {"Manager": {"KV_EnergyManager": {"energy": "@Energy"}}}})");
    Statics<Content>().Bind();
    auto& manager = *Statics<Content>().Find<Template>("Manager")->Instantiate().Get<KV_EnergyManager>();
    // Moves the clock in one jump, then gives the focus back and runs briefly, so that the manager
    // can work out what has come back.
    auto wait = [&](double minutes) {
        Statics<GameClock>().Pass(minutes * 60);
        game.Focus(true);
        game.Run(0.2);
    };
    wait(0);
    EXPECT_EQ(energy.Value(), 10) << "a new player has all of it";
    wait(500);
    energy.Pay(1);
    wait(29);
    EXPECT_EQ(energy.Value(), 9) << "the time begins when the first unit goes";
    energy.Pay(2);
    // The numbers fit one unit per 30 minutes. 29 + 71.5 = 100.5 minutes bring three units and
    // leave 10.5, which 15 more raise to 25.5, still too few, and another 5 to 30.5.
    wait(71.5);
    EXPECT_EQ(energy.Value(), 10);
    energy.Pay(3);
    wait(15);
    EXPECT_EQ(energy.Value(), 7) << "and the rest of it counts";
    wait(5);
    EXPECT_EQ(energy.Value(), 8);

    manager.SetInfiniteEnergy(0, 0, 20);
    wait(1);
    // Infinite time adds up: 20 minutes less the one that passed, plus an hour, are 79.
    manager.SetInfiniteEnergy(0, 1, 0);
    EXPECT_NEAR(manager.TimeLeft().TotalMinutes(), 79, 0.1);
    energy.Pay(4);
    EXPECT_EQ(energy.Value(), 10);
    wait(80);
    EXPECT_FALSE(manager.InfiniteEnergy());

    Statics<Content>().Add("clock.json", R"({"InternetTimeSettings": {"Clock": {"address": "https://clock"}}})");
    Statics<Content>().Bind();
    bool isSlow = false;
    Http::Serve([&](auto&) {
        HttpAnswer now{.status = 200, .headers = {{"Date", "Fri, 25 Dec 2026 10:00:00 GMT"}}};
        // Leaves one request without an answer and clears the flag in the same step, so the next
        // request gets the date.
        return std::exchange(isSlow, false) ? std::nullopt : std::optional(now);
    });
    manager.SetInfiniteEnergy(2, 0, 0);
    game.Run(0.2);
    // The manager goes, but its two days must be found by the next one: 48 hours and the new one
    // make 49.
    Destroy(manager.GetObject());
    isSlow = true;
    auto& next = *Statics<Content>().Find<Template>("Manager")->Instantiate().Get<KV_EnergyManager>();
    game.Run(0.2);
    next.SetInfiniteEnergy(0, 1, 0);
    game.Run(0.2);
    EXPECT_NEAR(next.TimeLeft().TotalHours(), 49, 0.1) << "though the start still waits for the time";

    KV_EnergyTimer timer;
    // A format without hours drops them instead of adding them to the minutes, so 65 minutes
    // become "5". 1500 minutes are 25 hours, hence one day and one hour.
    struct { int format; double minutes; const char* text; } cases[] = {
        {6, 65, " 1:05"}, {4, 65, " 5"}, {12, 5.5, " 5:30"}, {15, 1500, " 1d 1:00:00"}, {24, 0.5, " 30:00"}};
    for (auto& [format, minutes, text] : cases) {
        timer.format = format;
        EXPECT_EQ(timer.Write(TimeSpan::FromMinutes(minutes)), text);
    }
}

}  // namespace
