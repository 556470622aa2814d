/*
 * Builds each tween from an owner, a getter for the current value, a setter for the shown one, and
 * the target. The lambdas hold references, so the element must exist whenever the tween calls
 * them.
 */
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"

// Clamps what is shown, not the target: a value of 1.1 on the way is set as 1.
Tween ElementTween::Fade(Element& element, float alpha, float seconds, Clock clock) {
    return Tween::To(&element, [&element] { return element.GetAlpha(); },
                     [&element](float shown) { element.SetAlpha(std::clamp(shown, 0.f, 1.f)); }, alpha, seconds, clock);
}
Tween ElementTween::Tint(Graphic& graphic, const Color& color, float seconds, Clock clock) {
    return Tween::To(&graphic, [&graphic] { return graphic.GetColor(); }, [&graphic](const Color& shown) { graphic.SetColor(shown); },
                     color, seconds, clock);
}
// The share reaches SetFill as it is; unlike in Fade, nothing here limits it.
Tween ElementTween::Fill(Picture& picture, float share, float seconds, Clock clock) {
    return Tween::To(&picture, [&picture] { return picture.GetFill(); }, [&picture](float shown) { picture.SetFill(shown); }, share,
                     seconds, clock);
}
Tween ElementTween::Scroll(ScrollView& view, Vector2 to, float seconds, Clock clock) {
    return Tween::To(&view, [&view] { return view.GetPosition(); }, [&view](Vector2 shown) { view.SetPosition(shown); }, to, seconds,
                     clock);
}
Tween ElementTween::Slide(Element& element, Vector2 to, float seconds, Clock clock) {
    return Tween::To(&element.GetObject(), [&element] { return element.GetAnchoredPosition(); },
                     [&element](Vector2 shown) { element.SetAnchoredPosition(shown); }, to, seconds, clock);
}
