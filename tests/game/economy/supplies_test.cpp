// Weapon supplies: chances, payment, ranks; and a player who opens his first one and is stronger for it.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/Reward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/economy/supplies/UIDropChances.h"
#include "game/economy/supplies/UIPopupSupply.h"
#include "game/economy/supplies/UISupplyDrop.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/equipment/UIEquipments.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Owned.h"
#include "tests/PlayedGame.h"
#include "tests/RestartableGame.h"
#include "tests/WatchVideo.h"
#include <filesystem>

namespace {

// Follows weapon supplies from the drawing of a rarity to the weapon in the hero's hand, and then
// through restarts and damaged saves. The first test calculates with chances alone. The others run
// the played game, where supplies are opened by calls, events or taps, and the popup shows the
// cards before the player collects them. Opened supplies raise a rank, which brings better chances
// and rewards to claim, so many tests first open enough to reach rank 1. The last tests use a data
// folder, to see what the next start reads.
TEST(DropChance, BandsFollowEachOtherAndBonusesWidenThem) {
    // The bands lie end to end: Common to 50, Uncommon to 80, Rare to 95, Epic to 99, Legendary to
    // 100. A bonus of 5 for Epic stretches it to 104 and moves Legendary to 104 through 105.
    DropChance chance{50, 30, 15, 4, 1};
    DropChance::Improves epic;
    epic[Rarity::Epic] = 5;
    struct Case {
        float drawn;
        Rarity plain, improved;
    };
    // An upper limit belongs to its own band: 50 is Common, 50.1 Uncommon. A draw of 99.5 changes
    // from Legendary to Epic with the bonus, and 105 lies beyond the plain bands, which gives
    // Common.
    const Case cases[] = {{0, Rarity::Common, Rarity::Common}, {50, Rarity::Common, Rarity::Common},
                          {50.1f, Rarity::Uncommon, Rarity::Uncommon}, {80, Rarity::Uncommon, Rarity::Uncommon},
                          {99.5f, Rarity::Legendary, Rarity::Epic}, {105, Rarity::Common, Rarity::Legendary}};
    for (auto [drawn, plain, improved] : cases) {
        EXPECT_EQ(chance.Drop({}, drawn), plain) << drawn;
        EXPECT_EQ(chance.Drop(epic, drawn), improved) << drawn;
    }
    EXPECT_EQ((DropChance{50, 40, 0, 0, 0}.Drop({}, 95)), Rarity::Common);  // what is left of 100
    EXPECT_EQ(UIDropChances::GetChanceText(50, 0), "50.00%");
    // The bonus enlarges the whole that is drawn from, so 50 of 105 remain, which is 47.62
    // percent.
    EXPECT_EQ(UIDropChances::GetChanceText(50, 5), "47.62%");
}

class SuppliesTest : public PlayedGame {
protected:
    SupplyDropConfiguration& supply = Find<SupplyDropConfiguration>("WeaponSupply");

    void Tap(std::string_view button, double seconds = 1) { finger.Tap(button, seconds); }
};

TEST_F(SuppliesTest, RanksRiseWithWhatWasOpenedAndPayOnce) {
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    EXPECT_FALSE(SupplyManager::BuySupply());
    ingots->Earn(SupplyManager::GetCost());
    EXPECT_TRUE(SupplyManager::BuySupply());
    EXPECT_EQ(ingots->Value(), 0);
    // Just enough for the next rank even without the one that was bought, which is why the opened
    // count below is one higher.
    SupplyManager::ReceiveSupplyRewards(supply.Ranks[0].PullsForRankUp);
    for (int i = 0; i < supply.Ranks[0].PullsForRankUp; ++i) SupplyManager::UseSupplyRewards();
    SupplyManager::UseSupplyRewards();  // the stock is empty
    EXPECT_EQ(supply.AmountSuppliesOpened(), supply.Ranks[0].PullsForRankUp + 1);
    EXPECT_EQ(supply.Rank(), 1);
    supply.CollectAccumulationReward(0, 1);
    // The second call must pay nothing, so the wallet holds the reward's amount once.
    supply.CollectAccumulationReward(0, 1);
    EXPECT_EQ(ingots->Value(), supply.Ranks[0].FirstAccumulation.Amount);
    EXPECT_FALSE(supply.CanCollectAccumulationReward(1, 2));
    RankLadder later(supply.Ranks, "AmountOpened", 0);
    // A new ladder over the same save stands in for a restart. The first reward of rank 0 is noted
    // as collected there, the second is still open.
    later.Load(*supply.suppliesSave);
    EXPECT_TRUE(later.CanCollect({0, 2}));
    EXPECT_FALSE(later.CanCollect({0, 1})) << "a restart must not bring it again";
}

TEST_F(SuppliesTest, WithoutRanksAllThatComesIsCommon) {
    LogCapture log;
    // Declared before the ladder, so that it outlives it.
    std::vector<DropRank> none;
    RankLadder ladder(none, "AmountOpened", 0);
    ladder.Load(*supply.suppliesSave);
    ladder.CountPull();
    EXPECT_FALSE(ladder.Rise());
    EXPECT_FALSE(ladder.FindReward()) << "an empty one would count as collected once there are ranks again";
    // Even a high draw such as 99 falls to Common, since there is no band that could hold it.
    EXPECT_EQ(ladder.ChanceOf(ladder.Rank()).Drop({}, 99), Rarity::Common);
    EXPECT_TRUE(log.Has("has no ranks"));
}

TEST_F(SuppliesTest, OnlyAHeapOfTheSameIsOneCard) {
    std::vector<CardFind> shown;
    supply.OnShowCards.Register(&supply, [&](const std::vector<CardFind>& cards) { shown = cards; });
    auto pistol = WeaponSet::Pistol, bow = WeaponSet::Bow;
    struct Case {
        std::vector<WeaponSet> weapons;
        std::vector<int> amounts;
    };
    // Two pistols with a bow between or beside them stay separate cards; three pistols and nothing
    // else become one card with the amount 3. This holds outside of an opening, where cards are
    // grouped differently.
    for (auto& [weapons, amounts] : {Case{{pistol, bow, pistol}, {1, 1, 1}}, {{pistol, pistol, pistol}, {3}}}) {
        supply.ShowWeapons(weapons);
        std::vector<int> found;
        for (auto& card : shown) found.push_back(card.amount);
        EXPECT_EQ(found, amounts);
    }
}

TEST_F(SuppliesTest, ASubscriberDrawsBetterWeaponsAndPerks) {
    for (bool isSubscribed : {false, true}) {
        // The cast gives both elements one type, as weapons and perks share the base that answers
        // for bonuses.
        for (CardSupply* one : {(CardSupply*)&supply, (CardSupply*)&ThePerks()}) EXPECT_EQ(one->GetImproveDrop().entries.empty(), !isSubscribed);
        // The second pass ends after its check. The first one buys the subscription, so the
        // purchase is made once, between the two checks.
        if (isSubscribed) break;
        TheStore().purchases->Buy(TheStore().subscriptions->subDiamond->ProductId);
        game.Run(2);
    }
}

TEST_F(SuppliesTest, WhatHeHasLearntAddsCards) {
    // One for the lesson's fixed content and one for each of the two measurements.
    SupplyManager::ReceiveSupplyRewards(3);
    SupplyManager::UseSupplyRewards();  // the first one holds the same for all
    int held[2];
    for (bool hasLearnt : {false, true}) {
        // Learnt after the first measurement, so both supplies are opened by the same player and
        // differ in the skill's 3 cards.
        if (hasLearnt) Find<PassiveSkillValues>("PS_SPP_CRD_BON").DebugActive(3, 0);
        int before = CountWeaponCards();
        SupplyManager::UseSupplyRewards();
        held[hasLearnt] = CountWeaponCards() - before;
    }
    EXPECT_EQ(held[false], supply.SupplyWeaponCardsDropped);
    EXPECT_EQ(held[true], held[false] + 3);
}

TEST_F(SuppliesTest, LoadedDiceCountFromTheRankThatHasEpicCards) {
    Find<PassiveSkillValues>("PS_EPC_CHC_INR").DebugActive(6, 0);
    // Below this rank the bonus must be 0. Otherwise the skill would give Epic cards at ranks that
    // don't have them yet.
    int first = supply.Ladder().FirstWith(Rarity::Epic);
    for (int rank = 0; rank < supply.Ladder().Count(); ++rank)
        EXPECT_EQ(supply.GetImproveAt(rank).Get(Rarity::Epic), rank < first ? 0 : 6) << "whoever leafs through the ranks reads of rank " << rank + 1;
}

TEST_F(SuppliesTest, NoRewardIsSoLargeThatItTakesTheStockAway) {
    // The largest int comes after 5 were already added, so a plain sum would run over and turn
    // negative. 1e300 doesn't fit an int at all. The stocks must stop at the largest int.
    for (double amount : {5., 2147483647., 1e300})
        for (auto type : {RewardType::Supply, RewardType::PerkCrate, RewardType::WeaponCard}) Reward{.RewardType = type, .Amount = amount}.CollectReward();
    EXPECT_EQ(SupplyManager::SupplyRewardsAmount(), std::numeric_limits<int>::max());
    EXPECT_EQ(ThePerks().Bank(), std::numeric_limits<int>::max());
    // No weapon is set above, so the cards belong to the one a new Reward names by default.
    EXPECT_EQ(EquipmentsManager::GetAmountCards(Reward().Weapon), std::numeric_limits<int>::max());
}

/// The cards on the screen, as "Knife ×2 Pistol ", and "taken" once the player can take them.
std::string ReadCards() {
    // Inactive cards are left out, as the popup can hold more than it shows. A single card has no
    // amount but keeps the space after it, hence the two spaces in "Bow  taken". The supply popup
    // must exist when this is called.
    std::string all;
    for (auto* card : TheWorld().FindAll<UISupplyDrop>())
        if (card->GetObject().IsActive()) all += card->nameText->GetText() + " " + card->textAmount->GetText() + " ";
    return all + (TheWorld().Find<UIPopupSupply>()->buttons->IsActive() ? "taken" : "");
}

TEST_F(SuppliesTest, EqualCardsShareOneAndATapHasAllAtOnce) {
    auto knife = WeaponSet::Knife, bow = WeaponSet::Bow, pistol = WeaponSet::Pistol;
    for (bool isInAHurry : {false, true}) {
        // During an opening equal weapons share a card even when others lie among them: pistol,
        // knife, bow, knife, pistol, pistol become three cards, in the order in which each kind
        // first came.
        supply.isOpening = true;
        supply.ShowWeapons({pistol, knife, bow, knife, pistol, pistol});
        supply.isOpening = false;
        // In a hurry the cards are still appearing after 0.1 seconds. The tap on the list must
        // then bring the same result that waiting brings.
        game.Run(isInAHurry ? 0.1 : 1.3);  // no longer than when each card had its moment
        if (isInAHurry) finger.Tap(TheWorld().Find<UIPopupSupply>()->scroll->GetObject(), 0.1);
        EXPECT_EQ(ReadCards(), "Pistol ×3 Knife ×2 Bow  taken") << (isInAHurry ? "after a tap" : "without a tap");
        game.Run(1);
        // Clears the popup before the next pass shows its own cards.
        Tap("Collect", 2);
    }
}

TEST_F(SuppliesTest, SuppliesFullOfGreatCardsKeepNobodyWaiting) {
    std::vector<WeaponSet> great = WeaponManager::GetWeaponByRarity(Rarity::Epic);
    // A new weapon may be presented on its own, which would add to the time measured here.
    for (int i = 0; i < 2; ++i) EquipmentsManager::AddCards(great);  // so none of them is new
    supply.ShowWeapons(great);
    auto& popup = *TheWorld().Find<UIPopupSupply>();
    EXPECT_TRUE(RunUntil(game, [&] { return popup.buttons->IsActive(); }, 3)) << great.size();
}

TEST_F(SuppliesTest, CardsOutOfViewCoverNothingAsTheyFlyOff) {
    supply.ShowWeapons(WeaponManager::ProtagonistWeapons());
    auto& popup = *TheWorld().Find<UIPopupSupply>();
    game.Run(1);
    finger.Tap(popup.scroll->GetObject(), 1);
    // The cards have to be higher than the view. With all of them in sight the rest of the test
    // would show nothing.
    ASSERT_GT(popup.scroll->GetContentSize().y, popup.scroll->GetViewSize().y);
    // A canvas of its own is the sign that the cards are drawn above everything else. It is
    // missing 0.3 seconds after the tap and there after 0.5.
    auto isAboveAll = [&] { return popup.contentSupply->Get<Canvas>() != nullptr; };
    Tap("Collect", 0.3);
    EXPECT_FALSE(isAboveAll()) << "they still draw together, and the title is to be read";
    game.Run(0.2);
    EXPECT_TRUE(isAboveAll()) << "they fly to his button";
}

TEST_F(SuppliesTest, ManyOpenOneAfterTheOther) {
    Find<SharedIntEvent>("OpenManySupplies").Raise(2);
    // Long enough for both supplies if nothing held the second one back. It comes after the player
    // has collected the cards and gone on.
    game.Run(6);
    EXPECT_EQ(supply.AmountSuppliesOpened(), 1) << "the next one waits until its cards were seen";
    Tap("Collect", 2);
    Tap("GoOn", 2);
    EXPECT_EQ(supply.AmountSuppliesOpened(), 2);
}

TEST_F(SuppliesTest, WhatGoesOnByItselfEndsWithTheIngots) {
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    // Money for two and a stock of three make five supplies. The rank reached on the way brings
    // one more, so it ends at six.
    ingots->SetValue(2 * SupplyManager::GetCost());
    SupplyManager::ReceiveSupplyRewards(3);
    Tap("Hero");
    Tap("Open");
    auto& popup = *TheWorld().Find<UIPopupSupply>();
    finger.Tap(popup.automatically->GetObject(), 0.5);
    // One tap, then 30 seconds in which the popup goes on without the player until stock and
    // ingots are used up.
    Tap("Another", 30);
    EXPECT_EQ(supply.AmountSuppliesOpened(), 6) << "and the one that his new rank has brought";
    EXPECT_EQ(ingots->Value(), 0);
    EXPECT_TRUE(popup.stopButton->labelText->GetText().ends_with(supply.GetPrice().GetTextPrice())) << "he sees what the next one costs";
}

TEST_F(SuppliesTest, ASecondTapOnClaimOpensNothing) {
    while (supply.Rank() == 0) supply.OnOpenSupply();
    // The first reward of the rank is out of the way, so the button now offers the second one,
    // which is a supply.
    supply.CollectAccumulationReward(0, 1);
    // Set after collecting, which changes the balance as well. The player can afford just one
    // supply, so a stray second tap would have the means to open one.
    GameBoxHelper::GetCurrency(Currency::Ingot)->SetValue(SupplyManager::GetCost());
    Tap("Hero");
    int opened = supply.AmountSuppliesOpened();
    Tap("Open", 0.2);
    // Comes 0.2 seconds after the claim. It must neither buy a supply nor use the one just
    // received; the tap a second later may.
    Tap("Open", 1);
    EXPECT_EQ(SupplyManager::SupplyRewardsAmount(), supply.Ranks[0].SecondAccumulation.Amount);
    EXPECT_EQ(supply.AmountSuppliesOpened(), opened);
    Tap("Open");
    EXPECT_EQ(supply.AmountSuppliesOpened(), opened + 1);
}

TEST_F(SuppliesTest, ChancesAskedForDuringALessonLeaveNoWindowBehind) {
    Tap("Hero", 2);
    auto& anyIsOpen = *TheInterface().anyWindowIsOpen;
    ASSERT_FALSE(anyIsOpen.GetValue());
    // The lesson goes first because the window that opens in the second pass stays open.
    for (bool isLesson : {true, false}) {
        TheBattle().inTutorial->SetValue(isLesson);
        ByTap([] { Find<SharedVoidEvent>("OpenChances").Raise(); });
        EXPECT_EQ(anyIsOpen.GetValue(), !isLesson);
    }
}

TEST_F(SuppliesTest, ItsChancesShowWhatARankBringsAndGiveIt) {
    while (supply.Rank() == 0) supply.OnOpenSupply();
    // Changed before the window opens, so that it finds rank 1 without a first reward.
    supply.Ranks[1].HasFirstAccuulation = false;
    Tap("Hero");
    ByTap([] { Find<SharedVoidEvent>("OpenChances").Raise(); });
    auto windows = TheWorld().FindAll<UIDropChances>([](auto& window) { return window.IsOpen(); });
    // Windows that exist but are closed were filtered out above. More than one open would make the
    // taps below ambiguous.
    ASSERT_EQ(windows.size(), 1u);
    for (int reward : {0, 1}) EXPECT_EQ(windows[0]->rewards[std::size_t(reward)]->GetObject().IsActive(), reward == 1) << "this rank has only the second one";
    // Goes back to rank 0, whose first reward is still unclaimed, and collects it from the window.
    // The wallet was empty, so it now holds just that amount.
    finger.Tap(windows[0]->previousRank->GetObject());
    finger.Tap(windows[0]->rewards[0]->GetObject());
    EXPECT_EQ(Find<KV_Currency>("Ingot").Value(), supply.Ranks[0].FirstAccumulation.Amount);
}

TEST_F(SuppliesTest, FreeOnesComeBackWhenTheirTimeIsUp) {
    BeginLevel(game, 9);
    // Sets the number and keeps it, so the test doesn't depend on what the content says.
    const int all = supply.FreeSuppliesNumber = 2;
    const double wait = supply.FreeSuppliesReloadTime * 60;
    // The second step stops 120 seconds before the wait is over, and nothing has come back. The
    // third adds those 120 seconds, and two more can be opened: 4 in all.
    struct { double secondsLater; int opened; } cases[] = {{0, all}, {wait - 60 * all, all}, {60. * all, 2 * all}};
    for (auto [seconds, opened] : cases) {
        Statics<GameClock>().Pass(seconds);
        game.Run(2);
        // Tries once more than there are free ones; the extra try must open nothing.
        for (int i = 0; i <= all; ++i) {  // a video each
            SupplyManager::RewardedSupply();
            WatchVideo(game);
            game.Run(1);  // it opens
        }
        EXPECT_EQ(supply.AmountSuppliesOpened(), opened);
    }
}

TEST_F(SuppliesTest, TheFirstSupplyMakesThePlayerStronger) {
    LargeValue before = WeaponManager::GetPlayerDPS(WeaponManager::Primary());
    GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(SupplyManager::GetCost());
    Tap("Hero");
    Tap("Open");
    Tap("Collect");
    Tap("GoOn");
    // Makes sure that the upgrade can be paid, and with far more cards than one step is likely to
    // need, it still rises by one level.
    EquipmentsManager::AddCards(WeaponManager::Primary(), 50);
    int level = WeaponManager::GetWeaponLevel(WeaponManager::Primary());
    Tap("UpgradeAll");
    EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponManager::Primary()), level + 1) << "each by one level";
    Tap("Great");
    Button* best = nullptr;
    // Starts with the strength before the supply, so a weapon is chosen if it beats that. Without
    // one, best stays null and the test stops at the assertion.
    LargeValue most = before;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (EquipmentsManager::HaveWeapon(card->Weapon()) && WeaponManager::GetPlayerDPS(card->Weapon()) > most) {
            best = card->button.Get();
            most = WeaponManager::GetPlayerDPS(card->Weapon());
        }
    EXPECT_EQ(Find<TutorialReference>("WeaponCards").Length(), int(WeaponManager::ProtagonistWeapons().size()));
    ASSERT_TRUE(best);
    finger.Tap(best->GetObject());
    Tap("Equip");
    Tap("Yes");
    int restarts = 0;
    // Registered after the weapon was equipped, so the one restart counted is what follows when
    // the player leaves the weapons and comes back.
    TheRun().requestRestartLevel->Register(&supply, [&] { ++restarts; });
    Find<TabData>("HeroesTab").RequestOpen();
    game.Run(1);
    Tap("Hero");
    EXPECT_TRUE(RunUntil(game, IsFighting));
    EXPECT_EQ(restarts, 1);
    // Compares the weapon in the battling hero's hand with the stored choice, which must agree
    // after the restart.
    EXPECT_EQ(TheWorld().Find<PlayerController>()->GetHero()->CurrentWeapon()->data->Weapon, WeaponManager::Primary());
    EXPECT_GT(WeaponManager::GetPlayerDPS(WeaponManager::Primary()), before);
    EXPECT_EQ(TheHero().equippedWeapon->GetValue()->Weapon, WeaponManager::Primary());
}

// Hands over four cards as new without opening a supply. The expected weapon is the last in the
// list, so taking the first new one would be noticed.
TEST_F(SuppliesTest, TheBestOfSeveralNewWeaponsIsShownOff) {
    Ref<WeaponData> shown;
    supply.newWeapon->Register(&supply, [&](const Ref<WeaponData>& weapon) { shown = weapon; });
    std::vector<CardFind> cards;
    for (WeaponSet weapon : {WeaponSet::Pistol, WeaponSet::SpearShieldProtagonist, WeaponSet::Katana, WeaponSet::DoubleKnifeProtagonist})
        cards.push_back({.what = WeaponManager::GetWeaponData(weapon), .rarity = WeaponManager::GetRarityWeapon(weapon), .isNew = true});
    supply.OnCardsSeen(cards);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->Weapon, WeaponSet::DoubleKnifeProtagonist);
}

TEST_F(SuppliesTest, OneTapInBattleTakesTheOtherWeapon) {
    // True sets the main weapon, false the second one.
    WeaponManager::SetEquippedWeapon(WeaponSet::Katana, true);
    WeaponManager::SetEquippedWeapon(WeaponSet::Pistol, false);
    TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(WeaponSet::Katana));
    game.Run(1);
    // Two taps: the first brings the pistol, the second goes back to the katana.
    for (WeaponSet other : {WeaponSet::Pistol, WeaponSet::Katana}) {
        Tap("SwapWeapon", 2);
        EXPECT_EQ(TheWorld().Find<PlayerController>()->GetHero()->CurrentWeapon()->data->Weapon, other);
    }
}

TEST_F(SuppliesTest, ATimedSupplyComesBackAfterItsWait) {
    auto& timed = Find<TimedSupply>("DailyWeapons");
    int shown = 0;
    timed.OnOpenTimedSupply.Register(&timed, [&](const std::vector<WeaponSet>& weapons) { shown += int(weapons.size()); });
    timed.Collect();
    timed.Collect();  // too early
    EXPECT_EQ(shown, timed.CardsDropped);
    // Timed supplies give cards but don't count as opened ones, so they don't help the rank.
    EXPECT_EQ(supply.AmountSuppliesOpened(), 0);
    TimeSpan wait = timed.TimedSupplyTimer.GetTimeSpan();
    EXPECT_GT(timed.TimeLeft(), wait - TimeSpan::FromSeconds(2));
    // The save keeps the time of the last collection. Moved back to the wait less 2 seconds, it
    // leaves the supply closed now and open after the 3 seconds that follow.
    TheStore().storeSave->Set(timed.saveKey, TimeHelper::TimeFormatted(InternetTimeHelper::TimeNow() - wait + TimeSpan::FromSeconds(2)));
    EXPECT_FALSE(timed.CanCollect());
    game.Run(3);
    timed.Collect();
    EXPECT_EQ(shown, 2 * timed.CardsDropped);
    EXPECT_EQ(timed.AmountCollected(), 2) << "the same day";
    // A collection on an earlier day starts the daily count anew.
    TheStore().storeSave->Set(timed.saveKey, TimeHelper::TimeFormatted(InternetTimeHelper::TimeNow() - TimeSpan::FromDays(1)));
    EXPECT_EQ(timed.AmountCollected(), 0) << "a new one";
    TheStore().storeSave->Set(timed.saveKey, TimeHelper::TimeFormatted(InternetTimeHelper::TimeNow() + TimeSpan::FromDays(400)));
    EXPECT_FALSE(timed.CanCollect()) << "a clock that is set ahead and back again brings none";
    // By the stored date alone the wait would last more than 400 days; it is limited to two waits
    // at most.
    EXPECT_LE(timed.TimeLeft(), wait + wait) << "nor does it keep the next one back for long";
}

TEST_F(SuppliesTest, CardsOfARarityAreAllOfIt) {
    for (Rarity rarity : {Rarity::Uncommon, Rarity::Legendary}) {
        // Counts cards of this rarity before and after, so a card of another one would be missing
        // from the seven.
        int before = CountWeaponCards(rarity);
        Reward{.RewardType = RewardType::RandomWeaponsByRarity, .CardRarity = rarity, .Amount = 7}.CollectReward();
        EXPECT_EQ(CountWeaponCards(rarity) - before, 7) << EnumName(rarity);
    }
}

/// The whole game with a data folder.
class KeptWeaponsTest : public RestartableGame {
protected:
    void Play(const std::filesystem::path& folder) {
        // The running game has to end first. Otherwise the new one would be built while the old
        // one still existed and held the folder, since the assignment destroys the old one last.
        game = nullptr;
        game = std::make_unique<Application>(ApplicationOptions{
            .content = Folders::Game() / "content", .data = folder, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    }
    void PlayLevel() {
        Play(data);
        EnterBattle(*game);
    }
    KV_SaveGroup& Group(std::string_view name) { return Find<KV_SaveGroup>(name); }
    // Sums the cards in the save group instead of asking the manager, so it shows what was kept
    // and not what the game made of it.
    int CountSavedCards() {
        int sum = 0;
        for (auto& [_, cards] : Group("WeaponsSave").Get<KV_Dictionary<WeaponSet, int>>("Cards").entries) sum += cards;
        return sum;
    }
};

TEST_F(KeptWeaponsTest, AKillLeavesEitherTheIngotsOrTheCards) {
    PlayLevel();
    // Lies beside the data folder, not inside it, or each copy would contain the ones before.
    std::filesystem::path kept = data.string() + "-killed";
    int moments = 0;
    // Copies the folder as it is at this moment, which is just what a game that was killed now
    // would leave for its next start.
    auto kill = [&] { std::filesystem::copy(data, kept / std::to_string(moments++), std::filesystem::copy_options::recursive); };
    std::filesystem::remove_all(kept);
    std::filesystem::create_directories(kept);
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    int cost = SupplyManager::GetCost(), before = CountSavedCards();
    ingots->SetValue(cost);
    // Puts the ingots on the disk before the first copy, so that an unpaid copy is known by
    // holding the full cost.
    Statics<PreferenceFile>().Commit();

    // Payment and each added card are the moments at which half of the purchase might be written.
    // Copies are taken there, after the purchase and after the commit.
    ingots->SpentEvent.Register(ingots.Get(), [&](double) { kill(); });
    EquipmentsManager::OnAddCards().Register(ingots.Get(), [&](WeaponSet) { kill(); });
    ASSERT_TRUE(SupplyManager::BuySupply());
    kill();
    int after = CountSavedCards();
    Statics<PreferenceFile>().Commit();
    kill();
    EXPECT_GT(after, before);
    for (int i = 0; i < moments; ++i) {
        Play(kept / std::to_string(i));
        // Whichever state a copy holds, it must be whole: either full ingots, the old cards and no
        // opened supply, or fewer ingots, the new cards and one opened.
        bool isPaid = Find<KV_Currency>("Ingot").Value() < cost;
        EXPECT_EQ(CountSavedCards(), isPaid ? after : before) << i;
        EXPECT_EQ(Group("SuppliesSave").Get("AmountOpened", 0), isPaid) << i;
        // After the commit the purchase has to be there; keeping the old state in every copy would
        // otherwise pass.
        if (i == moments - 1) EXPECT_TRUE(isPaid);
    }
    game = nullptr;
    std::filesystem::remove_all(kept);
}

TEST_F(KeptWeaponsTest, WhatNoLongerExistsCostsNothingElse) {
    Play(data);
    KV_SaveGroup &weapons = Group("WeaponsSave"), &supplies = Group("SuppliesSave");
    // Spoon is no known weapon. Its 9 cards must vanish without going to another weapon, and the
    // pistol's 7 beside it must stay.
    weapons.SetJson("Cards", R"({"Spoon": 9, "Pistol": 7})");
    weapons.Set("Primary", WeaponSet::Wand);  // an ally's weapon
    weapons.SetJson("Secondary", "4711");
    weapons.SetJson("Levels", R"({"Bow": -2, "Pistol": 3})");
    supplies.Set("Rank", 4711);
    supplies.Set("AmountOpened", 12);
    supplies.Set("SupplyRewardsAmount", -3);
    // Ends the game, which saves these values, and starts it again to read them. The two group
    // references above belong to the old game and must not be used from here on.
    PlayLevel();
    EXPECT_EQ(SupplyManager::SupplyRewardsAmount(), 0) << "he could buy none";
    EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::Pistol), 7);
    EXPECT_LE(EquipmentsManager::GetAmountCards(WeaponSet::Knife), 1) << "a spoon isn't a knife";
    auto levels = Group("WeaponsSave").Get<KV_Dictionary<WeaponSet, int>>("Levels");
    // A level below 1 becomes 1, a valid one stays, and a weapon without an entry gets 1 as well.
    for (auto [weapon, level] : {std::pair{WeaponSet::Bow, 1}, {WeaponSet::Pistol, 3}, {WeaponSet::Katana, 1}}) EXPECT_EQ(levels.Get(weapon), level);
    EXPECT_EQ(WeaponManager::Primary(), WeaponSet::Knife);
    EXPECT_FALSE(WeaponManager::SecondaryEquipped());
    EXPECT_EQ(TheHero().equippedWeapon->GetValue()->Weapon, WeaponSet::Knife);
    auto& supply = Find<SupplyDropConfiguration>("WeaponSupply");
    // A rank beyond the last is brought down to the last, while the number of opened supplies
    // stays as stored.
    EXPECT_EQ(supply.Rank(), int(supply.Ranks.size()) - 1);
    EXPECT_EQ(supply.AmountSuppliesOpened(), 12);
}

}  // namespace
