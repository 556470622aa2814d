// Weapon supplies: chances, payment, ranks; and a player who opens his first one and is stronger for it.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/economy/supplies/SupplyDropConfiguration.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/economy/supplies/UIDropChances.h"
#include "game/hero/equipment/UIEquipments.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/save/KV_SaveGroup.h"

namespace {

TEST(DropChance, BandsFollowEachOtherAndBonusesWidenThem) {
    // The five chances are laid end to end: the bands end at 50, 80, 95, 99 and 100, and the upper
    // end still belongs to its band, so 50 is Common and 50.1 is Uncommon.
    DropChance chance{50, 30, 15, 4, 1};
    DropChance::Improves epic;
    epic[Rarity::Epic] = 5;
    struct Case {
        float drawn;
        Rarity plain, improved;
    };
    // Five more for Epic move its end from 99 to 104 and that of Legendary from 100 to 105. So
    // 99.5 turns from Legendary to Epic, and 105, which lies past the plain bands and falls back
    // to Common, becomes Legendary.
    for (auto [drawn, plain, improved] : {Case{0, Rarity::Common, Rarity::Common}, {50, Rarity::Common, Rarity::Common}, {50.1f, Rarity::Uncommon, Rarity::Uncommon},
                                          {80, Rarity::Uncommon, Rarity::Uncommon}, {99.5f, Rarity::Legendary, Rarity::Epic}, {105, Rarity::Common, Rarity::Legendary}}) {
        EXPECT_EQ(chance.Drop({}, drawn), plain) << drawn;
        EXPECT_EQ(chance.Drop(epic, drawn), improved) << drawn;
    }
    EXPECT_EQ((DropChance{50, 40, 0, 0, 0}.Drop({}, 95)), Rarity::Common);  // what is left of 100
    EXPECT_EQ(UIDropChances::GetChanceText(50, 0), "50.00%");
    // The bonus widens the whole, so a chance that has no part in it shrinks: 50 / 105 = 47.62%.
    EXPECT_EQ(UIDropChances::GetChanceText(50, 5), "47.62%");
}

class SuppliesTest : public testing::Test {
protected:
    // Members are made in the order they stand in, and supply is looked up in the content that
    // game is given, so game has to stay first.
    Application game{{.content = ASHWALK_ROOT "/content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    SupplyDropConfiguration& supply = *Statics<Content>().Find<SupplyDropConfiguration>("WeaponSupply");

    void SetUp() override {
        game.LoadScene("05_Main");
        game.Run(4);
    }
    Button* Find(std::string_view name) {
        for (Button* button : TheWorld().FindAll<Button>()) if (button->GetName() == name) return button;
        return nullptr;
    }
    // An ASSERT leaves only the function it stands in: without a button nothing is tapped, the
    // failure is noted and the test goes on.
    void Tap(Button* button, double seconds = 1) {
        ASSERT_TRUE(button);
        Statics<Input>().Tap(button->Get<Element>()->GetMiddle());
        game.Run(seconds);
    }
};

TEST_F(SuppliesTest, RanksRiseWithWhatWasOpenedAndPayOnce) {
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    EXPECT_FALSE(SupplyManager::BuySupply());
    ingots->Earn(SupplyManager::GetCost());
    EXPECT_TRUE(SupplyManager::BuySupply());
    EXPECT_EQ(ingots->Value(), 0);
    // The bought supply and these make PullsForRankUp + 1 opened, one more than the first rank
    // asks for; the extra call further down must not count.
    SupplyManager::ReceiveSupplyRewards(supply.Ranks[0].PullsForRankUp);
    for (int i = 0; i < supply.Ranks[0].PullsForRankUp; ++i) SupplyManager::UseSupplyRewards();
    SupplyManager::UseSupplyRewards();  // the stock is empty
    EXPECT_EQ(supply.AmountSuppliesOpened(), supply.Ranks[0].PullsForRankUp + 1);
    EXPECT_EQ(supply.Rank(), 1);
    supply.CollectAccumulationReward(0, 1);
    supply.CollectAccumulationReward(0, 1);
    // Buying left no ingots, so the sum is exactly one reward: the second call has paid nothing.
    EXPECT_EQ(ingots->Value(), supply.Ranks[0].FirstAccumulation.Amount);
    EXPECT_FALSE(supply.CanCollectAccumulationReward(1, 2));
}

TEST_F(SuppliesTest, AWeaponThatNoLongerExistsCostsNothingElse) {
    auto* saved = Statics<Content>().Find<KV_SaveGroup>("WeaponsSave");
    // The unknown name stands between two known ones, which shows that reading drops that entry
    // alone and goes on after it.
    saved->SetJson("Cards", R"({"Knife": 2, "Slingshot": 9, "Pistol": 3})");
    auto cards = saved->Get<KV_Dictionary<WeaponSet, int>>("Cards");
    EXPECT_EQ(cards.entries.size(), 2u);
    EXPECT_EQ(cards.Get(WeaponSet::Knife), 2);
    EXPECT_EQ(cards.Get(WeaponSet::Pistol), 3);
}

TEST_F(SuppliesTest, TheFirstSupplyMakesThePlayerStronger) {
    LargeValue before = WeaponManager::GetPlayerDPS(WeaponManager::Primary());
    GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(SupplyManager::GetCost());
    Tap(Find("Hero"));
    Tap(Find("Open"), 6);
    Tap(Find("Collect"), 2);
    Tap(Find("GoOn"));
    Tap(Find("UpgradeAll"));
    Button* best = nullptr;
    // Only an owned weapon that beats the one carried at the start is taken. If there is none,
    // best stays null and Tap fails on it.
    LargeValue most = before;
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (EquipmentsManager::HaveWeapon(card->Weapon()) && WeaponManager::GetPlayerDPS(card->Weapon()) > most)
            best = card->button.Get(), most = WeaponManager::GetPlayerDPS(card->Weapon());
    Tap(best);
    Tap(Find("Equip"));
    Tap(Find("Hero"), 4);
    EXPECT_GT(WeaponManager::GetPlayerDPS(WeaponManager::Primary()), before);
    EXPECT_EQ(Statics<Content>().Find<WeaponDataVariable>("EquippedWeapon")->GetValue()->Weapon, WeaponManager::Primary());
}

}  // namespace
