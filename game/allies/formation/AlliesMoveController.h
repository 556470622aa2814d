// Lets the player move the allies on the road with a finger while the allies section is open: to another slot, onto an equal one
// to merge, or back to the bench. A tap shows the ally from near, buys the slot, or opens the bench for it. It stands beside the
// AlliesController.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/time/Tween.h"

class AlliesManager;
class AllyController;
class BenchReturn;
class KV_SoundSet;
class SlotPosition;
class TabData;

class AlliesMoveController : public Component {
public:
    float maxHeight = 5, snapDistance = 1;  // metres: how high he may be held, and how far above the finger his feet are
    float clickSeconds = 0.3f;              // a longer press is no tap
    HapticType vibrationInputBeginning = HapticType::SoftImpact, vibrationInputEnd = HapticType::Selection, vibrationMoving = HapticType::SoftImpact;
    Ref<KV_SoundSet> onGrab, onDrop, onSnap;
    Usual<TabData> alliesTab;

    FIELDS(AlliesMoveController, Component, maxHeight, snapDistance, clickSeconds, vibrationInputBeginning, vibrationInputEnd,
           vibrationMoving, onGrab, onDrop, onSnap, alliesTab)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void PickUp(Vector2 pixel);
    void Drag(Vector2 pixel);
    void Release(Vector2 pixel);
    void Drop(Vector2 pixel);
    void TapEmpty(SlotPosition&);
    void PutOn(SlotPosition&);
    void GoHome();
    void LetGo();
    void MoveAllyToSlot(SlotPosition&);
    void Mark(SlotPosition*);
    void HoverOver(BenchReturn*, Vector2 pixel);
    static BenchReturn* FindBenchReturn(Vector2 pixel);

    Ref<AllyController> ally;  // who is held
    Tween merging;
    Ref<SlotPosition> currentSlot, tryMoveSlot, tryingPurchase;
    Ref<BenchReturn> benchReturn;
    Vector2 pressedAt{0};
    float timeClick = 0, contVibration = 0;
    bool hasMoved = false;
};
