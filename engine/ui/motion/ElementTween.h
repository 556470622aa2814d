// What screens move most, beside the place, turn and size of any object (Tween.h):
//   ElementTween::Fade(*title, 1, 0.3f, Clock::Real).SetDelay(0.2f);
#pragma once
#include "engine/time/Tween.h"

class Element;
class Graphic;
class Picture;
class ScrollView;

struct ElementTween {
    // These belong to the component: Tween::KillAll(element) ends its fading, not its movement.
    static Tween Fade(Element&, float alpha, float seconds, Clock);  // with all below it; never beyond 0 and 1
    static Tween Tint(Graphic&, const Color&, float seconds, Clock);
    static Tween Fill(Picture&, float share, float seconds, Clock);
    static Tween Scroll(ScrollView&, Vector2 to, float seconds, Clock);
    /// Away from where the layout puts it; SetAxes(Axes::X) leaves the height alone. It belongs to the object.
    static Tween Slide(Element&, Vector2 anchoredPosition, float seconds, Clock);
};
