#include "game/core/animations/KV_UtilityAnimations.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Group.h"

REGISTER(KV_UtilityAnimations);

KV_UtilityAnimations* KVAnimations(const SceneObject& object) { return object.Get<KV_UtilityAnimations>(); }

/// Changes the value only on the axes that the element names.
static Vector3 PickValue(const KV_UtilityAnimations::AnimationElement& element, Vector3 value, Vector3 current) {
    for (int i = 0; i < 3; ++i) {
        if (!(int(element.axis) >> i & 1)) value[i] = current[i];
        else if (element.mode == KV_UtilityAnimations::AnimationMode::Relative) value[i] += current[i];
    }
    return value;
}
Vector3 KV_UtilityAnimations::AnimationElement::GetStartValue(Vector3 current) const {
    return startFromCurrent ? current : PickValue(*this, startValue, current);
}
Vector3 KV_UtilityAnimations::AnimationElement::GetEndValue(Vector3 current) const {
    return endToCurrent ? current : PickValue(*this, endValue, current);
}

// An element of the interface moves relative to where the layout puts it, since the layout may change.
static Vector3 GetOwnPlace(const SceneObject& object) {
    Element* element = Element::Of(object);
    return element ? Vector3(element->GetAnchoredPosition(), 0) : object.GetLocalPosition();
}
static void SetOwnPlace(SceneObject& object, Vector3 to) {
    if (Element* element = Element::Of(object)) element->SetAnchoredPosition(to);
    else object.SetLocalPosition(to);
}

Handler<> KV_UtilityAnimations::Then(std::function<void()> first, Handler<> second) {
    return {this, [first = std::move(first), second = std::move(second)] {
        first();
        if (second && second.IsAlive()) second();
    }};
}

void KV_UtilityAnimations::OnCreate() {
    startPosition = GetOwnPlace(GetObject());
    startRotation = GetObject().GetLocalDegrees();
    startScale = GetObject().GetLocalScale();
}
void KV_UtilityAnimations::OnEnable() {
    if (popInOnEnable) PopIn(std::exchange(pendingOnComplete, {}));
}

// ---- appearing and disappearing

void KV_UtilityAnimations::PopIn(Handler<> onComplete) {
    SceneObject& object = GetObject();
    if (popInOnEnable && !object.IsActive()) {
        pendingOnComplete = std::move(onComplete);
        return object.SetActive(true);  // this calls OnEnable, which pops it in
    }
    if (resetValuesOnPopIn) {
        Tween::KillAll(&object);
        SetOwnPlace(object, startPosition);
        object.SetLocalDegrees(startRotation);
        object.SetLocalScale(startScale);
        // An object that has faded out must become visible again, whatever animation it appears with.
        if (Element* element = Element::Of(object); element && popOutAnimation == PopOptions::Fade) {
            Tween::KillAll(element);
            element->SetAlpha(popInAnimation == PopOptions::Fade ? 0 : popInTargetFade);
        }
    }
    if (Canvas* canvas = Get<Canvas>()) canvas->SetEnabled(true);
    if (popInOnEnable) {
        auto finish = [onComplete] { if (onComplete && onComplete.IsAlive()) onComplete(); };
        onComplete = Then(finish, {this, [this] { if (std::exchange(isOff, false)) SetInteractable(true); }});
    }
    PopIn(0, 0, std::move(onComplete));
}

void KV_UtilityAnimations::PopIn(float durationOverride, float delay, Handler<> onComplete) {
    if (popInAnimation == PopOptions::CustomAnimation)
        return PlayCustomAnimation(popInAnimationIndex, durationOverride, delay, std::move(onComplete));
    if (popInAnimation == PopOptions::Fade)
        return Fade(popInTargetFade, popInEase, durationOverride, delay, std::move(onComplete));
    StopUnlessCombining(GetObject());
    Tween::Scale(GetObject(), 1, LastsFor(durationOverride), Clock::Real).SetFrom(Vector3(0)).SetEase(popInEase).SetDelay(delay)
        .OnComplete(std::move(onComplete));
}

void KV_UtilityAnimations::PopOut(Handler<> onComplete) {
    if (disableOnPopOut) {
        SetInteractable(false);
        isOff = true;
    }
    if (Canvas* canvas = Get<Canvas>())
        onComplete = Then([onComplete] { if (onComplete && onComplete.IsAlive()) onComplete(); },
                          {canvas, [canvas] { canvas->SetEnabled(false); }});
    PopOut(0, 0, std::move(onComplete));
}

void KV_UtilityAnimations::PopOut(float durationOverride, float delay, Handler<> onComplete) {
    onComplete = Then([this] { DisableIfRequested(); }, std::move(onComplete));
    if (popOutAnimation == PopOptions::CustomAnimation)
        return PlayCustomAnimation(popOutAnimationIndex, durationOverride, delay, std::move(onComplete));
    if (popOutAnimation == PopOptions::Fade)
        return Fade(popOutTargetFade, popOutEase, durationOverride, delay, std::move(onComplete));
    StopUnlessCombining(GetObject());
    Tween::Scale(GetObject(), 0, LastsFor(durationOverride), Clock::Real).SetEase(popOutEase).SetDelay(delay)
        .OnComplete(std::move(onComplete));
}

void KV_UtilityAnimations::PopInAndOut(float seconds, float showTime, Handler<> onPopIn, Handler<> onComplete) {
    PopIn(seconds, 0, {this, [=, this] {
        if (onPopIn && onPopIn.IsAlive()) onPopIn();
        PopOut(seconds, std::max(showTime, 0.f), onComplete);
    }});
}
void KV_UtilityAnimations::PopOutAndIn(float seconds, float hideTime, Handler<> onPopOut, Handler<> onComplete) {
    PopOut(seconds, 0, {this, [=, this] {
        if (onPopOut && onPopOut.IsAlive()) onPopOut();
        PopIn(seconds, std::max(hideTime, 0.f), onComplete);
    }});
}

// ---- single movements

void KV_UtilityAnimations::Punch(float durationOverride, float delay, Handler<> onComplete) {
    StopUnlessCombining(GetObject());
    GetObject().SetLocalScale(Vector3(1));
    Tween::PunchScale(GetObject(), Vector3(punchIntensity.GetValue()), LastsFor(durationOverride), Clock::Real).SetDelay(delay)
        .OnComplete(std::move(onComplete));
}
void KV_UtilityAnimations::Shake(float durationOverride, float delay, Handler<> onComplete) {
    StopUnlessCombining(GetObject());
    Tween::Shake(GetObject(), Vector3(shakeIntensity.GetValue()), LastsFor(durationOverride), Clock::Real).SetDelay(delay)
        .OnComplete(std::move(onComplete));
}

void KV_UtilityAnimations::Fade(float endValue, Ease ease, float durationOverride, float delay, Handler<> onComplete) {
    Element* element = Element::Of(GetObject());
    if (!element) return;
    StopUnlessCombining(*element);
    ElementTween::Fade(*element, endValue, LastsFor(durationOverride), Clock::Real).SetEase(ease).SetDelay(delay)
        .OnComplete(std::move(onComplete));
}
void KV_UtilityAnimations::FadeInAndOut(float minValue, float maxValue, Ease ease, float seconds, float delay, float delayInBetween,
                                        Handler<> onComplete) {
    Fade(maxValue, ease, seconds, delay,
         {this, [=, this] { Fade(minValue, ease, seconds, delayInBetween, onComplete); }});
}

void KV_UtilityAnimations::PlayCustomAnimation(int index, float durationOverride, float delay, Handler<> onComplete) {
    if (index < 0 || index >= int(customAnimations.size())) return;
    PlayCustomAnimation(customAnimations[index], durationOverride, delay, std::move(onComplete));
}
void KV_UtilityAnimations::PlayCustomAnimation(const Animation& animation, float durationOverride, float delay, Handler<> onComplete) {
    StopUnlessCombining(GetObject());
    float seconds = durationOverride > 0 ? durationOverride : animation.duration;
    for (auto& element : animation.elements)
        StartElement(element, seconds, delay, &element == &animation.elements.back() ? onComplete : Handler<>());
}

void KV_UtilityAnimations::StartElement(const AnimationElement& element, float seconds, float delay, Handler<> onComplete) {
    SceneObject& object = GetObject();
    if (element.type == AnimationType::Fade) {
        Element* shown = Element::Of(object);
        if (!shown) return;
        Tween::KillAll(shown);
        float alpha = shown->GetAlpha();
        shown->SetAlpha(element.GetStartFloatValue(alpha));
        return Fade(element.GetEndFloatValue(alpha), element.ease, seconds, delay, std::move(onComplete));
    }
    Tween tween;
    Vector3 current;
    if (element.type == AnimationType::Move) {
        current = GetOwnPlace(object);
        tween = Tween::To(&object, [&object] { return GetOwnPlace(object); }, [&object](Vector3 to) { SetOwnPlace(object, to); },
                          element.GetEndValue(current), seconds, Clock::Real);
    } else if (element.type == AnimationType::Rotate) {
        current = object.GetLocalDegrees();
        tween = Tween::Turn(object, element.GetEndValue(current), seconds, Clock::Real);
    } else {
        current = object.GetLocalScale();
        tween = Tween::Scale(object, element.GetEndValue(current), seconds, Clock::Real);
    }
    tween.SetFrom(element.GetStartValue(current)).SetEase(element.ease).SetDelay(delay).OnComplete(std::move(onComplete));
}

// ---- stopping

void KV_UtilityAnimations::Stop() {
    Tween::KillAll(&GetObject());
    if (Element* element = Element::Of(GetObject())) Tween::KillAll(element);
}
void KV_UtilityAnimations::SetInteractable(bool isOn) {
    if (Group* group = Get<Group>()) group->SetInteractable(isOn);
    else if (Button* button = Get<Button>()) button->SetInteractable(isOn);
}
void KV_UtilityAnimations::DisableIfRequested() {
    if (disableOnPopOut) GetObject().SetActive(false);
}
