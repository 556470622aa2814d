#include "game/allies/bench/BenchInputManager.h"
#include "engine/input/Input.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"

REGISTER(BenchInputManager);

bool BenchInputManager::IsListening() const {
    auto& allies = TheAllies();
    bool isHeldUp = allies.alliesSectionInputPaused->GetValue() || allies.isDraggingAlly->GetValue();
    return uiBench->IsOpen() && !isHeldUp && !uiBench->DiscardModeOn() && finger != Finger::Lands;
}

/// Picks up the touched card once the finger has rested on it for long enough. Puts a dragged card back when the drag is interrupted.
void BenchInputManager::OnFrame() {
    bool isHeld = IsListening() && !Input::GetTouches().empty();
    if (finger == Finger::Drags && !isHeld) BackMainPosition();
    if (finger != Finger::Rests) return;
    held += Time::UnscaledDelta();
    if (!isHeld) finger = Finger::Away;
    else if (held >= timeToDetectDrag) PickUp();
}

// ---- what the finger means

UIBenchAlly* BenchInputManager::FindBenchAlly(Vector2 pixel) {
    Ref<Element> top = Pointer::TopAt(pixel);
    auto* card = top ? top->GetInParents<UIBenchAlly>() : nullptr;
    return card && card->AllySave() ? card : nullptr;
}

void BenchInputManager::OnPointerDown(const PointerEvent& event) {
    uiBench->scrollRect->Stop();
    auto* card = IsListening() ? FindBenchAlly(event.position) : nullptr;
    touched = card ? card->AllySave() : nullptr;
    if (!touched) return;
    finger = Finger::Rests;
    startScrollPos = uiBench->scrollRect->GetPosition().y;
    held = 0;
    hasMoved = false;
    GameBoxHelper::StartVibration(vibrationInputBeginning);
}

PointerDragged& BenchInputManager::GetList() const { return *uiBench->scrollRect; }

/// Whether a drag scrolls the list instead of picking up the card: only a quick one does that goes more up or down than sideways.
/// None does if there is nothing to scroll, or during a tutorial.
bool BenchInputManager::IsScrolling(const PointerEvent& event) const {
    auto& list = *uiBench->scrollRect;
    Vector2 pulled = glm::abs(event.position - event.pressedAt);
    float speed = glm::length(event.delta) / uiBench->Get<Element>()->GetPixelsPerUnit() / std::max(Time::UnscaledDelta(), 0.001f);
    return !TheBattle().inTutorial->GetValue() && list.GetContentSize().y > list.GetViewSize().y + 1 && speed > scrollSpeedThreshold && pulled.y >= pulled.x;
}

void BenchInputManager::OnDragBegin(const PointerEvent& event) {
    hasMoved = true;
    if (finger != Finger::Rests) return;
    if (!IsScrolling(event)) return PickUp();
    finger = Finger::Scrolls;
    GetList().OnDragBegin(event);
}

void BenchInputManager::OnDrag(const PointerEvent& event) {
    if (finger == Finger::Scrolls && uiBench->benchPanel->Contains(event.position)) GetList().OnDrag(event);
    else if (finger == Finger::Scrolls) TakeAlong(event);
    if (finger == Finger::Drags) Move(event);
}

/// A scrolling finger has left the bench, so it meant to drag the card: undoes the scrolling, and picks the card up.
void BenchInputManager::TakeAlong(const PointerEvent& event) {
    GetList().OnDragEnd(event);
    uiBench->scrollRect->SetVertical(startScrollPos);
    PickUp();
}

void BenchInputManager::PickUp() {
    uiBench->Lift({touched});
    auto* card = uiBench->FindCard(touched);
    if (!card) return EndDrag();  // the ally has left the bench
    finger = Finger::Drags;
    draggedItem = touched;
    draggedCard->Show(draggedItem);
    draggedCard->GetObject().SetPosition(card->GetPlace());
    draggedCard->GetObject().SetLocalScale(Vector3(1.05f));
    KV_AudioHelper::Play(SFX_Grab);
}

void BenchInputManager::Move(const PointerEvent& touch) {
    draggedCard->GetObject().SetPosition(Vector3(touch.position, 0));
    if (touch.delta != Vector2(0) && trembling.IsDue()) GameBoxHelper::StartVibration(vibrationMoving);
    bool isOverRoad = !Pointer::IsOverInterface(touch.position);
    draggedCard->GetObject().SetLocalScale(Vector3(isOverRoad ? 0.6f : 1.05f));  // small over the road, where the slots must be seen
    Mark(SlotPosition::FindAt(touch.position));
    HandleAutoScroll(touch.position);
}

void BenchInputManager::Mark(SlotPosition* slot) {
    if (currentSlotPosition == slot) return;
    if (currentSlotPosition) currentSlotPosition->Unhighlight();
    currentSlotPosition = slot;
    if (slot) slot->Highlight();
}

/// Scrolls while a card is held at the upper or lower end of the list. Not above the list, where the road begins.
void BenchInputManager::HandleAutoScroll(Vector2 pixel) {
    auto& list = *uiBench->scrollRect;
    Rect view = list.Get<Element>()->GetRect();
    float share = (pixel.y - view.y) / view.height;
    int way = share > positionScrollUp && share <= 1 ? 1 : share < positionScrollDown ? -1 : 0;
    if (way == 0) return;
    float step = autoScrollSpeed * 4 / float(std::max(1, TheRoster().AmountRows())) * Time::UnscaledDelta();
    list.SetVertical(std::clamp(list.GetPosition().y + float(way) * step, 0.f, 1.f));
}

// ---- where it lets go

void BenchInputManager::OnPointerUp(const PointerEvent& event) {
    if (!touched) return;
    GameBoxHelper::StartVibration(vibrationInputEnd);
    if (finger == Finger::Scrolls) GetList().OnDragEnd(event);
    if (finger == Finger::Drags && event.isCanceled) BackMainPosition();
    else if (finger == Finger::Drags) Drop(event.position);
    else if (finger != Finger::Lands) finger = Finger::Away;
    touched = nullptr;
}

void BenchInputManager::Drop(Vector2 pixel) {
    KV_AudioHelper::Play(SFX_Drop);
    auto* card = FindBenchAlly(pixel);
    auto* slot = SlotPosition::FindAt(pixel);
    Mark(nullptr);
    if (hasMoved && card && card->AllySave() != draggedItem) DropOnCard(*card);
    else if (slot && !slot->Locked()) DropOnSlot(*slot);
    else BackMainPosition();
}

void BenchInputManager::DropOnCard(UIBenchAlly& card) {
    SavedAlly mine = draggedItem, other = card.AllySave();
    if (TheRoster().AreAlike(mine, other))
        return MoveTo(*draggedCard, card.GetPlace(), [this, mine, other] { TheRoster().Merge(mine, other); EndDrag(); });
    auto* home = uiBench->FindCard(mine);
    changedCard->Show(other);
    changedCard->GetObject().SetPosition(card.GetPlace());
    uiBench->Lift({mine, other});
    MoveTo(*changedCard, home ? home->GetPlace() : card.GetPlace(), {});
    MoveTo(*draggedCard, card.GetPlace(), [this, mine, other] { TheRoster().Change(mine, other); EndDrag(); });
}

void BenchInputManager::DropOnSlot(SlotPosition& slot) {
    SavedAlly mine = draggedItem, other = slot.Ally() ? slot.Ally()->GetAllySave() : nullptr;
    if (!other) TheRoster().PutAllyInSlot(mine, slot.Index());
    else if (TheRoster().AreAlike(mine, other)) TheRoster().DoMergeData({other, mine});
    else TheRoster().ChangeBenchSlot(mine, other);
    EndDrag();
}

void BenchInputManager::BackMainPosition() {
    KV_AudioHelper::Play(SFX_Snap);
    Mark(nullptr);
    uiBench->scrollRect->SetVertical(startScrollPos);
    uiBench->Lift({draggedItem});
    auto* home = uiBench->FindCard(draggedItem);
    MoveTo(*draggedCard, home ? home->GetPlace() : draggedCard->GetObject().GetPosition(), [this] { EndDrag(); });
}

void BenchInputManager::MoveTo(UIAllyCard& card, Vector3 place, std::function<void()> then) {
    finger = Finger::Lands;
    Tween::KillAll(&card.GetObject());
    Tween::Move(card.GetObject(), place, 0.1f, Clock::Real).SetEase(Ease::Linear).OnComplete(this, [then = std::move(then)] { if (then) then(); });
}

void BenchInputManager::EndDrag() {
    draggedCard->Hide();
    changedCard->Hide();
    draggedItem = nullptr;
    uiBench->Lift({});
    finger = Finger::Away;
}
