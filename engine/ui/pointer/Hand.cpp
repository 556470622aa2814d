#include "engine/ui/pointer/Hand.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"

static constexpr int finger = 100;         // the id of its touch, distinct from the mouse's
static constexpr float leastSeen = 24;     // units of width and height that have to be in the window for a person to recognise and hit it
static constexpr float shortestDrag = 48;  // units: a shorter way would count as a tap

namespace {
struct TheHand {
    Ref<Hand> hand;
};
}  // namespace

Hand& Hand::Get() {
    auto& hand = Statics<TheHand>().hand;
    if (hand) return *hand;
    SceneObject& object = TheWorld().Create("Hand");
    TheWorld().Keep(object);
    return *(hand = &object.Add<Hand>());
}

// ---- what is within reach

static bool HearsFingers(const SceneObject& object) {
    return object.Get<PointerClicked>() || object.Get<PointerPressed>() || object.Get<PointerDragged>();
}

static bool IsFaded(const Element& element) {
    float alpha = 1;
    for (const Element* one = &element; one; one = one->GetParent()) alpha *= one->GetAlpha();
    return alpha < 0.2f;
}

/// The element that covers the target at a pixel; null if a finger reaches the target there.
static Ref<Element> FindCover(const SceneObject& target, Vector2 pixel, bool& isReached) {
    Ref<Element> top = Pointer::TopAt(pixel);
    const SceneObject* hit = top ? &top->GetObject() : nullptr;
    if (HearsFingers(target)) while (hit && !HearsFingers(*hit)) hit = hit->GetParent();
    isReached = hit && (HearsFingers(target) ? hit == &target : hit->IsWithin(target));
    return isReached ? Ref<Element>() : top;
}

/// The part of an element that lies in the window; empty if that is too small to be hit.
static Rect GetSeen(const Element& element) {
    Rect all = element.GetRect();
    Vector2 low = glm::max(Vector2(all.x, all.y), Vector2(0)), high = glm::min(Vector2(all.x + all.width, all.y + all.height), Screen::GetSize());
    Vector2 least = glm::min(Vector2(all.width, all.height) * 0.9f, Vector2(leastSeen * element.GetPixelsPerUnit()));
    if (high.x - low.x < least.x || high.y - low.y < least.y || all.width < 1 || all.height < 1) return {};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::optional<Vector2> Hand::FindPlace(const SceneObject& target) {
    Element* element = target.IsActive() ? Element::Of(target) : nullptr;
    if (!element || !element->IsOnScreen() || IsFaded(*element)) return {};
    Rect seen = GetSeen(*element);
    for (float y : {0.5f, 0.2f, 0.8f})
        for (float x : {0.5f, 0.2f, 0.8f}) {
            Vector2 pixel = Vector2(seen.x, seen.y) + Vector2(x * seen.width, y * seen.height);
            bool isReached = false;
            if (seen.width > 0) FindCover(target, pixel, isReached);
            if (isReached) return pixel;
        }
    return {};
}

std::string Hand::WhyNot(const SceneObject& target) {
    Element* element = Element::Of(target);
    if (!element || !target.IsActive()) return "is not there";
    Rect seen = GetSeen(*element);
    if (seen.width == 0) return "lies outside the window";
    bool isReached = false;
    Ref<Element> cover = FindCover(target, element->GetMiddle(), isReached);
    return cover ? "lies under " + cover->GetObject().GetPath() : IsFaded(*element) ? "can't be seen" : "takes no touches";
}

/// The drag that brings a place into the middle of the list, or nearer to it.
std::optional<Hand::Scroll> Hand::FindScroll(const ScrollView& list, Vector2 towards) {
    const Element& element = *list.Get<Element>();
    Rect seen = GetSeen(element);
    Vector2 middle = Vector2(seen.x, seen.y) + Vector2(seen.width, seen.height) * 0.5f;
    Vector2 above = list.GetOffset(), below = glm::max(list.GetContentSize() - list.GetViewSize(), Vector2(0)) - above;
    float scale = element.GetPixelsPerUnit();
    Vector2 way = glm::clamp(middle - towards, Vector2(-below.x, -above.y) * scale, Vector2(above.x, below.y) * scale);
    way = glm::clamp(way, Vector2(seen.width, seen.height) * -0.7f, Vector2(seen.width, seen.height) * 0.7f);
    if (std::abs(way.x) > std::abs(way.y)) way.y = 0;
    else way.x = 0;
    if (glm::length(way) < shortestDrag * scale || !list.Get<PointerDragged>()->WantsDrag(way)) return {};
    for (float aside : {0.f, -0.4f, 0.4f}) {  // begins where nothing covers the list
        Vector2 from = middle - way * 0.5f + (way.x == 0 ? Vector2(aside * seen.width, 0) : Vector2(0, aside * seen.height));
        Ref<Element> top = Pointer::TopAt(from);
        if (top && top->GetObject().IsWithin(list.GetObject())) return Scroll{from, from + way};
    }
    return {};
}

std::optional<Hand::Scroll> Hand::FindScroll(const SceneObject& target) {
    Element* element = target.IsActive() ? Element::Of(target) : nullptr;
    for (SceneObject* above = element ? target.GetParent() : nullptr; above; above = above->GetParent())
        if (auto* list = above->Get<ScrollView>())
            if (auto scroll = FindScroll(*list, element->GetMiddle())) return scroll;
    return {};
}

bool Hand::CanReach(const SceneObject& target) { return FindPlace(target) || FindScroll(target); }

/// Whether the button, or the widget that it is the "Button" of, has this name.
static bool IsCalled(const Button& button, std::string_view name) {
    const SceneObject* around = button.GetObject().GetParent();
    return button.GetName() == name || (button.GetName() == "Button" && around && around->name == name);
}

Button* Hand::FindButton(std::string_view name) {
    Button* found = nullptr;
    int best = -1;
    for (Button* button : TheWorld().FindAll<Button>([&](Button& one) { return IsCalled(one, name); })) {
        int reach = FindPlace(button->GetObject()) ? 2 : FindScroll(button->GetObject()) ? 1 : 0;
        if (reach >= best) {
            found = button;
            best = reach;
        }
    }
    return found;
}

// ---- gestures

bool Hand::Tap(const SceneObject& target) {
    if ((refuses && refuses(target)) || !CanReach(target)) return false;
    wanted = const_cast<SceneObject*>(&target);
    scrollsLeft = 20;
    rest = 0;
    looksLeft = 20;
    if (!isDown) Reach();
    return true;
}

void Hand::TapAt(Vector2 at) { Drag(at, at, 0); }

bool Hand::Drag(const SceneObject& what, const SceneObject& where) {
    auto begin = FindPlace(what), end = FindPlace(where);
    if (begin && end) Drag(*begin, *end);
    return begin && end;
}

void Hand::Drag(Vector2 begin, Vector2 end, float lasts, float gripSeconds) {
    if (isDown) Statics<Input>().EndTouch(finger, to);
    from = begin;
    to = end;
    seconds = lasts;
    passed = -gripSeconds;
    isDown = true;
    downSince = Time::Frame();
    Statics<Input>().BeginTouch(finger, from);
}

/// Does the next step towards the wanted object: taps it if it is in reach, else scrolls towards it.
void Hand::Reach() {
    if (auto place = wanted ? FindPlace(*wanted) : std::nullopt) {
        rest = 0.1f;  // a person would have to see it first
        if (!Pointer::IsMeant(*place) && looksLeft-- > 0) return;
        wanted = nullptr;
        return TapAt(*place);
    }
    auto scroll = wanted && scrollsLeft-- > 0 ? FindScroll(*wanted) : std::nullopt;
    if (!scroll) {
        wanted = nullptr;
        return;
    }
    Drag(scroll->from, scroll->to);
    rest = 0.2f;
}

void Hand::Move() {
    if (Time::Frame() <= downSince + 1) return;  // a touch stays where it began for a frame
    passed += Time::UnscaledDelta();
    if (passed < 0) return;
    float share = seconds > 0 ? std::min(1.f, passed / seconds) : 1;
    Vector2 at = glm::mix(from, to, 1 - (1 - share) * (1 - share));
    if (share < 1) return Statics<Input>().MoveTouch(finger, at);
    Statics<Input>().EndTouch(finger, to);
    isDown = false;
}

void Hand::OnFrame() {
    if (isDown) return Move();
    if (!wanted) return;
    rest -= Time::UnscaledDelta();
    if (rest <= 0) Reach();
}
