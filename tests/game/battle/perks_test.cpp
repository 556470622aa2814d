// The player's perks: cards and crates, slots, upgrades, what a damaged save leaves of them; and a finger that does all of it.
#include "engine/data/Content.h"
#include "engine/data/Streaming.h"
#include "engine/object/World.h"
#include "engine/services/Reports.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/Reward.h"
#include "game/economy/supplies/UIPopupSupply.h"
#include "game/economy/supplies/UISupplyDrop.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/DamageController.h"
#include "game/perks/data/PerkProgressionSO.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/perks/runtime/PerkRuntime.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/perks/screens/UIPerkPropeties.h"
#include "game/perks/screens/UIPerks.h"
#include "game/perks/screens/UIPopupPerkUpgrade.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/scenes/LoadAssetTemplate.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/Owned.h"
#include "tests/WatchVideo.h"

namespace {

class PerksTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    PerksManagerSO& perks = Find<PerksManagerSO>("Perks");
    PerkSO &medkit = Find<PerkSO>("Medkit"), &grenade = Find<PerkSO>("Grenade");

    void Begin(int level = 9) {
        EnterBattle(game);
        BeginLevel(game, level);
    }
    void Tap(std::string_view button, double seconds = 1) { Finger(game).Tap(button, seconds); }
    void EquipAndFire(const SceneObject& card) {
        Finger(game).Tap(card);
        EXPECT_FALSE(medkit.Equipped()) << "he is asked first";
        Tap("Yes");
        EXPECT_TRUE(medkit.Equipped());
        auto saysSo = [&](UIPerkEquipment* shown) { return shown->Perk() == Ref(&medkit) && shown->equipped->IsActive(); };
        EXPECT_TRUE(std::ranges::any_of(TheWorld().FindAll<UIPerkEquipment>(), saysSo)) << "its card has no mark";
        int restarts = 0;
        TheRun().requestRestartLevel->Register(&perks, [&] { ++restarts; });
        Tap("BackToBattle");
        EXPECT_TRUE(RunUntil(game, IsFighting));
        EXPECT_EQ(restarts, 1);
        Tap("Perk1", 0.1);
        EXPECT_EQ(medkit.State(), PerkState::Active);
    }
};

TEST_F(PerksTest, APerkPlaysCoolsAndIsReadyAgainInBattleTime) {
    Begin();
    PerkSO& perk = Find<PerkSO>("Dogs");
    std::string heard;
    perk.OnActive.Register(&perk, [&](const Ref<PerkSO>&) { heard += "active "; });
    perk.OnEndPerk.Register(&perk, [&](const Ref<PerkSO>&) { heard += "over "; });
    perk.OnEndCooldown.Register(&perk, [&] { heard += "ready "; });
    perk.ChangeState(PerkState::Active);
    perk.Active();  // it is active already
    auto pass = [&](float battleSeconds) { perk.PerkUpdate(battleSeconds); };
    pass(perk.duration / 2);
    EXPECT_NEAR(perk.Progress(), 0.5f, 0.01f);
    pass(perk.duration / 2 + 0.1f);
    perk.EndEarly();  // the helper that it brought leaves only now: it goes on cooling
    pass(perk.Cooldown() + 0.1f);
    perk.EndEarly();
    EXPECT_EQ(perk.State(), PerkState::Ready);
    EXPECT_EQ(heard, "active over ready ");
}

TEST_F(PerksTest, ACardSaysHowLongAPerkPlaysAndWhatItCosts) {
    Begin();
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(1);
    auto& card = *TheWorld().Find<UIPerkPropeties>();
    for (auto [perk, seconds] : {std::pair("Dogs", "12 s"), {"Napalm", "6 s"}, {"Grenade", "At once"}}) {
        ByTap([&] { card.Setup(&Find<PerkSO>(perk)); });
        EXPECT_EQ(card.duration->GetText(), seconds);
    }
    Find<PerkProgressionSO>("CommonPerks").materials = {4100};
    ByTap([&] { card.Setup(&medkit); });
    EXPECT_TRUE(card.upgrade->titleText->GetText().ends_with("4.1K")) << "no less than what is paid";
}

TEST_F(PerksTest, AWinBringsMaterialAndEverySecondOneACrate) {
    Begin();
    auto& material = Find<KV_Currency>("Material");
    for (auto [level, materials, crates] : {std::tuple(7, 0, 0), {8, 30, 0}, {9, 60, 1}, {10, 90, 1}, {11, 120, 2}}) {
        TheRun().currentLevel->SetValue(level);
        TheRun().onLevelWin->Raise();
        EXPECT_EQ(material.IntValue(), materials) << level;
        EXPECT_EQ(ThePerks().Bank(), 1 + crates) << level;
    }
}

TEST_F(PerksTest, TheDaysCardsComeByATap) {
    Begin();
    int before = CountPerkCards();
    Find<TabData>("PerksTab").RequestOpen();
    Finger(game).Tap("DailyCards");
    EXPECT_EQ(CountPerkCards() - before, Find<TimedSupply>("DailyPerks").CardsDropped);
}

TEST_F(PerksTest, APerkFiresOnceItsPartsAreThereAndItsHeroFights) {
    Begin();
    auto& part = Statics<Content>().Make<LoadAssetTemplate>("Shell");
    part.assetReference = StreamedRef<Template>("ScrapMissileProjectile");
    Streaming::Script({.key = "ScrapMissileProjectile", .delaySeconds = 1});
    grenade.assets = {&part};
    auto& slot = *perks.perkSlots[0];
    slot.Equip(&grenade);
    grenade.Active();
    EXPECT_EQ(grenade.State(), PerkState::Ready);
    game.Run(1.5);
    EXPECT_NE(grenade.State(), PerkState::Ready);
    grenade.playerAttackingCondition = true;
    auto& hero = *TheWorld().Find<PlayerController>();
    for (bool fights : {false, true}) {
        ASSERT_TRUE(RunUntil(game, [&] { return (hero.CurrentState() == PlayerState::Attacking) == fights; }, 40));
        grenade.ChangeState(PerkState::Ready);
        grenade.Active();
        EXPECT_EQ(grenade.State() == PerkState::Active, fights);
    }
    slot.Unequip();
    EXPECT_FALSE(part.Loaded()) << "nobody needs it any more";
}

TEST_F(PerksTest, AMedkitThatFiresByItselfWaitsUntilItIsNeeded) {
    Begin();
    medkit.AddCards(1);
    perks.perkSlots[0]->Equip(&medkit);
    perks.SetAutoOn(true);
    game.Run(1);
    EXPECT_EQ(medkit.State(), PerkState::Ready);
    auto& hero = *TheWorld().Find<PlayerController>();
    hero.Get<DamageController>()->HitDamage({DamageOrigin::Zombie, hero.health->RealHealth() / 2, false});
    game.Run(1);
    EXPECT_NE(medkit.State(), PerkState::Ready);
}

TEST_F(PerksTest, AllThatAreReadyFireByThemselvesAtOnce) {
    Begin(40);
    for (int i = 0; const char* name : {"Dogs", "Vest", "Adrenaline", "Helicopter"}) {
        Find<PerkSO>(name).hasTriggerDistance = false;
        perks.perkSlots[i++]->Equip(&Find<PerkSO>(name));
    }
    perks.SetAutoOn(true);
    game.Run(0.5);
    for (auto& slot : perks.perkSlots) EXPECT_EQ(slot->EquippedPerk()->State(), PerkState::Active) << slot->EquippedPerk()->name;
}

TEST_F(PerksTest, WhatIsThrownStaysInItsLevel) {
    Begin();
    PerkSO& bomb = Find<PerkSO>("GravityBomb");
    perks.perkSlots[0]->Equip(&bomb);
    bomb.Active();
    BeginLevel(game, 10);
    EXPECT_FALSE(TheWorld().Find<PerkRuntime>());
    EXPECT_EQ(bomb.State(), PerkState::Ready);
}

TEST_F(PerksTest, ACratesCardsRaiseAPerkForMaterials) {
    Begin();
    EXPECT_FALSE(medkit.Unlocked());
    ASSERT_EQ(perks.Bank(), 1) << "the first crate waits";
    EXPECT_TRUE(perks.Open());
    EXPECT_EQ(medkit.AmountCards(), 2) << "the first crate is the same for all";
    EXPECT_FALSE(perks.Open()) << "neither a crate nor ingots are left";
    auto materials = GameBoxHelper::GetCurrency(Currency::Material);
    medkit.Upgrade();
    EXPECT_EQ(medkit.GetUpgradeStatus(), PerkSO::PerkUpgradeStatus::NotEnoughMaterials);
    float before = medkit.Value();
    double cost = medkit.MaterialsToUpgrade();
    materials->Earn(cost + 1);
    EXPECT_EQ(perks.GetAutoSelectedPerks(), (PerksManagerSO::Perks{&medkit})) << "the materials are enough for one of two";
    perks.UpgradeAll({&medkit});
    EXPECT_EQ(medkit.Level(), 2);
    EXPECT_TRUE(Reports::Find("perks:upgrade:medkit:2"));
    EXPECT_EQ(perks.GetAmountPerksLevelByRarity(medkit.rarity, 2), 1);
    EXPECT_EQ(medkit.AmountCards(), 0);
    EXPECT_EQ(materials->Value(), 1);
    EXPECT_GT(medkit.Value(), before);
    materials->Earn(1e9);
    EXPECT_FALSE(perks.CanUpgradeAll({&medkit, &grenade})) << "one of them lacks cards";
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    for (double missing : {1, 0}) {
        ingots->SetValue(perks.price - missing);
        EXPECT_EQ(perks.Open(), missing == 0);
    }
    EXPECT_EQ(ingots->Value(), 0);
    medkit.maxLevel = medkit.Level();
    EXPECT_EQ(medkit.GetUpgradeStatus(), PerkSO::PerkUpgradeStatus::MaxLevelReached);
}

TEST_F(PerksTest, ACardPromisesWhatThePerkDoes) {
    TheHero().heroDamage->SetValue(2000);
    for (auto [perk, value, text] : {std::tuple{"Grenade", 45, "4.5K"}, {"ToxicGas", 45, "2.02K"}, {"FlashBomb", 3, "3 s"}, {"Medkit", 20, "20%"}})
        EXPECT_EQ(Find<PerkSO>(perk).GetValueText(float(value)), text) << perk;
}

TEST_F(PerksTest, EveryUpgradeBringsSomething) {
    TheHero().heroDamage->SetValue(10);
    for (auto& perk : perks.perks) {
        auto record = std::make_shared<PerkSave>();
        perk->Initialize(record);
        for (; record->Level < perk->maxLevel; ++record->Level)
            ASSERT_NE(perk->GetValueText(perk->Value()), perk->GetValueText(perk->GetNextValue())) << perk->name << " at level " << record->Level;
    }
}

TEST_F(PerksTest, WhoFailsToShowWhatThePlayerGetsTakesNothingAway) {
    LogCapture log;
    Begin();
    auto fail = [] { throw std::runtime_error("no picture"); };
    medkit.OnUnlock.Register(&perks, fail);
    medkit.OnLevelUpgrade.Register(&perks, fail);
    perks.OnAddCardsPerk.Register(&perks, fail);
    perks.Open();
    GameBoxHelper::GetCurrency(Currency::Material)->Earn(1e3);
    medkit.Upgrade();
    auto stored = Find<KV_SaveGroup>("PerksSave").Get("PerksSave", KV_Dictionary<std::string, std::shared_ptr<PerkSave>>());
    EXPECT_EQ(stored.Get(medkit.Id)->Level, 2);
    EXPECT_EQ(stored.Get(Find<PerkSO>("Dogs").Id)->AmountCard, 1);
}

TEST_F(PerksTest, UpgradeAllIsGreenOnlyWhileItLeadsToAnUpgrade) {
    Begin();
    medkit.AddCards(5);
    grenade.AddCards(2);
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(2);
    auto& page = *TheWorld().Find<UIPerks>();
    auto& choice = *TheWorld().Find<UIPopupPerkUpgrade>();
    for (bool isRich : {false, true}) {
        if (isRich) GameBoxHelper::GetCurrency(Currency::Material)->Earn(medkit.MaterialsToUpgrade() + grenade.MaterialsToUpgrade());
        game.Run(9);  // what a new currency is for has been said
        EXPECT_EQ(page.upgradeAllButton->Get<Button>()->GetColour(), isRich ? "Green" : "Grey");
        Tap("UpgradeAll");
        EXPECT_EQ(TheWorld().FindAll<UIWarning>().size(), isRich ? 0u : 1u);
        EXPECT_EQ(choice.IsOpen(), isRich);
    }
    Tap("All", 4);
    EXPECT_EQ(medkit.Level(), 2);
}

TEST_F(PerksTest, OnlyThoseRiseWhomThePlayerPicks) {
    Begin();
    medkit.AddCards(2);
    grenade.AddCards(2);
    GameBoxHelper::GetCurrency(Currency::Material)->Earn(1e9);
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(2);
    Tap("UpgradeAll");
    auto* choice = TheWorld().Find<UIPopupPerkUpgrade>();
    for (auto* perk : {&medkit, &grenade, &medkit})  // the player changes his mind about the first
        for (auto* card : TheWorld().FindAll<UIPerkEquipment>())
            if (card->Perk() == perk && card->GetObject().IsWithin(choice->GetObject())) Finger(game).Tap(card->GetObject());
    Tap("Chosen", 2);
    EXPECT_EQ(medkit.Level(), 1);
    EXPECT_EQ(grenade.Level(), 2);
}

TEST_F(PerksTest, AnUpgradeThatIsOpenedAnewAtOnceHasItsNewPrice) {
    Begin();
    medkit.AddCards(20);
    GameBoxHelper::GetCurrency(Currency::Material)->Earn(1e6);
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(2);
    auto& popup = *TheWorld().Find<UIPopupPerkUpgrade>();
    for (int level : {2, 3}) {
        ByTap([&] { perks.StartUpgrade(&medkit); });
        game.Run(0.7);
        EXPECT_TRUE(popup.upgradeAll->titleText->GetText().ends_with(std::to_string(int(medkit.MaterialsToUpgrade()))));
        Tap("All", 0.1);
        EXPECT_EQ(medkit.Level(), level);
        if (level == 2) popup.Close();
    }
    EXPECT_TRUE(popup.IsOpen()) << "what it gained is seen";
    game.Run(1);
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(PerksTest, ACardIsNewWhoseKindThePlayerNeverHad) {
    Begin();
    std::vector<bool> areNew;
    perks.OnShowCards.Register(&perks, [&](const std::vector<CardFind>& cards) { for (auto& card : cards) areNew.push_back(card.isNew); });
    auto find = [&] { medkit.AddCards(1); perks.ShowPerkDrop.Raise({&medkit}); };
    find();
    find();
    GameBoxHelper::GetCurrency(Currency::Material)->Earn(1e9);
    medkit.Upgrade();
    find();
    EXPECT_EQ(areNew, (std::vector{true, false, false}));
}

TEST_F(PerksTest, CardsThatComeWhileOthersAppearFollowThem) {
    Begin();
    perks.ShowPerkDrop.Raise({&medkit, &grenade});
    game.Run(0.4);
    perks.ShowPerkDrop.Raise({&Find<PerkSO>("Dogs")});
    ASSERT_TRUE(RunUntil(game, [] { return TheWorld().FindAll<UISupplyDrop>().size() == 3u; }));
    game.Run(1);  // no other card comes
    std::string shown;
    for (auto* card : TheWorld().FindAll<UISupplyDrop>()) shown += card->nameText->GetText() + " ";
    EXPECT_EQ(shown, "Medkit Grenade Good dogs ");
    Tap("Collect", 0.2);
    perks.ShowPerkDrop.Raise({&grenade});
    for (bool isOpen : {true, false}) {
        EXPECT_TRUE(RunUntil(game, [&] { return Find<SharedBool>("CratePopupIsOpen").GetValue() == isOpen; }));
        if (isOpen) Tap("Collect");
    }
}

TEST_F(PerksTest, WhoHurriesThroughHisFreeCratesPaysForNone) {
    Begin();
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    ingots->SetValue(500);
    perks.ranks[0].PullsForRankUp = 4;  // what it brings costs nothing either
    perks.AddBank(2);
    perks.UseCrateBank();
    const Vector2 place = Finger(game).PlaceOf("Another");
    Button* another = Hand::FindButton("Another");
    auto isPriceSeen = [&] { return perks.Bank() == 0 && another->GetObject().IsActive(); };
    for (int taps = 0; taps < 200 && !isPriceSeen(); ++taps) {
        Hand::Get().TapAt(place);
        game.Run(0.12);
    }
    for (int late = 0; late < 2; ++late) {
        Hand::Get().TapAt(place);
        game.Run(0.12);
    }
    game.Run(1);
    EXPECT_EQ(perks.AmountCrateOpened(), 3);
    EXPECT_EQ(ingots->Value(), 500);
    for (int opened : {4, 5}) {
        Tap("Another", 5);
        EXPECT_EQ(perks.AmountCrateOpened(), opened);
        EXPECT_EQ(ingots->Value(), 400) << "the fifth came with his new rank";
    }
}

TEST_F(PerksTest, TheFirstCrateCallsOnceItsPageIsOpen) {
    Begin(1);
    for (int level : {1, 9}) {
        BeginLevel(game, level);
        EXPECT_EQ(perks.Bank(), 1);
        EXPECT_EQ(KV_AlertManager::HasAlert("Hero/Perks/Crate"), level == 9);
    }
}

TEST_F(PerksTest, RewardsBringCratesAndCardsAndRanksPayOnce) {
    std::size_t shown = 0;
    perks.OnShowCards.Register(&perks, [&](const std::vector<CardFind>& cards) { shown += cards.size(); });
    Reward{.RewardType = RewardType::RandomPerkByRarity, .PerkRarity = Rarity::Epic, .Amount = 2}.CollectReward();  // before any battle
    EXPECT_GE(shown, 1u);
    Begin();
    Reward{.RewardType = RewardType::PerkCrate, .Amount = 4}.CollectReward();
    EXPECT_EQ(perks.Bank(), 5);
    EXPECT_EQ(CountPerkCards(Rarity::Epic), 2);
    while (perks.CanUseBank()) {
        game.Run(0.6);
        EXPECT_TRUE(KV_AlertManager::HasAlert("Hero/Perks/Crate"));
        perks.UseCrateBank();
    }
    game.Run(0.6);
    EXPECT_FALSE(KV_AlertManager::HasAlert("Hero/Perks/Crate"));
    EXPECT_EQ(perks.AmountCrateOpened(), 5);
    EXPECT_EQ(perks.Rank(), 2);
    std::vector<std::string> told;
    AssetsBox::i()->earnTracker->OnEarnResource.Register(&perks, [&](const EarnInfo& info) { told.push_back(info.PlacementDetail); });
    perks.CollectAccumulationReward(0, 2);
    perks.CollectAccumulationReward(0, 2);
    EXPECT_EQ(perks.Bank(), 1);
    EXPECT_EQ(told, std::vector<std::string>{"second_accumulation"});
    auto& daily = Find<TimedSupply>("DailyPerks");
    daily.Collect();
    EXPECT_FALSE(daily.CanCollect());
}

TEST_F(PerksTest, FreeCratesAreCountedForFourHours) {
    Begin();
    perks.freeCrates = 2;
    perks.freeCratesReloadTime = 240;
    struct { double hoursLater; int opened; } cases[] = {{0, 3}, {3.9, 3}, {0.2, 5}};
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    coupons->Earn(1);
    perks.RewardedCrate();
    EXPECT_EQ(perks.AmountCrateOpened(), 1) << "in place of a video, and none of the free ones";
    EXPECT_EQ(coupons->Value(), 0);
    game.Run(8);
    for (auto [hours, opened] : cases) {
        Statics<GameClock>().Pass(hours * 3600);
        perks.Refill();
        for (int i = 0; i < 3; ++i) {  // a video each
            perks.RewardedCrate();
            WatchVideo(game);
            game.Run(1);  // it opens
        }
        EXPECT_EQ(perks.AmountCrateOpened(), opened);
    }
}

TEST_F(PerksTest, TwoOfOneIdAreBothLeftOut) {
    grenade.Id = medkit.Id;
    LogCapture log;
    perks.Initialize();
    EXPECT_FALSE(perks.GetPerkByID(medkit.Id));
    EXPECT_TRUE(log.Has("ambiguous perk IDs"));
}

TEST_F(PerksTest, ADamagedSaveIsMendedWithOneMessage) {
    auto& save = Find<KV_SaveGroup>("PerksSave");
    KV_Dictionary<std::string, std::shared_ptr<PerkSave>> records;
    records[medkit.Id] = std::make_shared<PerkSave>(PerkSave{.Level = 900, .AmountCard = -3});
    records[grenade.Id] = std::make_shared<PerkSave>(PerkSave{.Level = 2, .Equipped = true});
    save.Set("PerksSave", records);
    save.Set("Slot1", medkit.Id);
    save.Set("Slot2", medkit.Id);
    save.Set("Slot3", std::string("of another game"));
    LogCapture log;
    perks.Initialize();
    EXPECT_EQ(std::ranges::count_if(log.lines, [](auto& line) { return line.first != Severity::Information; }), 1);
    EXPECT_EQ(medkit.Level(), medkit.maxLevel);
    EXPECT_EQ(medkit.AmountCards(), 0);
    EXPECT_EQ(perks.GetSlotIndex(&medkit), 1);
    EXPECT_FALSE(perks.perkSlots[1]->IsOccupied() || perks.perkSlots[2]->IsOccupied());
    EXPECT_EQ(perks.perkSlots[2]->SavedPerk(), "of another game") << "it may come back";
    medkit.maxLevel = 950;
    EXPECT_EQ(medkit.Level(), 900) << "so may its level";
    EXPECT_TRUE(medkit.Equipped());
    EXPECT_FALSE(grenade.Equipped());
}

TEST_F(PerksTest, AFingerOpensACrateEquipsAPerkAndFiresIt) {
    Begin();
    EXPECT_TRUE(KV_AlertManager::HasAlert("Hero/Perks/Daily"));  // free cards wait
    Tap("Perk1");  // there is nothing in it yet
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(1);
    Tap("Open", 5);
    Tap("Collect", 2);
    Tap("Place1");
    for (auto* card : TheWorld().FindAll<UIPerkEquipment>())
        if (card->Perk() == Ref(&medkit) && Hand::FindPlace(card->GetObject())) return EquipAndFire(card->GetObject());
    FAIL() << "no card to choose";
}

TEST_F(PerksTest, APerkTakesTheOthersPlaceAndLeavesItsOwn) {
    Begin(15);
    std::string heard;
    for (int i : {0, 1}) {
        auto& slot = *perks.perkSlots[i];
        slot.OnEquip.Register(&perks, [&heard, i](const Ref<PerkSO>& perk) { heard += fmt::format("{} to {}, ", perk->name, i); });
        slot.OnUnequip.Register(&perks, [&heard, i](const Ref<PerkSO>& perk) { heard += fmt::format("{} from {}, ", perk->name, i); });
    }
    perks.perkSlots[0]->Equip(&medkit);
    perks.perkSlots[1]->Equip(&grenade);
    perks.perkSlots[0]->Equip(&grenade);
    EXPECT_EQ(heard, "Medkit to 0, Grenade to 1, Grenade from 1, Grenade to 0, Medkit from 0, ");
    EXPECT_TRUE(grenade.Equipped() && !medkit.Equipped() && !perks.perkSlots[1]->IsOccupied());
}

TEST_F(PerksTest, ASlotOpensOnceAndIsNewsOnce) {
    Begin();
    auto& slot = *perks.perkSlots[1];
    int opened = 0;
    slot.OnUnlock.Register(&slot, [&] { ++opened; });
    for (int past : {-1, 0, 1, 2}) {
        TheRun().currentLevel->SetValue(slot.levelUnlock + past);
        EXPECT_EQ(opened, past >= 0);
        EXPECT_EQ(slot.IsLocked(), past < 0);
    }
}

TEST_F(PerksTest, WhoHasSeveralSlotsChoosesOne) {
    Begin(15);
    medkit.AddCards(1);
    Find<TabData>("PerksTab").RequestOpen();
    game.Run(1);
    ByTap([&] { TheWorld().Find<UIPerkPropeties>()->Setup(&medkit); });
    game.Run(1);
    for (auto* button : {"Equip", "Back", "Equip", "Place2", "Yes"}) Tap(button);
    EXPECT_EQ(perks.GetSlotIndex(&medkit), 2);
}

}  // namespace
