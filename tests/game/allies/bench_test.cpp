// The bench under a player's finger: he drags allies to the road and back, merges them, scrolls, and buys room for more.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/shared/SharedList.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/BenchMerges.h"
#include "game/allies/bench/BenchReturn.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotLock.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/screens/UIAllyPopup.h"
#include "game/allies/screens/UIPopupAlliesDiscard.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/economy/KV_WalletPanel.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/widgets/GrowthFlash.h"
#include "tests/ByTap.h"
#include "tests/Find.h"
#include "tests/EnterBattle.h"
#include "tests/OpenPage.h"
#include "tests/Owned.h"
#include <chrono>

namespace {

// Each test builds its own game with a fixed seed and a fixed simulated start, so every run meets
// the same world. The bench pointer stays null until OpenBench has run, and the helpers that look
// up cards dereference it.
class BenchTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    // Declared after game, since members are initialised in order of declaration and the
    // application has to stand before anything is asked of it.
    AlliesManager& roster = *TheAllies().roster;
    AlliesController* formation = nullptr;
    UIBench* bench = nullptr;

    void SetUp() override {
        EnterBattle(game);
        BeginLevel(game, 9);
        formation = TheWorld().Find<AlliesController>();
    }
    // The kind is an index into roster.allies: two of the same index can merge, two different ones
    // change places instead. The count isn't held back by the rows of the bench, which
    // AHundredRowsOpenAtOnce relies on.
    void Give(int kind, int count = 1) { for (int i = 0; i < count; ++i) roster.Recruit(roster.allies[kind], true); }
    void OpenBench() {
        Finger(game).Tap("Allies");
        bench = TheWorld().Find<UIBench>();
        ASSERT_TRUE(bench);
        // The page opens the bench by itself only while nobody is on the road, so it is opened
        // here explicitly for the tests that have already placed somebody.
        bench->Open();
        game.Run(1);
    }
    // The reference points at a place in the list, and another ally may sit there after the next
    // move. Tests that follow one ally copy the SavedAlly first; the copy still shows his later
    // Tier and SlotIndex.
    const SavedAlly& Waiting(int place) const { return roster.AlliesStorage()[place]; }
    // Only allies in view have cards, so the list must be scrolled to him before his pixel is
    // asked for.
    Vector2 PlaceOf(const SavedAlly& ally) const { return Vector2(bench->FindCard(ally)->GetPlace()); }
    /// The pixel of a slot: the chest of the ally who stands there, or the slot's ring.
    Vector2 PlaceOf(int slot) const {
        auto& place = *formation->slots[slot];
        return Vector2(Camera::GetMain()->ToScreen(place.Target().GetPosition() + Vector3(0, place.Occupied() ? 1.2f : 0, 0)));
    }
    // Performs a whole drag and waits until the game has let the ally go, then 0.6 seconds more so
    // that checks see the settled state. A grip of 0 makes the finger set off at once, which the
    // list could take for scrolling.
    void Drag(Vector2 from, Vector2 to, float grip = 0.2f) {
        Hand::Get().Drag(from, to, 0.3f, grip);
        Finger(game).Finish();
        EXPECT_TRUE(RunUntil(game, [] { return !TheAllies().isDraggingAlly->GetValue(); }));
        game.Run(0.6);
    }
};

TEST_F(BenchTest, LiesOpenWhileNobodyFightsBesideTheHero) {
    Give(0);
    Finger(game).Tap("Allies");
    // Open() isn't called here on purpose: with no ally in a slot, going to the page must be
    // enough.
    EXPECT_TRUE(TheWorld().Find<UIBench>()->IsOpening());
}

TEST_F(BenchTest, AFingerTakesAlliesToTheRoadAndBack) {
    for (int kind : {0, 0, 1, 1, 2}) Give(kind);
    OpenBench();
    // The bench is now 0, 0, 1, 1, 2, so first and second are alike and third is of another kind.
    // That decides which of the drops below merge and which change places.
    SavedAlly first = Waiting(0), second = Waiting(1), third = Waiting(2);
    Drag(PlaceOf(first), PlaceOf(0));
    ASSERT_EQ(roster.AlliesSlot().size(), 1u) << "onto a free slot";
    Drag(PlaceOf(second), PlaceOf(0));
    EXPECT_EQ(first->Tier, 2) << "onto his like";
    Drag(PlaceOf(third), PlaceOf(0));
    EXPECT_EQ(roster.AlliesSlot(), AlliesManager::SavedAllies{third}) << "in another's place";
    // The ally who was driven out takes the bench place of the one who came, here the front one.
    EXPECT_EQ(Waiting(0), first);
    Drag(PlaceOf(0), PlaceOf(1));
    EXPECT_EQ(third->SlotIndex, 1) << "to another slot";
    EXPECT_FALSE(formation->slots[0]->Occupied()) << "and leaves his own free";
    // A point on the bench itself rather than on a card or a slot.
    Drag(PlaceOf(1), Vector2(360, 170));
    EXPECT_TRUE(roster.AlliesSlot().empty()) << "back to the bench";
    Drag(PlaceOf(third), PlaceOf(0));
    // Waiting(0) is first, of another kind. A drop from the road onto his card is simply a return:
    // he neither takes the slot nor merges, and third goes to the end of the bench.
    Drag(PlaceOf(0), PlaceOf(Waiting(0)));
    EXPECT_TRUE(roster.AlliesSlot().empty()) << "wherever he is dropped there";
    // Place 1 now holds the other ally of kind 1, so these two cards are alike and become one of
    // tier 2.
    Drag(PlaceOf(third), PlaceOf(Waiting(1)));
    EXPECT_EQ(Waiting(1)->Tier, 2) << "two cards merge";
    auto* growth = TheWorld().Find<GrowthFlash>();
    ASSERT_TRUE(growth);
    EXPECT_NE(growth->gain->GetText(), "+0") << "and say what that has brought";
}

TEST_F(BenchTest, AHeldAllyGoesBackWhenTheGameIsHidden) {
    for (int kind : {0, 0, 0}) Give(kind);
    OpenBench();
    Drag(PlaceOf(Waiting(0)), PlaceOf(0));
    // The pixels are taken once for all three rounds. That works only because each round must
    // leave everybody where he was.
    Vector2 onRoad = PlaceOf(0), one = PlaceOf(Waiting(0)), other = PlaceOf(Waiting(1));
    // Card onto card, card onto road, road onto card. All three allies are alike, so a drop that
    // counted could merge two of them and the sizes checked below would change.
    for (auto [from, to] : {std::pair{one, other}, {one, onRoad}, {onRoad, one}}) {
        Statics<Input>().BeginTouch(1, from);
        // The finger rests before it moves, so that it takes hold of the ally instead of scrolling
        // the list.
        game.Run(0.3);
        Statics<Input>().MoveTouch(1, to);
        game.Run(0.1);
        // The game is hidden while the finger is still down; no EndTouch follows. The pause alone
        // has to end the drag and put the ally back.
        game.Pause(true);
        game.Pause(false);
        game.Run(0.6);
        EXPECT_EQ(roster.AlliesStorage().size(), 2u);
        EXPECT_TRUE(formation->slots[0]->Occupied());
        EXPECT_FALSE(TheAllies().isDraggingAlly->GetValue());
    }
}

TEST_F(BenchTest, AFreePlaceIsHitThoughSomebodyStandsBeforeIt) {
    for (int kind : {0, 1}) Give(kind);
    OpenBench();
    SavedAlly first = Waiting(0), second = Waiting(1);
    Vector3 taken = formation->slots[0]->Target().GetPosition(), free = taken - Vector3(1.2f, 0, 0);
    // Slot 2 is moved to 1.2 units beside slot 0, close enough that whoever stands in slot 0
    // covers part of it on the screen.
    formation->slots[2]->Target().SetPosition(free);
    Drag(PlaceOf(first), PlaceOf(0));
    // The drop lies 0.4 of the way towards the taken slot, 0.48 units from the free one and 0.72
    // from the other. The nearer free slot must win although the other ally may be drawn there.
    Drag(PlaceOf(second), Vector2(Camera::GetMain()->ToScreen(free + (taken - free) * 0.4f)));
    EXPECT_EQ(first->SlotIndex, 0);
    EXPECT_EQ(second->SlotIndex, 2);

    // Slot 2 has to be empty again, or the next drag would pick up second instead of first.
    roster.MoveStorage(second);
    game.Run(1);
    Vector2 edge(0);
    // Walks from the free slot towards the taken one in hundredths of the way and stops at the
    // first pixel where first is seen. The limit on share ends the search if he is never met.
    for (float share = 0; SlotPosition::FindSeen(edge) != formation->slots[0].Get() && share < 1; share += 0.01f)
        edge = Vector2(Camera::GetMain()->ToScreen(free + (taken - free) * share));
    // The same pixel has two answers: FindSeen names the slot of the ally who is drawn there,
    // FindAt the slot whose place it is. Taking hold follows the first, dropping the second.
    EXPECT_EQ(SlotPosition::FindAt(edge), formation->slots[2].Get());
    Drag(edge, PlaceOf(1));
    EXPECT_EQ(first->SlotIndex, 1) << "but whoever is pulled there comes along";
}

TEST_F(BenchTest, WhoMergesAppearsOnceHisCardsHaveMet) {
    for (int kind : {0, 0, 0, 0, 1, 2}) Give(kind);
    OpenBench();
    auto isSeen = [&] { return bench->FindCard(Waiting(0))->card->GetObject().IsActive(); };
    auto countFlying = [&] { return bench->merges->GetObject().GetChildren().size(); };
    // The wait is shorter than the flight of the cards, so the checks below see it halfway.
    Finger(game).Tap("MergeAll", 0.1);
    // The roster merges at once and the cards only follow: four of tier 1 make two of tier 2, and
    // these make one of tier 3. Hence four cards fly, and the card of the result stays hidden
    // until they have met.
    EXPECT_EQ(Waiting(0)->Tier, 3) << "until nobody is left who could";
    EXPECT_EQ(countFlying(), 4u);
    EXPECT_FALSE(isSeen());
    game.Run(1);
    EXPECT_EQ(countFlying(), 0u);
    EXPECT_TRUE(isSeen());

    Give(0, 4);
    game.Run(0.1);
    Finger(game).Tap("MergeAll", 0.1);
    // Closed and opened again in mid-flight: the flying cards must be gone and the hidden card
    // shown, or the ally would stay invisible on his bench.
    bench->ActionClose();
    bench->Open();
    game.Run(0.5);
    EXPECT_EQ(countFlying(), 0u) << "whoever closes the bench meanwhile";
    EXPECT_TRUE(isSeen());
}

TEST_F(BenchTest, ANewSlotHasARedDotUntilThePlayerWasThere) {
    EXPECT_TRUE(KV_AlertManager::HasAlert("Allies/Slot"));
    OpenBench();
    bench->ActionClose();
    EXPECT_FALSE(KV_AlertManager::HasAlert("Allies/Slot"));
}

TEST_F(BenchTest, TheStrongestSoFarKeepsHisDotWhereverHeSits) {
    Give(3);
    Give(5, 2);
    Give(7);
    // Only the two of kind 5 can merge, so exactly one ally has tier 2 and should wear the dot.
    roster.MergeAllies();
    OpenBench();
    // The order is rearranged and the dots are looked up by ally each time, so a dot that stuck to
    // a place or to a reused card would be caught.
    for (int sorts = 0; sorts < 2; ++sorts) {
        roster.SortAlliesStorage();
        game.Run(1);
        EXPECT_TRUE(KV_AlertManager::HasAlert("Allies/Bench"));
        for (auto& ally : roster.AlliesStorage()) EXPECT_EQ(bench->FindCard(ally)->uIAlert->quietIcon->IsActive(), ally->Tier == 2);
    }
    // The dot lasts as long as the bench is open, so the player can find the ally, and is spent
    // once he closes it.
    bench->ActionClose();
    game.Run(1);
    EXPECT_FALSE(KV_AlertManager::HasAlert("Allies/Bench"));
}

TEST_F(BenchTest, WhoSitsFirstMergesFirst) {
    for (bool haveChangedPlaces : {false, true}) {
        // The pairs of the earlier round are still on the bench as merged allies, so the second
        // round begins behind them, at place 2.
        int first = int(roster.AlliesStorage().size());
        // The second round uses kinds 2 and 3, which find no partner among the merged allies of
        // kinds 0 and 1.
        for (int kind : {0, 1}) Give(haveChangedPlaces ? kind + 2 : kind, 2);
        if (haveChangedPlaces) roster.Change(Waiting(first), Waiting(first + 1));
        else OpenBench();
        game.Run(0.1);
        Finger(game).Tap("MergeAll", 0.1);
        auto isSeen = [&](int place) { return bench->FindCard(Waiting(place))->card->GetObject().IsActive(); };
        // Stops at the first frame in which either result is shown; at that moment the one further
        // back must still be hidden.
        EXPECT_TRUE(RunUntil(game, [&] { return isSeen(first) || isSeen(first + 1); }));
        EXPECT_FALSE(isSeen(first + 1));
        game.Run(1);
    }
}

TEST_F(BenchTest, OnTheRoadTwoChangePlacesOrMerge) {
    for (int kind : {0, 1, 1}) Give(kind);
    OpenBench();
    SavedAlly first = Waiting(0), second = Waiting(1), third = Waiting(2);
    Drag(PlaceOf(first), PlaceOf(0));
    Drag(PlaceOf(second), PlaceOf(1));
    // Kinds 0 and 1 can't merge, so the two exchange their slots.
    Drag(PlaceOf(0), PlaceOf(1));
    EXPECT_EQ(first->SlotIndex, 1);
    EXPECT_EQ(second->SlotIndex, 0);
    // Third drives first back to the bench, which leaves two of kind 1 on the road: second in slot
    // 0 and third in slot 1.
    Drag(PlaceOf(third), PlaceOf(1));
    // The hand is used directly and not through Drag(), because the frames have to be stepped one
    // by one to catch the slot growing under the finger.
    Hand::Get().Drag(PlaceOf(0), PlaceOf(1), 0.3f, 0.2f);
    bool isLit = false;
    while (Hand::Get().IsBusy()) {
        game.Step(1.0 / 60);
        isLit |= formation->slots[1]->Target().GetLocalScale().x > 1;
    }
    EXPECT_TRUE(isLit) << "the one under the finger";
    game.Step(1.0 / 60);
    // Begins one frame after the last drag ended, while the merge is still running. The pull must
    // be refused, so third stays in slot 1.
    Drag(PlaceOf(1), PlaceOf(0));
    EXPECT_EQ(third->SlotIndex, 1) << "nobody takes him away while they merge";
    EXPECT_EQ(roster.AlliesSlot(), AlliesManager::SavedAllies{third});
    EXPECT_EQ(third->Tier, 2);
    // The one who was merged away must lose his figure on the road as well as his place in the
    // roster.
    EXPECT_EQ(formation->GetAllies().size(), 1u);
}

TEST_F(BenchTest, ABenchThatOpenedForOneWhoIsHeldClosesWhenHeGoesOn) {
    Give(0);
    OpenBench();
    SavedAlly only = Waiting(0);
    Drag(PlaceOf(only), PlaceOf(0));
    // The bench has to be shut first, so that it is the held ally who opens it.
    bench->ActionClose();
    game.Run(1);
    auto& finger = Statics<Input>();
    auto moveTo = [&](Vector2 at) { finger.MoveTouch(1, at); game.Run(0.2); };
    finger.BeginTouch(1, PlaceOf(0));
    game.Run(0.2);
    // The finger stays down across all these moves; the bench has to react to where the ally is
    // held, before any drop.
    moveTo(bench->benchReturn->Get<Element>()->GetMiddle());
    EXPECT_TRUE(bench->IsOpening());
    moveTo(PlaceOf(1));
    EXPECT_FALSE(bench->IsOpening());
    finger.EndTouch(1, PlaceOf(1));
    game.Run(0.5);
    EXPECT_EQ(only->SlotIndex, 1);
}

TEST_F(BenchTest, AFullBenchSaysWhyNobodyReturns) {
    Give(0);
    OpenBench();
    SavedAlly placed = Waiting(0);
    Drag(PlaceOf(placed), PlaceOf(0));
    // Placed has already left the bench, so this fills it to the last place, starting with another
    // ally of his own kind at place 0.
    for (int i = 0; roster.FreeSlotsAmount() > 0; ++i) Give(i % 6);
    game.Run(0.5);
    // Even with his like under the finger he doesn't merge: from the road this is a return, and a
    // return needs a free place.
    Drag(PlaceOf(0), PlaceOf(Waiting(0)));
    EXPECT_EQ(placed->SlotIndex, 0);
    auto* warning = TheWorld().Find<UIWarning>();
    ASSERT_TRUE(warning);
    EXPECT_EQ(warning->text->GetText(), bench->benchReturn->LOC_NoSpace.Get());
    EXPECT_EQ(bench->benchReturn->textInfo->GetText(), bench->benchReturn->LOC_Return.Get()) << "until the next one comes";
    auto& back = formation->GetAllyControllerBySave(placed)->GetObject();
    EXPECT_EQ(back.GetLocalScale(), Vector3(1)) << "he is seen again";
    EXPECT_LT(glm::distance(back.GetPosition(), formation->slots[0]->Target().GetPosition()), 0.1f);
}

TEST_F(BenchTest, AnEndlessBenchHasRoomWhereverItWasBought) {
    Give(0);
    roster.PutAllyInSlot(Waiting(0), 0);
    SavedAlly placed = roster.AlliesSlot()[0];
    for (int i = 0; roster.FreeSlotsAmount() > 0; ++i) Give(i % 6);
    // Without a bench on the screen the purchase can only change the stored state, and the bench
    // that is built later has to read it from there.
    ASSERT_FALSE(TheWorld().Find<UIBench>(true)) << "he is in the store";
    TheStore().purchases->Buy(Find<IAPItemData>("InfiniteBenchRows").ProductId);
    Finger(game).Tap("GoOn");
    OpenBench();
    // The same drag that a full bench refuses in the test above now succeeds, and he joins at the
    // end.
    Drag(PlaceOf(0), PlaceOf(Waiting(0)));
    EXPECT_EQ(roster.AlliesStorage().back(), placed);
}

TEST_F(BenchTest, OnlyWhoWasChosenIsSentAway) {
    for (int kind : {0, 1, 2}) Give(kind);
    OpenBench();
    SavedAlly first = Waiting(0), second = Waiting(1), third = Waiting(2);
    // The button is passed as a pointer to a member, so one helper serves both choosing and taking
    // the choice back.
    auto tap = [&](const SavedAlly& who, auto button) { Finger(game).Tap((bench->FindCard(who)->*button)->GetObject(), 0.3); };
    Finger(game).Tap("Discard");
    tap(first, &UIBenchAlly::discardButton);
    tap(second, &UIBenchAlly::discardButton);
    // Takes back the first choice, so second alone is left when the player confirms.
    tap(first, &UIBenchAlly::cancelDiscardButton);
    Finger(game).Tap("SendAway");
    EXPECT_EQ(roster.AlliesStorage().size(), 3u) << "he is asked";
    Finger(game).Tap("Confirm");
    EXPECT_EQ(roster.AlliesStorage(), (AlliesManager::SavedAllies{first, third}));
}

TEST_F(BenchTest, TheSecondHalfOfADoubleTapMeansNobodyElse) {
    for (int kind = 0; kind < 12; ++kind) Give(kind);
    OpenBench();
    auto *popup = TheWorld().Find<UIAllyPopup>(true);
    auto *question = TheWorld().Find<UIPopupAlliesDiscard>(true);
    // Taps the same pixel again after 0.1 seconds. Whatever the first tap opens or closes, the
    // second one lands on what has come to lie there and must do nothing.
    auto tapTwice = [&](Vector2 place) {
        for (int tap : {1, 2}) {
            Statics<Input>().Tap(place);
            game.Run(0.1 * tap);
        }
    };
    tapTwice(PlaceOf(Waiting(5)) - Vector2(0, 145));  // a card of the third row: there his page has the button that sends him away
    EXPECT_TRUE(popup->IsOpen());
    EXPECT_FALSE(question->IsOpen());
    popup->Close();
    roster.DiscardAlly(Waiting(0));
    ByTap([&] { question->Open(); });
    game.Run(1);  // the player has seen it
    tapTwice(Finger(game).PlaceOf(question->confirmButton->GetObject()));
    // 12 allies less the one marked for discarding. The second tap falls through to a card and
    // must not open its page.
    EXPECT_EQ(roster.AlliesStorage().size(), 11u);
    EXPECT_FALSE(popup->IsOpen()) << "who sits below the answer";
}

TEST_F(BenchTest, OneButtonBringsTheFirstAllies) {
    Finger(game).Tap("Allies", 2);
    EXPECT_FALSE(Hand::FindButton("RecruitOne")) << "it would bring the same ten";
    Finger(game).Tap("RecruitTen", 5);
    Finger(game).Tap("Collect", 3);
    Finger(game).Tap("Recruit", 2);  // leaves the bench
    EXPECT_TRUE(Hand::FindButton("RecruitOne"));
}

TEST_F(BenchTest, WhoGoesOnTappingAfterCollectPaysForNobody) {
    // A new game doesn't offer RecruitOne, as the test above shows, so the tests that need this
    // button switch the lesson off first.
    roster.recruitsTutorial->SetValue(false);
    Give(0);
    // With somebody on the road the bench stays shut and doesn't cover the recruit buttons.
    roster.PutAllyInSlot(Waiting(0), 0);
    // One radio pays for the first ally. Any further one would have to come out of the ingots,
    // which makes an unwanted purchase visible there.
    GameBoxHelper::GetCurrency(Currency::Radio)->SetValue(1);
    auto& ingots = *GameBoxHelper::GetCurrency(Currency::Ingot);
    ingots.SetValue(5000);
    Finger(game).Tap("Allies");
    Finger(game).Tap("RecruitOne");
    Vector2 place = Finger(game).PlaceOf("Collect");
    // Eight quick taps follow within 2.6 seconds of the first, then a rest of 2 seconds. After
    // that rest a tap on the same pixel counts again.
    for (double pause : {0.7, 0.3, 0.2, 0.2, 0.3, 0.3, 0.3, 0.3, 2.0}) {
        Statics<Input>().Tap(place);
        game.Run(pause);
    }
    EXPECT_EQ(ingots.Value(), 5000) << "the section's own buttons lie there";
    Statics<Input>().Tap(place);
    game.Run(2);
    EXPECT_LT(ingots.Value(), 5000) << "until he means them";
}

TEST_F(BenchTest, OnlyWhoKnowsHisAlliesReadsAboutTheSection) {
    auto isExplained = [&] {
        Finger(game).Tap("Allies", 2);
        bool is = PopupManager::Instance()->IsOpen(&Find<PopupKeySO>("AboutAllies"));
        // Tapping the tab again leaves the page, so that the next call is a new visit.
        if (!is) Finger(game).Tap("Allies", 1.5);
        return is;
    };
    EXPECT_FALSE(isExplained()) << "his lesson says enough";
    TheTutorial().completedTutorials->Add("Allies");
    EXPECT_FALSE(isExplained()) << "it was his second visit";
    roster.alliesSave->Set("OpenAlliesInfo", true);
    EXPECT_TRUE(isExplained());
}

TEST_F(BenchTest, TenWhoFindNoRoomCostNothing) {
    roster.recruitsTutorial->SetValue(false);
    // He goes onto the road, so that the page shows the recruit buttons and not the bench.
    Give(0);
    roster.PutAllyInSlot(Waiting(0), 0);
    while (roster.FreeSlotsAmount() > 9) Give(1);
    auto& radios = *GameBoxHelper::GetCurrency(Currency::Radio);
    radios.SetValue(9);
    Finger(game).Tap("Allies");
    Finger(game).Tap("RecruitTen");
    ASSERT_TRUE(TheWorld().Find<UIWarning>());
    EXPECT_EQ(TheWorld().Find<UIWarning>()->text->GetText(), "ally.NoSpace"_text.Get());
    EXPECT_EQ(radios.Value(), 9);
    // One ally still fits into the nine free places, so this costs its radio: 9 becomes 8.
    Finger(game).Tap("RecruitOne", 4);
    EXPECT_EQ(radios.Value(), 8);
}

TEST_F(BenchTest, ATapShowsWhoStandsOnTheRoad) {
    Give(0);
    OpenBench();
    SavedAlly only = Waiting(0);
    Drag(PlaceOf(only), PlaceOf(0));
    int shown = 0;
    TheAllies().showAllyPopup->Register(&roster, [&](const UIPopupAllyData& card) { shown += card.AllySave == only; });
    // The last number is the running total of pages shown, not that of the single case, so the one
    // gesture that counts as a tap has to come last. A shift of 3 pixels is still a tap, one of 20
    // no longer.
    struct { const char* about; Vector2 way; float seconds; int shown; } cases[] = {
        {"held", {0, 0}, 0.5f, 0}, {"moved", {20, 0}, 0, 0}, {"to a locked place", PlaceOf(7) - PlaceOf(0), 0.3f, 0}, {"a trembling finger", {3, 0}, 0, 1}};
    for (auto& [about, way, seconds, isShown] : cases) {
        Hand::Get().Drag(PlaceOf(0), PlaceOf(0) + way, seconds);
        game.Run(1);
        EXPECT_EQ(shown, isShown) << about;
        EXPECT_EQ(roster.AlliesSlot(), AlliesManager::SavedAllies{only}) << about;
        EXPECT_EQ(only->SlotIndex, 0) << "and he stays there";
    }
    TheWorld().Find<UIAllyPopup>()->Close();
    // This finger is never lifted: closing the page under it must not be taken for the end of a
    // tap, so the total stays at 1.
    Statics<Input>().BeginTouch(1, PlaceOf(0));
    game.Run(0.1);
    Statics<Content>().Find<TabData>("AlliesTab")->RequestClose();
    game.Run(1);
    EXPECT_EQ(shown, 1) << "not over the battle, for whoever leaves with a finger on him";
}

TEST_F(BenchTest, WhoPullsACardOntoTheRoadMeansIt) {
    for (int kind = 0; kind < 12; ++kind) Give(kind % 6);
    OpenBench();
    bench->scrollRect->ScrollToTop();
    SavedAlly first = Waiting(0);
    // Halfway between two slots there is nothing to drop on, so he returns to his card. A vertical
    // position of 1 is the top of the list.
    Drag(PlaceOf(first), (PlaceOf(0) + PlaceOf(1)) / 2.f, 0);  // it begins like scrolling
    EXPECT_EQ(bench->scrollRect->GetPosition().y, 1) << "he missed the slots, and the list lies as before";
    Drag(PlaceOf(first), PlaceOf(0), 0);
    EXPECT_EQ(roster.AlliesSlot(), AlliesManager::SavedAllies{first});
    EXPECT_EQ(bench->scrollRect->GetPosition().y, 1);

    Give(6, 40);
    Statics<Screen>().SetSize({450, 1000});
    game.Run(1);
    bench->ScrollToTop();
    game.Run(0.1);
    SavedAlly gripped = Waiting(1);  // by the lower edge of his card: its row leaves the view, and shows other allies, before he is off the bench
    // 0.45 of a row below the middle of the card is just inside its lower edge; the factor turns
    // units of the interface into pixels. The drag must hold on to the ally, since his card may
    // show somebody else by then.
    Drag(PlaceOf(gripped) - Vector2(0, 0.45f * bench->rows->rowHeight * bench->Get<Element>()->GetPixelsPerUnit()), PlaceOf(1), 0);
    EXPECT_EQ(gripped->SlotIndex, 1) << "and nobody in his place";
}

TEST_F(BenchTest, WhoLeavesWhileTwoMergeBeginsTheLevelAnewOnlyOnce) {
    Give(0, 2);
    // Waiting(0) both times, because the first one leaves the bench as he is placed and the second
    // moves up.
    for (int slot : {0, 1}) roster.PutAllyInSlot(Waiting(0), slot);
    auto& tab = *Statics<Content>().Find<TabData>("AlliesTab");
    auto comeAndGo = [&](bool merges) {
        OpenPage(game, "AlliesTab");
        // Not through Drag(), which would wait for the merge to settle; here the page has to close
        // while it is still going on.
        if (merges) Hand::Get().Drag(PlaceOf(0), PlaceOf(1), 0.3f, 0.2f);
        Finger(game).Finish();
        game.Run(0.1);
        tab.RequestClose();
        // Long enough for a second, late restart to show up in the count.
        game.Run(5);
    };
    // This visit comes before the counter is registered, so a restart owed to the two allies
    // placed above isn't counted.
    comeAndGo(false);
    int restarts = 0;
    TheRun().requestRestartLevel->Register(&roster, [&] { ++restarts; });
    comeAndGo(true);
    EXPECT_EQ(roster.AlliesSlot().size(), 1u);
    EXPECT_EQ(restarts, 1);
    comeAndGo(false);
    EXPECT_EQ(restarts, 1) << "nothing has changed since";
}

TEST_F(BenchTest, WhoPullsACardSidewaysDoesntScroll) {
    for (int kind = 0; kind < 12; ++kind) Give(kind % 6);
    OpenBench();
    bench->scrollRect->ScrollToTop();
    SavedAlly first = Waiting(0), third = Waiting(2);
    // Without a grip, as in the scrolling test, but along the row: the direction alone must make
    // it a drag. Kinds 0 and 2 can't merge, so they change places.
    Drag(PlaceOf(first), PlaceOf(third), 0);
    EXPECT_EQ(Waiting(2), first);
    EXPECT_EQ(Waiting(0), third);
}

TEST_F(BenchTest, WhatIsEarnedHereFliesToTheWalletOfThisPage) {
    auto radios = GameBoxHelper::GetCurrency(Currency::Radio);
    EXPECT_FALSE(KV_WalletPanel::FindOverBattle(*radios));
    OpenBench();
    auto* wallet = KV_WalletPanel::FindOverBattle(*radios);
    // The wallet found must belong to the bench, not merely be some panel that shows radios.
    ASSERT_TRUE(wallet && wallet->GetInParents<UIBench>());
    radios->EarnInDrops(5, 3, {360, 600, 0});
    game.Run(0.5);
    auto showsRadios = [&](auto* one) { return one->currency == radios; };
    EXPECT_EQ(std::ranges::count_if(TheWorld().FindAll<KV_WalletPanel>(), showsRadios), 1) << "and no guest comes beside it";
}

TEST_F(BenchTest, AnEmptySlotOpensTheBench) {
    OpenBench();
    bench->Close();
    game.Run(1);
    // The slip to slot 1 comes first, since the plain tap on slot 0 opens the bench and would
    // spoil the other check.
    for (int slot : {1, 0}) {
        Drag(PlaceOf(0), PlaceOf(slot), 0);
        EXPECT_EQ(bench->IsOpen(), slot == 0) << "not for who slips to another one";
    }
}

TEST_F(BenchTest, APlaceIsBoughtAtItsPrice) {
    OpenBench();
    bench->Close();
    auto& place = *formation->slots[6];
    // Exactly the price and nothing over: this must be enough, and it leaves 0.
    Find<KV_Currency>("Ingot").SetValue(place.slotLock->price.Value);
    game.Run(1);
    EXPECT_TRUE(place.Locked());
    Finger(game).Tap(place.skeletalButton->GetObject());
    EXPECT_FALSE(place.Locked());
    EXPECT_EQ(Find<KV_Currency>("Ingot").Value(), 0);
}

/// No slot is hidden behind other allies, the bench or a sign.
TEST_F(BenchTest, EachSlotIsReachedInAnyWindow) {
    for (int kind = 0; kind < 8; ++kind) Give(kind);
    OpenBench();
    // Each window starts with all eight on the bench, as the last loop sends them back. The slots
    // unlocked in the first window stay open, so the later windows also try those that were
    // skipped at first.
    for (Vector2Int window : {Vector2Int(720, 1280), Vector2Int(450, 1000), Vector2Int(1280, 720)}) {
        SCOPED_TRACE(fmt::format("{}x{}", window.x, window.y));
        Statics<Screen>().SetSize(window);
        game.Run(1);
        bench->ScrollToTop();
        game.Run(0.1);
        for (int slot = 0; slot < 8; ++slot) {
            if (formation->slots[slot]->Locked()) continue;
            // Eight different kinds, so no drop can end in a merge and SlotIndex alone tells where
            // he landed.
            SavedAlly ally = Waiting(0);
            Drag(PlaceOf(ally), PlaceOf(slot));
            EXPECT_EQ(ally->SlotIndex, slot) << "a free one";
        }
        for (auto& slot : formation->slots) {
            // Slots without a lock have a null slotLock. From here on all eight are open and
            // filled, which the exchange below needs.
            if (slot->slotLock) slot->slotLock->Unlock();
            if (!slot->Occupied()) roster.PutAllyInSlot(Waiting(0), slot->Index());
        }
        game.Run(1);
        for (int slot = 0; slot < 4; ++slot) {
            SavedAlly ally = formation->slots[slot]->Ally()->GetAllySave();
            // Slots 0 to 3 change with 4 to 7, so each slot is once either the start or the goal
            // of a drag while all are taken.
            Drag(PlaceOf(slot), PlaceOf(slot + 4));
            EXPECT_EQ(ally->SlotIndex, slot + 4) << "changes places";
        }
        while (!roster.AlliesSlot().empty()) roster.MoveStorage(roster.AlliesSlot().back());
    }
}

TEST_F(BenchTest, WhoPutsAnAllyOnTheRoadSeesThatHeCanRecruit) {
    // The radio makes one recruit affordable, so the colour of the button depends on room alone.
    GameBoxHelper::GetCurrency(Currency::Radio)->Earn(1);
    roster.recruitsTutorial->SetValue(false);
    while (roster.FreeSlotsAmount() > 0) Give(roster.FreeSlotsAmount());
    OpenBench();
    auto closeAndLook = [&] {
        bench->Close();
        game.Run(1);
        return Hand::FindButton("RecruitOne")->Get<KV_SkeletalButton>()->buttonColor;
    };
    EXPECT_EQ(closeAndLook(), KV_SkeletalButton::ButtonColor::Grey) << "there is no room";
    bench->Open();
    game.Run(1);
    Drag(PlaceOf(Waiting(0)), PlaceOf(0));
    EXPECT_EQ(closeAndLook(), KV_SkeletalButton::ButtonColor::Green);
    // His return fills the last place again, and the button must notice this though the bench is
    // shut.
    roster.MoveStorage(roster.AlliesSlot()[0]);
    EXPECT_EQ(closeAndLook(), KV_SkeletalButton::ButtonColor::Grey);
}

/// However many allies there are, only those in view have cards.
TEST_F(BenchTest, AHundredRowsOpenAtOnce) {
    // 100 times 4 makes 400 allies, the last of them at place 399.
    for (int i = 0; i < 100; ++i) Give(i % 26, 4);
    Statics<Content>().Find<TabData>("AlliesTab")->RequestOpen();
    // Two frames are all the page gets before the first card has to exist.
    for (int frames = 0; frames < 2; ++frames) game.Step(1.0 / 60);
    bench = TheWorld().Find<UIBench>();
    ASSERT_TRUE(bench && bench->FindCard(Waiting(0)));
    bench->Open();
    game.Run(1);
    for (int frame = 0; frame < 300; ++frame) {
        // Runs from 1, the top, to exactly 0 in the last frame, where 299 / 299 is subtracted.
        // Going through the whole list would expose rows that are created but not reused.
        bench->scrollRect->SetVertical(1 - float(frame) / 299);
        game.Step(1.0 / 60);
    }
    EXPECT_TRUE(bench->FindCard(Waiting(399)));
    EXPECT_LE(bench->rows->GetObject().GetChildren().size(), 8u);
}

TEST_F(BenchTest, OneMoreRowCostsRadiosOrVideos) {
    OpenBench();
    auto& rows = *TheAllies().bench;
    auto buy = [&](std::string_view button) { Finger(game).Tap(button, 2); };
    auto radios = GameBoxHelper::GetCurrency(Currency::Radio);
    const double first = rows.PriceOne().Value;
    // After the first row there is still its price and one radio left, so a second purchase at
    // that price would be possible and has to be prevented by the guard against double taps.
    radios->SetValue(2 * first + 1);
    GameBoxHelper::GetCurrency(Currency::Coupon)->SetValue(3);
    buy("MoreRows");
    Vector2 price = Finger(game).PlaceOf("BuyTwo");
    for (int tap : {1, 2}) {
        Statics<Input>().Tap(price);
        game.Run(tap * 0.1);
    }
    EXPECT_EQ(rows.AmountRows(), 4);
    EXPECT_EQ(radios->Value(), first + 1) << "a double tap buys one";
    radios->SetValue(1);
    buy("BuyTwo");
    EXPECT_EQ(rows.AmountRows(), 4) << "he can't pay";
    buy("BuyOne");
    buy("BuyOne");
    // Two coupons are spent, 3 down to 1, but the row isn't there yet. The third one completes it
    // and the count starts again from 0.
    EXPECT_EQ(rows.AmountRVWatched(), 2);
    EXPECT_EQ(Owned(Currency::Coupon), 1) << "a coupon does for a video";
    EXPECT_EQ(rows.AmountRows(), 4);
    buy("BuyOne");
    EXPECT_EQ(rows.AmountRows(), 5);
    EXPECT_EQ(rows.AmountRVWatched(), 0) << "the next row has its own";
    auto* nextPrice = &rows.PriceOne();
    Find<IAPItemData>("2BenchRows").ReceiveItems();
    // Compares addresses, not amounts: it must still be the same entry of the price list, even if
    // the next one happened to cost the same.
    EXPECT_EQ(&rows.PriceOne(), nextPrice) << "rows that cost money make no other row dearer";
    EXPECT_TRUE(Find<IAPItemData>("InfiniteBenchRows").CanBuy());
    while (rows.AmountRows() < rows.MaxRows() - 2) rows.AddRow();
    EXPECT_TRUE(Find<IAPItemData>("2BenchRows").CanBuy());
    EXPECT_FALSE(Find<IAPItemData>("InfiniteBenchRows").CanBuy()) << "two rows aren't endless";
    // Only one row is left below the maximum now, so a pack of two could no longer be delivered in
    // full.
    rows.AddRow();
    EXPECT_FALSE(Find<IAPItemData>("2BenchRows").CanBuy()) << "nobody pays for a row that doesn't come";
}

}
