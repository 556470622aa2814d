// A button: calls what is registered when it is clicked or held.
//   {"use": "Button", "title": "Merge", "Button": {"onClick": [{"call": "Popup.Open"}]}}
// Code registers: button->onClick.Register(this, &UIStore::Buy). A button that is not interactable shows its disabled look, and a
// click calls onClickDisabled instead. If it "holds", a press of 0.35 s is a hold: onHold is called at once and again every
// repeatSeconds, and the release is no click. Unless it is "silent", a click makes a sound: Answers.h.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/ui/Element.h"
#include "engine/ui/look/Words.h"
#include "engine/ui/pointer/PointerEvents.h"

class Button : public Component, public PointerPressed, public PointerClicked, public PointerSelected {
public:
    static constexpr float holdSeconds = 0.35f;

    CallList<> onClick, onClickDisabled;
    CallList<> onPress, onRelease;              // only called while the button is interactable
    CallList<> onStartHold, onHold, onStopHold;

    bool IsInteractable() const;  // false also if a Group above it is off
    void SetInteractable(bool);
    bool IsPressed() const { return isPressed; }  // a finger is on it, whether or not it is interactable
    /// One of the eight button colours, Blue, Green, Grey, Orange, Red, Pink, Yellow and Purple, or any surface of the theme.
    void SetColour(const std::string&);
    const std::string& GetColour() const { return colour; }
    void SetPressedColour(const std::string&);   // replaces the theme's own, such as "Blue/pressed"
    void SetDisabledColour(const std::string&);
    /// Says what a click costs or is about; "" if nothing. After a change, taps don't count until the player has had time to see
    /// it.
    void SetPrice(const std::string&);
    void Click();  // calls onClick or onClickDisabled, as a click of the player does

    FIELDS(Button, Component, interactable, colour, silent, holds, repeatSeconds, onClick, onClickDisabled, onPress, onRelease, onStartHold,
           onHold, onStopHold)
    OPERATIONS(Button, SetInteractable, SetColour, Click)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;
    void OnSelectedFrame() override;

private:
    friend class Group;
    void ShowState();
    void StopHolding();
    bool MayScrollAway() const;

    bool interactable = true;
    SurfaceWord colour;         // empty: the button looks the same in every state
    std::string pressedColour, disabledColour;
    bool silent = false;        // doesn't raise the press sound of Answers, as it has sounds of its own
    bool holds = false;         // whether a long press is a hold instead of a click
    float repeatSeconds = 0;    // between the calls of onHold; 0: every frame

    std::optional<std::string> price;
    bool isPriceNew = false;    // the price has changed since the player's last tap on the button
    bool isPressed = false, isHolding = false, wasHeld = false;
    float pressedFor = 0, untilNext = 0;
};
