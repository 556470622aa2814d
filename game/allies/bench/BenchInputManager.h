// Touch input on the open bench of allies. A quick vertical drag scrolls the list. A finger that rests on a card for a moment, pulls it
// sideways or reaches the road picks the ally up, to be dropped on another card, on a slot on the road, or back. The cards themselves
// stay where they are: a copy follows the finger. This is a component of the list's rows, which stay when a card has left the view.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "game/allies/types.h"

class AlliesManager;
class KV_SoundSet;
class SlotPosition;
class UIAllyCard;
class UIBench;
class UIBenchAlly;

class BenchInputManager : public Component, public PointerPressed, public PointerDragged {
public:
    Needed<UIBench> uiBench;
    Needed<UIAllyCard> draggedCard, changedCard;  // copies: of the card under the finger, and of the one it changes places with
    float autoScrollSpeed = 0.5f;       // while a card is held at the upper or the lower end of the list
    float timeToDetectDrag = 0.03f;     // seconds that a finger rests to lift a card
    float scrollSpeedThreshold = 100;   // units a second; a faster finger scrolls
    float positionScrollUp = 0.9f, positionScrollDown = 0.1f;  // shares of the list's height
    HapticType vibrationInputBeginning = HapticType::SoftImpact, vibrationInputEnd = HapticType::Selection, vibrationMoving = HapticType::SoftImpact;
    Ref<KV_SoundSet> SFX_Grab, SFX_Drop, SFX_Snap;

    bool IsBusy() const { return finger != Finger::Away; }  // a card is held, or still flying to its place

    FIELDS(BenchInputManager, Component, uiBench, draggedCard, changedCard, autoScrollSpeed, timeToDetectDrag, scrollSpeedThreshold,
           positionScrollUp, positionScrollDown, vibrationInputBeginning, vibrationInputEnd, vibrationMoving, SFX_Grab, SFX_Drop, SFX_Snap)

protected:
    void OnFrame() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    bool WantsDrag(Vector2) override { return bool(touched); }
    void OnDragBegin(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override {}  // OnPointerUp has done it

private:
    enum class Finger { Away, Rests, Scrolls, Drags, Lands };  // Lands: the released card flies to its place
    bool IsListening() const;
    bool IsScrolling(const PointerEvent&) const;
    PointerDragged& GetList() const;
    void TakeAlong(const PointerEvent&);
    void PickUp();
    void Move(const PointerEvent&);
    void HandleAutoScroll(Vector2 pixel);
    void Drop(Vector2 pixel);
    void DropOnCard(UIBenchAlly&);
    void DropOnSlot(SlotPosition&);
    void BackMainPosition();
    void MoveTo(UIAllyCard&, Vector3 place, std::function<void()> then);
    void EndDrag();
    void Mark(SlotPosition*);
    static UIBenchAlly* FindBenchAlly(Vector2 pixel);

    Finger finger = Finger::Away;
    SavedAlly touched, draggedItem;  // allies, not cards: the list reuses the cards of rows that leave the view
    Ref<SlotPosition> currentSlotPosition;
    float startScrollPos = 1, held = 0;
    Interval trembling{0.15f};  // between vibrations, while a card is dragged
    bool hasMoved = false;
};
