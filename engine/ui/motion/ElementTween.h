// Tweens for elements: fade, tint, fill, scroll and slide. Those for the place, turn and size of any object are in Tween.h.
//   ElementTween::Fade(*title, 1, 0.3f, Clock::Real).SetDelay(0.2f);
#pragma once
#include "engine/time/Tween.h"

class Element;
class Graphic;
class Picture;
class ScrollView;

struct ElementTween {
    // These tweens belong to the component, Slide to its object: Tween::KillAll(element) ends a Fade, but no Slide.
    static Tween Fade(Element&, float alpha, float seconds, Clock);  // with all elements below it; alpha stays within 0 and 1
    static Tween Tint(Graphic&, const Color&, float seconds, Clock);
    static Tween Fill(Picture&, float share, float seconds, Clock);
    static Tween Scroll(ScrollView&, Vector2 to, float seconds, Clock);
    /// Moves the element to a distance from the place that the layout gives it. SetAxes(Axes::X) only moves it sideways.
    static Tween Slide(Element&, Vector2 anchoredPosition, float seconds, Clock);
};
