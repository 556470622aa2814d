#include "engine/ui/Button.h"
#include "engine/ui/Answers.h"
#include "engine/ui/Group.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/look/Theme.h"

REGISTER(Button);
REGISTER(Group);

void Button::OnCreate() { GetObject().GetOrAdd<Element>(); }
void Button::OnEnable() {
    if (isPriceNew) Get<Element>()->OfferUnasked(true);
    ShowState();
}
void Button::OnDisable() {
    if (std::exchange(isPressed, false) && IsInteractable()) onRelease.Invoke();
    StopHolding();
}

bool Button::IsInteractable() const {
    if (!interactable) return false;
    for (const SceneObject* above = &GetObject(); above; above = above->GetParent())
        if (auto* group = above->Get<Group>(); group && !group->IsInteractable()) return false;
    return true;
}

void Button::SetInteractable(bool to) {
    interactable = to;
    if (!to) StopHolding();
    ShowState();
}
void Button::SetColour(const std::string& to) {
    colour = to;
    ShowState();
}

void Button::SetPressedColour(const std::string& to) {
    pressedColour = to;
    ShowState();
}
void Button::SetDisabledColour(const std::string& to) {
    disabledColour = to;
    ShowState();
}

void Button::SetPrice(const std::string& to) {
    bool isOther = price && *price != to;
    price = to;
    if (!isOther) return;
    isPriceNew = !to.empty();
    Get<Element>()->OfferUnasked(isPriceNew);
}

void Button::ShowState() {
    auto* element = Get<Element>();
    if (!element) return;
    bool isAble = IsInteractable();
    const std::string& own = !isAble ? disabledColour : isPressed ? pressedColour : colour;
    bool hasStates = !colour.empty() && Theme::Get().FindSurface(colour + "/pressed");
    if (!colour.empty()) element->SetSurface(!own.empty() ? own : !hasStates ? colour : colour + (isAble ? "/pressed" : "/disabled"));
    if (!hasStates) element->SetPose({.scale = Vector2(isAble && isPressed ? 0.95f : 1)});  // without a pressed look it shrinks
}

void Button::Click() { IsInteractable() ? onClick.Invoke() : onClickDisabled.Invoke(); }

/// Whether the button lies in a list that scrolls: a press there may turn into a drag, so its sound waits for the click.
bool Button::MayScrollAway() const {
    auto* list = GetObject().GetInParents<ScrollView>();
    return list && list->GetContentSize().y > list->GetViewSize().y + 1;
}

void Button::OnPointerDown(const PointerEvent&) {
    isPressed = true;
    isHolding = wasHeld = false;
    pressedFor = 0;
    ShowState();
    if (!IsInteractable()) return;
    if (!silent && !MayScrollAway()) Statics<Answers>().onPress.Raise();
    onPress.Invoke();
}

void Button::OnPointerUp(const PointerEvent&) {
    if (!std::exchange(isPressed, false)) return;
    ShowState();
    if (IsInteractable()) onRelease.Invoke();
    if (std::exchange(isHolding, false)) {
        wasHeld = true;
        onStopHold.Invoke();
    }
}

void Button::OnPointerClick(const PointerEvent&) {
    if (std::exchange(wasHeld, false)) return;
    isPriceNew = false;
    if (!silent && IsInteractable() && MayScrollAway()) Statics<Answers>().onPress.Raise();
    if (!IsInteractable() && onClickDisabled.IsEmpty()) Statics<Answers>().onRefuse.Raise();
    if (IsInteractable()) Statics<Answers>().onClick.Raise(*this);
    Click();
}

void Button::OnSelectedFrame() {
    if (!holds || !isPressed || !IsInteractable()) return;
    pressedFor += Time::UnscaledDelta();
    if (pressedFor < holdSeconds) return;
    untilNext -= Time::UnscaledDelta();
    if (!std::exchange(isHolding, true)) {
        untilNext = 0;
        onStartHold.Invoke();
    }
    if (!isHolding || untilNext > 0) return;
    untilNext = repeatSeconds;
    onHold.Invoke();
}

void Button::StopHolding() {
    if (std::exchange(isHolding, false)) onStopHold.Invoke();
}

void Group::TellElement(Group* group) {
    if (auto* element = Get<Element>()) element->group = group;
}

void Group::SetInteractable(bool to) {
    if (std::exchange(interactable, to) == to) return;
    for (Button* button : GetObject().GetAllInChildren<Button>(true)) button->ShowState();
}
