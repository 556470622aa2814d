// The camp as a place: the way there and back, what a finger does in it, and that nobody walks through anything.
#include "engine/data/Content.h"
#include "engine/data/Streaming.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/ui/Label.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/scene/Building.h"
#include "game/camp/scene/BuildingReference.h"
#include "game/camp/scene/CampActions.h"
#include "game/camp/scene/CharacterCampController.h"
#include "game/camp/scene/GroupPatrolling.h"
#include "game/camp/scene/PanZoom.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/Layers.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/level/BattleBoard.h"
#include "game/progression/LockAny.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/ByTap.h"
#include "tests/PlayedGame.h"

namespace {

// Starts a played game with the camp's lock in the list given to it, and adds what the tests
// share: finding a building by its data's name, finding where it appears on the screen, and
// raising it to a level without tapping.
class CampSceneTest : public PlayedGame {
protected:
    CampSceneTest() : PlayedGame({"CampLock"}) {}

    static TabData& Tab() { return *TheCamp().campTab; }
    static bool IsOpen() { return TheWorld().FindScene("SurvivorCamp"); }
    // A missing building throws and so fails the test with a message, where a null pointer would
    // crash it at the first use.
    static Building& Stands(std::string_view data) {
        for (auto* one : TheWorld().FindAll<Building>()) if (one->data->name == data) return *one;
        throw std::runtime_error("it isn't there");
    }
    // The point lies half a metre above the building's foot. It holds just for the camera's
    // present place and zoom, so it has to be asked for again after either has changed.
    static Vector2 PixelOf(const Building& building) { return Vector2(Camera::GetMain()->ToScreen(building.GetObject().GetPosition() + Vector3(0, 0.5f, 0))); }
    void Open() { PlayedGame::Open("CampTab"); }
    void Close() { PlayedGame::Close("CampTab"); }
    // Lets the finger finish its gesture before the game runs on, so that what it set off can be
    // checked afterwards.
    void Wait() {
        finger.Finish();
        game.Run(0.1);
    }
    // Goes through the same steps as a player, one level at a time. UpgradeBuilding stands for the
    // tap that accepts a finished upgrade; without it the level wouldn't rise and the loop
    // wouldn't end.
    void Build(BuildingData& building, int level) {
        if (building.Lock) building.Lock->Unlock();
        building.StartConstruction();
        building.FinishConstruction();
        while (building.Level() < level) {
            building.StartUpgrade();
            building.FinishUpgrade();
            building.UpgradeBuilding();
        }
    }
};

TEST_F(CampSceneTest, WhenItCannotBeLoadedTheBattleGoesOn) {
    LogCapture log;
    // One failure is scripted, so the first request fails and the second gets through. Scene, tab
    // and battle must agree at the same moment: with the camp closed the battle plays, with it
    // open the battle rests.
    Streaming::Script({.key = "SurvivorCamp", .failures = 1});
    for (bool isThere : {false, true}) {
        Tab().RequestOpen();
        EXPECT_TRUE(RunUntil(game, [&] { return IsOpen() == isThere && Tab().IsOpen() == isThere && TheRun().IsPlaying() != isThere; })) << isThere;
    }
    EXPECT_TRUE(log.Has("SurvivorCamp"));
}

TEST_F(CampSceneTest, OpensBehindTheOverlayAndGivesTheBattleBack) {
    // The landscape is kept to compare the object itself later, so closing must bring back the
    // very one that was there and not one like it.
    auto battle = Surroundings::Get().GetLandscape();
    Tab().RequestOpen();
    game.Run(0.2);
    EXPECT_TRUE(TheCamp().inSurvivorCamp->GetValue());
    EXPECT_FALSE(TheWorld().FindScene("SurvivorCamp")) << "the overlay hasn't covered the battle yet";
    ASSERT_TRUE(RunUntil(game, [] { return IsOpen() && Surroundings::Get().GetLandscape()->name == "Camp"; }));
    EXPECT_LT(Camera::GetMain()->GetObject().GetPosition().z, -1000);

    Close();
    EXPECT_FALSE(IsOpen() || TheCamp().inSurvivorCamp->GetValue());
    EXPECT_EQ(Surroundings::Get().GetLandscape(), battle);

    // The closing comes while the opening is still under way, and another opening follows just as
    // soon. An earlier request that finished late must not decide the outcome.
    Tab().RequestOpen();  // a player who changes his mind gets what he wanted last
    game.Run(0.1);
    Tab().RequestClose();
    game.Run(0.1);
    Open();
    EXPECT_TRUE(IsOpen());
    Close();
    EXPECT_FALSE(IsOpen());
}

TEST_F(CampSceneTest, ItsYearGoesOnWithTheRoad) {
    auto battle = Surroundings::Get().GetLandscape();
    // Levels 240 and 241 pin the turn of the year: the last level of spring is followed by the
    // plain camp with which the year begins anew.
    for (auto& [level, season] : std::vector<std::pair<int, std::string>>{{100, "CampAutumn"}, {170, "CampWinter"}, {240, "CampSpring"}, {241, "Camp"}}) {
        TheRun().currentLevel->SetValue(level);
        TheRun().afterLoadingLevel->Raise();
        Open();
        EXPECT_EQ(Surroundings::Get().GetLandscape()->name, season);
        Close();
        EXPECT_EQ(Surroundings::Get().GetLandscape(), battle) << season;
    }
}

TEST_F(CampSceneTest, AFingerMovesTheCameraOrTapsABuilding) {
    Open();
    int battleTaps = 0;
    // Taps meant for the battle are counted through the whole test, because a touch in the camp
    // must not reach it, whether it drags, taps a building or closes a panel.
    TheBattle().onTapDid->Register(&Tab(), [&] { ++battleTaps; });
    std::vector<std::string> opened;
    TheCamp().openBuildStructure->Register(&Tab(), [&](const Ref<BuildingData>& which) { opened.push_back(which->name); });
    auto& camera = Camera::GetMain()->GetObject();
    Vector3 before = camera.GetPosition();
    Vector2 junkyard = PixelOf(Stands("Junkyard"));

    // The drag begins on a building, the hardest case: it must move the camera as far as the
    // finger went and still not count as a tap on that building.
    Hand::Get().Drag(junkyard, junkyard + Vector2(80, 60));
    Wait();
    Vector2 moved = PixelOf(Stands("Junkyard"));
    EXPECT_NEAR(glm::distance(moved, junkyard + Vector2(80, 60)), 0, 12) << "what was touched stays under the finger";
    EXPECT_TRUE(opened.empty());
    // Eight drags of 600 pixels go far beyond the edge, so the camera must have been stopped,
    // exactly 10 to the left of where it began.
    for (int i = 0; i < 8; ++i) {
        Hand::Get().Drag({60, 1120}, {660, 1120});
        Wait();
    }
    EXPECT_FLOAT_EQ(camera.GetPosition().x, before.x - 10) << "no farther than the woods";
    EXPECT_TRUE(opened.empty());

    // Ten to the right undoes the way to the edge. The event moves the camera by degrees, and a
    // finger set down half a second later must not stop it short of exactly this place.
    Vector3 shown = camera.GetLocalPosition() + Vector3(10, 0, 0);
    Find<SharedEvent<Vector3>>("SetCampCamera").Raise(shown);
    game.Run(0.5);
    Statics<Input>().BeginTouch(1, {60, 1120});
    EXPECT_TRUE(RunUntil(game, [&] { return camera.GetLocalPosition() == shown; })) << "a finger that came meanwhile holds nothing";
    Statics<Input>().EndTouch(1, {60, 1120});
    game.Run(0.1);
    // The camera has moved since, so the old pixel would miss the building. Seven pixels within a
    // tenth of a second still count as a tap.
    junkyard = PixelOf(Stands("Junkyard"));
    Hand::Get().Drag(junkyard, junkyard + Vector2(7, 0), 0.1f);
    Wait();
    EXPECT_EQ(opened, std::vector<std::string>{"Junkyard"}) << "a finger trembles";

    auto& theatre = Stands("MovieTheatre");
    theatre.data->Lock->Unlock();
    // The junkyard's panel is still open from the last tap. The first tap here closes it, and the
    // second, right behind, must not open the theatre; half a second later the same tap does.
    for (int i = 0; i < 2; ++i) {  // beside the panel, which closes
        Hand::Get().TapAt(PixelOf(theatre));
        Wait();
    }
    EXPECT_EQ(opened.size(), 1u) << "the second of two taps was meant for the panel, too";
    game.Run(0.5);
    Hand::Get().TapAt(PixelOf(theatre));
    Wait();
    EXPECT_EQ(opened.back(), "MovieTheatre");
    EXPECT_EQ(battleTaps, 0) << "they were none for the battle";
}

/// The first tap opens the panel, whose button "30 min less" comes to lie under the finger.
TEST_F(CampSceneTest, ADoubleTapOnABuildingPaysForNothingInItsPanel) {
    TheRun().currentLevel->SetValue(40);
    auto& coupons = Find<KV_Currency>("Coupon");
    coupons.SetValue(3);
    Open();
    auto& junkyard = Stands("Junkyard");
    junkyard.data->StartConstruction();
    // Wait lets just a tenth of a second pass between the taps, so the second falls on a panel
    // that has barely opened. Its button must not react yet and spend one of the three coupons.
    for (int tap = 0; tap < 2; ++tap) {
        Hand::Get().TapAt(PixelOf(junkyard));
        Wait();
    }
    EXPECT_EQ(coupons.Value(), 3);
    // Half a second later the button must work; without this half a button that never reacts would
    // pass, too.
    game.Run(0.5);
    finger.Tap("Shorten");
    EXPECT_EQ(coupons.Value(), 2);
}

TEST_F(CampSceneTest, TwoFingersZoomAndNeverTap) {
    Open();
    Find<TabLockedButton>("MapLock").Unlock();
    PlayedGame::Open("MapTab");
    Open();  // also after a look at the map, which lay over it
    bool hasOpened = false;
    TheCamp().openBuildStructure->Register(&Tab(), [&](const Ref<BuildingData>&) { hasOpened = true; });
    auto& fingers = Statics<Input>();
    Camera& camera = *Camera::GetMain();
    Vector2 aside(300, 0), ground(200, 480);
    Vector3 before = camera.GetObject().GetPosition();
    // Spreads or closes two fingers in ten small steps, lifts the second, and then moves the first
    // by 90 pixels before lifting it. The limit of 1.05 leaves room for rounding, so that the last
    // step, at 1.0, isn't lost.
    auto pinch = [&](Vector2 at, float from, float to) {
        fingers.BeginTouch(1, at);
        fingers.BeginTouch(2, at + aside * from);
        game.Step(1.0 / 30);
        for (float share = 0.1f; share < 1.05f; share += 0.1f) {
            fingers.MoveTouch(2, at + aside * std::lerp(from, to, share));
            game.Step(1.0 / 30);
        }
        fingers.EndTouch(2, at + aside * to);
        game.Step(1.0 / 30);
        fingers.MoveTouch(1, at + Vector2(0, 90));  // the one that stays doesn't drag
        game.Step(1.0 / 30);
        fingers.EndTouch(1, at);
        game.Run(0.2);
    };
    float farthest = camera.orthographicSize;
    pinch(PixelOf(Stands("Junkyard")), 0.5f, 1.5f);
    // Opening the fingers from 150 to 450 pixels brings the view nearer by about 3. The gesture
    // begins on a building, so it would also show up as a tap if either finger counted as one.
    EXPECT_NEAR(camera.orthographicSize, farthest - 3, 0.1f) << "also when a bar comes under the finger";
    for (int i = 0; i < 5; ++i) pinch(ground, 0.5f, 1.5f);
    EXPECT_FLOAT_EQ(camera.orthographicSize, 7) << "no nearer than that";
    for (int i = 0; i < 6; ++i) pinch(ground, 1.5f, 0.5f);
    EXPECT_FLOAT_EQ(camera.orthographicSize, farthest);
    // The place must be the same to the last digit after twelve gestures, so neither the zoom nor
    // the finger that stays behind may leave a shift.
    EXPECT_EQ(camera.GetObject().GetPosition(), before);
    EXPECT_FALSE(hasOpened);

    for (int id : {1, 2}) fingers.BeginTouch(id, ground + aside * float(id - 1));
    game.Run(0.1);
    // The window opens while both fingers are already down. Their further spreading belongs to the
    // window now, and the camp below must not zoom.
    ByTap([] { TheCamp().openBuildingManagement->Raise(Stands("Junkyard").data); });
    game.Run(0.1);
    fingers.MoveTouch(2, ground + aside * 1.5f);
    game.Run(0.1);
    EXPECT_FLOAT_EQ(camera.orthographicSize, farthest) << "a window has come over the fingers";
}

TEST_F(CampSceneTest, ABuildingGrowsBeforeThePlayersEyes) {
    Open();
    auto& building = Stands("Junkyard");
    BuildingData& data = *building.data;
    EXPECT_TRUE(building.plot->IsActive());
    data.StartConstruction();
    EXPECT_TRUE(building.site->IsActive() && !building.plot->IsActive());
    bool isShown = false;
    TheCamp().openConstructingStructure->Register(&Tab(), [&](const Ref<BuildingData>& which) { isShown = which.Get() == &data; });
    game.Run(0.1);
    // The timer belongs to the interface and not to the building, so it has to be found among the
    // bars by its data and tapped at its own middle.
    for (auto* bar : TheWorld().FindAll<UIBuildingInfo>())
        if (bar->GetData().Get() == &data) Hand::Get().TapAt(bar->construction->Get<Element>()->GetMiddle());
    Wait();
    EXPECT_TRUE(isShown) << "a tap on the timer is one on the building";
    data.FinishConstruction();
    EXPECT_FALSE(building.site->IsActive());
    game.Run(1.5);  // the panel of the site closes by itself
    Build(data, 4);
    // The level of the look shown is not the building's own: at level 4 it still has the look of
    // level 0, and a new one comes at 5.
    EXPECT_EQ(building.GetShown()->level, 0);
    data.StartUpgrade();
    data.FinishUpgrade();
    game.Run(0.1);
    EXPECT_EQ(data.Level(), 4) << "it waits for a tap";
    Hand::Get().TapAt(PixelOf(building));
    Wait();
    EXPECT_EQ(data.Level(), 5);
    EXPECT_EQ(building.GetShown()->level, 5);
    EXPECT_TRUE(building.GetShown()->GetObject().IsActive());
}

TEST_F(CampSceneTest, EverybodyHasAWayOfHisOwn) {
    Open();
    // Two things are checked for the patrols: no way leads through a building, and no two ways
    // come so near that those who walk them would meet.
    auto& ways = TheWorld().Find<CampActions>()->groupPatrollings;
    auto points = [](const GroupPatrolling& way) {  // places on the way, half a step apart
        std::vector<Vector3> all;
        auto& path = way.PathPositions();
        // The remainder joins the last point to the first, so the stretch on which a patrol
        // returns to its start is checked as well.
        for (std::size_t i = 0; i < path.size(); ++i)
            for (float share = 0; share < 1; share += 0.1f) all.push_back(glm::mix(path[i], path[(i + 1) % path.size()], share));
        return all;
    };
    for (std::size_t i = 0; i < ways.size(); ++i)
        for (Vector3 at : points(*ways[i])) {
            // The sphere stands for a walker's body, from 0.5 to 1.1 metres above the ground and
            // 0.6 wide. Just the buildings' layer is asked, so the ground can't block it.
            bool isBlocked = Physics::CheckSphere(at + Vector3(0, 0.8f, 0), 0.3f, LayerMask::Of(Layer::CampBuilding));
            EXPECT_FALSE(isBlocked) << ways[i]->GetName() << " leads through a building";
            // With j below i each pair is compared once and no way with itself. The distance of
            // 0.75 is a little more than two such bodies side by side, and the ASSERT stops at the
            // first meeting instead of reporting hundreds of neighbouring points.
            for (std::size_t j = 0; j < i; ++j)
                for (Vector3 other : points(*ways[j])) ASSERT_GT(glm::distance(at, other), 0.75f) << ways[i]->GetName() << " meets " << ways[j]->GetName();
        }
}

}  // namespace
