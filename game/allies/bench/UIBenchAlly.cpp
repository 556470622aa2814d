#include "game/allies/bench/UIBenchAlly.h"
#include "engine/object/Contains.h"
#include "engine/ui/Button.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/ui/alerts/KV_UIAlert.h"

REGISTER(UIBenchAlly);

void UIBenchAlly::OnFirstFrame() {
    discardButton->onClick.Register(this, [this] { TheRoster().DiscardAlly(ally); });
    cancelDiscardButton->onClick.Register(this, [this] { TheRoster().CancelDiscardAlly(ally); });
}

UIBenchAlly::State UIBenchAlly::GetState() const {
    if (!bench->DiscardModeOn()) return State::Idle;
    return Contains(TheRoster().AlliesToDiscard(), ally) ? State::DiscardSelected : State::DiscardOnHold;
}

void UIBenchAlly::Setup(UIBench& owner, const SavedAlly& who) {
    bench = &owner;
    ally = who;
    uIAlert->ShowQuiet(ally && ally->IsNews);
    bool isHere = ally && !bench->IsLifted(ally);
    State state = isHere ? GetState() : State::Idle;
    discardButton->GetObject().SetActive(state == State::DiscardOnHold);
    cancelDiscardButton->GetObject().SetActive(state == State::DiscardSelected);
    if (!isHere) return card->Hide();
    card->Show(ally);
    canMerge->SetActive(state == State::Idle && TheRoster().CanMergeAlly(ally));
}

Vector3 UIBenchAlly::GetPlace() const { return Vector3(Get<Element>()->GetMiddle(), 0); }

void UIBenchAlly::OnPointerClick(const PointerEvent& finger) {
    if (!ally || bench->DiscardModeOn() || finger.heldSeconds >= clickSeconds) return;
    ally->IsNews = false;
    uIAlert->ShowQuiet(false);
    TheAllies().showAllyPopup->Raise({ally, TheRoster().GetAllyData(*ally), &card->GetObject(), nullptr, {}});
}
