// The advices that the player gets after a lost level.
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/advices/AdviceSO.h"
#include "game/tutorial/advices/AdvicesManager.h"
#include "game/tutorial/advices/UIAdvices.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "tests/PlayedGame.h"

namespace {

struct Advice : PlayedGame {
    AdvicesManager& manager = *AdvicesManager::Instance();
    AdviceSO always, never, another;
    SharedBool used;

    Advice() {
        used.SetValue(true);
        never.showNotTrigger = Ref(&used);
    }
    using Advices = AdvicesManager::Advices;
    static void FinishTutorials() {
        for (auto* tutorial : {"FirstLoss", "Equipment"}) Find<KV_SaveGroup>("TutorialSave").Set(fmt::format("SUBTUTORIAL_SAVE_COMPLETED_{}", tutorial), true);
    }
    Advices Choose(Advices main, Advices common) {
        manager.mainAdvices = std::move(main);
        manager.commonAdvices = std::move(common);
        return manager.Choose();
    }
};

TEST_F(Advice, TheBestComesFirstAndNothingTwice) {
    Ref a(&always), b(&another), no(&never);
    EXPECT_EQ(Choose({no, a, b, a}, {}), (Advices{a, b}));
    EXPECT_EQ(Choose({a}, {no, b}), (Advices{a, b}));
    EXPECT_EQ(Choose({no}, {b}), Advices{b});
    EXPECT_TRUE(Choose({no}, {no}).empty());
}

TEST_F(Advice, WhoHasFiredAPerkIsNotToldToFireOne) {
    auto& advice = Find<AdviceSO>("FirePerksAdvice");
    advice.condition = nullptr;
    for (bool firesByItself : {false, true}) {
        ThePerks().SetAutoOn(firesByItself);
        TheRun().onLevelStart->Raise();
        EXPECT_EQ(advice.Qualifies(), !firesByItself);
    }
    ThePerks().SetAutoOn(false);
    TheRun().onLevelStart->Raise();
    ThePerks().OnAnyPerkActive.Raise(ThePerks().perks[0]);
    EXPECT_FALSE(advice.Qualifies());
}

/// Takes from a player who could follow each advice one thing after the other.
TEST_F(Advice, EachComesOnlyWhileItCanBeFollowed) {
    auto& roster = TheRoster();
    auto& perks = ThePerks();
    auto& boost = Find<BoostSO>("DamageBoost");
    auto own = [](Currency what, double amount) { GameBoxHelper::GetCurrency(what)->SetValue(amount); };
    for (Currency what : {Currency::Money, Currency::Ingot, Currency::Material, Currency::Food, Currency::Coupon}) own(what, 1000);
    EquipmentsManager::AddCards(WeaponManager::Primary(), WeaponManager::GetUpgradeCost(WeaponManager::Primary()));
    WeaponManager::SetEquippedWeapon(WeaponSet::Pistol, false);
    roster.Recruit({roster.allies[0], roster.allies[0]}, true);
    perks.perks[0]->AddCards(10);
    Advices all = manager.mainAdvices;
    std::ranges::copy(manager.commonAdvices, std::back_inserter(all));
    for (auto* name : {"EquipPerk", "PlaceAlly", "MergeAllies", "UpgradePerks", "OpenPerkCrate", "TrainHero", "RecruitAllies", "DamageBoost"})
        EXPECT_FALSE(Find<AdviceSO>(std::string(name) + "Advice").Qualifies()) << name << " leads to what is still locked";

    TheRun().currentLevel->SetValue(12);
    struct { const char* advice; std::function<void()> forbid; } cases[] = {
        {"EquipPerkAdvice", [&] { perks.perkSlots[0]->Equip(perks.perks[0]); }},
        {"RaiseStatsAdvice", [&] { own(Currency::Money, 0); }},
        {"UpgradeWeaponsAdvice", [&] { WeaponManager::UpgradeWeapon(WeaponManager::Primary()); }},
        {"PlaceAllyAdvice", [&] { for (int place : {0, 1}) roster.PutAllyInSlot(roster.AlliesStorage()[0], place); }},
        {"MergeAlliesAdvice", [&] { roster.MergeAllies(); }},
        {"UpgradePerksAdvice", [&] { own(Currency::Material, 0); }},
        {"OpenPerkCrateAdvice", [&] { perks.UseCrateBank(); }},
        {"OpenSupplyAdvice", [&] { own(Currency::Ingot, 0); }},
        {"TrainHeroAdvice", [&] { own(Currency::Food, 0); }},
        {"RecruitAlliesAdvice", [&] { roster.recruitsTutorial->SetValue(false); }},  // the first ones are free
        {"FeverAdvice", [&] { TheBattle().feverActive->SetValue(true); }},
        {"DamageBoostAdvice", [&] { boost.opens.level = 13; }},
        {"SecondWeaponAdvice", [&] { TheHero().onSwitchWeapon->Raise(); }},
        {"FirePerksAdvice", [&] { perks.perkSlots[0]->Unequip(); }},
    };
    for (auto& [name, forbid] : cases) {
        Advices chosen = Choose(all, {});
        ASSERT_FALSE(chosen.empty()) << name;
        EXPECT_EQ(chosen.front()->name, name);
        forbid();
        EXPECT_FALSE(Find<AdviceSO>(name).Qualifies()) << name;
    }
}

TEST_F(Advice, OnlyWhoWasThroughTheTutorialsSeesThem) {
    auto& screen = *TheWorld().FindAll<UIAdvices>(true).front();
    auto lose = [&] { TheRun().onLevelLose->Raise(); };
    for (double money : {0, 1000}) {
        Find<KV_Currency>("Money").SetValue(money);
        manager.commonAdvices.clear();
        lose();
        EXPECT_TRUE(screen.otherwise->GetObject().IsActiveSelf());
        EXPECT_EQ(screen.otherwise->GetText(), money > 0 ? Find<AdviceSO>("RaiseStatsAdvice").TextLocalized.Get() : "level.LostAdvice"_text.Get());
        EXPECT_FALSE(screen.panelAdvices[0]->IsActiveSelf());
    }
    FinishTutorials();
    lose();
    EXPECT_FALSE(screen.otherwise->GetObject().IsActiveSelf());
    ASSERT_TRUE(screen.panelAdvices[0]->IsActiveSelf());
    EXPECT_EQ(screen.panelAdvices[0]->FindChild("Text")->Get<Label>()->GetText(), Find<AdviceSO>("RaiseStatsAdvice").TextLocalized.Get());
}

TEST_F(Advice, TheHandPointsAtTheStatThatMoneyBuys) {
    UpgradeManager::ForceUpgrade(UpgradeType::Attack);
    for (auto [stat, button] : {std::pair{UpgradeType::Health, "BuyHealth"}, {UpgradeType::Attack, "BuyAttack"}}) {
        Find<KV_Currency>("Money").SetValue(UpgradeManager::GetNextPrice(stat));
        Find<AdviceSO>("RaiseStatsAdvice").showPlace->Raise();
        auto target = TheWorld().Find<TutorialPointer>()->GetTarget();
        ASSERT_TRUE(target) << button;
        EXPECT_EQ(target->name, button);
    }
}

TEST_F(Advice, ATapOpensThePageAndWhatIsClosedThere) {
    FinishTutorials();
    Find<TabLockedButton>("AlliesLock").Unlock();
    auto& roster = TheRoster();
    roster.Recruit({roster.allies[0], roster.allies[1]}, true);
    roster.PutAllyInSlot(roster.AlliesStorage()[0], 0);  // from now on the bench is closed at first
    manager.mainAdvices = {&Find<AdviceSO>("PlaceAllyAdvice")};
    TheRun().requestLevelLose->Raise();
    finger.Tap("First");
    EXPECT_TRUE(RunUntil(game, [] { return TheWorld().Find<UIBench>() && TheWorld().Find<UIBench>()->IsOpen(); }));
}

}  // namespace
