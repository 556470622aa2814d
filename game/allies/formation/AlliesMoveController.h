// Lets the player carry the allies on the road with a finger while the allies section is open: to another slot, onto an equal one
// to merge, or back to the bench. What a tap does, each SlotPosition knows. It stands beside the AlliesController.
#pragma once
#include "engine/services/Haptics.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/ui/pointer/WorldReach.h"

class AlliesManager;
class AllyController;
class BenchReturn;
class KV_SoundSet;
class SlotPosition;
class TabData;

class AlliesMoveController : public WorldReach, public PointerPressed, public PointerDragged {
public:
    float maxHeight = 5, snapDistance = 1;  // metres: how high he may be held, and how far above the finger his feet are
    HapticType vibrationInputBeginning = HapticType::SoftImpact, vibrationInputEnd = HapticType::Selection, vibrationMoving = HapticType::SoftImpact;
    Ref<KV_SoundSet> onGrab, onDrop, onSnap;
    Usual<TabData> alliesTab;

    SceneObject* FindAt(Vector2 pixel) const override;  // a slot, with whoever stands there

    FIELDS(AlliesMoveController, WorldReach, maxHeight, snapDistance, vibrationInputBeginning, vibrationInputEnd, vibrationMoving,
           onGrab, onDrop, onSnap, alliesTab)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    bool WantsDrag(Vector2) override { return bool(ally); }
    void OnDragBegin(const PointerEvent&) override { hasMoved = true; }
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override {}  // the finger's up has said all

private:
    bool IsListening() const;
    void Drop(Vector2 pixel);
    void PutOn(SlotPosition&);
    void GoHome();
    void LetGo();
    void MoveAllyToSlot(SlotPosition&);
    void Mark(SlotPosition*);
    void HoverOver(BenchReturn*, Vector2 pixel);
    static BenchReturn* FindBenchReturn(Vector2 pixel);

    Ref<AllyController> ally;  // who is held
    Tween merging;
    Ref<SlotPosition> currentSlot, tryMoveSlot;
    Ref<BenchReturn> benchReturn;
    Interval trembling{0.15f};  // of the device, while he is on his way
    bool hasMoved = false;
};
