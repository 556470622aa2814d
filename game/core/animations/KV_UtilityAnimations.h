// The standard animations with which an object, mostly of the interface, appears, disappears or draws attention. All run on real
// time, so that they go on while the game is paused.
//
//   popup->PopIn({this, &UIStore::Ready});        {"call": "Popup.PopOut"}
//
// A new animation ends the earlier one of the same kind, whose onComplete is then never called.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"
#include "game/core/events/KV_SharedReference.h"

class KV_UtilityAnimations : public Component {
public:
    enum class PopOptions { DefaultScale, Fade, CustomAnimation };
    enum class AnimationType { Move, Rotate, Scale, Fade };
    enum class AnimationMode { Absolute, Relative };

    /// One movement. Move, Rotate (degrees) and Scale use the vectors, Fade uses the floats as opacity.
    struct AnimationElement {
        AnimationType type = AnimationType::Move;
        AnimationMode mode = AnimationMode::Absolute;
        Axes axis = Axes::XYZ;
        Vector3 startValue{0};
        float startFloatValue = 0;
        bool startFromCurrent = false;
        Vector3 endValue{0};
        float endFloatValue = 0;
        bool endToCurrent = false;
        Ease ease = Ease::OutQuad;

        Vector3 GetStartValue(Vector3 current) const;
        Vector3 GetEndValue(Vector3 current) const;
        float GetStartFloatValue(float current) const { return startFromCurrent ? current : startFloatValue; }
        float GetEndFloatValue(float current) const { return endToCurrent ? current : endFloatValue; }

        FIELDS(AnimationElement, NoBase, type, mode, axis, startValue, startFloatValue, startFromCurrent, endValue, endFloatValue,
               endToCurrent, ease)
    };
    /// Several elements that move at once.
    struct Animation {
        float duration = 0.3f;
        std::vector<AnimationElement> elements;
        FIELDS(Animation, NoBase, duration, elements)
    };

    bool resetValuesOnPopIn = true;
    bool allowCombiningAnimations = false;
    std::vector<Animation> customAnimations;
    PopOptions popInAnimation = PopOptions::DefaultScale;
    bool popInOnEnable = true;
    Ease popInEase = Ease::OutBack;
    int popInAnimationIndex = 0;
    float popInTargetFade = 1;
    PopOptions popOutAnimation = PopOptions::DefaultScale;
    bool disableOnPopOut = true;
    Ease popOutEase = Ease::InBack;
    int popOutAnimationIndex = 0;
    float popOutTargetFade = 0;
    KV_SharedFloatReference duration = 0.3f, punchIntensity = 0.1f;
    KV_SharedFloatReference shakeIntensity = 0.2f;  // metres; units for an element of the interface, where only 10 or more can be seen

    float GetDuration() const { return duration.GetValue(); }
    void SetDuration(float seconds) { duration.SetValue(std::max(seconds, 0.01f)); }

    // Show and hide the object. PopIn activates it, returns it to where it was created and makes it interactable again.
    void PopIn(Handler<> onComplete = {});
    void PopOut(Handler<> onComplete = {});
    // Play only the movement. Here and below, a duration of 0 means the component's own duration.
    void PopIn(float durationOverride, float delay, Handler<> onComplete = {});
    void PopOut(float durationOverride, float delay, Handler<> onComplete = {});
    void PopInAndOut(float durationOverride, float showTime, Handler<> onPopIn = {}, Handler<> onComplete = {});
    void PopOutAndIn(float durationOverride, float hideTime, Handler<> onPopOut = {}, Handler<> onComplete = {});

    void Punch(float durationOverride = 0, float delay = 0, Handler<> onComplete = {});
    void Shake(float durationOverride = 0, float delay = 0, Handler<> onComplete = {});
    void Fade(float endValue, Ease, float durationOverride = 0, float delay = 0, Handler<> onComplete = {});
    void FadeIn(float durationOverride = 0, Handler<> onComplete = {}) { Fade(1, popInEase, durationOverride, 0, onComplete); }
    void FadeOut(float durationOverride = 0, Handler<> onComplete = {}) { Fade(0, popOutEase, durationOverride, 0, onComplete); }
    void FadeInAndOut(float minValue, float maxValue, Ease, float durationOverride, float delay, float delayInBetween,
                      Handler<> onComplete = {});
    void PlayCustomAnimation(int index, float durationOverride = 0, float delay = 0, Handler<> onComplete = {});
    void PlayCustomAnimation(const Animation&, float durationOverride = 0, float delay = 0, Handler<> onComplete = {});

    void Stop();
    void SetInteractable(bool);
    void DisableIfRequested();

    FIELDS(KV_UtilityAnimations, Component, resetValuesOnPopIn, allowCombiningAnimations, customAnimations, popInAnimation,
           popInOnEnable, popInEase, popInAnimationIndex, popInTargetFade, popOutAnimation, disableOnPopOut, popOutEase,
           popOutAnimationIndex, popOutTargetFade, duration, punchIntensity, shakeIntensity)
    OPERATIONS(KV_UtilityAnimations, PopIn, PopOut, Punch, Shake, FadeIn, FadeOut, Stop, SetInteractable, SetDuration)

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    float LastsFor(float durationOverride) const { return durationOverride > 0 ? durationOverride : GetDuration(); }
    void StopUnlessCombining(const Object& moved) const { if (!allowCombiningAnimations) Tween::KillAll(&moved); }
    void StartElement(const AnimationElement&, float seconds, float delay, Handler<> onComplete);
    Handler<> Then(std::function<void()> first, Handler<> second);

    Vector3 startPosition{0}, startRotation{0}, startScale{1};
    Handler<> pendingOnComplete;
    bool isOff = false;  // PopOut() made it not interactable, so PopIn() undoes that; if others did, it stays so
};
NAMES(KV_UtilityAnimations::PopOptions, DefaultScale, Fade, CustomAnimation)
NAMES(KV_UtilityAnimations::AnimationType, Move, Rotate, Scale, Fade)
NAMES(KV_UtilityAnimations::AnimationMode, Absolute, Relative)

/// The component on that object, or null.
KV_UtilityAnimations* KVAnimations(const SceneObject&);
