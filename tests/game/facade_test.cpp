// Locks, rules, prices and the facade, on the game's own registry.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "engine/text/Texts.h"
#include "engine/ui/Sprite.h"
#include "game/ads/types.h"
#include "game/allies/types.h"
#include "game/camp/types.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/economy/Reward.h"
#include "game/spare/economy/ForceUnlockHeroTraining.h"
#include "game/spare/economy/IconAssets.h"
#include "game/progression/LockLevel.h"
#include "game/core/gates/RuleConfiguration.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/expeditions/types.h"
#include "game/hero/training/HeroAssets.h"
#include "game/hero/types.h"
#include "game/progression/types.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/quality/QualityRuntimeController.h"
#include "game/store/products/IAPItem.h"

namespace {

// Counts the calls it gets, so a test can tell an event that came once from one that came twice or
// not at all.
struct Listener : Object {
    int count = 0;
    void Hear() { ++count; }
};

// Runs each test on the real content of the game, to which Write adds a few assets of the test's
// own. Most tests then change shared values such as the current level and look at what the facade,
// the locks or the rules make of it.
class FacadeTest : public testing::Test {
protected:
    // Declared first, so the application is built before the content is taken from the statics and
    // destroyed after the listener.
    Application game{{.content = Folders::Game() / "content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    Listener listener;

    // The new assets may refer to the game's own, such as @PlayerConfigs or @Food. They are added
    // first, bound next and enabled last, so that an asset wakes up with its references in place.
    void Write(std::string text) {
        content.Add("test.json", std::move(text));
        content.Bind();
        content.EnableAll();
    }
    // Goes in quarter seconds, so timers see many small steps as in play and not one large jump.
    // Pass(11) makes 44 steps; a remainder below a quarter counts as a whole step.
    void Pass(double seconds) { for (; seconds > 0; seconds -= 0.25) game.Step(0.25); }
};

TEST_F(FacadeTest, LocksOpenOnceAndForGood) {
    Write(R"({"LockLevel": {"Camp Farm": {"Level": 5, "LockLocalized": "Time.H", "lockAnySave": "@PlayerConfigs"}},
              "SharedInt": {"Trained": {}},
              "ForceUnlockHeroTraining": {"Tab Store": {"AmountTrainings": 2, "AmountTrained": "@Trained", "tabsSave": "@PlayerConfigs"}}})");
    auto* lock = content.Find<LockLevel>("Camp Farm");
    lock->Register(&listener, &Listener::Hear);
    lock->Init();
    // Initialising a second time must not make the lock listen twice, or the listener below would
    // hear of the opening twice.
    lock->Init();
    EXPECT_TRUE(lock->Locked());
    // The level is put into the localized text: the pattern for hours makes 5 into "5h".
    EXPECT_EQ(lock->GetLockedText(), "5h");
    TheRun().currentLevel->SetValue(4);
    TheRun().currentLevel->SetValue(5);
    TheRun().currentLevel->SetValue(6);
    EXPECT_FALSE(lock->Locked());
    // Level 4 is still too low, 5 opens the lock and 6 changes nothing more, which makes one call.
    EXPECT_EQ(listener.count, 1);
    // The default is the opposite of what is expected, so the test passes only if the value was
    // really written. The key is part of the save: written differently, a lock already opened
    // would be closed again.
    EXPECT_FALSE(AssetsBox::i()->PlayerConfigs->Get("LOCK_CAMP_FARM", true));

    auto* forced = content.Find<ForceUnlockHeroTraining>("Tab Store");
    forced->Init();
    EXPECT_FALSE(forced->Unlocked());
    // Two trainings reach AmountTrainings exactly, so the limit itself is enough.
    content.Find<SharedInt>("Trained")->SetValue(2);
    EXPECT_TRUE(forced->Unlocked());
    // This key keeps the space of the asset's name, unlike the key of the lock above.
    EXPECT_TRUE(AssetsBox::i()->PlayerConfigs->Get("FORCE_UNLOCKED_TAB STORE", false));
}

TEST_F(FacadeTest, ACurrencyNeedsNoMoreThanItsAsset) {
    Write(R"({"KV_Currency": {"Shells": {"icon": "@Food"}}})");
    // No code knows this currency; its name enters the enum through the content alone. It must
    // therefore be looked up after Write, and a name that isn't found throws here.
    Purchase price{.Currency = EnumOfName<Currency>("Shells").value(), .Value = 3};
    EXPECT_FALSE(price.CanBuy());
    GameBoxHelper::GetCurrency(price.Currency)->Earn(5);
    price.Buy({}, "use", "test", "");
    // From 5 earned the price of 3 is taken, which leaves 2. The purchase names no price type, so
    // paying with currency is the default.
    EXPECT_EQ(content.Find<KV_Currency>("Shells")->Value(), 2);
    EXPECT_EQ(GameBoxHelper::GetSpriteItem({.ItemType = StoreTypeItem::Currency, .Currency = price.Currency}), content.Find<Sprite>("Food"));
}

TEST_F(FacadeTest, AGateSaysWhatIsStillMissing) {
    Write(R"({"SharedBool": {"Bought": {}}})");
    Ref<SharedBool> bought = content.Find<SharedBool>("Bought");
    // The first gate has two conditions and the texts of the game, the second only a level and a
    // text of its own.
    const Gate gate{.level = 5, .purchase = bought}, worded{.level = 5, .text = {"Time.H"}};
    gate.Watch({&listener, &Listener::Hear});
    EXPECT_EQ(gate.GetText(), "Opens at level 5");
    EXPECT_EQ(worded.GetText(), "5h");
    TheRun().currentLevel->SetValue(5);
    EXPECT_TRUE(worded.IsOpen() && worded.GetText().empty());
    // The level is reached, so the text moves on to the purchase. What is still missing is told
    // one thing at a time, the level first.
    EXPECT_EQ(gate.GetText(), "Opens with a purchase");
    bought->SetValue(true);
    EXPECT_TRUE(gate.IsOpen());
    // One call for the level and one for the purchase, though only the second opened the gate.
    EXPECT_EQ(listener.count, 2);
}

// Two rules hear the same loss. Offer acts at every second loss from level 3 on, rests for 10
// seconds and waits while Busy is set; Ask acts once and not again.
TEST_F(FacadeTest, RulesCountEventsAndWaitForTheBattle) {
    Write(R"({"SharedVoidEvent": {"Lost": {}, "Offered": {}, "AskedOnce": {}}, "SharedBool": {"Busy": {}},
              "RuleConfiguration": {
                "Offer": {"EventTrigger": "@Lost", "AmountTimeToAction": 2, "CooldownTime": 10, "StartRuleLevel": 3,
                          "TutorialOn": "@Busy", "playerConfigs": "@PlayerConfigs"},
                "Ask": {"EventTrigger": "@Lost", "Loop": false, "playerConfigs": "@PlayerConfigs"}},
              "Template": {"Rules": {"RulesManager": {"rules": [
                {"Rule": "@Offer", "Action": [{"call": "@Offered.Raise"}]}, {"Rule": "@Ask", "Action": [{"call": "@AskedOnce.Raise"}]}]}}}})");
    auto* lost = content.Find<SharedVoidEvent>("Lost");
    auto phase = TheRun().gameState;
    phase->SetValue(KV_GameState::Playing);
    Listener offers, questions;
    content.Find<SharedVoidEvent>("Offered")->Register(&offers, &Listener::Hear);
    content.Find<SharedVoidEvent>("AskedOnce")->Register(&questions, &Listener::Hear);
    // Two managers now hold the same rules. If both counted, a single loss would be enough for an
    // offer and each action would come twice.
    for (int i = 0; i < 2; ++i) content.Find<Template>("Rules")->Instantiate();  // a scene that came twice
    auto lose = [&](int times) { while (times-- > 0) lost->Raise(); };

    lose(5);
    EXPECT_EQ(offers.count, 0) << "below its level nothing counts";
    // The five losses before this level are forgotten, so two new ones are needed and make exactly
    // one offer.
    TheRun().currentLevel->SetValue(3);
    lose(2);
    EXPECT_EQ(offers.count, 1);
    lose(5);
    EXPECT_EQ(offers.count, 1) << "nothing counts in the cooldown";
    // One second more than the cooldown, so the rule counts again.
    Pass(11);

    content.Find<SharedBool>("Busy")->SetValue(true);
    lose(3);
    EXPECT_EQ(offers.count, 1);
    content.Find<SharedBool>("Busy")->SetValue(false);
    phase->SetValue(KV_GameState::GameOver);
    // One loss is enough here although the rule asks for two, because those during the tutorial
    // were counted and only the action was held back. The offer is now due but stays pending until
    // the state returns to Playing.
    lose(1);
    EXPECT_EQ(offers.count, 1) << "it waits for the battle";
    phase->SetValue(KV_GameState::Playing);
    EXPECT_EQ(offers.count, 2);
    // Sixteen losses went by in all, and the rule without a loop asked once.
    EXPECT_EQ(questions.count, 1);
}

TEST_F(FacadeTest, PricesArePaidReportedAndCalledBack) {
    struct Analytics : Object {
        std::vector<SpendInfo> spent;
        void Hear(const SpendInfo& info) { spent.push_back(info); }
    } analytics;
    AssetsBox::i()->spendTracker->OnSpendResource.Register(&analytics, &Analytics::Hear);
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot), coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    int bought = 0;
    // Tells whether the callback came during the call itself. A price that can't be paid, or one
    // that still waits for something, gives false.
    auto buy = [&](const Purchase& price) {
        int before = bought;
        price.Buy([&] { ++bought; }, "use", "camp", "button");
        return bought > before;
    };
    Purchase price{.Price = Purchase::PriceType::Currency, .Currency = Currency::Ingot, .Value = 1500};
    Purchase video{.Price = Purchase::PriceType::RV};
    EXPECT_EQ(price.GetTextPrice(), "<sprite name=\"Ingot\">1.5K");
    EXPECT_EQ(video.GetTextPrice(), "");

    // One ingot short, so nothing is taken and nothing is reported; with exactly 1500 the purchase
    // goes through and leaves none.
    ingots->SetValue(1499);
    EXPECT_FALSE(buy(price));
    ingots->SetValue(1500);
    EXPECT_TRUE(buy(price));
    EXPECT_EQ(ingots->Value(), 0);
    // Without a coupon there is no immediate callback for a video price.
    EXPECT_FALSE(buy(video));
    TheRun().currentLevel->SetValue(2);  // the first one with coupons
    coupons->SetValue(1);
    // A coupon takes the place of the video, so the callback comes at once and the coupon is
    // spent.
    EXPECT_TRUE(buy(video));
    EXPECT_EQ(coupons->Value(), 0);
    EXPECT_TRUE(buy({.Price = Purchase::PriceType::Reward}));
    // Two entries for five attempts: refused purchases aren't reported, and neither is the price
    // of type Reward, which costs nothing. The coupon is reported as the currency that was really
    // spent, not as a video.
    EXPECT_EQ(analytics.spent, (std::vector<SpendInfo>{{"currency", "ingot", "1500", "use", "camp", "button"},
                                                       {"currency", "coupon", "1", "use", "camp", "button"}}));
}

// A small asset that holds nothing but rewards, so that they are read from JSON by the same
// binding as the game's own. FIELDS names what may be written in it, and REGISTER makes the type
// known by its name.
struct Ladder : ConfigAsset {
    std::vector<Reward> steps;
    FIELDS(Ladder, ConfigAsset, steps)
};
REGISTER(Ladder);

TEST_F(FacadeTest, RewardsAreWrittenInContentAndShowTheirIcons) {
    Write(R"({"Ladder": {"Steps": {"steps": [{"Currency": "Food", "Amount": 2.5}, {"RewardType": "Boost", "Random": true},
                                             {"RewardType": "WeaponCard", "Weapon": "Katana"}]}},
              "HeroAssets": {"Skills": {"PassiveSkillIcons": {"PS_CRC_OBT": {"Taked": "@Ingot", "Unlocked": "@Money", "Locked": "@Food"}}}},
              "RewardAssets": {"Icons": {"CurrencyIcons": {"Food": {"IdleIcon": "@Food"}}, "RandomBoost": {"IdleIcon": "@StoreBoost"}}}})");
    // Mistakes in the content are collected, not thrown. Checked first, a misspelt name shows up
    // here and not as a puzzling value further down.
    EXPECT_EQ(content.GetProblems(), std::vector<std::string>());
    auto& steps = content.Find<Ladder>("Steps")->steps;
    steps[0].CollectReward();
    EXPECT_EQ(GameBoxHelper::GetCurrency(Currency::Food)->Value(), 2.5);

    auto* icons = content.Find<RewardAssets>("Icons");
    EXPECT_EQ(icons->GetRewardIcons(steps[0])->IdleIcon, content.Find<Sprite>("Food"));
    EXPECT_EQ(icons->GetRewardIcons(steps[1])->IdleIcon, content.Find<Sprite>("StoreBoost"));
    // The assets have no picture for this weapon card, so they return nothing, and the reward
    // itself names the icon of its weapon instead. A currency without an entry gives nothing as
    // well.
    EXPECT_FALSE(icons->GetRewardIcons(steps[2]));
    EXPECT_EQ(steps[2].GetIcon(), "WeaponKatana") << "a certain weapon shows itself";
    EXPECT_FALSE(icons->GetRewardIcons({.Currency = Currency::Lab}));
    auto skill = content.Find<HeroAssets>("Skills")->PassiveSkillIcons.Get(SkillType::PS_CRC_OBT);
    // The icons have three names but the states are called otherwise: an available skill shows the
    // Unlocked picture, a maxed one the Taked picture.
    EXPECT_EQ(skill.GetStateIcon(SkillState::Available), content.Find<Sprite>("Money"));
    EXPECT_EQ(skill.GetStateIcon(SkillState::Maxed), content.Find<Sprite>("Ingot"));
}

TEST_F(FacadeTest, GainsAreToldAsListsAndShownByTheStore) {
    struct Analytics : Object {
        std::vector<EarnInfo> earned;
        void Hear(const EarnInfo& info) { earned.push_back(info); }
    } analytics;
    AssetsBox::i()->earnTracker->OnEarnResource.Register(&analytics, &Analytics::Hear);
    std::vector<Reward> rewards(3);
    // Large enough for common formatting to turn to an exponent; the report must spell out all 17
    // digits.
    rewards[0].Amount = 1e16;
    rewards[1].RewardType = RewardType::WeaponCard;
    rewards[1].Weapon = WeaponSet::BaseballBat;
    rewards[2].RewardType = RewardType::PerkCrate;
    GameBoxHelper::SendInfoEarn(rewards, "camp", "chest", "reward");
    GameBoxHelper::SendInfoEarn(rewards[1], "camp", "chest", "reward");
    std::vector<IAPItem> bought{{.ItemType = StoreTypeItem::Currency, .Quantity = 500, .Currency = Currency::Ingot},
                                {.ItemType = StoreTypeItem::ChallengeKey, .Quantity = 2, .Challenge = ChallengeType::BankStorm},
                                {.ItemType = StoreTypeItem::Cards, .Quantity = 3},
                                {.ItemType = StoreTypeItem::Event, .Quantity = 1,
                                 .earnInfo = {.Type = "bench", .Name = "rows", .Amount = "10", .Detail = "0"}}};
    GameBoxHelper::SendInfoEarn(bought, "store", "bundle", "iap");
    // Each field is a list, and the same position in each belongs to the same gain: the third of
    // the first report is bank, crate, 1 and 0. A single reward gives lists of one. Cards without
    // a named weapon become random_weapon, and an Event item passes on the earnInfo it carries.
    EXPECT_EQ(analytics.earned, (std::vector<EarnInfo>{
        {"currency,weapon,bank", "money,baseball_bat,crate", "10000000000000000,1,1", "0,1,0", "camp", "chest", "reward"},
        {"weapon", "baseball_bat", "1", "1", "camp", "chest", "reward"},
        {"currency,challenge_key,weapon,bench", "ingot,bank_storm,random_weapon,rows", "500,2,3,10", "0,0,1,0", "store", "bundle", "iap"}}));

    // The picture follows from the type and one further field: the rarity for cards, the challenge
    // for keys, unless All asks for the common picture.
    struct { IAPItem item; const char* sprite; } pictures[] = {
        {{.ItemType = StoreTypeItem::Currency, .Currency = Currency::Food}, "Food"},
        {{.ItemType = StoreTypeItem::Cards, .Rarity = Rarity::Epic}, "CardEpic"},
        {{.ItemType = StoreTypeItem::ChallengeKey, .Challenge = ChallengeType::BankStorm}, "BankStorm"},
        {{.ItemType = StoreTypeItem::ChallengeKey, .All = true}, "AllChallenges"}};
    for (auto& [item, sprite] : pictures) EXPECT_EQ(GameBoxHelper::GetSpriteItem(item), content.Find<Sprite>(sprite)) << sprite;
    // An ally has no picture here, and asking for one gives an empty reference.
    EXPECT_FALSE(GameBoxHelper::GetSpriteItem({.ItemType = StoreTypeItem::Ally}));
}

TEST_F(FacadeTest, RewardsStartTheBoostsThatAreOpen) {
    auto countActive = [&] { return std::ranges::count_if(content.All<BoostSO>(), [](auto& boost) { return boost->Active(); }); };
    // For random boosts the amount is how many to start, here up to three.
    Reward reward{.RewardType = RewardType::Boost, .Random = true, .Amount = 3};
    reward.CollectReward();
    EXPECT_EQ(countActive(), 0) << "none is open to a new player";
    TheRun().currentLevel->SetValue(4);
    reward.CollectReward();
    // Only two are open at this level, so the third is left out and none is started twice.
    EXPECT_EQ(countActive(), 2);
    TheRun().currentLevel->SetValue(15);
    reward.CollectReward();
    // The two that run are passed over and three others join them, which makes five.
    EXPECT_EQ(countActive(), 5) << "those that don't run yet";
    Reward{.RewardType = RewardType::Boost, .Boost = BoostType::Damage, .Amount = 2}.CollectReward();
    // For a named boost the amount means minutes: 2 gives 120 seconds.
    EXPECT_EQ(GameBoxHelper::GetBoost(BoostType::Damage)->TimeRemaining(), 120);
}

TEST_F(FacadeTest, AFaultIsMadeUpForOnceOnADevice) {
    // Nothing is paid for another version or for the later quest; only the last case pays. It
    // comes last because the money isn't reset between the cases, and its second visit must not
    // make 1000 of the 500.
    struct { std::string_view version; int quest, times; double money; } cases[] = {
        {"0.8.8", 1, 1, 0}, {Application::version, 176, 1, 0}, {Application::version, 1, 2, 500}};
    std::string templates;
    for (int i = 0; auto& one : cases) {
        // Doubled braces come out as single ones, and the first placeholder puts a comma before
        // each entry but the first, as JSON requires.
        templates += fmt::format(R"({}"Fix{}": {{"HelperFix": {{"KV_KEY_SAVE": "Fix{}", "version": "{}", "quest": {}, "money": 500}}}})",
                                 i ? "," : "", i, i, one.version, one.quest);
        ++i;
    }
    Write(R"({"Template": {)" + templates + "}}");
    for (int i = 0; auto& one : cases) {
        for (int time = 0; time < one.times; ++time) content.Find<Template>(fmt::format("Fix{}", i))->Instantiate();
        Pass(0.5);
        // The mark is set in all three cases, paid or not, so each device is looked at once. The
        // index moves on inside the check, which evaluates it a single time.
        EXPECT_TRUE(Preferences::Hidden().GetBool(fmt::format("Fix{}", i++)));
        EXPECT_EQ(GameBoxHelper::GetCurrency(Currency::Money)->Value(), one.money);
    }
}

TEST_F(FacadeTest, DesignersAskForAFrameRate) {
    // Instantiating enables the component, showOnEnable then runs the onEnable list, and its one
    // call leads back to the component's own SetFPS. No code of the test calls it directly.
    Write(R"({"Template": {"Calm": {"KV_FPSSetter": {"fps": 30, "showOnEnable": true, "onEnable": [{"call": "..SetFPS"}]}}}})");
    content.Find<Template>("Calm")->Instantiate();
    EXPECT_EQ(QualityRuntimeController::Instance()->TargetFrameRate(), 30);
}

TEST_F(FacadeTest, AnalyticsGetPlainDecimals) {
    // Neither exponents nor trailing zeros are allowed. 1e21 doesn't fit into a 64-bit integer, so
    // a plain cast wouldn't do, and 1.5e-7 needs eight decimals.
    std::pair<double, const char*> table[] = {{0, "0"}, {250, "250"}, {0.5, "0.5"}, {1e21, "1000000000000000000000"},
                                              {1.5e-7, "0.00000015"}, {-2.5e16, "-25000000000000000"}};
    for (auto& [amount, text] : table) EXPECT_EQ(EarnResourceInfoTrackSO::FormatAmount(amount), text);
}

TEST_F(FacadeTest, EverythingHasAName) {
    // The argument only tells which enum is meant; its value isn't used. Every name must have a
    // text, must not look like a bare key such as "Time.H", and must differ from the others of the
    // same enum, which insert reports through second.
    auto check = [&]<class Enum>(Enum) {
        std::set<std::string> others;
        for (auto& [name, number] : EnumNames<Enum>()) {
            std::string text = GameBoxHelper::GetName(Enum(number));
            EXPECT_TRUE(!text.empty() && text.find('.') == text.npos && others.insert(text).second) << TypeName<Enum>() << " " << name << ": " << text;
        }
    };
    check(ExpeditionPlace{});
    check(ExpeditionRank{});
    check(Currency{});
    check(ChallengeType{});
    check(UpgradeType{});
    check(Rarity{});
    check(AllyRarity{});
    check(AllyType{});
    check(CampBuilding{});
    EXPECT_EQ(GameBoxHelper::GetName(ExpeditionPlace::SaltLakeCity), "Salt Lake City");
    EXPECT_EQ(GameBoxHelper::GetEmoji(ExpeditionRank::Black), "<sprite name=\"DangerBlack\">");

    using enum BonusExpeditionType;
    // Bonuses of one kind are added up, 5 and 10 to 15. Duration is shown as a reduction and comes
    // first, though it was given after the rewards.
    std::vector<GameBoxHelper::ExpeditionBonus> bonuses{{Rewards, 2.5f}, {Duration, 5}, {Duration, 10}};
    EXPECT_EQ(GameBoxHelper::GetExpeditionBonusesText(bonuses), "-15% duration • +2.5% rewards");
    EXPECT_EQ(GameBoxHelper::GetExpeditionBonusesText({}), "No bonus");
}

TEST_F(FacadeTest, DurationsReadWell) {
    // The long form pads with zeros and keeps empty units in between, while the simple one leaves
    // them out: a day and 320 seconds reads "1d 00h 05m" or "1d 5m", and both drop the last 20
    // seconds. With 3630 seconds only the long form still shows the 30. Zero gives an empty simple
    // text, so a caller must expect that.
    struct {
        double seconds;
        const char *text, *simple;
    } table[] = {
        {0, "00 second", ""},
        {1, "01 second", "1s"},
        {59, "59 seconds", "59s"},
        {60, "01 minute", "1m"},
        {120, "02 minutes", "2m"},
        {125, "02m 05s", "2m 5s"},
        {7200, "2h", "2h"},
        {3630, "1h 00m 30s", "1h"},
        {86400 + 320, "1d 00h 05m", "1d 5m"},
        {50 * 3600, "2d 02h 00m", "2d 2h"},
    };
    for (auto& [seconds, text, simple] : table) {
        EXPECT_EQ(GameBoxHelper::TimeText(TimeSpan::FromSeconds(seconds)), text);
        EXPECT_EQ(GameBoxHelper::SimpleTimeText(TimeSpan::FromSeconds(seconds)), simple);
    }
}

}
