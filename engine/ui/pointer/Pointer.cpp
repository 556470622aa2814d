#include "engine/ui/pointer/Pointer.h"
#include "engine/input/Input.h"
#include "engine/system/Log.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/ScrollView.h"

static constexpr float tremble = 24;  // units that a finger moves without dragging
static constexpr double doubleTap = 0.3;  // seconds

/// Whoever fails is logged, and the others still hear.
template <class Receiver, class Act>
static void TellPointer(const Ref<SceneObject>& object, Act act) {
    if (!object) return;
    auto kept = std::static_pointer_cast<SceneObject>(object->shared_from_this());  // what it does may destroy it
    for (std::size_t i = 0; object && i < kept->GetComponents().size(); ++i) {
        std::shared_ptr<Component> component = kept->GetComponents()[i];
        auto* receiver = dynamic_cast<Receiver*>(component.get());
        if (!receiver || !component->IsActiveAndEnabled() || component->IsGone()) continue;
        try {
            act(*receiver);
        } catch (...) {
            Log::Error("{}: {}", component->Describe(), MessageOf(std::current_exception()));
        }
    }
}

template <class Receiver>
static SceneObject* FindReceiver(const Ref<Element>& hit) {
    for (SceneObject* object = hit ? &hit->GetObject() : nullptr; object; object = object->GetParent())
        if (object->Get<Receiver>()) return object;
    return nullptr;
}

// ---- what lies there

static bool HearsPointers(const SceneObject& object) {
    return object.Get<PointerPressed>() || object.Get<PointerClicked>() || object.Get<PointerDragged>();
}

void Pointer::Collect(Element& element, Vector2 pixel, std::size_t most, std::vector<Ref<Element>>& hits) {
    SceneObject& object = element.GetObject();
    if ((element.canvas && !element.canvas->touchable) || (element.group && !element.group->blocksPointer)) return;
    if (element.clips && !element.Contains(pixel)) return;
    auto children = object.GetChildren();
    for (std::size_t i = children.size(); i-- > 0 && hits.size() < most;)
        if (Element* child = children[i]->IsActive() ? Element::Of(*children[i]) : nullptr; child && child->IsShownByParent()) Collect(*child, pixel, most, hits);
    if (hits.size() >= most || !element.catches.value_or(true) || !element.Contains(pixel)) return;
    if (!element.catches && !element.on && !HearsPointers(object)) return;
    auto* filter = object.Get<PointerFilter>();
    if (!filter || filter->IsHit(pixel)) hits.emplace_back(&element);
}

void Pointer::FindHits(Vector2 pixel, std::size_t most, std::vector<Ref<Element>>& hits) {
    Layout::Get().Settle();
    auto& layers = Layout::Get().GetLayers();
    for (std::size_t i = layers.size(); i-- > 0 && hits.size() < most;)
        if (layers[i].top && layers[i].top->IsOnScreen()) Collect(*layers[i].top, pixel, most, hits);
}

std::vector<Ref<Element>> Pointer::HitsAt(Vector2 pixel) {
    std::vector<Ref<Element>> hits;
    FindHits(pixel, std::size_t(-1), hits);
    return hits;
}
Ref<Element> Pointer::TopAt(Vector2 pixel) {
    auto& top = Statics<Pointer>().top;
    top.clear();
    FindHits(pixel, 1, top);
    return top.empty() ? Ref<Element>() : top.front();
}
bool Pointer::IsOverInterface(Vector2 pixel) { return bool(TopAt(pixel)); }
bool Pointer::IsOverInterface(int touch) {
    for (const Touch& one : Input::GetTouches())
        if (one.id == touch) return IsOverInterface(one.position);
    return false;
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
            fingers.push_back({touch.id, {touch.id, touch.position, {0, 0}, touch.position, 0}, {}, {}, {}, {}});
            Finger finger = fingers.back();
            Press(finger);
            fingers.back() = finger;
        } else if (known != fingers.end()) {
            Finger finger = *known;  // a handler may restart the game
            finger.event.position = touch.position, finger.event.delta = touch.delta;
            finger.event.heldSeconds += Time::UnscaledDelta();
            bool hasEnded = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
            if (touch.delta != Vector2(0)) Move(finger);
            if (hasEnded) fingers.erase(known), Release(finger, touch.phase == TouchPhase::Ended);
            else *known = finger;
        }
    }
    TellPointer<PointerSelected>(selected, [](PointerSelected& one) { one.OnSelectedFrame(); });
    if (Input::WasPressed("Escape")) GoBack();
    if (Input::GetWheel() == 0) return;
    auto hits = HitsAt(Input::GetPointer());
    if (SceneObject* list = hits.empty() ? nullptr : FindReceiver<ScrollView>(hits.front())) list->Get<ScrollView>()->Roll(Input::GetWheel());
}

void Pointer::GoBack() {
    BackKey* key = BackKey::FindTop();
    if (!key) return;
    Input::TakeKey("Escape");
    TellPointer<PointerClicked>(&key->GetObject(), [](PointerClicked& one) { one.OnPointerClick({}); });
}

/// What the first half of a double tap opened must not be answered by the second.
bool Pointer::IsSecondTapElsewhere(const Finger& finger) const {
    if (Time::Unscaled() - lastTap.end > doubleTap || lastTap.end < 0) return false;
    return glm::length(finger.event.position - lastTap.at) < 2 * tremble * Layout::Get().GetPixelsPerUnit() && lastTap.on != Ref(FindReceiver<PointerClicked>(finger.hit));
}

void Pointer::Press(Finger& finger) {
    auto hits = HitsAt(finger.event.position);
    if (!hits.empty()) finger.hit = hits.front();
    if (IsSecondTapElsewhere(finger)) return;
    finger.pressed = FindReceiver<PointerPressed>(finger.hit);
    finger.clicked = FindReceiver<PointerClicked>(finger.hit);
    Select(FindReceiver<PointerSelected>(finger.hit));
    TellPointer<PointerPressed>(finger.pressed, [&](PointerPressed& one) { one.OnPointerDown(finger.event); });
}

void Pointer::Move(Finger& finger) {
    Vector2 way = finger.event.position - finger.event.pressedAt;
    if (!finger.dragged && finger.hit && glm::length(way) > tremble * Layout::Get().GetPixelsPerUnit()) {
        for (SceneObject* object = &finger.hit->GetObject(); object && !finger.dragged; object = object->GetParent())
            if (auto* receiver = object->Get<PointerDragged>(); receiver && receiver->WantsDrag(way)) finger.dragged = object;
        if (!finger.dragged) return;
        if (finger.pressed != finger.dragged)
            TellPointer<PointerPressed>(std::exchange(finger.pressed, nullptr), [&](PointerPressed& one) { one.OnPointerUp(finger.event); });
        finger.clicked = nullptr;
        TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDragBegin(finger.event); });
    }
    TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDrag(finger.event); });
}

void Pointer::Release(Finger& finger, bool isClick) {
    TellPointer<PointerPressed>(finger.pressed, [&](PointerPressed& one) { one.OnPointerUp(finger.event); });
    if (isClick && finger.clicked) {
        auto hits = HitsAt(finger.event.position);
        if (!hits.empty() && FindReceiver<PointerClicked>(hits.front()) == finger.clicked.Get()) {
            lastTap = {finger.clicked, finger.event.position, Time::Unscaled()};
            TellPointer<PointerClicked>(finger.clicked, [&](PointerClicked& one) { one.OnPointerClick(finger.event); });
        }
    }
    TellPointer<PointerDragged>(finger.dragged, [&](PointerDragged& one) { one.OnDragEnd(finger.event); });
}
