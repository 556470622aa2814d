// The page of the hero's weapons: a finger makes one stronger.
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

}  // namespace
