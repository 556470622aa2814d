/*
 * Flips a state by tap or by call and shows the object that belongs to it. Only taps heed
 * interactable; Set and Flip work regardless.
 */
#include "engine/ui/Toggle.h"
#include "engine/object/World.h"
#include "engine/ui/Answers.h"

REGISTER(Toggle);

void Toggle::OnCreate() {
    GetObject().GetOrAdd<Element>();
    Show();
}
void Toggle::OnPointerClick(const PointerEvent&) {
    if (!interactable) return;
    Statics<Answers>().onFlip.Raise();
    Flip();
}

void Toggle::SetSilently(bool to) {
    isOn = to;
    Show();
}
void Toggle::Set(bool to) {
    if (isOn == to) return;
    // The state changes first, so handlers already see it.
    SetSilently(to);
    onChange.Invoke(isOn);
}

void Toggle::Show() {
    if (whenOn) whenOn->SetActive(isOn);
    if (whenOff) whenOff->SetActive(!isOn);
}
