// Something to press.
//   {"use": "Button", "title": "Merge", "Button": {"onClick": [{"call": "Popup.Open"}]}}
// Code registers: button->onClick.Register(this, &UIStore::Buy). While it is not interactable it looks so, and a click calls
// onClickDisabled instead. A press of 0.35 s is a hold: onHold then comes at once and again every repeatSeconds, and the
// release is no click. It clicks aloud unless it is "silent": Answers.h.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/ui/Element.h"
#include "engine/ui/look/Words.h"
#include "engine/ui/pointer/PointerEvents.h"

class Button : public Component, public PointerPressed, public PointerClicked, public PointerSelected {
public:
    static constexpr float holdSeconds = 0.35f;

    CallList<> onClick, onClickDisabled;
    CallList<> onPress, onRelease;              // while interactable
    CallList<> onStartHold, onHold, onStopHold;

    bool IsInteractable() const;  // it, and every Group above it
    void SetInteractable(bool);
    bool IsPressed() const { return isPressed; }  // a finger is on it, whether or not it is interactable
    /// One of the eight: Blue, Green, Grey, Orange, Red, Pink, Yellow, Purple; or any surface of the theme.
    void SetColour(const std::string&);
    const std::string& GetColour() const { return colour; }
    void SetPressedColour(const std::string&);   // in place of the theme's "Blue/pressed"
    void SetDisabledColour(const std::string&);
    /// What a click costs, or "" if nothing; or whatever else it is about. Another one has to be seen before a tap means it.
    void SetPrice(const std::string&);
    void Click();  // as if the player had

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
    SurfaceWord colour;         // empty: the look doesn't change with its state
    std::string pressedColour, disabledColour;
    bool silent = false;        // it has sounds of its own
    bool holds = false;         // a long press is a hold and no click
    float repeatSeconds = 0;    // between the calls of onHold; 0: every frame

    std::optional<std::string> price;
    bool isPriceNew = false;    // he hasn't tapped at this one yet
    bool isPressed = false, isHolding = false, wasHeld = false;
    float pressedFor = 0, untilNext = 0;
};
