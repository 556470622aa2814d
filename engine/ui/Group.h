// Switches all that lies below an element at once: its opacity, its buttons, and whether it takes pointers.
#pragma once
#include "engine/ui/Element.h"

class Group : public Component {
public:
    float GetAlpha() const { return Get<Element>()->GetAlpha(); }
    void SetAlpha(float to) { Get<Element>()->SetAlpha(to); }
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool);  // false: disables all buttons below
    void SetBlocksPointer(bool to) { blocksPointer = to; }  // false: pointers reach what lies behind
    void SetAnswers(bool to) { answers = to; }              // false: taps on what lies in it only reach the group's own element

    FIELDS(Group, Component, interactable, blocksPointer)
    OPERATIONS(Group, SetAlpha, SetInteractable, SetBlocksPointer)

protected:
    void OnCreate() override { TellElement(this); }
    void OnDestroy() override { TellElement(nullptr); }

private:
    friend class Pointer;
    void TellElement(Group*);
    bool interactable = true, blocksPointer = true, answers = true;
};
