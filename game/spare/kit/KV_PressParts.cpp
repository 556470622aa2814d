/*
 * Adds reactions to presses on top of the engine's pointer calls. The enhanced button lets its
 * base class act first and then invokes its own lists, the displacement moves its content only
 * while the button can be used, and the holed image decides for each pixel whether it takes the
 * touch.
 */
#include "game/spare/kit/KV_PressParts.h"
#include "engine/input/Input.h"

REGISTER(KV_ButtonEnhanced);
REGISTER(KV_ButtonPressedDisplacement);
REGISTER(KV_HoledRawImage);
REGISTER(KV_InteractiveGraphic);

void KV_ButtonEnhanced::SetInteractable(bool to) {
    Button::SetInteractable(to);
    (to ? onInteractable : onNotInteractable).Invoke();
}

void KV_ButtonEnhanced::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    if (IsInteractable()) onPointerDown.Invoke();
}

void KV_ButtonEnhanced::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    if (IsInteractable()) onPointerUp.Invoke();
}

void KV_ButtonPressedDisplacement::MoveTo(Vector2 to) {
    auto* button = Get<Button>();
    if (button && button->IsEnabled() && button->IsInteractable()) content->SetAnchoredPosition(to);
}

Rect KV_HoledRawImage::GetRect() const {
    Rect rect = hole->GetRect();
    float scale = hole->GetPixelsPerUnit();
    rect.x -= holePadding.left * scale;
    // The width takes both paddings because x has already moved: x 100, width 50, left 10, right 5
    // and scale 2 give x 80 and width 80.
    rect.width += (holePadding.left + holePadding.right) * scale;
    rect.y -= holePadding.bottom * scale;
    rect.height += (holePadding.top + holePadding.bottom) * scale;
    return rect;
}

bool KV_HoledRawImage::IsHit(Vector2 pixel) {
    auto& touches = Input::GetTouches();
    bool isTap = !touches.empty() && (touches[0].phase == TouchPhase::Began || touches[0].phase == TouchPhase::Ended);
    Rect rect = GetRect();
    Vector2 inside = pixel - Vector2(rect.x, rect.y);
    // True means that the picture takes the touch. The hole's left and bottom edges belong to it,
    // the right and top ones don't.
    if (!HoleActive || !isTap || inside.x < 0 || inside.y < 0 || inside.x >= rect.width || inside.y >= rect.height) return true;
    TappedInside.Raise();
    return false;
}
