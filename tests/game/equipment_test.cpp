// The page of the hero's weapons: a finger makes one stronger, and takes another one along.
#include "game/core/RunBoard.h"
#include "engine/ui/Label.h"
#include "game/hero/HeroData.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/equipment/UIEquipments.h"
#include "game/hero/equipment/UIWeaponSelect.h"
#include "game/hero/screens/UIRenderProtagonist.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/PlayedGame.h"

namespace {

// Plays the weapon pages of a running game with simulated taps, then reads the outcome from shared
// state such as WeaponManager, the current hero and the counted restart requests. The fixture adds
// nothing to PlayedGame; GoogleTest builds a new one for each TEST_F, so cards and unlocked heroes
// don't carry over in the fixture. The last test does without it, because its save has to be
// filled before the game enters battle.
struct EquipmentTest : PlayedGame {};

TEST_F(EquipmentTest, AWeaponWithAllItsCardsRisesByATap) {
    // The price is read from the game, so a change in the upgrade table doesn't break the test;
    // one card comes on top of it.
    EquipmentsManager::AddCards(WeaponSet::Bow, 1 + WeaponManager::GetUpgradeCost(WeaponSet::Bow));
    int before = WeaponManager::GetWeaponLevel(WeaponSet::Bow);
    Open("WeaponsTab");
    auto* card = TheWorld().Find<UIWeaponSelect>(true);
    ASSERT_TRUE(card);
    ByTap([&] { card->Show(WeaponSet::Bow); });
    finger.Tap(card->upgradeButton->GetObject());
    EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponSet::Bow), before + 1);
}

TEST_F(EquipmentTest, AnotherWeaponIsAskedForAndBeginsTheLevelAnewWhenHeIsBack) {
    EquipmentsManager::AddCards(WeaponSet::Bow, 1);
    int restarts = 0;
    // Counts the requests to begin the level anew. The total has to stay 0 through the swap and
    // the win, reach 1 on the way back to battle and 2 after the second round.
    TheRun().requestRestartLevel->Register(TheWorld().Find<WeaponManager>(), [&] { ++restarts; });
    Open("WeaponsTab");
    ByTap([] { TheWorld().Find<UIWeaponSelect>(true)->Show(WeaponSet::Bow); });
    finger.Tap("Equip");
    // Equip only opens the question, so the knife must still be the primary weapon until Yes is
    // tapped.
    EXPECT_EQ(WeaponManager::Primary(), WeaponSet::Knife);
    finger.Tap("Yes");
    EXPECT_EQ(WeaponManager::Primary(), WeaponSet::Bow);
    finger.Tap("HeroesTab");
    EXPECT_EQ(restarts, 0) << "he only looks at the next page";
    TheRun().requestLevelWin->Raise();
    EXPECT_EQ(restarts, 0) << "a level that ends closes the section, and stays won";
    ASSERT_TRUE(RunUntil(game, IsFighting, 20));
    Open("HeroesTab");
    finger.Tap("BackToBattle");
    EXPECT_TRUE(RunUntil(game, IsFighting));
    EXPECT_EQ(restarts, 1);

    // The second round changes weapon and hero in one visit: the knife is put back by a direct
    // call, and hero 1 is chosen by taps, for which he is unlocked first. BackToBattle isn't
    // tapped this time, yet the counter must rise, and by one only.
    TheHero().heroes->View()[1]->Unlock();
    Open("WeaponsTab");
    TheWorld().Find<UIEquipments>()->EquipWeapon(WeaponSet::Knife, true);
    for (auto* button : {"HeroesTab", "Next", "Equip", "Yes"}) finger.Tap(button, 2);
    EXPECT_EQ(TheHero().currentHero->GetValue(), 1);
    EXPECT_EQ(restarts, 2) << "once for both";
}

TEST_F(EquipmentTest, InHisPictureAHeroHoldsOneWeapon) {
    Open("WeaponsTab");
    auto& stage = TheWorld().Find<UIRenderProtagonist>()->GetObject();
    // The first step to the second changes hero and weapon, the second to the third only the hero.
    // Hero 0 held the bow in the first step, so a bow left in his hand would turn the last list
    // into two entries and fail the comparison.
    for (auto [hero, weapon] : {std::pair(0, WeaponSet::Bow), {1, WeaponSet::Katana}, {0, WeaponSet::Katana}}) {
        TheHero().currentHero->SetValue(hero);
        TheInterface().showHeroWith->Raise(weapon);
        std::vector<WeaponSet> held;
        for (auto* one : stage.GetAllInChildren<WeaponController>()) held.push_back(one->Weapon());
        EXPECT_EQ(held, std::vector{weapon});
    }
}

TEST_F(EquipmentTest, AQuestionHasRoomForEachNameInEachLanguage) {
    auto& title = *TheWorld().Find<UIPopupConfirm>(true)->titleText;
    for (int language = 0; language < int(Texts::languageCount); ++language) {
        Statics<Texts>().SetLanguage(Language(language));
        std::vector<std::string> questions;
        for (WeaponSet weapon : WeaponManager::ProtagonistWeapons())
            for (TextWith<2> text : {TextWith<2>("hero.EquipFirstTitle"_text), TextWith<2>("hero.EquipSecondTitle"_text)})
                questions.push_back(text.Get(WeaponManager::GetWeaponName(weapon), 1234));
        for (auto* hero : Statics<Content>().All<HeroData>()) questions.push_back("hero.PlayTitle"_text.Get(hero->Name.Get(), 1234));
        for (auto* perk : Statics<Content>().All<PerkSO>()) questions.push_back("hero.EquipFirstTitle"_text.Get(perk->perkName.Get(), 1234));
        for (auto& question : questions) {
            ByTap([&] { TheInterface().openConfirm->Raise({.Title = question, .PositiveButton = "Yes"}); });
            // The popup gets a moment to take over the new question before its title is asked
            // whether it is cut.
            game.Run(0.05);
            EXPECT_FALSE(title.IsCut()) << question;
        }
    }
}

/// Another device may already have the later version, and both share one save.
TEST(Weapons, ThoseOfALaterVersionKeepTheirCardsAndLevels) {
    Application game{{.seed = 3}};
    auto& save = Find<KV_SaveGroup>("WeaponsSave");
    // Written before EnterBattle, so the game meets these entries as saved ones. "Tomorrow" stands
    // for a weapon that this game has no WeaponSet for.
    for (auto* key : {"Cards", "Levels"}) save.SetJson(key, R"({"Knife": 90, "Tomorrow": 7})");
    EnterBattle(game);
    // New cards and a new level change both entries, so both keys have to be written again, which
    // is when an unknown name could get lost. The level going from 90 to 91 also shows that the
    // known entry was read and not begun anew.
    EquipmentsManager::AddCards(WeaponSet::Knife, 1000);
    WeaponManager::UpgradeWeapon(WeaponSet::Knife);
    EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponSet::Knife), 91);
    for (auto* key : {"Cards", "Levels"}) {
        std::string saved = save.Data().GetJson(key);
        EXPECT_NE(saved.find("\"Tomorrow\":7"), std::string::npos) << key << ": " << saved;
    }
}

}  // namespace
