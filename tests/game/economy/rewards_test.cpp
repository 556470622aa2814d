// What the player is offered or given outside of a crate: one coupon or one video pays for it, and nothing that was given goes unseen.
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/Reward.h"
#include "game/economy/Spend.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/rewards/UIPopupOfferReward.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/ui/toasts/UIWarnings.h"
#include "tests/Owned.h"
#include "tests/PlayedGame.h"
#include "tests/TemplateTest.h"
#include "tests/WatchVideo.h"

namespace {

// Gives the player rewards, offers and purchases and compares what he owns before and after.
// Popups are made from their templates and then driven by raised events and taps, while rewards
// are collected directly. The setup creates the assets, sets level 30 and waits for the first ads,
// since several tests pay with a video. Where a callback must run once or not at all, the tests
// count its calls, because the balance alone wouldn't show a second one. The last test runs in the
// whole played game, as its rewards reach into supplies, heroes, allies and perks.
class RewardsTest : public TemplateTest {
protected:
    RewardsTest() {
        content.Find<Template>("AssetsBox")->Instantiate();
        TheRun().currentLevel->SetValue(30);
        RewardManager::CanRequest(RewardRequest::Slot);
        game.Run(2);  // the first ads are loaded
    }
    // Runs a moment after creating the popup, so that it is ready for events before the test
    // raises one. The popup belongs to the world; the reference is good as long as the object
    // lives.
    template <class T> T& Open(const char* popup) {
        auto& made = content.Find<Template>(popup)->Instantiate();
        game.Run(0.1);
        return *made.Get<T>();
    }
};

TEST_F(RewardsTest, AnOfferIsPaidOnceOrRefusedOnce) {
    auto& popup = Open<UIPopupOfferReward>("OfferPopup");
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    struct Case {
        const char *what, *tap;
        double coupons, left;
        int accepted, refused;
    };
    // With a coupon in the wallet one is taken and no video is needed: 2 become 1. Without one the
    // video pays and the balance stays 0. Refusing costs nothing.
    const Case cases[] = {{"for a coupon", "Accept", 2, 1, 1, 0}, {"for a video", "Accept", 0, 0, 1, 0}, {"not wanted", "Refuse", 2, 2, 0, 1}};
    for (auto& [what, tap, has, left, accepted, refused] : cases) {
        int yes = 0, no = 0;
        coupons->SetValue(has);
        // The callbacks refer to counters of this pass, so the offer has to be answered before the
        // pass ends.
        TheEconomy().offerReward->Raise({.Title = "Help", .RewardRequest = RewardRequest::DamageBoost, .Accept = [&] { ++yes; }, .Recuse = [&] { ++no; }});
        Finger(game).Tap(tap);
        // Done in each case, also after a coupon or a refusal. A video that was started by mistake
        // would end here and raise a counter a second time.
        WatchVideo(game);
        EXPECT_FALSE(popup.IsOpen()) << what;
        EXPECT_EQ(coupons->Value(), left) << what;
        EXPECT_EQ(yes, accepted) << what;
        EXPECT_EQ(no, refused) << what;
    }
}

TEST_F(RewardsTest, WhatFliesIntoNoPurseIsShownOneAfterTheOther) {
    auto& popup = Open<UIPopupReward>("RewardPopup");
    Reward{.RewardType = RewardType::Boost, .Boost = BoostType::Damage, .Amount = 5}.CollectReward();
    // Collected while the first reward hasn't been shown yet, so the popup has to queue it instead
    // of replacing the title.
    Reward{.RewardType = RewardType::ChallengeKey}.CollectReward(1, {});
    // The boost's amount is in minutes, 5 of them making 300 seconds. It runs from the moment of
    // collecting, without waiting for the popup.
    EXPECT_NEAR(GameBoxHelper::GetBoost(BoostType::Damage)->TimeRemaining(), 5 * 60, 1);
    game.Run(0.7);
    EXPECT_EQ(popup.titleText->GetText(), "Strength AWARDED!");
    Finger(game).Tap("Fine", 1);
    EXPECT_EQ(popup.titleText->GetText(), "Bunch of keys AWARDED!");
    Finger(game).Tap("Fine", 1);
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(RewardsTest, SuppliesFlyToWhereTheyAreOpened) {
    // Must exist before the supplies are dropped, as they need a place to fly to.
    content.Find<Template>("Navigation")->Instantiate();
    game.Run(0.1);
    auto* flying = content.Find<KV_PoolObject>("SupplyDrops");
    GameBoxHelper::DropSupply(2, {200, 900, 0});
    // Short enough to catch both on their way. After 2.3 seconds in all they are back in the pool.
    game.Run(0.3);
    EXPECT_EQ(flying->Count(), 2);
    game.Run(2);
    EXPECT_EQ(flying->Count(), 0);
}

/// Whatever has a price asks CanPay.
TEST_F(RewardsTest, WhoHasJustThePriceCanPay) {
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    int bought = 0;
    // One below the price, just the price, and one above it. A changed balance stands for a
    // purchase, so "left != has" is also the answer expected from CanPay.
    for (auto [has, left] : {std::pair(49, 49), {50, 0}, {51, 1}}) {
        ingots->SetValue(has);
        EXPECT_EQ(CanPay(Currency::Ingot, 50), left != has);
        Purchase{.Currency = Currency::Ingot, .Value = 50}.Buy([&] { ++bought; }, "", "", "");
        EXPECT_EQ(ingots->Value(), left);
    }
    EXPECT_EQ(bought, 2);
}

TEST_F(RewardsTest, WhoCanPayWithNoVideoHearsWhy) {
    content.Find<Template>("Messages")->Instantiate();
    // Occupies the one place for a running request, so the purchase below has to be turned down
    // with a message, and its callback must not run.
    RewardManager::RequestReward(RewardRequest::Slot, [] {});  // one at a time
    Purchase{.Price = Purchase::PriceType::RV, .RewardRequest = RewardRequest::AddBenchRow}.Buy([] { FAIL(); }, "", "", "");
    game.Run(0.3);
    auto* message = TheWorld().Find<UIWarning>();
    ASSERT_TRUE(message);
    EXPECT_EQ(message->text->GetText(), "The video is on its way");
}

struct EveryRewardTest : PlayedGame {};

TEST_F(EveryRewardTest, GivesJustWhatItSays) {
    auto& supply = Find<SupplyDropConfiguration>("WeaponSupply");
    // With the lesson still on, the supply's content would be fixed and its number of cards would
    // not follow the amount.
    supply.supplyTutorial->SetValue(false);  // the first one holds the same for all
    auto& challenge = Find<ChallengeConfiguration>("BossRushChallenge");
    struct Case {
        Reward reward;
        std::function<double()> has;
    };
    // Each case measures with its own function, and the difference must equal the reward's amount.
    // Half units count too, as in 7.5 food. The hero has no amount given: his function goes from 0
    // to 1, so the default has to be 1.
    const Case cases[] = {
        {{.RewardType = RewardType::RandonWeapons, .dropConfiguration = &supply, .Amount = 8}, [] { return CountWeaponCards(); }},
        {{.RewardType = RewardType::ChallengeKey, .challenges = {&challenge}, .Amount = 2}, [&] { return challenge.StoreKey(); }},
        {{.RewardType = RewardType::Currency, .Currency = Currency::Food, .Amount = 7.5}, [] { return Owned(Currency::Food); }},
        {{.RewardType = RewardType::Supply, .Amount = 3}, [] { return SupplyManager::SupplyRewardsAmount(); }},
        {{.RewardType = RewardType::WeaponCard, .Weapon = WeaponSet::Katana, .Amount = 4}, [] { return EquipmentsManager::GetAmountCards(WeaponSet::Katana); }},
        {{.RewardType = RewardType::Hero, .hero = &Find<HeroData>("Ranger")}, [] { return !Find<HeroData>("Ranger").Locked(); }},
        {{.RewardType = RewardType::RecruitByRarity, .AllyRarity = AllyRarity::Epic, .Amount = 2}, [] { return TheAllies().roster->AlliesStorage().size(); }},
        {{.RewardType = RewardType::RandomPerkByRarity, .PerkRarity = Rarity::Rare, .Amount = 5}, [] { return CountPerkCards(Rarity::Rare); }},
        {{.RewardType = RewardType::PerkCrate, .Amount = 2}, [] { return ThePerks().Bank(); }}};
    for (auto& [reward, has] : cases) {
        // Read right before collecting, so what earlier cases gave doesn't disturb later ones.
        double before = has();
        reward.CollectReward();
        EXPECT_EQ(has() - before, reward.Amount) << EnumName(reward.RewardType);
    }
    // Looks at the whole storage and so relies on no ally of another rarity being there from the
    // start.
    for (auto& ally : TheAllies().roster->AlliesStorage()) EXPECT_EQ(TheAllies().roster->GetAllyData(*ally)->Rarity, AllyRarity::Epic);
}

}  // namespace
