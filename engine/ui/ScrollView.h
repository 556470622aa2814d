// Shows a part of its only child, which may be larger, and lets the player drag it.
//   {"use": "Scroll", "content": [{"column": [...]}]}
// Positions are shares of the way: 1 is the top, or the right end.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/PointerEvents.h"

class ScrollView : public Component, public PointerPressed, public PointerDragged {
public:
    CallList<Vector2> onScroll;

    Vector2 GetPosition() const;
    void SetPosition(Vector2);
    void SetVertical(float to) { SetPosition({GetPosition().x, to}); }
    void SetHorizontal(float to) { SetPosition({to, GetPosition().y}); }
    void ScrollToTop() { SetVertical(1); }
    /// Scrolls until the element is in the middle, or as near to it as the content allows. 0 s: at once.
    void ScrollTo(const Element&, float seconds = 0);
    void Stop() { speed = {0, 0}; secondsToGoal = 0; }
    void Roll(float steps);  // of the mouse wheel

    Element* GetContent() const;
    Vector2 GetViewSize() const { return Get<Element>()->GetSize(); }
    Vector2 GetContentSize() const;
    Vector2 GetOffset() const;  // units from the upper left end; y down
    bool Shows(const Element&) const;  // any of it

    FIELDS(ScrollView, Component, vertical, horizontal, inertia, more, onScroll)
    OPERATIONS(ScrollView, SetVertical, SetHorizontal, ScrollToTop, Stop)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDisable() override { Stop(); isDragging = false; }  // nobody tells it of the finger's end
    bool WantsDrag(Vector2 way) override;
    void OnPointerDown(const PointerEvent&) override { Stop(); }
    void OnPointerUp(const PointerEvent&) override {}
    void OnDragBegin(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override;

private:
    Vector2 GetHidden() const;  // units of the content that don't fit
    void SetOffset(Vector2);
    void Glide();

    bool vertical = true, horizontal = false;
    float inertia = 0.135f;  // what is left of the speed after a second
    Ref<Element> more;       // shown while there is more below
    Vector2 speed{0}, goal{0};
    float secondsToGoal = 0;
    bool isDragging = false;
};
