/*
 * Moves one content element behind a clipped view, by finger, wheel, throw or ScrollTo. The
 * content's anchored position is the only record of how far it is scrolled: each movement ends in
 * SetOffset, which also tells onScroll. Each frame KeepPart first adapts to a changed width, then
 * Glide moves the content unless a finger drags it.
 */
#include "engine/ui/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include <cmath>

REGISTER(ScrollView);

void ScrollView::OnCreate() {
    auto& element = GetObject().GetOrAdd<Element>();
    element.isEndlessAcross = horizontal;
    element.isEndlessDown = vertical;
}

Element* ScrollView::GetContent() const {
    // The first active child that isn't afloat counts as the content, so it can change when
    // children are switched on or off.
    for (auto& child : GetObject().GetChildren())
        if (Element* element = Element::Of(*child); element && child->IsActive() && !element->afloat) return element;
    return nullptr;
}
Vector2 ScrollView::GetContentSize() const {
    Element* content = GetContent();
    return content ? content->GetSize() : Vector2(0);
}
Vector2 ScrollView::GetHidden() const { return glm::max(GetContentSize() - GetViewSize(), Vector2(0)); }

Vector2 ScrollView::GetOffset() const {
    Element* content = GetContent();
    // Anchored positions grow upwards and offsets downwards, so y keeps its sign: content moved up
    // by 300 is scrolled down by 300.
    return content ? content->GetAnchoredPosition() * Vector2(-1, 1) : Vector2(0);
}
void ScrollView::SetOffset(Vector2 to) {
    Element* content = GetContent();
    // It doesn't clamp, since a drag may go beyond the ends; other callers keep to the range
    // themselves.
    if (!content || to == GetOffset()) return;
    content->SetAnchoredPosition(to * Vector2(-1, 1));
    onScroll.Invoke(GetPosition());
}

Vector2 ScrollView::GetPosition() const {
    Vector2 hidden = GetHidden(), offset = GetOffset();
    // With 1200 units hidden, an offset of 300 gives 0.75. Content that fits counts as being at
    // the left and the top, which also avoids dividing by zero.
    return {hidden.x > 0 ? offset.x / hidden.x : 0, hidden.y > 0 ? 1 - offset.y / hidden.y : 1};
}
void ScrollView::SetPosition(Vector2 to) {
    Stop();
    SetOffset(GetHidden() * Vector2(to.x, 1 - to.y));
}

void ScrollView::ScrollTo(const Element& target, float seconds) {
    Element* content = GetContent();
    if (!content) return;
    Vector2 size = content->GetSize(), middle = content->GetObject().ToLocal(Vector3(target.GetMiddle(), 0));
    Vector2 fromTop = Vector2(middle.x, -middle.y) + content->pivot * size;
    // Stop also clears secondsToGoal, so it has to come before the new time is set.
    Stop();
    goal = glm::clamp(fromTop - GetViewSize() * 0.5f, Vector2(0), GetHidden());
    if (seconds > 0) secondsToGoal = seconds;
    else SetOffset(goal);
}

bool ScrollView::Shows(const Element& target) const { return Get<Element>()->Overlaps(target); }

void ScrollView::Roll(float steps) {
    Stop();
    SetOffset(glm::clamp(GetOffset() + (vertical ? Vector2(0, -steps * 160) : Vector2(-steps * 160, 0)), Vector2(0), GetHidden()));
}

// ---- dragging

bool ScrollView::WantsDrag(Vector2 way) { return std::abs(way.x) > std::abs(way.y) ? horizontal : vertical; }
void ScrollView::OnDragBegin(const PointerEvent&) { isDragging = true; }
void ScrollView::OnDragEnd(const PointerEvent&) { isDragging = false; }

void ScrollView::OnDrag(const PointerEvent& event) {
    Vector2 step = event.delta / Get<Element>()->GetPixelsPerUnit() * Vector2(horizontal ? -1 : 0, vertical ? 1 : 0);
    Vector2 offset = GetOffset(), within = glm::clamp(offset, Vector2(0), GetHidden());
    if (offset != within) step *= 0.4f;  // beyond its end the content follows the finger more slowly
    // The lower bound keeps a frame without duration from dividing by zero.
    float seconds = std::max(Time::UnscaledDelta(), 0.001f);
    // Blending evens out jerky fingers: from rest, a step of 10 units in 0.01 seconds gives 600
    // units a second, not 1000.
    speed = glm::mix(speed, step / seconds, 0.6f);
    SetOffset(offset + step);
}

/// A disabled component hears no OnDragEnd.
void ScrollView::OnDisable() {
    Stop();
    isDragging = false;
    // With 0 the next frame records the part anew instead of taking the width for a changed one.
    width = 0;
}

/// Shows the same part of the content when the window has got another shape, in which the content may be much shorter.
void ScrollView::KeepPart() {
    Vector2 hidden = GetHidden();
    float before = std::exchange(width, GetViewSize().x);
    // If 300 of 1200 units lay before the view and only 800 are hidden now, the offset becomes
    // 200.
    if (before > 0 && before != width) SetOffset(part * hidden);
    else if (hidden != Vector2(0)) part = GetOffset() / glm::max(hidden, Vector2(1));
}

void ScrollView::OnFrame() {
    KeepPart();
    if (!isDragging) Glide();
    if (more) more->SetVisible(GetHidden().y - GetOffset().y > 4);
}

/// Clips only while there is something to scroll, so that rays and badges may stick out of a list that fits.
void ScrollView::OnAfterFrame() { Get<Element>()->clips = GetHidden() != Vector2(0) || GetOffset() != Vector2(0); }

/// Moves the content while no finger drags it: towards the goal of ScrollTo, on after a throw, or back from beyond its ends.
void ScrollView::Glide() {
    float seconds = Time::UnscaledDelta();
    Vector2 offset = GetOffset();
    if (secondsToGoal > 0) {
        // Taking a share of the time left gives an even pace: with 0.5 seconds to go, a frame of
        // 0.1 covers a fifth of the way, the next a quarter of the rest.
        float share = std::min(1.f, seconds / secondsToGoal);
        secondsToGoal -= seconds;
        return SetOffset(glm::mix(offset, goal, share));
    }
    Vector2 within = glm::clamp(offset, Vector2(0), GetHidden());
    if (offset != within) {
        speed = {0, 0};
        // The exponential makes the pull independent of the frame rate: about half the way back in
        // 0.05 seconds. Within half a unit it snaps, since it would otherwise only come ever
        // nearer.
        Vector2 back = glm::mix(offset, within, 1 - std::exp(-14 * seconds));
        return SetOffset(glm::distance(back, within) < 0.5f ? within : back);
    }
    if (speed == Vector2(0)) return;
    // At an inertia of 0.135, 1000 units a second become about 367 after half a second.
    speed *= std::pow(inertia, seconds);
    if (glm::length(speed) < 20) {
        speed = {0, 0};
        return;
    }
    SetOffset(offset + speed * seconds);
}
