// The player decides who works in a building, and nothing changes before he confirms it.
#include "engine/object/World.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Button.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/CampShared.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingUpgradeData.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/progression/LockAny.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/windows/PauseManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/camp/screens/buildings/UIBuildingManagement.h"
#include "game/camp/screens/buildings/UIWaitingStructure.h"
#include "game/camp/screens/people/UIWorker.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/TemplateTest.h"
#include "tests/WatchVideo.h"

namespace {

// Drives the camp's building panels by simulated taps and checks the state of the buildings, the
// ally at work and the money spent. SetUp leaves each test with three recruits and two finished
// buildings. Open raises the event that shows a building's panel, Choose and Tap act on what is
// then on the screen, and the checks read the building itself. A panel must be open before a
// button is tapped, so each step starts from Open or a local lambda like it.
class WorkerScreenTest : public TemplateTest {
protected:
    BuildingData& canteen = *content.Find<BuildingData>("Canteen");
    BuildingData& junkyard = *content.Find<BuildingData>("Junkyard");

    void SetUp() override {
        EnterBattle(game);
        auto& roster = *TheAllies().roster;
        for (auto* kind : {"Ladle", "Tom", "Timber"}) roster.Recruit(content.Find<AllyData>(kind), true);
        for (auto* building : {&canteen, &junkyard}) {
            // Both calls are needed in this order: a building takes a worker once its construction
            // is finished.
            building->StartConstruction();
            building->FinishConstruction();
        }
        // A building may come without a lock, hence the null check.
        if (canteen.Lock) canteen.Lock->Unlock();
    }
    void Open(BuildingData& building) {
        ByTap([&] { TheCamp().openBuildingManagement->Raise(&building); });
        game.Run(1);
    }
    void Tap(std::string_view button) { Finger(game).Tap(button); }
    void Choose(std::string_view who) {
        // Stops at the first card with that name. An unknown name taps nothing, so the mistake
        // shows up in a later check.
        for (auto& card : TheWorld().Find<UIBuildingManagement>()->Cards()) if (card->Worker()->name == who) return Finger(game).Tap(card->GetObject());
    }
    // An empty name stands for a building without a worker.
    std::string GetWorkerOf(BuildingData& building) { return building.GetWorker() ? building.GetWorker()->name : ""; }
};

TEST_F(WorkerScreenTest, StaffsSwapsAndRelieves) {
    Open(canteen);
    Choose("Ladle");
    // Choosing a card is just a selection; the building gets its worker at Confirm.
    EXPECT_EQ(GetWorkerOf(canteen), "");
    Tap("Confirm");
    EXPECT_EQ(GetWorkerOf(canteen), "Ladle");

    Open(junkyard);
    // Ladle already works in the canteen, yet his card is still listed, and first, as he was
    // recruited first.
    EXPECT_EQ(TheWorld().Find<UIBuildingManagement>()->Cards()[0]->Worker()->name, "Ladle") << "in the order in which they came";
    Choose("Ladle");
    Tap("Confirm");  // the ally is busy, and refuses
    EXPECT_EQ(GetWorkerOf(junkyard), "");

    Open(canteen);
    Choose("Tom");
    Tap("Switch");
    Tap("Close");
    EXPECT_EQ(GetWorkerOf(canteen), "Ladle") << "nothing was confirmed";
    Open(canteen);
    // Closing dropped the earlier choice, so Tom has to be picked again.
    Choose("Tom");
    Tap("Switch");
    Tap("Confirm");
    EXPECT_EQ(GetWorkerOf(canteen), "Tom");
    // Three recruits less Tom leave two, which also shows that the swap set Ladle free.
    EXPECT_EQ(WorkersManager::Instance()->GetFreeWorkers().size(), 2u);

    Open(canteen);
    Tap("Remove");
    Tap("Confirm");
    EXPECT_EQ(GetWorkerOf(canteen), "");
    EXPECT_EQ(canteen.State(), BuildingState::Waiting);
    // The manager keeps its own list of the busy, which has to empty together with the building.
    EXPECT_TRUE(WorkersManager::Instance()->WorkersInUsing().empty());
}

TEST_F(WorkerScreenTest, APlayerBuildsAndGetsALevelFurther) {
    auto& house = *content.Find<BuildingData>("Printhouse");
    auto open = [&](const char* panel) { ByTap([&] { content.Find<BuildingDataEvent>(panel)->Raise(&house); }); game.Run(1); };
    auto material = GameBoxHelper::GetCurrency(Currency::Material), ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    // One short of the price, so the first Build must fail; earning 1 then makes it exact, and
    // paying leaves 0.
    material->SetValue(house.ConstructionCost.Value - 1);
    open("OpenBuildStructure");
    Tap("Build");
    EXPECT_EQ(house.State(), BuildingState::Available) << "it costs more than he has";
    material->Earn(1);
    game.Run(1);
    Tap("Build");  // where to get more leaves the panel
    EXPECT_EQ(house.State(), BuildingState::InConstruction);
    EXPECT_EQ(material->Value(), 0);

    // A single ingot is the whole price of completing here, so 1 goes down to 0.
    ingots->SetValue(1);
    open("OpenConstructingStructure");
    Tap("Complete");
    EXPECT_EQ(house.State(), BuildingState::Waiting);
    EXPECT_EQ(ingots->Value(), 0);

    // The upgrade names its own currency, which need not be the material that paid for the
    // construction.
    GameBoxHelper::GetCurrency(house.Upgrade->Currency)->SetValue(1000);
    open("OpenConstructedStructure");
    Tap("Upgrade");
    EXPECT_EQ(house.State(), BuildingState::Upgrading);
    // The ingots are at 0 by now, so this flag is the one thing that could complete the upgrade,
    // and it must not.
    content.Find<SharedBool>("FreeComplete")->SetValue(true);
    open("OpenUpgradingStructure");
    Tap("Complete");
    EXPECT_EQ(house.State(), BuildingState::Upgrading) << "only a construction is ever free";
    ingots->SetValue(10);
    // The refused tap left the panel open, so the same button works without opening it again.
    Tap("Complete");
    EXPECT_EQ(house.State(), BuildingState::UpgradeCompleted);
    EXPECT_FALSE(TheRun().gameState->GetValue() == KV_GameState::Paused);
}

TEST_F(WorkerScreenTest, HasteTakesNoCouponForWhatIsOver) {
    TheRun().currentLevel->SetValue(60);
    auto coupons = GameBoxHelper::GetCurrency(Currency::Coupon);
    coupons->SetValue(9);
    canteen.StartUpgrade();
    ByTap([&] { TheCamp().openUpgradingStructure->Raise(&canteen); });
    game.Run(1);
    auto* panel = TheWorld().Find<UIUpdateStructure>();
    // The first click already finishes the upgrade: 9 coupons become 8. Further clicks on a panel
    // still open must not take another, and the limit of three keeps the loop from running
    // forever.
    for (int i = 0; i < 3 && panel->IsOpen(); ++i) {
        panel->removeMinutesButton->button->Click();
        game.Run(0.1f);
    }
    EXPECT_EQ(canteen.State(), BuildingState::UpgradeCompleted);
    EXPECT_EQ(coupons->Value(), 8);

    auto& house = *content.Find<BuildingData>("Printhouse");
    house.StartConstruction();
    ByTap([&] { TheCamp().openConstructingStructure->Raise(&house); });
    game.Run(1);
    // Without a coupon the click leads to a video instead.
    coupons->SetValue(0);
    TheWorld().Find<UIConstructingStructure>()->removeMinutesButton->button->Click();
    // The order matters: the video is asked for first, then the whole construction time passes,
    // and then it is watched. The coupon it earns finds nothing left to shorten, so 0 becomes 1
    // and stays.
    Statics<GameClock>().Pass(house.ConstructionTime.GetTotalSeconds());
    WatchVideo(game);
    EXPECT_EQ(coupons->Value(), 1) << "it was over before the video";
}

TEST_F(WorkerScreenTest, AConstructionIsFreeAsLongAsItsPanelIsOpen) {
    auto &house = *content.Find<BuildingData>("Printhouse"), &other = *content.Find<BuildingData>("Canteen");
    auto open = [&](BuildingData& of) { ByTap([&] { TheCamp().openConstructingStructure->Raise(&of); }); game.Run(1); };
    house.StartConstruction();
    // SetUp had finished the canteen; this puts it under construction again.
    other.StartConstruction();
    // With no ingots, Complete can succeed only when it is free.
    GameBoxHelper::GetCurrency(Currency::Ingot)->SetValue(0);
    content.Find<SharedBool>("FreeComplete")->SetValue(true);
    open(house);
    Tap("Complete");
    EXPECT_EQ(house.State(), BuildingState::Waiting);
    // Set again so that the second half does not depend on what the first left of the flag.
    content.Find<SharedBool>("FreeComplete")->SetValue(true);
    open(other);
    Tap("Close");
    // Closing the panel gave up the free completion, so on reopening the tap has no effect and the
    // canteen stays in construction.
    open(other);
    Tap("Complete");
    EXPECT_EQ(other.State(), BuildingState::InConstruction);
}

}  // namespace
