#include "game/allies/formation/AlliesMoveController.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/camera/Camera.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/BenchReturn.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/tabs/TabData.h"

REGISTER(AlliesMoveController);

/// Completes a merge at once if the player leaves the section during its animation: later it would restart the next level.
void AlliesMoveController::OnFirstFrame() {
    alliesTab->OnClose.Register(this, [this] { merging.CompleteNow(); });
}

bool AlliesMoveController::IsListening() const {
    return alliesTab->IsOpen() && TheBattle().alliesSection->GetValue() && !TheAllies().alliesSectionInputPaused->GetValue();
}

SceneObject* AlliesMoveController::FindAt(Vector2 pixel) const {
    auto* slot = IsListening() ? SlotPosition::FindAt(pixel) : nullptr;
    return slot ? &slot->GetObject() : nullptr;
}

/// Puts a dragged ally back if the player has left the section, a window has opened, or the finger is gone.
void AlliesMoveController::OnFrame() {
    if (!TheAllies().isDraggingAlly->GetValue() || (IsListening() && !Input::GetTouches().empty())) return;
    if (ally) GoHome();
    LetGo();
}

void AlliesMoveController::OnPointerDown(const PointerEvent& finger) {
    currentSlot = IsListening() ? SlotPosition::FindSeen(finger.position) : nullptr;  // FindAt might find an empty slot behind the ally
    ally = currentSlot ? currentSlot->Ally() : nullptr;
    hasMoved = false;
    if (!ally || !ally->CanInteract()) {
        ally = nullptr;
        return;
    }
    ally->IsDragging(true);
    TheAllies().isDraggingAlly->SetValue(true);
    KV_AudioHelper::Play(onGrab);
    GameBoxHelper::StartVibration(vibrationInputBeginning);
}

void AlliesMoveController::OnPointerUp(const PointerEvent& finger) {
    if (!TheAllies().isDraggingAlly->GetValue()) return;
    GameBoxHelper::StartVibration(vibrationInputEnd);
    if (ally && finger.isCanceled) GoHome();
    else if (ally && hasMoved) Drop(finger.position);
    LetGo();
}

// ---- on the way

BenchReturn* AlliesMoveController::FindBenchReturn(Vector2 pixel) {
    Ref<Element> top = Pointer::TopAt(pixel);
    auto* bench = top ? top->GetInParents<UIBench>() : nullptr;
    return bench && bench->benchReturn->IsAt(pixel) ? bench->benchReturn.Get() : nullptr;
}

void AlliesMoveController::OnDrag(const PointerEvent& finger) {
    if (!ally) return;
    Vector2 pixel = finger.position;
    auto* area = FindBenchReturn(pixel);
    HoverOver(area, pixel);
    Mark(area ? nullptr : SlotPosition::FindAt(pixel));
    if (trembling.IsDue()) GameBoxHelper::StartVibration(vibrationMoving);
    Vector3 point = Camera::GetMain()->ToWorld(Vector3(pixel, 10));
    ally->GetObject().SetPosition({point.x, std::clamp(point.y, 0.f, maxHeight) + snapDistance, point.z});
}

/// Over the bench's area, the dragged ally is shown as a card, and its figure is hidden.
void AlliesMoveController::HoverOver(BenchReturn* area, Vector2 pixel) {
    if (benchReturn && benchReturn != area) benchReturn->Unhighlight();
    benchReturn = area;
    if (ally) ally->GetObject().SetLocalScale(Vector3(area ? 0.f : 1.f));
    if (!area) return;
    area->Highlight(ally->GetAllySave());
    area->MoveCard(pixel);
}

void AlliesMoveController::Mark(SlotPosition* slot) {
    if (tryMoveSlot == slot) return;
    if (tryMoveSlot) tryMoveSlot->Unhighlight();
    tryMoveSlot = slot && !slot->Locked() ? slot : nullptr;
    if (tryMoveSlot) tryMoveSlot->Highlight();
}

// ---- where he is let go

void AlliesMoveController::Drop(Vector2 pixel) {
    auto* slot = SlotPosition::FindAt(pixel);
    bool canPut = slot && slot != currentSlot.Get() && !slot->Locked() && (!slot->Ally() || slot->Ally()->CanInteract());
    if (benchReturn && benchReturn->Take(ally->GetAllySave())) return;
    if (!benchReturn && canPut) PutOn(*slot);
    else GoHome();
}

void AlliesMoveController::PutOn(SlotPosition& slot) {
    KV_AudioHelper::Play(onDrop);
    SavedAlly mine = ally->GetAllySave(), other = slot.Ally() ? slot.Ally()->GetAllySave() : nullptr;
    if (!other) {
        TheRoster().MoveSlot(mine, slot.Index());
        currentSlot->MoveTo(slot);
    } else if (TheRoster().AreAlike(mine, other)) {
        slot.Ally()->Merging = ally;
        ally->MoveAnimation = Tween::Move(ally->GetObject(), slot.Target().GetPosition(), 0.3f, Clock::Real);
        ally->MoveAnimation.OnComplete(this, [mine, kept = slot.Ally()] {
            if (kept) {
                kept->Merging = nullptr;
                TheRoster().DoMergeData({mine, kept->GetAllySave()});
            }
        });
        merging = ally->MoveAnimation;
        return;
    } else {
        currentSlot->ChangeWith(slot);
        TheRoster().ChangeSlots(mine, other);
        MoveAllyToSlot(*currentSlot);
    }
    MoveAllyToSlot(slot);
}

void AlliesMoveController::GoHome() {
    KV_AudioHelper::Play(onSnap);
    MoveAllyToSlot(*currentSlot);
}

void AlliesMoveController::MoveAllyToSlot(SlotPosition& slot) {
    auto& who = slot.Ally();
    if (who) who->MoveAnimation = Tween::Move(who->GetObject(), slot.Target().GetPosition(), 0.3f, Clock::Real);
}

void AlliesMoveController::LetGo() {
    HoverOver(nullptr, {});
    Mark(nullptr);
    if (ally) ally->IsDragging(false);
    ally = nullptr;
    TheAllies().isDraggingAlly->SetValue(false);
}
