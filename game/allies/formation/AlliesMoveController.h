// Lets the player drag allies on the road while the allies section is open: to another slot, onto an equal ally to merge, or back to the
// bench. Taps are handled by each SlotPosition. It is a component of the same object as the AlliesController.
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
    float maxHeight = 5, snapDistance = 1;  // metres: how high a dragged ally may be, and how far above the finger its feet are
    HapticType vibrationInputBeginning = HapticType::SoftImpact, vibrationInputEnd = HapticType::Selection, vibrationMoving = HapticType::SoftImpact;
    Ref<KV_SoundSet> onGrab, onDrop, onSnap;
    Usual<TabData> alliesTab;

    SceneObject* FindAt(Vector2 pixel) const override;  // the slot at this pixel, also if its ally is touched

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
    void OnDragEnd(const PointerEvent&) override {}  // OnPointerUp has done it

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

    Ref<AllyController> ally;  // that is dragged
    Tween merging;
    Ref<SlotPosition> currentSlot, tryMoveSlot;
    Ref<BenchReturn> benchReturn;
    Interval trembling{0.15f};  // between vibrations, while an ally is dragged
    bool hasMoved = false;
};
