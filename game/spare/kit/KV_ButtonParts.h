// The kit's button parts: a switch bound to a value, and operations with which events change a button.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/ui/look/Words.h"
#include "game/core/events/KV_SharedReference.h"

/// Makes a button switch a value on and off, and shows the value by the button's surface.
class KV_ToggleButtonBehaviour : public Component {
public:
    SurfaceWord onSprite = "Green", onPressedSprite, offSprite = "Grey", offPressedSprite;  // without a pressed one, the theme's is used
    KV_SharedBoolReference toggleVariable = false;
    CallList<> OnToggleOn, OnToggleOff;

    void Toggle() { Set(!toggleVariable.GetValue()); }
    void SetOn() { Set(true); }
    void SetOff() { Set(false); }
    void SetSprites(const std::string& on, const std::string& onPressed, const std::string& off, const std::string& offPressed);
    void UpdateSprites();

    FIELDS(KV_ToggleButtonBehaviour, Component, onSprite, onPressedSprite, offSprite, offPressedSprite, toggleVariable, OnToggleOn, OnToggleOff)
    OPERATIONS(KV_ToggleButtonBehaviour, Toggle, SetOn, SetOff)

protected:
    void OnEnable() override { Listen(true); }
    void OnFirstFrame() override { UpdateSprites(); }
    void OnDisable() override { Listen(false); }

private:
    void Listen(bool isOn);
    void Set(bool);
};

/// Lets wired events change the button on its object: {"call": "Buy.SetText"}. Parts that the button lacks are ignored.
class KV_UIButtonSetter : public Component {
public:
    void SetInteractable(bool);
    void SetText(const std::string&);
    void SetNumber(float);
    void SetImage(const std::string& icon);
    void SetImageColor(const std::string& colour);
    void SetPressedImage(const std::string& colour);
    void SetDisabledImage(const std::string& colour);
    void SetFont(const std::string& ink);

    FIELDS(KV_UIButtonSetter, Component)
    OPERATIONS(KV_UIButtonSetter, SetInteractable, SetText, SetNumber, SetImage, SetImageColor, SetPressedImage, SetDisabledImage, SetFont)
};
