// The page of the hero's weapons: a finger makes one stronger, and takes another one along.
#include "game/core/RunBoard.h"
#include "game/hero/equipment/UIWeaponSelect.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/PlayedGame.h"

namespace {

struct EquipmentTest : PlayedGame {
    EquipmentTest() : PlayedGame({}) {}
};

TEST_F(EquipmentTest, AWeaponWithAllItsCardsRisesByATap) {
    EquipmentsManager::AddCards(WeaponSet::Bow, 1 + WeaponManager::GetUpgradeCost(WeaponSet::Bow));
    int before = WeaponManager::GetWeaponLevel(WeaponSet::Bow);
    Open("WeaponsTab", 2);
    auto* card = TheWorld().Find<UIWeaponSelect>(true);
    ASSERT_TRUE(card);
    card->Show(WeaponSet::Bow);
    game.Run(1);
    finger.Tap(card->upgradeButton->GetObject());
    EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponSet::Bow), before + 1);
}

TEST_F(EquipmentTest, AnotherWeaponIsAskedForAndBeginsTheLevelAnewWhenHeIsBack) {
    EquipmentsManager::AddCards(WeaponSet::Bow, 1);
    int restarts = 0;
    TheRun().requestRestartLevel->Register(TheWorld().Find<WeaponManager>(), [&] { ++restarts; });
    Open("WeaponsTab", 2);
    TheWorld().Find<UIWeaponSelect>(true)->Show(WeaponSet::Bow);
    game.Run(1);
    finger.Tap("Equip");
    EXPECT_EQ(WeaponManager::Primary(), WeaponSet::Knife);
    finger.Tap("Yes");
    EXPECT_EQ(WeaponManager::Primary(), WeaponSet::Bow);
    finger.Tap("HeroesTab");
    EXPECT_EQ(restarts, 0) << "he only looks at the next page";
    finger.Tap("BackToBattle", 3);
    EXPECT_EQ(restarts, 1);
}

}  // namespace
