// The bar over a fighter's head. A hit shortens it at once; the part that was lost stays visible for a moment.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "engine/time/Tween.h"
#include "game/level/types.h"

class Camera;
class Sprite;
class WorldBar;

class UIHealthBar : public Component {
public:
    Vector3 offset{0, 1, 0};
    Usual<Sprite> heroSign{"Health"};  // the only part of the hero's bar that is drawn: his HealthRing shows the rest

    void Setup(HealthBarColor, SceneObject& target, Vector3 addOffset, float scale, bool smooth);
    void SetBarValue(float share);
    void ResetBar();
    /// `does` is called when the bar has faded, or when something ends the fading.
    template <class T, class Does> Tween FadeOut(T* receiver, Does does) { return FadeOut(Handler<>(receiver, does)); }
    Tween FadeOut(Handler<> ended);
    void Hide();
    void Show();
    bool Bear(const Ref<Sprite>& sign);  // shows a sign at its left end; returns whether the bar is visible
    void UpdateBarPosition(const Camera*);  // called after every frame; a smooth bar only moves a part of the way
    void ForceUpdateBarPosition();          // moves it all the way at once
    void SetEnabledShield(bool isOn);
    void SetShieldValue(float share);
    WorldBar* GetShown() const { return bar.Get(); }  // what is drawn at this moment

    FIELDS(UIHealthBar, Component, offset, heroSign)
    OPERATIONS(UIHealthBar, SetBarValue, ResetBar, ForceUpdateBarPosition, SetEnabledShield, SetShieldValue)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void TakeShare(float);
    void Shake(bool isHard);
    void EndFading();
    void MoveTo(float share, const Camera*);

    Ref<WorldBar> bar;
    bool isHero = false;
    float lastShare = 1;
    Ref<SceneObject> target;
    Vector3 addOffset{0};
    float settedScale = 0.3f;
    bool smooth = false;
    Tween trailing, fading, shaking, shielding;
    Handler<> whenFaded;
};
