// A list that scrolls: shows a part of its only child, which may be larger, and lets the player drag it.
//   {"use": "Scroll", "content": [{"column": [...]}]}
// Positions go from 0 to 1: vertically 1 is the top, horizontally the right end.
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
    /// Scrolls until the element is in the middle, or as near to it as the content allows. With 0 seconds it jumps there.
    void ScrollTo(const Element&, float seconds = 0);
    void Stop() { speed = {0, 0}; secondsToGoal = 0; }
    void Roll(float steps);  // scrolls by so many steps of the mouse wheel

    Element* GetContent() const;
    Vector2 GetViewSize() const { return Get<Element>()->GetSize(); }
    Vector2 GetContentSize() const;
    Vector2 GetOffset() const;  // how far it is scrolled, in units from the upper left end; y down
    bool Shows(const Element&) const;  // whether any part of the element is in view

    FIELDS(ScrollView, Component, vertical, horizontal, inertia, more, onScroll)
    OPERATIONS(ScrollView, SetVertical, SetHorizontal, ScrollToTop, Stop)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDisable() override;
    bool WantsDrag(Vector2 way) override;
    void OnPointerDown(const PointerEvent&) override { Stop(); }
    void OnPointerUp(const PointerEvent&) override {}
    void OnDragBegin(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnDragEnd(const PointerEvent&) override;

private:
    Vector2 GetHidden() const;  // by how much the content is larger than the view, in units
    void SetOffset(Vector2);
    void Glide();
    void KeepPart();

    bool vertical = true, horizontal = false;
    float inertia = 0.135f;  // the share of a throw's speed that is left after a second
    Ref<Element> more;       // an element that is shown while there is more content below
    Vector2 speed{0}, goal{0};
    float secondsToGoal = 0;
    float width = 0;         // of the view in the last frame; 0 if it wasn't shown
    Vector2 part{0};         // how much of what is hidden lay before the view then, from 0 to 1
    bool isDragging = false;
};
