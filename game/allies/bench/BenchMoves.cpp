// How the scripted player manages its allies: the strongest ones on the bench go to a free slot, or take the place of the weakest. When
// the bench has no room for ten more, it merges allies or buys a row; if it can do neither, it discards the weakest.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/view/camera/Camera.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/BenchInputManager.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/bench/UIBenchRow.h"
#include "game/allies/bench/UIPopupBenchRows.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/screens/UIPopupAlliesDiscard.h"
#include "game/allies/screens/UIRecruitAlly.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static SlotPosition* FindWeakestSlot(const AlliesController& formation, const AlliesManager& roster, double than) {
    if (auto* free = formation.FindFreeSlot()) return free;
    SlotPosition* weakest = nullptr;
    for (auto& slot : formation.slots) {
        double strength = slot->Ally() ? roster.GetAllyDPS(*slot->Ally()->GetAllySave()) : than;
        if (strength < than * 0.99) {
            weakest = slot.Get();
            than = strength;
        }
    }
    return weakest;
}

/// If the strongest ally's card is out of view, sorts the bench, which brings it to the top.
static bool PutStrongestOnRoad(Hand& hand) {
    auto* bench = TheWorld().Find<UIBench>();
    auto* formation = TheWorld().Find<AlliesController>();
    if (!bench || !formation || bench->DiscardModeOn()) return false;
    if (auto* cards = TheWorld().Find<BenchInputManager>(); cards && cards->IsBusy()) return true;  // waits until the cards have landed
    auto& roster = TheRoster();
    auto& waiting = roster.AlliesStorage();
    auto strongest = std::ranges::max_element(waiting, {}, [&](auto& ally) { return roster.GetAllyDPS(*ally); });
    auto* slot = strongest != waiting.end() ? FindWeakestSlot(*formation, roster, roster.GetAllyDPS(**strongest)) : nullptr;
    if (!slot) return false;
    if (!bench->IsOpen()) return bench->IsOpening() || hand.Tap(bench->benchButton->GetObject());
    auto* card = bench->FindCard(*strongest);
    auto from = card ? Hand::FindPlace(card->GetObject()) : std::nullopt;
    if (!from) return hand.Tap(bench->orderButton->GetObject());
    Vector3 chest(0, slot->Occupied() ? 1.2f : 0, 0);  // the part of an ally that is seen above those in front
    hand.Drag(*from, Vector2(Camera::GetMain()->ToScreen(slot->Target().GetPosition() + chest)), 0.4f, 0.2f);
    return true;
}

static UIBenchAlly* FindWeakestCard(const UIBench& bench) {
    auto& roster = TheRoster();
    std::vector<SavedAlly> waiting = roster.AlliesStorage();
    std::ranges::sort(waiting, {}, [&](auto& ally) { return roster.GetAllyDPS(*ally); });
    for (auto& ally : waiting) {
        auto* card = bench.FindCard(ally);
        bool isChosen = std::ranges::count(roster.AlliesToDiscard(), ally) > 0;
        if (card && !isChosen && Hand::FindPlace(card->discardButton->GetObject())) return card;
    }
    return nullptr;
}

/// Makes room for one ally at a time: to make it for ten, it would discard some that could still be merged.
static int CountMissingPlaces() { return 1 - TheRoster().FreeSlotsAmount(); }

static bool MakeRoom(Hand& hand) {
    if (auto* question = TheWorld().Find<UIPopupAlliesDiscard>(); question && question->IsOpen()) return hand.Tap(question->confirmButton->GetObject());
    auto* bench = TheWorld().Find<UIBench>();
    if (!bench || (!bench->DiscardModeOn() && CountMissingPlaces() <= 0)) return false;
    if (!bench->IsOpen()) return bench->IsOpening() || hand.Tap(bench->benchButton->GetObject());
    if (!bench->DiscardModeOn()) return hand.Tap(bench->discardButton->GetObject());
    auto* weakest = int(TheRoster().AlliesToDiscard().size()) < std::max(2, CountMissingPlaces()) ? FindWeakestCard(*bench) : nullptr;
    return hand.Tap(weakest ? weakest->discardButton->GetObject() : bench->confirmButton->GetObject());
}

/// Merges as long as there are equal allies; only then it buys a row.
static bool MergeOrBuyRow(Hand& hand) {
    auto* bench = TheWorld().Find<UIBench>();
    const bool merges = TheRoster().HasMergeAvailable();
    if (!bench || bench->DiscardModeOn() || TheRoster().FreeSlotsAmount() >= 10 || !(merges || TheAllies().bench->PriceOne().CanBuy())) return false;
    if (auto* rows = TheWorld().Find<UIPopupBenchRows>(); rows && rows->IsOpen())
        return hand.Tap(rows->GetObject().GetInChildren<UIBenchRowPrices>()->buyTwoButton->GetObject());
    if (!bench->IsOpen()) return bench->IsOpening() || hand.Tap(bench->benchButton->GetObject());
    return hand.Tap((merges ? bench->upgradeButton : bench->plusButton)->GetObject());
}

static const PlayerMove mergeOrBuyRow("merges, or buys a row of the bench", 0, MergeOrBuyRow);
static const PlayerMove makeRoom("makes room on the bench", 0, MakeRoom);
static const PlayerMove putStrongestOnRoad("puts an ally on the road", 0, PutStrongestOnRoad);
