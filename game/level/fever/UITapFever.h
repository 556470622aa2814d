// The fever bar, with the damage per second written on it. TapFeverController fills it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"

class Element;
class Label;
class Picture;

class UITapFever : public Component {
public:
    Ref<Label> dpsText, usualTitle, feverDescription;  // the last two take turns
    Needed<Picture> fillBar;
    Ref<Picture> knackImage;
    Needed<Element> bar;
    Needed<SceneObject> flame;    // at the bar's end; it beats when the player is told to tap
    Ref<SceneObject> glow;        // shown while the bar is full
    Color usualColor;             // of the bar; when it is full, it has the hero's colour
    float speedAnimationBar = 2;  // how many whole bars it fills or empties in a second

    void ChangeVisual(bool isActive);
    void ResetUI();
    void ShowHide(bool);
    void ShowHideDPS(bool);
    void SetDPSText(const std::string&);
    void UpdateFill(float share) { fillAmount = share; }
    void Pulse();

    FIELDS(UITapFever, Component, dpsText, usualTitle, feverDescription, fillBar, knackImage, bar, flame, glow, usualColor,
           speedAnimationBar)
    OPERATIONS(UITapFever, ShowHide, ShowHideDPS, Pulse)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { ShowDPS(); }
    void OnFrame() override;

private:
    void ShowHero();
    void ShowDPS();

    float fillAmount = 0;
    Color fullColor;
    Tween animationColor, pulsing;
};
