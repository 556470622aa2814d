/*
 * Connects buttons with values and wired events. The toggle listens to its button's clicks while
 * enabled, and a click goes through Toggle() to Set(), which stores the value, repaints the button
 * and tells the listeners. The setter looks up the button, label or picture anew in each call, so
 * it holds no references that could go stale.
 */
#include "game/spare/kit/KV_ButtonParts.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(KV_ToggleButtonBehaviour);
REGISTER(KV_UIButtonSetter);

void KV_ToggleButtonBehaviour::Listen(bool isOn) {
    if (auto* button = Get<Button>()) Hear(button->onClick, isOn, this, &KV_ToggleButtonBehaviour::Toggle);
}

// Reads the variable afresh, so the surface follows it when this runs: in the first frame and
// after Set() or SetSprites().
void KV_ToggleButtonBehaviour::UpdateSprites() {
    auto* button = Get<Button>();
    if (!button) return;
    bool isOn = toggleVariable.GetValue();
    button->SetColour(isOn ? onSprite : offSprite);
    button->SetPressedColour(isOn ? onPressedSprite : offPressedSprite);
}

void KV_ToggleButtonBehaviour::SetSprites(const std::string& on, const std::string& onPressed, const std::string& off, const std::string& offPressed) {
    onSprite = on;
    onPressedSprite = onPressed;
    offSprite = off;
    offPressedSprite = offPressed;
    UpdateSprites();
}

void KV_ToggleButtonBehaviour::Set(bool to) {
    // The value must be stored first, because UpdateSprites() reads it back. The calls come last,
    // so that listeners find both value and surface up to date.
    toggleVariable.SetValue(to);
    UpdateSprites();
    (to ? OnToggleOn : OnToggleOff).Invoke();
}

void KV_UIButtonSetter::SetInteractable(bool to) { if (auto* button = Get<Button>()) button->SetInteractable(to); }
void KV_UIButtonSetter::SetText(const std::string& text) { if (auto* label = GetInChildren<Label>(true)) label->SetText(text); }
// Writes the shortest digits that read back as the same float: 0.1f gives "0.1".
void KV_UIButtonSetter::SetNumber(float number) { SetText(fmt::format("{}", number)); }
void KV_UIButtonSetter::SetImage(const std::string& icon) { if (auto* picture = GetInChildren<Picture>(true)) picture->SetIcon(icon); }
void KV_UIButtonSetter::SetImageColor(const std::string& colour) { if (auto* button = Get<Button>()) button->SetColour(colour); }
void KV_UIButtonSetter::SetPressedImage(const std::string& colour) { if (auto* button = Get<Button>()) button->SetPressedColour(colour); }
void KV_UIButtonSetter::SetDisabledImage(const std::string& colour) { if (auto* button = Get<Button>()) button->SetDisabledColour(colour); }
void KV_UIButtonSetter::SetFont(const std::string& ink) { if (auto* label = GetInChildren<Label>(true)) label->SetInk(ink); }
