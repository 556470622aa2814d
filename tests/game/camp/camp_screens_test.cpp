// The camp's windows, as a finger goes through them: what is gathered, what a new level brings, and that none of it is lost.
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "engine/view/camera/Camera.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIBonfire.h"
#include "game/camp/screens/people/UIBonfireMember.h"
#include "game/camp/screens/growth/UICampLevelUp.h"
#include "game/camp/screens/growth/UICampRewards.h"
#include "game/camp/screens/growth/UIGatherScreen.h"
#include "game/camp/screens/buildings/UIBuildingStructure.h"
#include "game/core/Layers.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/progression/LockAny.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/ByTap.h"
#include "tests/Owned.h"
#include "tests/PlayedGame.h"

namespace {

// Takes a played game through the camp's windows by tapping buttons by name, and checks which
// window is open and what the model holds afterwards. The constructor opens the camp's tab, so a
// test starts there. Build makes a finished building without waiting, and a test then assigns
// workers, fills storages or passes levels straight on the model. Windows and tests share the same
// model objects, so a change on one side has to show on the other.
class CampScreensTest : public PlayedGame {
protected:
    CampScreensTest() : PlayedGame({"CampLock"}) { Open(); }

    // The window has to exist in the world even while it is closed, because what Find returns is
    // dereferenced unchecked.
    template <class T> static bool IsOpen() { return TheWorld().Find<T>()->IsOpen(); }
    static bool IsPanelOpen() { return std::ranges::any_of(TheWorld().FindAll<UIStructurePanel>(), &UIWindow::IsOpen); }
    static CampLevel& Level() { return *TheCamp().campLevel; }
    void Open() { PlayedGame::Open("CampTab"); }
    // The lock goes first, then construction is started and finished in one go, so no game time
    // passes. The building comes back without a worker and produces nothing until one is assigned.
    static BuildingData& Build(std::string_view name) {
        auto& building = Find<BuildingData>(name);
        if (building.Lock) building.Lock->Unlock();
        building.StartConstruction();
        building.FinishConstruction();
        return building;
    }
};

TEST_F(CampScreensTest, ANewLevelWaitsUntilAllIsGathered) {
    for (auto name : {"Junkyard", "Canteen"}) {
        auto& building = Build(name);
        // The comparison serves as an index: false gives worker 0 to the Junkyard, true gives
        // worker 1 to the Canteen, so each building has its own.
        WorkersManager::Instance()->Assign(WorkersManager::Instance()->GetWorker(name == std::string_view("Canteen")), building);
        building.FillStorage();
    }
    auto& junkyard = Find<BuildingData>("Junkyard");
    junkyard.StartUpgrade();
    junkyard.FinishUpgrade();
    // One point short of the next level, so that the experience from gathering is what tips it
    // over.
    Level().EarnXP(Level().ExpRequired->GetValue(1) - 1);
    double food = Owned(Currency::Food);
    game.Run(5.5);

    finger.Tap("GatherAll");
    EXPECT_TRUE(IsOpen<UIGatherScreen>());
    // The level has already been reached here, but its window has to wait until the gathered
    // things are collected.
    EXPECT_FALSE(IsOpen<UICampLevelUp>()) << "one after the other";
    EXPECT_GT(Owned(Currency::Food), food) << "it belongs to the player at once";
    EXPECT_EQ(junkyard.Level(), 1) << "what is done waits for a tap of its own";
    ASSERT_GE(Level().GetLevel(), 2);

    finger.Tap("Collect");
    EXPECT_FALSE(IsOpen<UIGatherScreen>());
    ASSERT_TRUE(IsOpen<UICampLevelUp>());
    // The button has the same name in both windows, so this second tap reaches the level's window
    // only because the first one closed the other.
    finger.Tap("Collect");
    EXPECT_FALSE(IsOpen<UICampLevelUp>());
    EXPECT_TRUE(IsOpen<UICampRewards>()) << "what comes next";
    // The rewards are handed over by the tap itself; the window still open only shows them.
    EXPECT_TRUE(Level().RewardsToCollect().empty());
}

TEST_F(CampScreensTest, WhatALevelBringsIsNeverLost) {
    WeaponSet weapon = Level().GetRewardLevel(2).Weapon;
    ASSERT_FALSE(EquipmentsManager::HaveWeapon(weapon));
    Close("CampTab");
    Level().ForceLevelUpgrade();  // while the camp is closed
    Open();
    ASSERT_TRUE(RunUntil(game, IsOpen<UICampLevelUp>));
    // The tab is closed without a tap on Collect, and the weapon has to arrive all the same.
    Close("CampTab");
    EXPECT_TRUE(EquipmentsManager::HaveWeapon(weapon));
    Open();
    game.Run(1);
    EXPECT_FALSE(IsOpen<UICampLevelUp>()) << "and comes once";
}

TEST_F(CampScreensTest, WhoGoesOnToTheAlliesSeesThemWithoutTheBattle) {
    Find<TabLockedButton>("AlliesLock").Unlock();
    PlayedGame::Open("AlliesTab");
    ASSERT_TRUE(Camera::GetMain());
    EXPECT_FALSE(Camera::GetMain()->GetCulling().Has(int(Layer::Enemy)));
}

TEST_F(CampScreensTest, TheBonfireLeadsToEveryBuilding) {
    // Somebody has to be recruited, or there would be no member whose status could be read below.
    TheAllies().roster->Recruit(TheAllies().roster->allies[0], true);
    finger.Tap("OpenBonfire");
    ASSERT_TRUE(IsOpen<UIBonfire>());
    finger.Tap("PeopleTab");
    finger.Tap("OverviewTab");
    finger.Tap("Manage");
    EXPECT_TRUE(IsPanelOpen());
    finger.Tap("Close");
    EXPECT_FALSE(IsPanelOpen());
    EXPECT_TRUE(IsOpen<UIBonfire>()) << "one step back";
    auto worker = WorkersManager::Instance()->GetWorker(0);
    // Each call taps the people's tab anew, which is why the test goes back to the overview
    // between the two calls.
    auto isShownBusy = [&] {
        finger.Tap("PeopleTab");
        return TheWorld().Find<UIBonfireMember>()->labelStatus->IsActive();
    };
    EXPECT_FALSE(isShownBusy());
    finger.Tap("OverviewTab");
    WorkersManager::Instance()->Assign(worker, Build("Junkyard"));
    EXPECT_TRUE(isShownBusy()) << "he began while the window was open";
    finger.Tap("Close");
    EXPECT_FALSE(IsOpen<UIBonfire>());
}

TEST_F(CampScreensTest, NobodyPaysForABoostThatBringsNothing) {
    TheRun().currentLevel->SetValue(40);
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    coupons->SetValue(3);
    auto& junkyard = Build("Junkyard");
    // Nobody works there yet, so a boost would have nothing to double.
    game.Run(1);
    finger.Tap("Boost");
    EXPECT_EQ(coupons->Value(), 3);
    WorkersManager::Instance()->Assign(WorkersManager::Instance()->GetWorker(0), junkyard);
    junkyard.FillStorage();
    game.Run(1);
    finger.Tap("Boost");
    EXPECT_EQ(coupons->Value(), 3) << "no more would be made";
    // With room in the storage again a boost has an effect, and now it costs one coupon: 3 becomes
    // 2.
    junkyard.GatherResource();
    game.Run(1);
    finger.Tap("Boost");
    EXPECT_EQ(coupons->Value(), 2);
}

TEST_F(CampScreensTest, ABuildingsFiguresAreRound) {
    auto& foundry = Build("Foundry");
    // The step of the loop applies the upgrade that the body has started and finished, so the
    // panel is read once at each level below 20.
    for (; foundry.Level() < 20; foundry.UpgradeBuilding()) {
        ByTap([&] { TheCamp().openConstructedStructure->Raise(&foundry); });
        std::string next = TheWorld().Find<UIBuildingStructure>()->bonusText->GetText();
        EXPECT_LE(next.size(), std::string_view("16.4").size()) << next;
        finger.Tap("Close");
        foundry.StartUpgrade();
        foundry.FinishUpgrade();
    }
}

TEST_F(CampScreensTest, WhoLacksSuppliesIsLedToWhereTheyAreMade) {
    auto &printhouse = Build("Printhouse"), &laboratory = Build("Laboratory");
    // Paying exactly what is owned leaves nothing, so the panel has to offer the way to the
    // laboratory.
    GameBoxHelper::GetCurrency(Currency::Lab)->Pay(Owned(Currency::Lab));
    ByTap([&] { TheCamp().openConstructedStructure->Raise(&printhouse); });
    finger.Tap("Go", 2);
    auto panels = TheWorld().FindAll<UIStructurePanel>();
    auto open = std::ranges::find_if(panels, &UIWindow::IsOpen);
    ASSERT_NE(open, panels.end());
    // Only the beginning is compared, as the title may go on after the building's name.
    EXPECT_TRUE((*open)->nameText->GetText().starts_with(laboratory.Name.Get())) << (*open)->nameText->GetText();
    finger.Tap("Close");
    ByTap([&] { TheCamp().openConstructedStructure->Raise(&printhouse); });
    // The much smaller second argument lets the tap on Camp follow almost at once, and the panel
    // he was being led to must not open behind him.
    finger.Tap("Go", 0.02);
    finger.Tap("Camp");
    EXPECT_FALSE(IsPanelOpen()) << "he has left";
}

}  // namespace
