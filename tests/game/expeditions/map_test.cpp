// The map of the expeditions: the way there and back, that a finger gets to each corner of it, and its pins.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/view/Screen.h"
#include "game/camp/CampBoard.h"
#include "game/camp/screens/growth/UIGatherScreen.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/data/ExpeditionMapPositions.h"
#include "game/expeditions/map/MapPanZoom.h"
#include "game/expeditions/map/PinSpread.h"
#include "game/expeditions/map/UICampMap.h"
#include "game/expeditions/map/UIMapPin.h"
#include "game/expeditions/map/UIMapTab.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/UIExpedition.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/ByTap.h"
#include "tests/PlayedGame.h"

namespace {

// Sends taps, drags, touches and wheel turns to the map and checks where the map, its pins and its
// windows end up. MapLock stays closed at first, because one test checks that the tab refuses to
// open; the others call OpenMap, which unlocks it before opening the tab. The zoom is read from
// the shared mapZoom on the expeditions' board, while position and limits come from MapPanZoom.
// Input only takes effect when the game steps, so gestures and checks have steps between them. The
// last test drives no finger and works out the layout of the pins directly.
class MapTest : public PlayedGame {
protected:
    MapTest() : PlayedGame({"CampLock"}) {}

    static bool IsOn(std::string_view name) { return Find<SharedBool>(name).GetValue(); }
    void OpenMap() {
        Find<TabLockedButton>("MapLock").Unlock();
        Open("MapTab");
    }
};

TEST_F(MapTest, TheCampWaitsBelowTheMap) {
    finger.Tap("Camp", 2);
    finger.Tap("MapTab");
    EXPECT_FALSE(IsOn("InCampMap")) << "not before its level";
    Find<TabLockedButton>("MapLock").Unlock();
    finger.Tap("MapTab", 0.3);
    // Coming from the camp, its scene stays loaded beneath the map. The end of this test opens the
    // map from battle instead, where the scene must not be loaded.
    EXPECT_TRUE(IsOn("InCampMap") && TheWorld().FindScene("SurvivorCamp"));
    finger.Tap("CampTab", 0.1);
    EXPECT_TRUE(Hand::CanReach(Hand::FindButton("BackToBattle")->GetObject())) << "no overlay, no waiting";
    EXPECT_FALSE(IsOn("InCampMap"));
    finger.Tap("MapTab");
    Finger::GoBack();
    game.Run(0.2);
    EXPECT_TRUE(!IsOn("InCampMap") && TheCamp().campTab->IsOpen()) << "the back key leads to the camp";
    finger.Tap("MapTab");
    finger.Tap("BackToBattle", 2);
    EXPECT_FALSE(IsOn("InCampMap") || TheCamp().inSurvivorCamp->GetValue() || TheWorld().FindScene("SurvivorCamp"));
    Open("MapTab");
    EXPECT_TRUE(IsOn("InCampMap"));
    EXPECT_FALSE(TheWorld().FindScene("SurvivorCamp")) << "whoever wants the map needn't wait for the camp";
}

TEST_F(MapTest, EachCornerCanBeReachedInAnyWindow) {
    OpenMap();
    auto& panZoom = *TheWorld().Find<MapPanZoom>();
    // An upright window, a narrower and taller one and a wide one. The room for the map differs in
    // shape each time, and with it how far the map has to move.
    for (Vector2Int size : {Vector2Int(720, 1280), Vector2Int(450, 1000), Vector2Int(1280, 720)}) {
        Statics<Screen>().SetSize(size);
        game.Run(0.2);
        Rect room = panZoom.room->GetRect();
        Vector2 middle = panZoom.room->GetMiddle();
        for (auto* pin : TheWorld().FindAll<UIMapPin>())
            EXPECT_TRUE(panZoom.room->Contains(Vector2(pin->GetObject().GetPosition()))) << "from afar all are in view";
        // A zoom of 1000 lies far beyond the limit and must be cut to it. Spreading two fingers
        // raises mapZoom in a later test, so despite its name ZoomOutMax is the limit for the
        // closest view, where the corners are furthest away.
        panZoom.ZoomTo(1000, middle);
        EXPECT_FLOAT_EQ(TheExpeditions().mapZoom->GetValue(), panZoom.ZoomOutMax());
        for (Vector2 way : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
            // Each drag covers 40 % of the room's width and height, so 16 of them ask for 6.4
            // times its size. That is meant to push the map against its edge, where further drags
            // must not carry the corner past the room.
            for (int i = 0; i < 16; ++i) {
                Hand::Get().Drag(middle, middle + way * Vector2(room.width, room.height) * 0.4f, 0.1f);
                finger.Finish();
                game.Step(1.0 / 30);
            }
            // Dragging one way brings the opposite corner into view, hence the minus. For the way
            // (-1, -1) it is the middle plus half the width and height. The check below allows 2
            // units on each side for rounding.
            Vector2 corner = panZoom.map->GetMiddle() - way * Vector2(panZoom.map->GetRect().width, panZoom.map->GetRect().height) * 0.5f;
            bool isWithin = corner.x > room.x - 2 && corner.x < room.x + room.width + 2 && corner.y > room.y - 2 && corner.y < room.y + room.height + 2;
            EXPECT_TRUE(isWithin) << size.x << " " << way.x << " " << way.y;
        }
    }
}

TEST_F(MapTest, TwoFingersZoomAndOneAloneThenMovesNothing) {
    OpenMap();
    auto& panZoom = *TheWorld().Find<MapPanZoom>();
    auto& input = Statics<Input>();
    auto step = [&] { game.Step(1.0 / 30); };
    Vector2 middle = panZoom.room->GetMiddle();
    float before = TheExpeditions().mapZoom->GetValue();
    input.BeginTouch(1, middle - Vector2(50, 0));
    input.BeginTouch(2, middle + Vector2(50, 0));
    step();
    // The fingers go from 100 apart to 200 apart around the same middle, so the zoom must double.
    input.MoveTouch(1, middle - Vector2(100, 0));
    input.MoveTouch(2, middle + Vector2(100, 0));
    step();
    EXPECT_NEAR(TheExpeditions().mapZoom->GetValue(), 2 * before, 0.02f);
    input.EndTouch(2, middle + Vector2(100, 0));
    step();
    // Taken one step after the second finger has left, so that only what the remaining finger does
    // from here on is measured.
    Vector2 at = panZoom.map->GetAnchoredPosition();
    // A move by 100 that would count as a drag if this finger had begun alone. After a pinch it
    // must not pan the map, or the map would jump whenever the fingers don't leave together.
    input.MoveTouch(1, middle);
    step();
    step();
    EXPECT_EQ(panZoom.map->GetAnchoredPosition(), at);
    input.EndTouch(1, middle);
    step();
    step();
    EXPECT_FALSE(panZoom.ActionDid());
}

/// No window says that it holds the map: the spoils' window is the camp's, and most others don't know the map at all.
TEST_F(MapTest, UnderAWindowItStaysAsItIs) {
    OpenMap();
    auto& panZoom = *TheWorld().Find<MapPanZoom>();
    auto& input = Statics<Input>();
    Vector2 middle = panZoom.room->GetMiddle(), aside(60, 0);
    // Runs a gesture and tells whether it has changed the zoom. The game runs on before the
    // comparison, so the input has time to arrive.
    auto zooms = [&](const std::function<void()>& gesture) {
        float before = TheExpeditions().mapZoom->GetValue();
        gesture();
        game.Run(0.1);
        return TheExpeditions().mapZoom->GetValue() != before;
    };
    auto wheel = [&] {
        input.MovePointer(middle);
        input.Turn(1);
    };
    auto pinch = [&] {
        // The fingers begin at 60 and 120 beside the middle, and the second then moves to 180.
        // Their distance grows from 60 to 120, so the pinch would clearly show on a free map.
        for (int id : {1, 2}) input.BeginTouch(id, middle + aside * float(id));
        game.Run(0.1);
        input.MoveTouch(2, middle + aside * 3.f);
        game.Run(0.1);
        for (int id : {1, 2}) input.EndTouch(id, middle + aside * 3.f);
    };
    // Proves first that both gestures work here. Otherwise the last check would also pass if they
    // never reached the map.
    EXPECT_TRUE(zooms(wheel) && zooms(pinch));
    ByTap([] { Find<GatherScreenDataEvent>("OpenSpoils").Raise({}); });
    game.Run(0.5);
    EXPECT_FALSE(zooms(wheel) || zooms(pinch));
}

TEST_F(MapTest, WhoeverIsClaimedGivesHisPinToTheNext) {
    OpenMap();
    Saved<Expedition> opened;
    TheExpeditions().openUIExpedition->Register(TheExpeditions().mapTab.Get(), [&](const Saved<Expedition>& which) { opened = which; });
    auto expedition = ExpeditionManager::Instance()->GetExpedition(0);
    std::string place(EnumName(expedition->Place));
    // A pin is recognised by the place written on it, while the entry in the list is a button
    // named after the place.
    for (auto* pin : TheWorld().FindAll<UIMapPin>())
        if (pin->stateText->GetText() == GameBoxHelper::GetName(expedition->Place)) finger.Tap(pin->button->GetObject());
    // The exchange empties the variable, so the check after the tap on the list can't pass with
    // the expedition that the pin has opened.
    EXPECT_EQ(std::exchange(opened, nullptr), expedition) << "by its pin";
    finger.Tap("Close");
    finger.Tap(place, 0.1);
    EXPECT_EQ(opened, expedition);
    auto* entry = Hand::FindButton(place)->Get<UIMapTab>();

    expedition->StartExpedition();
    EXPECT_TRUE(entry->panelProgress->IsActive());
    // Eleven minutes of play, in which this journey has to end, since the alert and the check mark
    // are expected right after it.
    game.Run(60 * 11);
    EXPECT_TRUE(entry->alert->IsActive() && entry->check->IsActive());
    expedition->ClaimReward({}, 0);
    auto next = ExpeditionManager::Instance()->GetExpedition(0);
    // Stops here if the slot still holds the claimed expedition, because the checks below would
    // then compare it with itself.
    ASSERT_NE(next, expedition);
    EXPECT_FALSE(entry->alert->IsActive());
    EXPECT_EQ(entry->locationName->GetText(), GameBoxHelper::GetName(next->Place));
    // Exactly one pin may carry the new name: none would mean that the old one was not handed on,
    // and two that a place is marked twice.
    int pins = 0;
    for (auto* pin : TheWorld().FindAll<UIMapPin>()) pins += pin->stateText->GetText() == GameBoxHelper::GetName(next->Place);
    EXPECT_EQ(pins, 1);
}

TEST_F(MapTest, WhoUnpacksOneTeamIsShownTheNext) {
    OpenMap();
    auto& window = *TheWorld().Find<UIExpedition>();
    // Slots 0 and 2 are marked as back without a journey. Slot 1 is left out, so the window has to
    // pass over it to find the next team.
    for (int slot : {0, 2}) {
        auto back = ExpeditionManager::Instance()->GetExpedition(slot);
        back->InExpedition = back->Completed = true;
    }
    auto second = ExpeditionManager::Instance()->GetExpedition(2);
    ByTap([&] { window.Show(ExpeditionManager::Instance()->GetExpedition(0)); });
    // Unpacking takes two taps: the first in the expedition's window, the second in the window
    // that shows the spoils. Only after the second one is it checked which team comes next.
    auto unpack = [&] {
        finger.Tap(window.collectButton->GetObject(), 1);
        finger.Tap(TheWorld().Find<UIGatherScreen>()->collectButton->GetObject(), 1);
    };
    unpack();
    ASSERT_TRUE(window.IsOpen());
    EXPECT_EQ(window.Shown(), second);
    unpack();
    EXPECT_FALSE(window.IsOpen()) << "nobody else is back";
}

/// Compares any two neighbours, with the map seen from as far as possible.
TEST_F(MapTest, NoPinOrNameCoversAnother) {
    // Positions are divided by the scale, so points 240 apart on the map are 100 apart here. Each
    // name is given the same generous width, whatever its language.
    constexpr float scale = 2.4f, longestName = 330;
    auto& places = TheExpeditions().mapPositions->Positions.entries;
    // The loops only see places that have a position, so one without an entry would otherwise go
    // unchecked.
    ASSERT_EQ(places.size(), EnumNames<ExpeditionPlace>().size());
    for (auto& [one, at] : places)
        for (auto& [other, otherAt] : places) {
            // Takes each pair once and leaves out a place paired with itself.
            if (one >= other) continue;
            StuckPin pins[2]{{.point = at / scale, .nameWidth = longestName}, {.point = otherAt / scale, .nameWidth = longestName}};
            PinSpread::Arrange(pins);
            ASSERT_GE(glm::distance(pins[0].GetHead(), pins[1].GetHead()), 2 * StuckPin::radius) << EnumName(one) << " and " << EnumName(other);
            Rect a = pins[0].GetNameRect(pins[0].name), b = pins[1].GetNameRect(pins[1].name);
            // Two rectangles are apart if one ends before the other begins, either across or up
            // and down. Touching edges are allowed.
            bool isApart = a.x + a.width <= b.x || b.x + b.width <= a.x || a.y + a.height <= b.y || b.y + b.height <= a.y;
            ASSERT_TRUE(isApart) << EnumName(one) << " and " << EnumName(other);
        }
}

}  // namespace
