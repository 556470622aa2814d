// An on/off switch: {"use": "Toggle", "Toggle": {"isOn": true, "onChange": [{"call": "Settings.SetMusic"}]}}
#pragma once
#include "engine/shared/CallList.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/PointerEvents.h"

class Toggle : public Component, public PointerClicked {
public:
    CallList<bool> onChange;

    bool IsOn() const { return isOn; }
    void Set(bool);           // calls onChange if the state changes
    void SetSilently(bool);
    void Flip() { Set(!isOn); }
    void SetInteractable(bool to) { interactable = to; }

    FIELDS(Toggle, Component, isOn, interactable, whenOn, whenOff, onChange)
    OPERATIONS(Toggle, Set, Flip, SetInteractable)

protected:
    void OnCreate() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    void Show();

    bool isOn = false, interactable = true;
    Ref<SceneObject> whenOn, whenOff;  // the objects that are shown in each state
};
