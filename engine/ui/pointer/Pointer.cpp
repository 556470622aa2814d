#include "engine/ui/pointer/Pointer.h"
#include "engine/input/Input.h"
#include "engine/object/Query.h"
#include "engine/system/Guarded.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pointer/WorldReach.h"
#include <ranges>

static constexpr float tremble = 24;  // units that a finger may move before that is a drag
static constexpr double doubleTap = 0.35;  // seconds within which a second tap belongs to the first
static constexpr double notice = 0.6;      // seconds until a player has noticed what appeared by itself, if he doesn't keep tapping

static bool IsNear(Vector2 a, Vector2 b) { return glm::length(a - b) < 2 * tremble * Layout::Get().GetPixelsPerUnit(); }

/// Calls `act` for every Receiver on the object. If one throws, that is logged and the others are still called.
template <class Receiver, class Act>
static void TellPointer(const Ref<SceneObject>& object, Act act) {
    if (!object) return;
    auto kept = std::static_pointer_cast<SceneObject>(object->shared_from_this());  // keeps the object alive, as a handler may destroy it
    for (std::size_t i = 0; object && i < kept->GetComponents().size(); ++i) {
        std::shared_ptr<Component> component = kept->GetComponents()[i];
        auto* receiver = As<Receiver>(component.get());
        if (!receiver || !component->IsActiveAndEnabled() || component->IsGone()) continue;
        try {
            act(*receiver);
        } catch (...) {
            Log::Error("{}: {}", component->Describe(), MessageOf(std::current_exception()));
        }
    }
}

/// Finds the nearest object that matches, upwards from what was hit; for a hit in the world then upwards from its WorldReach.
template <class Is>
SceneObject* Pointer::FindUpwards(const Hit& hit, Is is) {
    for (SceneObject* from : {hit.object.Get(), hit.reach.Get()})
        for (SceneObject* object = from; object; object = object->GetParent())
            if (is(*object)) return object;
    return nullptr;
}
template <class Receiver>
SceneObject* Pointer::FindReceiver(const Hit& hit) {
    return FindUpwards(hit, [](SceneObject& object) { return object.Get<Receiver>() != nullptr; });
}

// ---- what lies there

Element* Pointer::FindHit(Element& element, Vector2 pixel) {
    SceneObject& object = element.GetObject();
    if ((element.canvas && !element.canvas->touchable) || (element.group && !element.group->blocksPointer)) return nullptr;
    if (element.clips && !element.Contains(pixel)) return nullptr;
    for (auto& child : object.GetChildren() | std::views::reverse)
        if (Element* part = child->IsActive() ? Element::Of(*child) : nullptr; part && part->hasTakers && part->IsShownByParent())
            if (Element* hit = FindHit(*part, pixel)) return element.group && !element.group->answers ? &element : hit;
    if (!element.isTaker || !element.Contains(pixel)) return nullptr;
    auto* filter = object.Get<PointerFilter>();
    return !filter || filter->IsHit(pixel) ? &element : nullptr;
}

Ref<Element> Pointer::TopAt(Vector2 pixel) {
    Layout::Get().Settle();
    for (auto& layer : Layout::Get().GetLayers() | std::views::reverse)
        if (layer.top && layer.top->hasTakers && layer.top->IsOnScreen())
            if (Element* hit = FindHit(*layer.top, pixel)) return hit;
    return nullptr;
}
Pointer::Hit Pointer::FindAt(Vector2 pixel) {
    if (Ref<Element> top = TopAt(pixel)) return {&top->GetObject(), nullptr};
    for (WorldReach* reach : WorldReach::GetAll() | std::views::reverse)
        if (SceneObject* found = reach->FindAt(pixel)) return {found, &reach->GetObject()};
    return {};
}
bool Pointer::IsOverInterface(Vector2 pixel) { return bool(TopAt(pixel)); }
bool Pointer::IsOverInterface(int touch) {
    for (const Touch& one : Input::GetTouches())
        if (one.id == touch) return IsOverInterface(one.position);
    return false;
}
bool Pointer::IsTaken(int touch) {
    auto& known = Statics<Pointer>().fingers;
    auto finger = std::ranges::find(known, touch, &Finger::id);
    return finger != known.end() && finger->isTaken;
}

// ---- what fingers do

void Pointer::Select(SceneObject* object) {
    Pointer& pointer = Statics<Pointer>();
    Ref<SceneObject> before = std::exchange(pointer.selected, object);
    if (before == pointer.selected) return;
    TellPointer<PointerSelected>(before, [](PointerSelected& one) { one.OnDeselect(); });
    TellPointer<PointerSelected>(pointer.selected, [](PointerSelected& one) { one.OnSelect(); });
}

void Pointer::Advance() {
    for (const Touch& touch : Input::GetTouches()) {
        auto known = std::ranges::find(fingers, touch.id, &Finger::id);
        if (touch.phase == TouchPhase::Began) {
            if (known != fingers.end()) fingers.erase(known);
            fingers.push_back({touch.id, {touch.id, touch.position, {0, 0}, touch.position, 0}, {}, {}, {}, {}, Time::Unscaled(), false});
            Finger finger = fingers.back();
            Press(finger);
            fingers.back() = finger;
        } else if (known != fingers.end()) {
            Finger finger = *known;  // a handler may restart the game
            finger.event.position = touch.position;
            finger.event.delta = touch.delta;
            finger.event.heldSeconds += Time::UnscaledDelta();
            finger.event.isCanceled = touch.phase == TouchPhase::Canceled;
            bool hasEnded = touch.phase == TouchPhase::Ended || finger.event.isCanceled;
            if (touch.delta != Vector2(0)) Move(finger);
            if (hasEnded) {
                fingers.erase(known);
                Release(finger);
            } else {
                *known = finger;
            }
        }
    }
    TellPointer<PointerSelected>(selected, [](PointerSelected& one) { one.OnSelectedFrame(); });
    if (Input::WasPressed("Escape")) GoBack();
    if (Input::GetWheel() == 0) return;
    lastAsked = Time::Unscaled();
    if (ScrollView* list = FindList(FindAt(Input::GetPointer()))) list->Roll(Input::GetWheel());
}

/// The list that the mouse wheel scrolls: the one under the mouse, or else the first one on the same page or popup, since a wide window
/// shows a list beside other things.
ScrollView* Pointer::FindList(const Hit& hit) {
    SceneObject* found = FindReceiver<ScrollView>(hit);
    if (!found)
        found = FindUpwards(hit, [](SceneObject& object) {
            Element* element = Element::Of(object);
            return element && element->isTaker && object.GetInChildren<ScrollView>();
        });
    return found ? found->GetInChildren<ScrollView>() : nullptr;
}

void Pointer::GoBack() {
    BackKey* key = BackKey::FindTop();
    if (!key) return;
    Input::TakeKey("Escape");
    Answer([&] { TellPointer<PointerClicked>(&key->GetObject(), [](PointerClicked& one) { one.OnPointerClick({}); }); });
}

bool Pointer::IsAnswering() { return Statics<Pointer>().isAnswering; }
bool Pointer::HasAsked(double seconds) {
    double last = Statics<Pointer>().lastAsked;
    return last >= 0 && Time::Unscaled() - last <= seconds;
}

void Pointer::Answer(const std::function<void()>& answer) {
    isAnswering = true;
    lastAsked = Time::Unscaled();
    Guarded("what a tap asked for", answer);
    isAnswering = false;
}

// ---- which taps are meant

bool Pointer::IsSecondTap(Vector2 pixel) const {
    return lastTap.end >= 0 && Time::Unscaled() - lastTap.end <= doubleTap && IsNear(pixel, lastTap.at);
}

double Pointer::WhenItCame(const Hit& hit) {
    Element* element = hit.object ? Element::Of(*hit.object) : nullptr;
    return element ? element->GetComing() : -1;
}

/// Whether a tap continues a series at one place: the player hasn't paused since his last tap there, nor since something new
/// appeared there.
bool Pointer::GoesOn(Vector2 pixel, double came) const {
    double since = std::max(series.last, came);
    return series.last >= 0 && IsNear(pixel, series.at) && Time::Unscaled() - since < notice && since - series.last < notice;
}

/// When the thing that a tap would reach appeared by itself. If a window over it has closed since, that is when it appeared for a
/// player who was tapping in the window.
double Pointer::GetComing(Vector2 pixel, const Hit& hit) const {
    double came = WhenItCame(hit);
    bool wasCovered = IsNear(pixel, series.at) && series.on != Ref(FindReceiver<PointerClicked>(hit));
    return wasCovered ? std::max(came, uncovered) : came;
}

void Pointer::Uncover() {
    if (!IsAnswering()) Statics<Pointer>().uncovered = Time::Unscaled();
}

bool Pointer::IsMeant(Vector2 pixel, const Hit& hit) const {
    if (IsSecondTap(pixel) && lastTap.on != Ref(FindReceiver<PointerClicked>(hit))) return false;
    double now = Time::Unscaled(), came = GetComing(pixel, hit), begin = GoesOn(pixel, came) ? series.begin : now;
    return came < 0 || (came <= begin && now - came >= notice);
}

void Pointer::Press(Finger& finger) {
    Vector2 pixel = finger.event.position;
    finger.hit = FindAt(pixel);
    finger.isTaken = bool(finger.hit.object);
    bool isMeant = IsMeant(pixel, finger.hit);
    if (!GoesOn(pixel, GetComing(pixel, finger.hit))) series = {isMeant ? FindReceiver<PointerClicked>(finger.hit) : nullptr, pixel, finger.since, 0};
    series.last = finger.since;
    if (!isMeant) return;
    finger.pressed = FindReceiver<PointerPressed>(finger.hit);
    finger.clicked = FindReceiver<PointerClicked>(finger.hit);
    Select(FindReceiver<PointerSelected>(finger.hit));
    TellPointer<PointerPressed>(finger.pressed, [&](PointerPressed& one) { one.OnPointerDown(finger.event); });
}

void Pointer::Move(Finger& finger) {
    if (finger.dragged) lastAsked = Time::Unscaled();
    Vector2 way = finger.event.position - finger.event.pressedAt;
    if (!finger.dragged && glm::length(way) > tremble * Layout::Get().GetPixelsPerUnit()) {
        finger.dragged = FindUpwards(finger.hit, [&](SceneObject& object) {
            auto* receiver = object.Get<PointerDragged>();
            return receiver && receiver->WantsDrag(way);
        });
        if (!finger.dragged) return;
        if (finger.pressed != finger.dragged)
            TellPointer<PointerPressed>(std::exchange(finger.pressed, nullptr), [&](PointerPressed& one) { one.OnPointerUp(finger.event); });
        finger.clicked = nullptr;
        TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDragBegin(finger.event); });
    }
    TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDrag(finger.event); });
}

void Pointer::Release(Finger& finger) {
    TellPointer<PointerPressed>(finger.pressed, [&](PointerPressed& one) { one.OnPointerUp(finger.event); });
    if (finger.clicked && !finger.event.isCanceled) {
        Hit hit = FindAt(finger.event.position);
        if (FindReceiver<PointerClicked>(hit) == finger.clicked.Get() && WhenItCame(hit) < finger.since) {
            lastTap = {finger.clicked, finger.event.position, Time::Unscaled()};
            Answer([&] { TellPointer<PointerClicked>(finger.clicked, [&](PointerClicked& one) { one.OnPointerClick(finger.event); }); });
        }
    }
    TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDragEnd(finger.event); });
}
