// The store as a player uses it: today's cards, what they cost and how many there are, gifts, heroes; and its days.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/services/Notifications.h"
#include "engine/services/Service.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/economy/drops/UICouponsAnimation.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/store/choice/WieldedWeapon.h"
#include "game/store/feedback/IAPFeedback.h"
#include "game/store/noads/PanelNoADS.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/OneTimeOffer.h"
#include "game/store/products/OrderNote.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/store/subscriptions/UIVIPBenefit.h"
#include "game/store/subscriptions/UIVIPSubscriptions.h"
#include "game/store/window/UIBundleItem.h"
#include "game/store/window/UIBundleStore.h"
#include "game/store/window/UIHeroStore.h"
#include "game/store/window/UIStoreItemNoIAP.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

class StoreTest : public RestartableGame {
protected:
    void SetUp() override { Start(0); }

    static KV_Currency& Ingots() { return Find<KV_Currency>("Ingot"); }
    static ItemStoreNoIAP& Item(std::string_view name) { return Find<ItemStoreNoIAP>(name); }

    void Start(double hoursLater) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        EnterBattle(*game, {.level = 9});
    }
    void Open(std::string_view reference) {
        TheStore().storeTab->RequestClose();
        TheStore().openStore->Raise(std::string(reference));
        game->Run(2);
    }
    /// The card of a bundle: none while the store doesn't sell it.
    static UIBundleStore* FindBundle(std::string_view product) {
        for (auto* card : TheWorld().FindAll<UIBundleStore>()) if (card->Product()->name == product) return card;
        return nullptr;
    }
    void Buy(std::string_view item) {
        for (auto* card : TheWorld().FindAll<UIStoreItemNoIAP>())
            if (card->Data()->name == item) return Finger(*game).Tap(card->skeletalButton->GetObject(), 1);
        FAIL() << item << " isn't shown";
    }
};

TEST_F(StoreTest, TodaysCardsArePaidComeAndAreSoldOutUntilTheNextDay) {
    ItemStoreNoIAP& item = Item("CommonWeapon");
    Ingots().SetValue(120);
    Open("Weapons");
    WeaponSet weapon = item.Weapon();
    EquipmentsManager::AddCards(weapon, 1);  // a new one would be celebrated in between
    int before = EquipmentsManager::GetAmountCards(weapon);
    for (int bought = 1; bought <= 2; ++bought) {
        Buy("CommonWeapon");
        EXPECT_EQ(Ingots().IntValue(), 120 - 50 * bought);
        EXPECT_EQ(EquipmentsManager::GetAmountCards(weapon), before + item.Amount * bought);
        Finger(*game).Tap("Collect");
    }
    EXPECT_FALSE(item.CanPurchase());

    Start(20);
    EXPECT_EQ(Ingots().IntValue(), 20);
    WeaponSet drawn{};
    EXPECT_TRUE(TheStore().catalogue->TryGetWeaponProduct(Rarity::Common, 0, drawn));
    EXPECT_EQ(drawn, weapon) << "the same cards all day";
    EXPECT_FALSE(Item("CommonWeapon").CanPurchase());
    auto today = TheStore().catalogue->WeaponProduct().entries;
    Start(5);
    EXPECT_TRUE(Item("CommonWeapon").CanPurchase());
    EXPECT_NE(TheStore().catalogue->WeaponProduct().entries, today);
}

TEST_F(StoreTest, CardsOfPerksArePaidAndCome) {
    ItemStoreNoIAP& item = Item("CommonPerk");
    Ingots().SetValue(60);
    Open("Perks");
    int before = item.Perk()->AmountCards();
    Buy("CommonPerk");
    EXPECT_EQ(Ingots().IntValue(), 0);
    EXPECT_EQ(item.Perk()->AmountCards(), before + item.Amount);
    item.Perk()->maxLevel = item.Perk()->Level();
    Open("Perks");
    auto cards = TheWorld().FindAll<UIStoreItemNoIAP>();
    EXPECT_TRUE(std::ranges::none_of(cards, [](auto* card) { return card->Data()->name == "CommonPerk"; })) << "nothing could be done with more";
}

TEST_F(StoreTest, WhoCantPayGetsNothingAndTheGiftOnce) {
    auto& coupons = Find<KV_Currency>("Coupon");
    Ingots().SetValue(30);
    coupons.SetValue(0);
    Open("Goods");
    Buy("BuyCoupons");
    EXPECT_EQ(Ingots().IntValue(), 30);
    EXPECT_EQ(coupons.IntValue(), 0);
    EXPECT_EQ(KV_AlertManager::CountGifts("Store/Market/Coupon"), 1) << "he has never seen it";
    Open("Today");
    TheStore().storeTab->RequestClose();
    game->Run(1);
    EXPECT_TRUE(KV_AlertManager::HasAlert("Store/Market/Coupon")) << "it still lies there";
    Open("Today");
    Buy("GiftCoupon");
    EXPECT_EQ(coupons.IntValue(), 1);
    EXPECT_FALSE(Item("GiftCoupon").CanPurchase() || KV_AlertManager::HasAlert("Store/Market/Coupon"));
}

TEST_F(StoreTest, WhatHeHasSeenCallsAgainOnlyWhenItIsAnother) {
    auto calls = [this] {
        game->Run(1);
        std::string offer = KV_AlertManager::HasAlert("Store/Bundles/HeadStart") ? "offer " : "";
        return offer + (KV_AlertManager::CountGifts("Store/Market/Coupon") ? "gift" : "");
    };
    Find<OneTimeOffer>("HeadStartOffer").StartOffer();
    EXPECT_EQ(calls(), "offer gift");
    Start(1);
    EXPECT_EQ(calls(), "offer gift") << "he has never looked";
    Open("Today");
    TheStore().storeTab->RequestClose();
    EXPECT_EQ(calls(), "");
    for (auto& [hours, what] : std::vector<std::pair<double, std::string>>{{1, ""}, {5, ""}, {24, "gift"}, {24 * 15, "offer gift"}}) {
        Start(hours);
        EXPECT_EQ(calls(), what) << hours;
    }
}

TEST_F(StoreTest, AGiftOfAnEarlierVersionStopsCalling) {
    KV_AlertManager::AddAlert("Store/Market/Letter");
    Find<KV_SaveGroup>("AlertsSave").DeleteKey("Facts");
    Start(1);
    EXPECT_EQ(KV_AlertManager::CountGifts("Store/Market/Letter"), 1) << "its manager may be late";
    game->Run(70);
    EXPECT_FALSE(KV_AlertManager::HasAlert("Store/Market/Letter"));
}

TEST_F(StoreTest, AHeroCostsWhatHisOwnPageAsks) {
    auto& ranger = Find<HeroData>("Ranger");
    Ingots().SetValue(450);
    Open("Heroes");
    Finger(*game).Tap(TheWorld().FindAll<UIHeroStore>().front()->buyButton->GetObject());
    EXPECT_FALSE(ranger.Locked());
    EXPECT_EQ(Ingots().IntValue(), 450 - ranger.PurchaseConfiguration.Value);
}

TEST_F(StoreTest, ASupplyIsGivenForNothingAndThenRests) {
    int given = 0, paid = 0;
    Find<SharedVoidEvent>("OnPurchaseBlackMarket").Register(&Ingots(), [&] { ++given; });
    AssetsBox::i()->spendTracker->OnSpendResource.Register(&Ingots(), [&] { ++paid; });
    Open("Today");
    Buy("FreeWeaponSupply");
    Finger(*game).Tap("Collect", 3);
    if (Hand::FindButton("GoOn")) Finger(*game).Tap("GoOn");
    Buy("FreeWeaponSupply");
    EXPECT_EQ(given, 1);
    EXPECT_EQ(paid, 0);
}

/// Titles are longer in some languages.
TEST_F(StoreTest, NoPriceAndNoPictureIsCutOff) {
    TheRun().currentLevel->SetValue(99);
    Open("Bundles");
    for (std::size_t language = 0; language < Texts::languageCount; ++language) {
        Statics<Texts>().SetLanguage(Language(language));
        game->Run(0.1);
        auto cards = TheWorld().FindAll<UIBundleStore>();
        ASSERT_GT(cards.size(), 5u);
        for (auto* card : cards) {
            Rect price = card->buyButton->Get<Element>()->GetRect();
            EXPECT_TRUE(card->Get<Element>()->GetRect().Contains({price.x, price.y})) << card->titleText->GetText();
            EXPECT_FALSE(card->titleText->IsCut() || card->descriptionText->IsCut()) << card->titleText->GetText();
            for (auto& item : card->contentItems->GetChildren()) {
                Rect picture = item->Get<UIBundleItem>()->itemImage->Get<Element>()->GetRect();
                EXPECT_TRUE(item->Get<Element>()->GetRect().Contains({picture.x, picture.y + picture.height})) << card->titleText->GetText();
            }
        }
    }
}

/// A quarter of three supplies is none.
TEST_F(StoreTest, ACardShowsWhatASubscriptionAddsWhereItAddsSomething) {
    auto rewards = Statics<Content>().All<VIPReward>();
    TheStore().subscribed->SetValue({rewards.begin(), rewards.end()});
    Open("Bundles");
    std::string added;
    for (auto& item : FindBundle("BundleStarter")->contentItems->GetChildren()) {
        auto& tile = *item->Get<UIBundleItem>();
        added += tile.vipBar->IsActive() ? tile.itemDescriptionText->GetText() + "<" + tile.itemVIPDescriptionText->GetText() + " " : "- ";
    }
    EXPECT_TRUE(added.starts_with("500<625 15<18 - ")) << added;
}

/// Also while the player looks at the prices.
TEST_F(StoreTest, TheBestValueIsOnlyWhatHasNoCheaperNeighbour) {
    const struct { const char *page, *product, *neighboursDiscount, *ownDiscount; } cases[] = {
        {"Ingots", "IngotsXXL", "IngotsDiscount", "HoardDiscount"}, {"Coupons", "Skip2000", "CouponsDiscount", "ManyCouponsDiscount"},
        {"Bundles", "GenericXL", "LargeDiscount", "HugeDiscount"}};
    for (auto& [page, product, neighboursDiscount, ownDiscount] : cases) {
        Open(page);
        auto cards = TheWorld().FindAll<UIProductCard>();
        auto& card = **std::ranges::find_if(cards, [&](auto* one) { return one->Product()->name == product; });
        auto isBest = [&] { return card.bannerObject->IsActive(); };
        EXPECT_TRUE(isBest()) << product;
        Find<ExpiringDiscounts>(neighboursDiscount).StartOffer();
        EXPECT_FALSE(isBest()) << product;
        Find<ExpiringDiscounts>(ownDiscount).StartOffer();
        EXPECT_TRUE(isBest()) << product << " is cheaper, too";
        Find<ExpiringDiscounts>(ownDiscount).SetPurchased();
        EXPECT_FALSE(isBest()) << product;
        Statics<GameClock>().Pass(25 * 3600);
        EXPECT_TRUE(RunUntil(*game, isBest)) << product;
    }
}

TEST_F(StoreTest, WhatIsOwnedOnceIsNotSoldAgain) {
    Open("Bundles");
    ASSERT_TRUE(FindBundle("NoAds") && FindBundle("SpeedLasting"));
    Finger(*game).Tap(FindBundle("NoAds")->titleText->GetObject(), 1);  // brings its price into view
    Finger(*game).Tap(FindBundle("NoAds")->buyButton->GetObject(), 1);
    EXPECT_FALSE(FindBundle("NoAds")->buyButton->GetObject().IsActive());
    TheStore().purchases->Buy("games.kestrov.ashwalk.speed.lasting");
    game->Run(1);
    EXPECT_FALSE(FindBundle("SpeedLasting"));
    Open("Heroes");
    Find<HeroData>("Smokejumper").Unlock();  // for ingots
    EXPECT_FALSE(FindBundle("HeroSmokejumper")) << "a tick would say that he has the supplies, too";
}

TEST_F(StoreTest, WhoTapsAnOfferThatHasJustEndedDoesntBuyTheNextOne) {
    auto& offer = Find<OneTimeOffer>("HeadStartOffer");
    int bought = 0;
    TheStore().purchases->PurchaseComplete.Register(&offer, [&] { ++bought; });
    offer.StartOffer();
    Open("Bundles");
    UIBundleStore& card = *FindBundle("HeadStart");
    Finger(*game).Tap(card.titleText->GetObject(), 1);  // brings its price into view
    Vector2 place = Finger(*game).PlaceOf(card.buyButton->GetObject());
    Statics<GameClock>().Pass(offer.TimeLeft().TotalSeconds());
    ASSERT_TRUE(RunUntil(*game, [&] { return !card.GetObject().IsActive(); }));
    for (int nowBought : {0, 1}) {
        Statics<Input>().Tap(place);
        game->Run(2);
        EXPECT_EQ(bought, nowBought) << "at first he means the one that was there";
    }
}

TEST_F(StoreTest, AHeroWhoCameBeforeHisBundlePaysWhatHeCosts) {
    auto& smokejumper = Find<HeroData>("Smokejumper");
    smokejumper.Unlock();  // for ingots, while it was on its way
    int due = Ingots().IntValue() + smokejumper.PurchaseConfiguration.Value;
    TheStore().purchases->Buy("games.kestrov.ashwalk.hero.smokejumper");
    EXPECT_TRUE(RunUntil(*game, [&] { return Ingots().IntValue() == due; }));
    Start(0);
    EXPECT_EQ(Ingots().IntValue(), due) << "not at each start";
}

TEST_F(StoreTest, WhoeverOnlyListensToASaleTakesNothingFromTheBuyer) {
    Ingots().SetValue(Item("BuyCoupons").Price.GetValue());
    int before = Find<KV_Currency>("Coupon").IntValue();
    auto fail = [] { throw std::runtime_error("a listener that fails"); };
    Item("BuyCoupons").OnPurchaseObserver.Register(&Ingots(), fail);
    AssetsBox::i()->spendTracker->OnSpendResource.Register(&Ingots(), fail);
    LogCapture log;
    Open("Goods");
    Buy("BuyCoupons");
    EXPECT_EQ(Find<KV_Currency>("Coupon").IntValue(), before + 5);
}

TEST_F(StoreTest, WhatLastsComesToTheNextDevice) {
    for (auto* product : {"bench.endless", "speed.lasting", "hero.smokejumper", "noads"}) {
        TheStore().purchases->Buy(fmt::format("games.kestrov.ashwalk.{}", product));
        game->Run(1);
    }
    game = nullptr;
    for (auto* file : {"progress.db", "progress.copy.db"}) std::filesystem::remove(data / file);
    Start(0);
    EXPECT_TRUE(TheAllies().bench->IsInfiniteRows());
    auto& roster = *TheAllies().roster;
    for (std::size_t i = 0; i < 30; ++i) roster.Recruit(roster.allies[i % 9], true);
    EXPECT_GT(roster.FreeSlotsAmount(), 0) << "it grows with them";
    EXPECT_TRUE(Find<Speed2XBoost>("Speed2XBoost").Everlasting());
    EXPECT_FALSE(Find<HeroData>("Smokejumper").Locked());
    EXPECT_TRUE(AdsHelper::Instance()->IS_NO_ADS());
}

TEST_F(StoreTest, WhatChangesNoWalletIsThankedForAsWell) {
    auto& thanks = *TheWorld().Find<IAPFeedback>();
    for (const char* product : {"bench.rows2", "tokens.bag", "pass.premium", "sub.silver", "sub.gold"}) {
        TheStore().purchases->Buy(fmt::format("games.kestrov.ashwalk.{}", product));
        EXPECT_TRUE(RunUntil(*game, [&] { return thanks.IsOpen() && thanks.itemsTitle->IsActive(); })) << product;
        thanks.Close();
        game->Run(2);
        if (Hand::FindButton("Collect")) Finger(*game).Tap("Collect");  // the first day's resources
    }
}

TEST_F(StoreTest, ThanksForAPackListAllThatItsCardPromised) {
    TheStore().wieldWeaponSelected->SetValue(WeaponSet::LightBlade);
    auto& thanks = *TheWorld().Find<IAPFeedback>();
    for (const char* name : {"BundleStarter", "GenericL", "LegendaryChoice"}) {
        auto& product = Find<IAPItemData>(name);
        TheStore().purchases->Buy(product.ProductId);
        ASSERT_TRUE(RunUntil(*game, [&] { return thanks.IsOpen(); }, 20)) << name;  // first the coupons of the one before leave their chest
        EXPECT_EQ(thanks.contentItems->GetChildren().size(), product.Items.size()) << name;
        thanks.Close();
    }
}

/// Five cards are a weapon's next level at first, and nothing to a player who needs 160.
TEST_F(StoreTest, TheLegendOfHisChoiceKeepsItsWorth) {
    TheStore().wieldWeaponSelected->SetValue(WeaponSet::LightBlade);
    auto& product = Find<IAPItemData>("LegendaryChoice");
    for (auto [level, cards] : {std::pair{20, 5}, {1300, 15}}) {
        TheRun().currentLevel->SetValue(level);
        int before = EquipmentsManager::GetAmountCards(WeaponSet::LightBlade);
        product.ReceiveItems();
        EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::LightBlade) - before, cards);
    }
}

TEST_F(StoreTest, BoughtCouponsComeOutOfAChest) {
    auto& purchases = *TheStore().purchases;
    auto* chest = TheWorld().Find<UICouponsAnimation>();
    auto& coupons = Find<KV_Currency>("Coupon");
    purchases.OnPurchaseComplete({.id = "games.kestrov.ashwalk.skip10", .transactionId = "the first one is thanked for"}, {});
    Finger(*game).Tap("GoOn");
    Open("Coupons");
    int before = coupons.IntValue();
    purchases.Buy("games.kestrov.ashwalk.skip10");
    game->Run(2.5);
    EXPECT_FALSE(chest->Playing());
    EXPECT_TRUE(RunUntil(*game, [&] { return chest->Playing(); }));
    EXPECT_FALSE(TheStore().storeTab->IsOpen());
    EXPECT_TRUE(RunUntil(*game, [&] { return !chest->Playing(); }));
    EXPECT_EQ(coupons.IntValue(), before + 10) << "they came once";
}

TEST_F(StoreTest, WhoBuysAtALevelsEndSeesFirstWhatItBrings) {
    auto& thanks = *TheWorld().Find<IAPFeedback>();
    LevelBreak::Instance()->SetEnabled(true);
    for (bool isTold : {false, true}) {
        TheRun().requestLevelWin->Raise();
        game->Run(4);
        TheStore().purchases->Buy("games.kestrov.ashwalk.ingots.s");
        game->Run(3);
        EXPECT_FALSE(thanks.IsOpen());
        if (isTold) {  // with what he bought next
            ByTap([&] { thanks.Open(); });
            thanks.Close();
        }
        TheRun().requestNextLevel->Raise();
        EXPECT_EQ(RunUntil(*game, [&] { return thanks.IsOpen(); }), !isTold);
        thanks.Close();
    }
}

TEST_F(StoreTest, TheGiftForAFirstPurchaseDoesNotLieOverWhatWasBought) {
    auto& thanks = *TheWorld().Find<IAPFeedback>();
    auto& wheel = *TheWorld().Find<UIWheelOfFortune>();
    ByTap([&] { wheel.Open(); });
    TheStore().openPopupFirstIAPReward->Raise();
    game->Run(3);
    EXPECT_FALSE(thanks.IsOpen());
    wheel.Close();
    EXPECT_TRUE(RunUntil(*game, [&] { return thanks.IsOpen(); }));
}

TEST_F(StoreTest, ThanksThatComeOverAFightAreNotTappedAwayUnseen) {
    auto& thanks = *TheWorld().Find<IAPFeedback>();
    ASSERT_TRUE(TheRun().IsPlaying());
    TheStore().purchases->Buy("games.kestrov.ashwalk.bench.rows2");
    ASSERT_TRUE(RunUntil(*game, [&] { return thanks.IsOpen(); }));
    for (bool isSeen : {false, true}) {
        game->Run(0.4);
        Statics<Input>().Tap(*Hand::FindPlace(Hand::FindButton("GoOn")->GetObject()));
        game->Run(0.1);
        EXPECT_EQ(thanks.IsOpen(), !isSeen);
    }
}

TEST_F(StoreTest, WhatASlowStoreBringsDoesNotLieOverARide) {
    auto& isAnyOpen = *TheInterface().anyWindowIsOpen;
    TheBattle().onMinigame->SetValue(true);
    for (auto* product : {"sub.silver", "skip10"}) TheStore().purchases->Buy(fmt::format("games.kestrov.ashwalk.{}", product));
    game->Run(6);
    EXPECT_FALSE(isAnyOpen.GetValue() || TheWorld().Find<UICouponsAnimation>()->Playing());
    TheBattle().onMinigame->SetValue(false);
    for (auto* button : {"GoOn", "Collect"}) Finger(*game).Tap(button);
    EXPECT_FALSE(isAnyOpen.GetValue());
}

TEST_F(StoreTest, WhoBuysAPackOfCardsSeesWhichCame) {
    TheStore().purchases->Buy("games.kestrov.ashwalk.bundle.weapons");
    Finger(*game).Tap("GoOn", 12);
    EXPECT_FALSE(Hand::FindButton("Another")) << "it was no supply";
    Finger(*game).Tap("Collect");
}

TEST_F(StoreTest, TheOfferOfTheDayIsBackInItsPlaceAfterwards) {
    auto openWith = [&](const char* offerOfTheDay) {
        TheStore().storeSave->Set("OfferOfTheDay", std::string(offerOfTheDay));
        Open("Bundles");
        bool isThere = FindBundle("GenericL");
        TheStore().storeTab->RequestClose();
        game->Run(1);
        return isThere;
    };
    EXPECT_TRUE(openWith(""));
    EXPECT_FALSE(openWith("games.kestrov.ashwalk.generic.l"));
    Finger(*game).Tap("MoreShortcuts", 0.5);
    Finger(*game).Tap("OpenDayOffer", 2);
    EXPECT_TRUE(FindBundle("GenericL")) << "its window has it meanwhile";
    Finger(*game).Tap("Close");
    EXPECT_TRUE(openWith(""));
}

TEST_F(StoreTest, EachOrderBringsWhatWasChosenForIt) {
    auto& purchases = *TheStore().purchases;
    auto& roster = *TheAllies().roster;
    auto& weapon = *TheStore().wieldWeaponSelected;
    EXPECT_FALSE(Find<IAPItemData>("LegendaryChoice").CanBuy()) << "nobody has chosen a weapon";
    int cards = EquipmentsManager::GetAmountCards(WeaponSet::LightBlade);
    for (bool isLate : {true, false}) {
        Services::Script({.to = "store.buy", .delaySeconds = isLate ? 8.f : 0.f});
        auto wanted = std::make_shared<AllySave>();
        wanted->IndexAlly = roster.GetIndexAlly(&Find<AllyData>(isLate ? "Sergeant" : "Lash"));
        wanted->Tier = isLate ? 3 : 2;
        ByTap([&] { TheAllies().offerCloneAlly->Raise(wanted); });
        Finger(*game).Tap("Buy");
        weapon.SetValue(isLate ? WeaponSet::LightBlade : WeaponSet::MissileLauncher);
        if (isLate) purchases.Buy("games.kestrov.ashwalk.legendary");
        game->Run(5.5f);
    }
    game->Run(5);
    std::string came;
    for (auto& ally : roster.AlliesStorage()) came += fmt::format("{} {}, ", roster.GetAllyData(*ally)->name, ally->Tier);
    EXPECT_EQ(came, "Lash 2, Sergeant 3, ");
    EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::LightBlade) - cards, 5);
}

/// "This award counts five times, and so do the next ten": ×5 for a coupon beside it makes ×9, whichever came first.
TEST_F(StoreTest, BoughtWinsCountForTheAwardThatHeSawHoweverLateHePays) {
    enum { Waits, TookAFactor, TakesAFactor, TakesItLate, PlaysOn, Quits };
    for (auto meanwhile : {Waits, TookAFactor, TakesAFactor, TakesItLate, PlaysOn, Quits}) {
        auto getWins = []() -> LevelMultiplierManager& { return Find<LevelMultiplierManager>("LevelMultipliers"); };
        getWins().PayWin(Currency::Ingot, 7);
        if (meanwhile == TookAFactor) getWins().Award()->Multiply(5);
        std::vector<int> order = OrderNote::Of(Find<IAPItemData>("LevelMultiplier").Items);
        if (meanwhile == TakesAFactor) getWins().Award()->Multiply(5);
        if (meanwhile == PlaysOn) {
            getWins().Award()->Close();
            getWins().PayWin(Currency::Ingot, 100);
        }
        if (meanwhile == Quits) Start(1);
        double before = Ingots().Value();
        auto& pack = Find<IAPItemData>("LevelMultiplier");
        OrderNote::Bring(pack.Items, order);
        pack.ReceiveItems();
        EXPECT_EQ(Ingots().Value() - before, 7 * 4) << meanwhile;
        if (meanwhile == TakesItLate) EXPECT_TRUE(getWins().Award()->Multiply(5));
        if (meanwhile <= TakesItLate) EXPECT_EQ(getWins().Award()->GetPaid(), 7 * (meanwhile == Waits ? 5 : 9));
        EXPECT_EQ(getWins().AmountLevelMultiplier(), 10);
        getWins().GiveMultipliers(-10);
    }
}

/// The award was worked out for the player's level already.
TEST_F(StoreTest, WhoBuysAFactorTooLateReadsWhatItBrought) {
    TheRun().currentLevel->SetValue(700);
    auto& wins = Find<LevelMultiplierManager>("LevelMultipliers");
    auto& pack = Find<IAPItemData>("LevelMultiplier");
    wins.PayWin(Currency::Food, 100);
    std::vector<int> order = OrderNote::Of(pack.Items);
    wins.Award()->Close();
    double before = Find<KV_Currency>("Food").Value();
    OrderNote::Bring(pack.Items, order);
    pack.ReceiveItems();
    EXPECT_EQ(Find<KV_Currency>("Food").Value() - before, 400);
    LevelBreak::Instance()->SetEnabled(true);
    TheRun().requestNextLevel->Raise();
    auto& popup = *TheWorld().Find<UIPopupReward>();
    ASSERT_TRUE(RunUntil(*game, [&] { return popup.IsOpen(); }));
    EXPECT_TRUE(popup.titleText->GetText().starts_with("×400 ")) << popup.titleText->GetText();
}

TEST_F(StoreTest, WhoSubscribesIsSoldNoFewerAds) {
    auto rewards = Statics<Content>().All<VIPReward>();
    ByTap([] { Find<SharedVoidEvent>("OpenNoAds").Raise(); });
    for (int tiers : {3, 1}) {
        game->Run(1);
        EXPECT_EQ(std::ranges::count_if(TheWorld().FindAll<PanelNoADS>(), [](auto* panel) { return panel->GetObject().IsActive(); }), tiers);
        TheStore().subscribed->SetValue({rewards.begin(), rewards.end()});
    }
}

/// The store is so slow that the player buys twice, at whichever price.
TEST_F(StoreTest, WhatWouldBringNothingMoreIsPaidOnce) {
    LogCapture log;
    auto& purchases = *TheStore().purchases;
    auto order = [&](const char* product) { purchases.Buy(fmt::format("games.kestrov.ashwalk.{}", product)); game->Run(6); };
    Services::Script({.to = "store.buy", .delaySeconds = 7});
    for (auto* product : {"pass.premium", "pass.premium", "noads", "noads.discount", "fewerads",
                          "speed.lasting", "speed.week", "sub.diamond", "sub.gold"}) order(product);
    game->Run(9);
    order("pass.premium");
    game->Run(9);
    EXPECT_EQ(std::ranges::count(Reports::GetAll(), "kv_iap", &Report::name), 4);
}

TEST_F(StoreTest, APriceSaysWhatItBringsAlsoOnceASubscriptionHasEnded) {
    auto& coupons = Find<IAPItemData>("ExtraBoost");
    auto brings = [&] {
        ByTap([] { Find<SharedVoidEvent>("OpenBoosts").Raise(); });
        game->Run(1);
        for (auto* button : TheWorld().FindAll<KV_SkeletalIAPButton>()) if (button->iapItem.Get() == &coupons) return button->amount->GetText();
        return std::string("no offer");
    };
    EXPECT_EQ(brings(), "×30");
    for (auto& [subscription, expected] : {std::pair(Statics<Content>().All<VIPReward>(), "×37"), {{}, "×30"}}) {
        TheStore().subscribed->SetValue({subscription.begin(), subscription.end()});
        EXPECT_EQ(brings(), expected);
    }
}

TEST_F(StoreTest, TheMoneyOfAKillGrowsWithHisIncome) {
    auto& kill = Find<HelperIncomeKillZombie>("KillIncome");
    double before = kill.GetAmount(400);
    TheHero().incomeMultiplier->SetValue(1e6);
    EXPECT_GT(kill.GetAmount(400), before * 1e5);
    TheHero().incomeMultiplier->SetValue(LargeValue(1, 200));
    kill.EarnMoney(400);
    EXPECT_GT(Owned(Currency::Money), 1e300) << "what no number holds is still paid";
}

/// How much of such an item the player has, as far as it can be counted.
static double CountOf(const IAPItem& item) {
    switch (item.ItemType) {
        case StoreTypeItem::Currency: return Owned(item.Currency);
        case StoreTypeItem::MoneyKillZombie: return Owned(Currency::Money) / item.HelperMoneyKill->GetAmount(1);
        case StoreTypeItem::Supplies: return SupplyManager::SupplyRewardsAmount();
        case StoreTypeItem::PerksCrate: return ThePerks().Bank();
        case StoreTypeItem::Cards: return CountWeaponCards(item.Rarity);
        default: return -1;
    }
}

TEST_F(StoreTest, EachProductBringsAllThatItShows) {
    auto& purchases = *TheStore().purchases;
    purchases.OnPurchaseComplete({.id = "games.kestrov.ashwalk.skip10", .transactionId = "the first, which brings more"}, {});
    for (auto& product : purchases.StoreItems) {
        std::vector<double> wanted;
        for (auto& item : product->Items) wanted.push_back(CountOf(item) + item.Amount());
        purchases.OnPurchaseComplete({.id = product->ProductId, .transactionId = product->ProductId}, {});
        for (std::size_t i = 0; i < wanted.size(); ++i)
            if (double count = CountOf(product->Items[i]); count >= 0) EXPECT_NEAR(count, wanted[i], 0.01) << product->name << ", " << i;
    }
}

TEST_F(StoreTest, PricesComeAlsoWhenTheStoreFailsAtFirst) {
    Begin({.seed = 5});
    Services::Script({.to = "store.start", .failure = ServiceError::Request, .times = 1});
    LogCapture log;
    EnterBattle(*game);
    ByTap([] { Find<SharedVoidEvent>("OpenSubscriptions").Raise(); });
    ASSERT_TRUE(RunUntil(*game, [] { return TheWorld().Find<UIVIPSubscriptions>(); }));
    auto* page = TheWorld().Find<UIVIPSubscriptions>();
    EXPECT_TRUE(RunUntil(*game, [&] { return page->prices.front()->GetText().starts_with('$'); }, 20));
    EXPECT_TRUE(page->selected.back()->IsActiveSelf()) << "the dearest, until he chooses another one";
}

TEST_F(StoreTest, SubscriptionsPromiseWhatTheContentSays) {
    Begin({.seed = 5});
    Find<StorePrice>("games.kestrov.ashwalk.sub.diamond").subscriptionDays = 14;
    Find<VIPReward>("DiamondPurchases").iAPImprove = 0.4f;
    Find<VIPReward>("GoldSpeed").subscriptionType = VIPSubscriptionType::Diamond;
    EnterBattle(*game);
    ByTap([] { Find<SharedVoidEvent>("OpenSubscriptions").Raise(); });
    game->Run(1);
    auto& page = *TheWorld().Find<UIVIPSubscriptions>();
    EXPECT_EQ(page.terms->GetText(), "It runs for 14 days, then it ends by itself.");
    page.Select(VIPSubscriptionType::Silver);
    EXPECT_TRUE(page.daily->GetText().ends_with("> 1")) << page.daily->GetText();
    std::map<std::string, int> tiers;
    for (auto* row : TheWorld().FindAll<UIVIPBenefit>()) tiers[row->title->GetText()] = int(std::ranges::count_if(row->ticks, &SceneObject::IsActive));
    EXPECT_EQ(tiers["40% more in most purchases"], 1);
    EXPECT_EQ(tiers["Double speed never ends"], 1);
    EXPECT_EQ(tiers["Boosts without videos"], 2);
    TheStore().purchases->Buy("games.kestrov.ashwalk.sub.diamond");
    ASSERT_TRUE(RunUntil(*game, [&] { return !page.IsOpen(); }));
    Statics<GameClock>().Pass(4 * 24 * 3600);
    ByTap([&] { page.Open(); });
    EXPECT_EQ(page.terms->GetText(), "Ends in 10d 0h");
}

TEST_F(StoreTest, ItIsKnownWhoCameByHimself) {
    for (int taps = 0; taps < 2; ++taps) Finger(*game).Tap("Store", 2);  // there, and back
    EXPECT_TRUE(Reports::Find("store:open:spontaneous"));
    EXPECT_FALSE(Reports::Find("store:open:automatic"));
    Open("Today");
    EXPECT_TRUE(Reports::Find("store:open:automatic"));
}

TEST_F(StoreTest, WhoIsSentThereTooEarlyHearsWhenItOpens) {
    game = nullptr;
    std::filesystem::remove_all(data);
    Begin({.seed = 5});
    EnterBattle(*game);
    LogCapture log;
    Open("Heroes");
    EXPECT_TRUE(log.Has("Opens at level 5"));
    TheRun().currentLevel->SetValue(5);
    game->Run(1);
    Finger(*game).Tap("Store", 2);
    EXPECT_TRUE(TheWorld().Find<UIStoreItemNoIAP>()) << "his first visit begins at the gifts";
}

TEST_F(StoreTest, WhoLeavesHearsWhenSomethingIsBack) {
    Statics<NotificationPermission>().Request();
    Open("Today");
    EXPECT_TRUE(KV_AlertManager::HasAlert("Store/Market/Supply"));
    Buy("FreeWeaponSupply");
    EXPECT_FALSE(KV_AlertManager::HasAlert("Store/Market/Supply"));
    Find<ChallengeConfiguration>("CampLiberationChallenge").BuyEnter({});
    game->Pause(true);
    auto findHours = [](const char* reminder) {
        auto& pending = Statics<LocalNotifications>().GetPending();
        auto notice = std::ranges::find(pending, Find<KV_NotificationData>(reminder).ID(), &LocalNotification::id);  // others may come with it
        return notice == pending.end() ? 0 : std::round((notice->GetTime() - Time::DeviceNow()).TotalHours());
    };
    EXPECT_EQ(findHours("SupplyIsHere"), 8);
    EXPECT_EQ(findHours("KeysAreBack"), 24);
}

}  // namespace
